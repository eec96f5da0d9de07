#pragma once

#include "base/log.h"
#include "controls/zizod_button.h"
#include "ui/builder/json_ui_parser.h"
#include "ui/builder/view_classes.h"

namespace zizod {

class IAnimation;
class TextInput;

/// Turns the nodes of one layout into display objects. Each kind of node has a function here and a line in the table
/// of `build`.
class NodeBuilder {
public:
    explicit NodeBuilder(JsonUIParser& parser) : parser_(parser), factor_(parser.scaleFactor()) {}

    /// None for no node, and for a kind that the table lacks.
    Ref<DisplayObject> build(const Node* node);
    void fillBody(UISprite& view, const LayoutDocument& document);
    void fillContainer(UISprite& view, const Node& node);

    /// An object of a view class, or a plain one when the name is empty or no such class derives from `Plain`.
    template<class Plain> static Ref<Plain> createObjectByClass(const std::string& name, const char* plainName) {
        if (name.empty()) return make<Plain>();
        if (const auto view = as<Plain>(createView(name))) return view;
        logLine("Can't create " + name + ". Use " + plainName + " instead.");
        return make<Plain>();
    }

private:
    using Built = Ref<DisplayObject>;

    // node_builder.cpp: containers, pictures, and the attributes that all kinds share
    Built createSprite(const Node& node);
    Built createToggleGroup(const Node& node);
    Built createButtonSprite(const Node& node);
    Built createPoint(const Node& node);
    Built createImage(const Node& node);
    Built createImageLoader(const Node& node);
    Built createScale9Image(const Node& node);
    Built createScale3Image(const Node& node);
    Built createAnyMask(const Node& node);
    Built createDisplayGroup(const Node& node);
    void fillElements(UISprite& view, const Node& node);
    void parseElements(UISprite& view, const std::vector<Node>& children);
    void fillCommonProperties(DisplayObject& object, const Node& node) const;
    void fillSimpleProperties(DisplayObject& object, const Node& node) const;
    void fillSizeProperties(DisplayObject& object, const Node& node) const;
    void fillFinalSizeProperties(DisplayObject& object, const Node& node) const;
    Ref<Texture> texture(std::string_view path) const;
    void reportMissing(const std::string& what) const;
    double scaled(const Node& node, std::string_view attribute) const { return node.number(attribute) * factor_; }
    int cut(const Node& node, std::string_view attribute) const;

    // control_nodes.cpp
    Built createButton(const Node& node);
    Built createToggleSwitch(const Node& node);
    Built createTextField(const Node& node);
    Built createTextInput(const Node& node);
    Built createProgressBar(const Node& node);
    Built createSlider(const Node& node);
    Built createNumericStepper(const Node& node);
    Built createList(const Node& node);
    Built createCallout(const Node& node);
    void fillLook(ZizodButton& button, ZizodButton::State state, bool selected, const Node& slots);
    void fillTextInput(TextInput& input, const Node& text) const;
    TextFormat textFormat(const Node& text) const;
    Ref<ZizodButton> buttonPart(const Node& node, std::string_view member);

    // animation_nodes.cpp
    Built createImageSequence(const Node& node);
    Built createFrameTween(const Node& node);
    Built createRectMaskTween(const Node& node);
    Built createEffect(const Node& node);
    Built createParticle(const Node& node);
    Built createSkeleton(const Node& node);
    Built createCombineAnimation(const Node& node);
    Built createLayerObject(const Node& node);
    Built start(IAnimation& animation, const Node& node) const;
    std::shared_ptr<FrameTable> frameTable(const Node& tween);

    JsonUIParser& parser_;
    double factor_;
};

} // namespace zizod
