/*
 * Turns the XML of a layout into a LayoutDocument without changing the XML. readEditorForm checks
 * the root and converts the body, then passes each link to addTemplates, which copies it for each
 * variant, fills in the placeholders, writes out the parts and only then calls convertTemplate.
 * convert and convertChildren recurse through the elements, and addMembers sorts nested ones into
 * the members of their kind. The class-name suffix goes down with the recursion and grows with
 * each named element.
 */
#include "ui/layout/editor_form.h"

#include <algorithm>
#include <utility>

#include "base/text.h"
#include "platform/bad_document.h"
#include "platform/xml.h"

namespace zizod {
namespace {

/// The members that hold one node each and stand in a wrapper element of their name.
const std::map<std::string_view, std::vector<const char*>> wrappedMembers = {
    {"toggleswitch", {"tracker", "btn"}},
    {"slider", {"tracker", "btn"}},
    {"textinput", {"textfield", "bg", "disable", "focus"}},
    {"progressbar", {"bg", "fill"}},
    {"numericstepper", {"decrement", "increment", "input"}},
    {"list", {"bg"}},
    {"grouplist", {"bg"}},
    {"callout", {"top", "down", "left", "right", "bg"}},
    {"anymask", {"mask", "masked"}},
    {"frametween", {"tweenobject"}},
    {"keyframetween", {"tweenobject"}},
    {"rectmasktween", {"masked"}},
};

// Null means that the attribute is missing; an empty one still gives a pointer, so an element with
// name="" counts as named.
const std::string* attributeOf(const Xml& element, const char* name) {
    const auto found = element.attributes.find(name);
    return found == element.attributes.end() ? nullptr : &found->second;
}

const Xml* childNamed(const Xml& element, const std::string& name) { return element.child(name).get(); }

bool hasNamedChild(const Xml& element) {
    return std::ranges::any_of(element.children, [](const auto& child) { return attributeOf(*child, "name"); });
}

/// The variants "iconBtn___0" and "iconBtn___1" share the class of "iconBtn".
std::string templateSuffix(const std::string& name) { return "_L_" + name.substr(0, name.find("___")); }

Node plainNode(const Xml& element) {
    Node node(element.name);
    for (const auto& [name, text] : element.attributes) node.set(name, text);
    return node;
}

Node convert(const Xml& element, const std::string& place);

/// The first `most` children of a wrapper, which may be missing.
std::vector<Node> convertChildren(const Xml* wrapper, const std::string& place, size_t most = SIZE_MAX) {
    std::vector<Node> nodes;
    if (!wrapper) return nodes;
    // The body is read from the root element, which also holds links, parts and the texture pack.
    // Skipped ones don't count towards `most`.
    for (const auto& child : wrapper->children)
        if (nodes.size() < most && child->name != "link" && child->name != "part" && child->name != "texturepack")
            nodes.push_back(convert(*child, place));
    return nodes;
}

void addFirstChild(Node& node, const char* member, const Xml* wrapper, const std::string& place) {
    auto nodes = convertChildren(wrapper, place, 1);
    if (!nodes.empty()) node.setMember(member, std::move(nodes.front()));
}

// A state that isn't written gets no member, and a slot without nodes gets no list. Children
// beyond a slot's limit are dropped: of three icons, the first two stay.
void addButtonStates(Node& button, const Xml& element, const std::string& place) {
    constexpr std::pair<const char*, size_t> slots[] = {{"icon", 2}, {"skin", 1}, {"selected", 2}, {"selectedskin", 1}};
    for (const char* name : {"up", "hover", "down", "disable"}) {
        const Xml* written = childNamed(element, name);
        if (!written) continue;
        Node state(name);
        for (const auto& [slot, most] : slots)
            if (auto nodes = convertChildren(childNamed(*written, slot), place, most); !nodes.empty())
                state.setList(slot, std::move(nodes));
        button.setMember(name, std::move(state));
    }
}

void addSets(Node& group, const Xml& element, const std::string& place) {
    std::vector<Node> sets;
    for (const auto& child : element.children)
        if (child->name == "status") sets.emplace_back("status").setList("ui", convertChildren(child.get(), place));
    group.setList("status", std::move(sets));
}

void addKeys(Node& tween, const Xml& element, const char* name) {
    std::vector<Node> keys;
    for (const auto& child : element.children)
        if (child->name == name) keys.push_back(plainNode(*child));
    if (!keys.empty()) tween.setList(name, std::move(keys));
}

/// `inside` is the class-name suffix of everything from the body's or template's top down to this element.
void addMembers(Node& node, const Xml& element, const std::string& inside) {
    const std::string& kind = element.name;
    // The wrapper's name doesn't enter the suffix: a sprite "b" in the "bg" of a list at "_V_a"
    // gets "_V_a_b".
    if (const auto wrapped = wrappedMembers.find(kind); wrapped != wrappedMembers.end())
        for (const char* member : wrapped->second) addFirstChild(node, member, childNamed(element, member), inside);

    if (kind == "button" || kind == "manualbutton") addButtonStates(node, element, inside);
    if (kind == "displaygroup") addSets(node, element, inside);
    if (kind == "frametween" || kind == "keyframetween") addKeys(node, element, "f");
    if (kind == "rectmasktween") addKeys(node, element, "rect");
    if (kind == "combineanimation") node.setList("animations", convertChildren(&element, inside));
    if (kind == "layerobject") addFirstChild(node, "animation", &element, inside);
}

bool isContainer(const std::string& kind) {
    return kind == "sprite" || kind == "buttonsprite" || kind == "togglegroup";
}

Node convert(const Xml& element, const std::string& place) {
    const std::string* name = attributeOf(element, "name");
    const std::string* instanceOf = attributeOf(element, "linkname");
    // An instance starts afresh from its template's name, wherever it stands. Otherwise a name is
    // added to the place, and an unnamed element passes the place on. In "_V", a sprite "top" has
    // "_V_top" and a sprite "btn" in it "_V_top_btn"; the linkname "iconBtn___1" gives
    // "_L_iconBtn".
    const std::string inside = instanceOf ? templateSuffix(*instanceOf) : name ? place + "_" + *name : place;

    Node node = plainNode(element);
    addMembers(node, element, inside);
    if (isContainer(element.name)) {
        if (instanceOf) node.set("template", *instanceOf);
        // Overwrites the linkname that plainNode copied, hence the separate `template`. The suffix
        // is empty, which means no view class, when no direct child is named or the container has
        // neither a name nor a template.
        node.set("linkname", hasNamedChild(element) && (name || instanceOf) ? inside : "");
        node.setList("ui", convertChildren(&element, inside));
    }
    return node;
}

// Takes the first child as the root, so variants must be gone and parts written out by now. A link
// without children gives a template without a root.
LayoutDocument::Template convertTemplate(const Xml& link) {
    LayoutDocument::Template result{link.attribute("name"), {}};
    if (link.children.empty()) return result;

    const Xml& root = *link.children.front();
    const std::string suffix = templateSuffix(result.name);
    result.root = convert(root, suffix);
    // The root's class leaves out the root's own name: in a template "a", a root named "x" gets
    // "_L_a", though a sprite "b" with named children below it still gets "_L_a_x_b". An unnamed
    // root that is an instance keeps the class of the template it names.
    const bool ownClass = isContainer(root.name) && hasNamedChild(root) && !attributeOf(root, "linkname");
    if (ownClass || hasNamedChild(link)) result.root->set("linkname", suffix);
    return result;
}

using Attributes = decltype(Xml::attributes);

/// A copy of a family's or a part's element in which each "{key}" is the variant's attribute of that name.
Ref<Xml> filledIn(const Xml& element, const Attributes& variant) {
    // The copy is deep because one link serves all its variants and one part all its uses, while
    // `expand` changes elements in place. A "{key}" that the variant lacks stays as written.
    const auto copy = make<Xml>();
    copy->name = element.name;
    copy->attributes = element.attributes;
    for (auto& [name, text] : copy->attributes)
        for (const auto& [key, value] : variant)
            if (text.find('{') != text.npos) text = replaced(text, "{" + key + "}", value);
    for (const auto& child : element.children)
        if (child->name != "variant") copy->children.push_back(filledIn(*child, variant));
    return copy;
}

/// The "part" elements of a layout: what several of its templates show, written once.
class Parts {
public:
    // The map points into the file, which must outlive this object. Of two parts with the same id,
    // the later one holds.
    Parts(const Xml& file, const std::string& layout) : layout_(layout) {
        for (const auto& child : file.children)
            if (child->name == "part") parts_[child->attribute("id")] = child.get();
    }

