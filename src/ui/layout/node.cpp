/*
 * Implements reading and filling of layout nodes. Lookups answer a missing name with a shared
 * empty text or list, so callers can take references without checking, and the setters replace
 * what stood under the same name.
 */
#include "ui/layout/node.h"

#include "base/text.h"

namespace zizod {

const std::string& Node::text(std::string_view name) const {
    static const std::string none;
    const Attribute* attribute = find(name);
    return attribute ? attribute->text : none;
}

int Node::whole(std::string_view name, int otherwise) const { return toWhole(number(name, otherwise)); }

uint32_t Node::colour(std::string_view name) const { return uint32_t(whole(name)) & 0xFFFFFF; }

std::vector<std::string> Node::entries(std::string_view name) const {
    std::vector<std::string> found = split(text(name), ';');
    std::erase(found, "");
    return found;
}

const std::vector<Node>& Node::list(std::string_view name) const {
    static const std::vector<Node> none;
    for (const Member& one : members_)
        if (one.name == name) return one.nodes;
    return none;
}

const Node* Node::member(std::string_view name) const {
    const std::vector<Node>& nodes = list(name);
    return nodes.empty() ? nullptr : &nodes.front();
}

void Node::set(std::string name, std::string text) {
    std::erase_if(attributes_, [&](const Attribute& old) { return old.name == name; });
    // Read before the text is moved into the attribute.
    const double number = toNumber(text);
    attributes_.push_back({std::move(name), std::move(text), number});
}

void Node::setMember(std::string name, Node node) {
    // setList appends the new member, which is why `back()` is the right one in the next lines.
    setList(std::move(name), {});
    members_.back().isList = false;
    members_.back().nodes.push_back(std::move(node));
}

void Node::setList(std::string name, std::vector<Node> nodes) {
    // An attribute of the same name goes as well, so a nested element takes the place of a plain
    // value.
    std::erase_if(attributes_, [&](const Attribute& old) { return old.name == name; });
    std::erase_if(members_, [&](const Member& old) { return old.name == name; });
    members_.push_back({std::move(name), true, std::move(nodes)});
}

std::string_view getSimpleTextureName(std::string_view path) {
    // In "101/panel.png" the last dot is at 9 and the slash before it at 3, which leaves "panel".
    const size_t dot = path.rfind('.');
    if (dot == path.npos) return path;
    const size_t slash = path.rfind('/', dot);
    const size_t start = slash == path.npos ? 0 : slash + 1;
    return path.substr(start, dot - start);
}

} // namespace zizod
