/*
 * Works out which C++ classes a layout needs, and which typed field each named child becomes. The
 * body is added first under the layout's class prefix, then each container with named children,
 * and containers that give the same class name are merged into one entry. Templates come last,
 * because they only add their names as sources to a class. A layout that can't be expressed in C++
 * ends the work with an exception.
 */
#include "view_model.h"

#include "base/text.h"
#include "platform/bad_document.h"

namespace zizod {
namespace {

const FieldType anyObject{"DisplayObject", "display/display_object.h"};
const FieldType sprite{"UISprite", "ui/ui_sprite.h"};
const FieldType toggleGroup{"ToggleGroupSprite", "ui/toggle_group_sprite.h"};
const FieldType textInput{"TextInput", "controls/text_input.h"};
const FieldType button{"ZizodButton", "controls/zizod_button.h"};
const FieldType slices{"SliceImage", "display/slice_image.h"};
const FieldType list{"List", "controls/list.h"};
const FieldType sequence{"ImageSequence", "ui/animation/image_sequence.h"};
const FieldType tween{"FrameTween", "ui/animation/frame_tween.h"};

// The entries for "sprite" and "togglegroup" also serve as base classes, since viewsOf looks them
// up here for each container that gets a class.
const std::map<std::string, FieldType> typeOfKind = {
    {"sprite", sprite},
    {"togglegroup", toggleGroup},
    {"buttonsprite", {"ButtonSprite", "controls/button_sprite.h"}},
    {"point", {"Container", "display/container.h"}},
    {"image", {"ClipImage", "controls/clip_image.h"}},
    {"imageloader", {"ZizodImageLoader", "ui/zizod_image_loader.h"}},
    {"scale9image", slices},
    {"scale3image", slices},
    {"button", button},
    {"manualbutton", button},
    {"toggleswitch", {"ToggleSwitch", "controls/slider.h"}},
    {"textfield", {"UITextField", "display/ui_text_field.h"}},
    {"textinput", textInput},
    {"progressbar", {"ProgressBar", "controls/progress_bar.h"}},
    {"slider", {"Slider", "controls/slider.h"}},
    {"numericstepper", {"NumericStepper", "controls/numeric_stepper.h"}},
    {"list", list},
    {"grouplist", list},
    {"callout", {"Callout", "controls/callout.h"}},
    {"anymask", {"PixelMaskDisplayObject", "controls/pixel_mask_display_object.h"}},
    {"displaygroup", {"DisplayGroup", "controls/display_group.h"}},
    {"movieclip", sequence},
    {"effect", sequence},
    {"frametween", tween},
    {"keyframetween", tween},
    {"rectmasktween", {"RectMaskTween", "ui/animation/rect_mask_tween.h"}},
    {"particle", {"ParticleAnimation", "ui/animation/particle_animation.h"}},
    {"spine", {"SkeletalAnimation", "ui/animation/skeletal_animation.h"}},
    {"combineanimation", {"CombineAnimation", "ui/animation/combine_animation.h"}},
};

// Only direct children count; a name further down belongs to the container around it.
bool hasNamedChild(const Node& node) {
    return std::ranges::any_of(node.list("ui"), [](const Node& child) { return child.given("name"); });
}

class Collector {
public:
    explicit Collector(const std::string& layout) : layout_(layout) {}

    // Empty for a node that gets no class of its own: any kind but the two containers, and a
    // container without named children, which stays a plain UISprite or ToggleGroupSprite.
    std::string classOf(const Node& node) const {
        const bool container = node.kind() == "sprite" || node.kind() == "togglegroup";
        return container && hasNamedChild(node) ? getUIClassName(layout_, node) : "";
    }