    /// Puts the children of its part in the place of each "use" below the element.
    void expand(Xml& element, int depth = 0) const {
        for (const auto& child : std::exchange(element.children, {})) {
            const bool isUse = child->name == "use";
            const Ref<Xml> content = isUse ? partFor(*child, depth) : child;
            // A part may itself contain uses, so its copy is expanded before its children are put
            // in. Depth counts nested uses, not nested elements.
            expand(*content, depth + isUse);
            if (isUse)
                element.children.insert(element.children.end(), content->children.begin(), content->children.end());
            else
                element.children.push_back(content);
        }
    }

private:
    /// The part's own attributes hold where the use gives none.
    Ref<Xml> partFor(const Xml& use, int depth) const {
        constexpr int DEEPEST = 8;
        const std::string id = use.attribute("part");
        const auto found = parts_.find(id);
        if (found == parts_.end()) throw BadDocument(layout_, "there is no part \"" + id + "\"");
        // Eight nested uses pass, at depths 0 to 7, and the ninth throws. Without this a part that
        // uses itself would recurse without end.
        if (depth >= DEEPEST) throw BadDocument(layout_, "the part \"" + id + "\" uses itself");
        Attributes values = use.attributes;
        // insert doesn't replace existing keys: with colour="blue" on the use and colour="red" on
        // the part, "{colour}" becomes "blue".
        values.insert(found->second->attributes.begin(), found->second->attributes.end());
        return filledIn(*found->second, values);
    }

