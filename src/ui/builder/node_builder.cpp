/*
 * Turns the nodes of a layout into display objects. `build` picks a create function by the node's
 * kind; functions for containers call `build` again for the nodes inside, so the tree is made from
 * the leaves up. The fill functions copy attributes onto the object, multiplying positions and
 * sizes by `factor_`, and followStage comes last. Pictures are found through the parser, which
 * also remembers what has been reported as missing.
 */
#include "ui/builder/node_builder.h"

#include "base/text.h"
#include "controls/button_sprite.h"
#include "controls/clip_image.h"
#include "controls/display_group.h"
#include "controls/pixel_mask_display_object.h"
#include "display/slice_image.h"
#include "ui/animation/rect_mask_tween.h"
#include "ui/builder/follow_stage.h"
#include "ui/builder/layout_filters.h"
#include "ui/toggle_group_sprite.h"
#include "ui/zizod_image_loader.h"

#include <cmath>

namespace zizod {
namespace {

const std::map<std::string_view, Blend> blendModes = {{"normal", Blend::normal},
                                                      {"screen", Blend::screen},
                                                      {"add", Blend::add},
                                                      {"multiply", Blend::multiply},
                                                      {"erase", Blend::erase}};

std::optional<Point> sizeIfGiven(double width, double height) {
    // Both sides must be above zero; a layout that gives one of them alone has no design size.
    return width > 0 && height > 0 ? std::optional(Point{width, height}) : std::nullopt;
}

} // namespace

Ref<DisplayObject> NodeBuilder::build(const Node* node) {
    static const std::unordered_map<std::string_view, Built (NodeBuilder::*)(const Node&)> kinds = {
        {"sprite", &NodeBuilder::createSprite},
        {"togglegroup", &NodeBuilder::createToggleGroup},
        {"buttonsprite", &NodeBuilder::createButtonSprite},
        {"point", &NodeBuilder::createPoint},
        {"image", &NodeBuilder::createImage},
        {"imageloader", &NodeBuilder::createImageLoader},
        {"scale9image", &NodeBuilder::createScale9Image},
        {"scale3image", &NodeBuilder::createScale3Image},
        {"anymask", &NodeBuilder::createAnyMask},
        {"displaygroup", &NodeBuilder::createDisplayGroup},
        {"button", &NodeBuilder::createButton},
        {"manualbutton", &NodeBuilder::createButton},
        {"toggleswitch", &NodeBuilder::createToggleSwitch},
        {"textfield", &NodeBuilder::createTextField},
        {"textinput", &NodeBuilder::createTextInput},
        {"progressbar", &NodeBuilder::createProgressBar},
        {"slider", &NodeBuilder::createSlider},
        {"numericstepper", &NodeBuilder::createNumericStepper},
        {"list", &NodeBuilder::createList},
        {"grouplist", &NodeBuilder::createList},
        {"callout", &NodeBuilder::createCallout},
        {"movieclip", &NodeBuilder::createImageSequence},
        {"frametween", &NodeBuilder::createFrameTween},
        {"keyframetween", &NodeBuilder::createFrameTween},
        {"rectmasktween", &NodeBuilder::createRectMaskTween},
        {"effect", &NodeBuilder::createEffect},
        {"particle", &NodeBuilder::createParticle},
        {"spine", &NodeBuilder::createSkeleton},
        {"combineanimation", &NodeBuilder::createCombineAnimation},
    };
    // A null node takes the same way out as an unknown kind, so callers may pass on the result of
    // `member` unchecked.
    const auto kind = node ? kinds.find(node->kind()) : kinds.end();
    if (kind == kinds.end()) return {};
    Built object = (this->*kind->second)(*node);
    // Must wait until the object has its place, size and children: followStage reads y, width and
    // bounds as the starting point of its changes.
    if (object) followStage(*object, *node);
    return object;
}

void NodeBuilder::fillBody(UISprite& view, const LayoutDocument& document) {
    // With a factor of 2/3, a document 1080 wide gives a design width of 720. The body is no node,
    // so it has no common properties and no `follow`.
    view.designSize_ = sizeIfGiven(document.width * factor_, document.height * factor_);
    parseElements(view, document.body);
}

void NodeBuilder::fillContainer(UISprite& view, const Node& node) {
    fillElements(view, node);
    // This view was made elsewhere and didn't pass through `build`, so its `follow` is applied
    // here. createSprite calls fillElements instead, because `build` follows up itself; doing both
    // would shift the view twice for the same extra height.
    followStage(view, node);
}

void NodeBuilder::fillElements(UISprite& view, const Node& node) {
    view.designSize_ = sizeIfGiven(scaled(node, "width"), scaled(node, "height"));
    fillCommonProperties(view, node);
    parseElements(view, node.list("ui"));
}

void NodeBuilder::parseElements(UISprite& view, const std::vector<Node>& children) {
    for (const Node& node : children) {
        const Built child = build(&node);
        // A node of unknown kind is left out and the rest of the view is still built. If the view
        // needs that child, the check after the loop tells.
        if (!child) continue;
        view.add(child);
        // Gives the child to the view under its name. A child without a name is shown, but can't
        // fill one of the view's fields.
        if (!child->name().empty()) view.bindChild(child->name(), child);
    }
    // Code uses the fields without asking, and a patch may bring a layout that doesn't fit the program.
    if (const char* name = view.missingChild())
        throw std::runtime_error("the child \"" + std::string(name) + "\" is missing or of another kind");
}

Ref<DisplayObject> NodeBuilder::createSprite(const Node& node) {
    const auto view = createObjectByClass<UISprite>(getUIClassName(parser_.uiName(), node), "UISprite");
    fillElements(*view, node);
    return view;
}

Ref<DisplayObject> NodeBuilder::createToggleGroup(const Node& node) {
    const auto view =
        createObjectByClass<ToggleGroupSprite>(getUIClassName(parser_.uiName(), node), "ToggleGroupSprite");
    fillElements(*view, node);
    return view;
}

Ref<DisplayObject> NodeBuilder::createButtonSprite(const Node& node) {
    const auto button = make<ButtonSprite>();
    fillCommonProperties(*button, node);
    for (const Node& child : node.list("ui")) button->add(build(&child));
    return button;
}

Ref<DisplayObject> NodeBuilder::createPoint(const Node& node) {
    const auto point = make<Container>();
    fillCommonProperties(*point, node);
    return point;
}

Ref<DisplayObject> NodeBuilder::createImage(const Node& node) {
    const std::string& path = node.text("texture");
    const auto image = make<ClipImage>(texture(path));
    // The name is kept even when the picture itself was not found.
    image->textureName(std::string(getSimpleTextureName(path)));
    // A JPEG has no transparency, so a background can be drawn without blending. It also takes no
    // touches.
    if (path.ends_with(".jpg") && node.flag("bg")) {
        image->blendMode(Blend::none);
        image->touchable(false);
    }
    // Comes after the background settings, so a `blendMode` or `touchable` given in the node
    // overrides them.
    fillCommonProperties(*image, node);
    return image;
}

Ref<DisplayObject> NodeBuilder::createImageLoader(const Node& node) {
    const auto loader = make<ZizodImageLoader>();
    fillCommonProperties(*loader, node);
    fillSizeProperties(*loader, node);
    return loader;
}

Ref<DisplayObject> NodeBuilder::createScale9Image(const Node& node) {
    const auto image = make<SliceImage>(texture(node.text("texture")), cut(node, "rectLeft"), cut(node, "rectTop"),
                                        cut(node, "rectRight"), cut(node, "rectBottom"));
    // Unlike fillCommonProperties this leaves scale and skew unread: a sliced picture gets its
    // size from width and height, set in the next step.
    fillSimpleProperties(*image, node);
    fillFinalSizeProperties(*image, node);
    return image;
}

Ref<DisplayObject> NodeBuilder::createScale3Image(const Node& node) {
    const Ref<Texture> picture = texture(node.text("texture"));
    // "V" cuts off a top and a bottom, any other value a left and a right side. The two cuts of
    // the other direction are 0.
    const auto image = node.text("direct") == "V"
                           ? make<SliceImage>(picture, 0, cut(node, "rectTop"), 0, cut(node, "rectBottom"))
                           : make<SliceImage>(picture, cut(node, "rectLeft"), 0, cut(node, "rectRight"), 0);
    fillSimpleProperties(*image, node);
    fillFinalSizeProperties(*image, node);
    return image;
}

Ref<DisplayObject> NodeBuilder::createAnyMask(const Node& node) {
    const Built mask = build(node.member("mask")), masked = build(node.member("masked"));
    // dynamic_cast on a null pointer gives null, so a mask or content that couldn't be built
    // counts as not moving.
    const auto moves = [](const Built& object) { return dynamic_cast<Animated*>(object.get()) != nullptr; };
    const auto result = make<PixelMaskDisplayObject>(-1, moves(mask) || moves(masked));
    fillCommonProperties(*result, node);
    // Set in any case, so the result holds its content even when the mask is left out below.
    result->masked(masked);
    // A mask without a size would be refused. That is how a missing picture looks, which must not stop the screen.
    if (mask && mask->bounds().empty())
        reportMissing("a mask with a size for \"" + node.text("name") + "\"");
    else
        result->maskObject(mask);
    return result;
}

Ref<DisplayObject> NodeBuilder::createDisplayGroup(const Node& node) {
    std::vector<DisplayGroup::Set> sets;
    for (const Node& status : node.list("status")) {
        // A status gets its set even if nothing in it can be built, so the sets keep the same
        // positions as the statuses.
        DisplayGroup::Set& set = sets.emplace_back();
        for (const Node& child : status.list("ui"))
            if (Built object = build(&child)) set.push_back(std::move(object));
    }
    const Ref<DisplayGroup> group = node.flag("toggle") ? Ref<DisplayGroup>(make<ToggleDisplayGroup>(std::move(sets)))
                                                        : make<DisplayGroup>(std::move(sets));
    fillCommonProperties(*group, node);
    return group;
}

void NodeBuilder::fillCommonProperties(DisplayObject& object, const Node& node) const {
    // An attribute that isn't given leaves the object's own value alone. Scale and skew are not
    // lengths, so `factor_` doesn't touch them.
    if (const auto* value = node.given("scaleX")) object.scaleX(value->number);
    if (const auto* value = node.given("scaleY")) object.scaleY(value->number);
    if (const auto* value = node.given("skewX")) object.skewX(value->number);
    if (const auto* value = node.given("skewY")) object.skewY(value->number);
    fillSimpleProperties(object, node);
}

void NodeBuilder::fillSimpleProperties(DisplayObject& object, const Node& node) const {
    // At a factor of 2/3 an x of 90 in the layout becomes 60.
    if (const auto* value = node.given("x")) object.x(value->number * factor_);
    if (const auto* value = node.given("y")) object.y(value->number * factor_);
    if (const auto* value = node.given("name")) object.name(value->text);
    if (const auto* value = node.given("alpha")) object.alpha(value->number);
    if (node.has("visible")) object.visible(node.flag("visible"));
    if (node.has("touchable")) object.touchable(node.flag("touchable"));
    // An unknown mode is ignored and the object keeps the blend mode it has.
    if (const auto* mode = node.given("blendMode"); mode && blendModes.contains(mode->text))
        object.blendMode(blendModes.at(mode->text));
    if (node.given("filters")) object.filter(createObjectFilter(node));

    // The clip is read only together with a colour mode; layouts lean on that.
    if (!node.given("colorMode")) return;
    // Takes the place of a filter set from `filters` above, so the colour mode wins when a node
    // has both.
    if (const auto colours = createColourModeFilter(node)) object.filter(colours);
    // Fewer than four numbers mean no clip. With a factor of 2/3, "0,0,300,150" clips to 200 by
    // 100.
    if (const auto numbers = split(node.text("clipRect"), ','); numbers.size() >= 4) {
        const auto number = [&](int index) { return toNumber(numbers[index]) * factor_; };
        setClipRect(object, Rect{number(0), number(1), number(2), number(3)});
    }
}

void NodeBuilder::fillSizeProperties(DisplayObject& object, const Node& node) const {
    // A missing or zero scale counts as 1, which keeps the divisions below from dividing by zero.
    const auto scale = [&](const char* name) { return node.number(name) ? node.number(name) : 1; };
    // The layout gives the width as it appears after scaling, so the scale is taken out first: 270
    // with a scaleX of 1.5 is 180, and a factor of 2/3 makes it 120.
    if (const auto* value = node.given("width")) object.width(value->number / scale("scaleX") * factor_);
    if (const auto* value = node.given("height")) object.height(value->number / scale("scaleY") * factor_);
}

void NodeBuilder::fillFinalSizeProperties(DisplayObject& object, const Node& node) const {
    // No scale to take out here: the objects filled this way never had the node's scale applied.
    if (const auto* value = node.given("width")) object.width(value->number * factor_);
    if (const auto* value = node.given("height")) object.height(value->number * factor_);
}

/// Whole units. Two thirds of 42 are 28, also when the factor falls a hair short of two thirds.
int NodeBuilder::cut(const Node& node, std::string_view attribute) const {
    const double exact = scaled(node, attribute);
    // copysign gives the nudge the sign of the value, so -27.9999999 passes -28 just as 27.9999999
    // passes 28.
    return toWhole(exact + std::copysign(1e-6, exact));
}

Ref<Texture> NodeBuilder::texture(std::string_view path) const {
    const std::string name(getSimpleTextureName(path));
    Ref<Texture> found = parser_.findTexture(name);
    // Reports and goes on: the caller gets none, and a missing picture doesn't stop the build.
    if (!found) reportMissing("the picture \"" + name + "\"");
    return found;
}

/// Once for each layout, however often it is built.
void NodeBuilder::reportMissing(const std::string& what) const {
    // `insert` tells whether the text is new. The set belongs to the parser because a NodeBuilder
    // lasts for one build, and would forget what an earlier one has reported.
    if (parser_.reported_.insert(what).second) logLine("Layout " + parser_.uiName() + " lacks " + what);
}

} // namespace zizod