    // Merges one container into its class: the fields are the union over all containers, the
    // required ones the intersection.
    void add(const std::string& name, const FieldType& base, const std::vector<Node>& children) {
        const auto [entry, isFirst] = views.try_emplace(name, ViewModel{base});
        ViewModel& view = entry->second;
        // Built anew for each container from the names that were required so far and occur again.
        // With children a and b in the first container and b and c in the second, the fields are
        // a, b and c, but only b stays required.
        std::set<std::string> required;
        if (name != identifier(name)) refuse("\"" + name + "\" can't be the name of a class; use letters and digits");
        if (view.base != base) refuse(name + " stands for a sprite and for a togglegroup; rename one of them");
        for (const Node& child : children) {
            if (!child.given("name")) continue;
            const FieldType type = typeOf(child);
            FieldType& field = view.fields.try_emplace(child.text("name"), type).first->second;
            // When containers disagree on a child's type, the field takes a common base. A view
            // class and a plain sprite meet in UISprite; an image and a button meet in
            // DisplayObject, and no later container narrows that again.
            if (field != type) field = isSprite(field) && isSprite(type) ? sprite : anyObject;
            if (isFirst || view.required.contains(child.text("name"))) required.insert(child.text("name"));
        }
        view.required = std::move(required);
    }

    std::map<std::string, ViewModel> views;

private:
    // An empty header marks a view class of this layout, as typeOf returns it.
    static bool isSprite(const FieldType& type) { return type.header.empty() || type == sprite; }

    // The view class is tried first, because the table would give such a container only its base.
    // Next come the kinds whose attributes select another class, and then the table. An unknown
    // kind is refused, but add asks only about children with a name.
    FieldType typeOf(const Node& node) const {
        const std::string& kind = node.kind();
        if (const std::string view = classOf(node); !view.empty()) return {view, ""};
        if (kind == "textfield" && node.text("textType") == "input") return textInput;
        if (kind == "progressbar" && node.given("clip")) return {"ClipProgressBar", "controls/progress_bar.h"};
        if (kind == "displaygroup" && node.flag("toggle")) return {"ToggleDisplayGroup", "controls/display_group.h"};
        const auto found = typeOfKind.find(kind);
        if (found == typeOfKind.end())
            refuse("\"" + node.text("name") + "\" is a <" + kind + ">, which nothing builds");
        return found->second;
    }

    [[noreturn]] void refuse(const std::string& fault) const { throw BadDocument("layout " + layout_, fault); }

    std::string layout_;
};

} // namespace

std::map<std::string, ViewModel> viewsOf(const std::string& layout, const LayoutDocument& document) {
    Collector collector(layout);
    collector.add(getUIClassPrefix(layout), sprite, document.body);
    // The empty name stands for the body, and the generator recognizes the root class by it.
    collector.views[getUIClassPrefix(layout)].sources = {""};
    // The lookup with at can't fail, since classOf gives a name only for the two container kinds,
    // and both are in the table.
    document.forEachNode([&](const Node& node) {
        if (const std::string name = collector.classOf(node); !name.empty())
            collector.add(name, typeOfKind.at(node.kind()), node.list("ui"));
    });
    for (const auto& [name, root] : document.templates)
        if (const std::string view = root ? collector.classOf(*root) : ""; !view.empty())
            collector.views[view].sources.push_back(name);
    return std::move(collector.views);
}

// The pieces have no field type, so they pass here, yet typeOf refuses one that stands as a named
// child.
bool isKnownKind(const std::string& kind) {
    static const auto pieces = split("up hover down disable status f rect layerobject", ' ');
    return typeOfKind.contains(kind) || std::ranges::count(pieces, kind);
}

std::string identifier(std::string name) {
    // Besides words of the language, these are the members that each generated class may declare
    // itself, such as LAYOUT and bindChild. A child of that name would clash with them.
    static const auto taken =
        split("LAYOUT TEMPLATE and asm auto bindChild bool break case catch char class const constant continue default "
              "delete do double else enum explicit export extern false float for friend goto if inline int long "
              "missingChild mutable namespace new not operator or private protected public register requires return "
              "short signed sizeof static struct switch template this throw true try typedef typename union unsigned "
              "using virtual void volatile while xor",
              ' ');
    // The parameter is an unsigned char because isalnum is undefined for negative values, which
    // bytes beyond ASCII can have as plain char.
    std::ranges::replace_if(
        name, [](unsigned char letter) { return !std::isalnum(letter); }, '_');
    // "2nd" becomes "_2nd", and an empty name becomes "_".
    if (name.empty() || std::isdigit(name.front())) name.insert(name.begin(), '_');
    return std::ranges::count(taken, name) ? name + "_" : name;
}

} // namespace zizod