    std::string layout_;
    std::map<std::string, const Xml*> parts_;
};

void addTemplates(LayoutDocument& document, const Xml& link, const Parts& parts) {
    const auto add = [&](const Attributes& variant) {
        // The variant is filled in before the parts are written out, so a use can pass the
        // variant's values on to its part.
        const Ref<Xml> written = filledIn(link, variant);
        parts.expand(*written);
        document.templates.push_back(convertTemplate(*written));
    };
    if (!link.child("variant")) return add({});
    for (const auto& child : link.children) {
        if (child->name != "variant") continue;
        Attributes variant = child->attributes;
        // A link named "iconBtn___{n}" whose variant has n="0;1" gives "iconBtn___0" and
        // "iconBtn___1", with the variant's other attributes in both.
        for (const std::string& number : split(child->attribute("n"), ';')) {
            variant["n"] = number;
            add(variant);
        }
    }
}

} // namespace

LayoutDocument readEditorForm(const Xml& file, const std::string& name) {
    if (file.name != "ui") throw BadDocument(name, "the root element is <" + file.name + ">, not <ui>");
    LayoutDocument document;
    document.width = file.number("width");
    document.height = file.number("height");
    document.body = convertChildren(&file, "_V");
    if (const Xml* resources = childNamed(file, "texturepack")) document.texturepack = plainNode(*resources);
    const Parts parts(file, name);
    for (const auto& child : file.children)
        if (child->name == "link") addTemplates(document, *child, parts);
    return document;
}

} // namespace zizod
