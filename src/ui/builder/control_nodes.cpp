/*
 * Builds the controls of a layout from their nodes. A create method makes its control, fills in
 * the common properties, and hands over the parts that `build` or `buttonPart` has made from
 * member nodes; a part of the wrong kind becomes null. Labels, fields and inputs get their style
 * from `textFormat`. Sliders, steppers and progress bars start with a value of half their maximum
 * or half full.
 */
#include "base/text.h"
#include "controls/callout.h"
#include "controls/list.h"
#include "controls/numeric_stepper.h"
#include "controls/progress_bar.h"
#include "controls/slider.h"
#include "controls/text_input.h"
#include "shell/channel_kit.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "ui/builder/layout_filters.h"
#include "ui/builder/node_builder.h"

namespace zizod {
namespace {

/// Catalogues that were made from editor files know a text by the way it is written there, references included.
std::string i18nText(const std::string& text) {
    // The & has to come first: later on it would also change the & of references just written.
    // "a<b&c" becomes "a&lt;b&amp;c".
    constexpr std::pair<const char*, const char*> references[] = {{"&", "&amp;"},  {"<", "&lt;"},   {"\"", "&quot;"},
                                                                  {"\t", "&#x9;"}, {"\n", "&#xA;"}, {"\r", "&#xD;"}};
    if (text.empty()) return text;
    if (text.find_first_of("&<\"\t\n\r") != text.npos) {
        std::string written = text;
        for (const auto& [character, reference] : references) written = replaced(written, character, reference);
        // An answer equal to the question counts as no translation; the plain text is then looked
        // up below.
        if (std::string translated = gettext(written); translated != written) return translated;
    }
    return gettext(text);
}

/// A phone's keyboard ends the full-screen mode, which the kit has to bring back.
void tellKitOfKeyboard(TextInput& input) {
    input.addEventListener(input.scope(), "focusOut", [] { ChannelKit::current().fullScreen(1); });
    input.addEventListener(input.scope(), "softKeyboardActivate", [] { ChannelKit::current().softKeyBoard(true); });
    input.addEventListener(input.scope(), "softKeyboardDeactivate", [] { ChannelKit::current().softKeyBoard(false); });
}

} // namespace

Ref<DisplayObject> NodeBuilder::createButton(const Node& node) {
    const auto button = make<ZizodButton>();
    const Node* up = node.member("up");
    // The up state alone decides: the button can be toggled when that state has a look for being
    // selected.
    button->isToggle(up && (up->member("selected") || up->member("selectedskin")));
    button->manual(node.kind() == "manualbutton");
    fillCommonProperties(*button, node);
    // Size and `manual` have to be set by now, as `fillLook` reads both to fit a label.
    fillSizeProperties(*button, node);

    constexpr std::pair<const char*, ZizodButton::State> states[] = {{"up", ZizodButton::up},
                                                                     {"hover", ZizodButton::hover},
                                                                     {"down", ZizodButton::down},
                                                                     {"disable", ZizodButton::disabled}};
    for (const auto& [name, state] : states) {
        const Node* slots = node.member(name);
        if (!slots) continue;
        fillLook(*button, state, false, *slots);
        fillLook(*button, state, true, *slots);
    }
    if (node.has("enable")) button->isEnabled(node.flag("enable"));
    if (node.has("gray")) button->gray(node.flag("gray"));
    button->wordsBelow(node.number("wordsBelow") * factor_);
    return button;
}

/// Of the first two nodes of the content, the first text field is the label and the other the icon.
void NodeBuilder::fillLook(ZizodButton& button, ZizodButton::State state, bool selected, const Node& slots) {
    ZizodButton::Look look{.skin = build(slots.member(selected ? "selectedskin" : "skin"))};
    const std::vector<Node>& content = slots.list(selected ? "selected" : "icon");
    // Text and picture give label and icon in either order. Of two texts the second becomes the
    // icon; of two pictures the second is left out.
    for (size_t i = 0; i < content.size() && i < 2; ++i) {
        const Built object = build(&content[i]);
        if (const auto text = as<UITextField>(object); text && !look.label)
            look.label = text;
        else if (!look.icon)
            look.icon = object;
    }
    // A label that stands alone gets the full width of the button, which leaves room to align its
    // text. Beside an icon, on a manual button or at width 0 it keeps its own.
    if (look.label && !look.icon && !button.manual() && button.width() > 0) look.label->width(button.width());
    if (look.skin || look.icon || look.label) button.look(state, selected, std::move(look));
}

Ref<ZizodButton> NodeBuilder::buttonPart(const Node& node, std::string_view member) {
    return as<ZizodButton>(build(node.member(member)));
}

Ref<DisplayObject> NodeBuilder::createToggleSwitch(const Node& node) {
    const auto toggle = make<ToggleSwitch>();
    fillCommonProperties(*toggle, node);
    toggle->parts(buttonPart(node, "tracker"), buttonPart(node, "btn"));
    return toggle;
}

Ref<DisplayObject> NodeBuilder::createSlider(const Node& node) {
    const auto slider = make<Slider>();
    slider->vertical(node.text("direct") == "V");
    fillCommonProperties(*slider, node);
    slider->parts(buttonPart(node, "tracker"), buttonPart(node, "btn"));
    // The maximum comes first, so that 50 isn't above it, whatever it was before.
    slider->maximum(100);
    slider->value(50);
    return slider;
}

TextFormat NodeBuilder::textFormat(const Node& text) const {
    // Any alignment but center and right counts as start. The size is 12 if none is given, times
    // `factor_`: at 1.5 that makes 18.
    const std::string& alignment = text.text("alignment");
    return {.font = text.text("face"),
            .size = text.number("size", 12) * factor_,
            .colour = text.colour("color"),
            .bold = text.flag("bold"),
            .align = alignment == "center"  ? Side::middle
                     : alignment == "right" ? Side::end
                                            : Side::start};
}

Ref<DisplayObject> NodeBuilder::createTextField(const Node& node) {
    const std::string& type = node.text("textType");
    if (type == "input") {
        const auto input = make<TextInput>();
        fillTextInput(*input, node);
        fillCommonProperties(*input, node);
        fillSizeProperties(*input, node);
        return input;
    }
    if (type != "dynamic" && type != "static") return {};

    const std::string& text = node.text("textValue");
    // Only static text is translated. The field starts at 1 by 1 and gets its real size from the
    // node below.
    const auto field = make<UITextField>(1, 1, type == "static" ? i18nText(text) : text, textFormat(node));
    // A font name that ends in * marks a bitmap font. Such a field is made touchable, and it is
    // returned below before spacing and filters are set.
    const bool bitmapFont = field->format().font.ends_with('*');
    field->touchable(bitmapFont);
    fillCommonProperties(*field, node);
    fillSizeProperties(*field, node);
    field->alpha(node.number("textAlpha", 1));
    field->autoScale(true);
    if (bitmapFont) return field;
    field->lineSpacing(cut(node, "lineSpacing"));
    field->letterSpacing(cut(node, "letterSpacing"));
    if (node.given("filters")) field->textFilters(createTextFilters(node));
    return field;
}

void NodeBuilder::fillTextInput(TextInput& input, const Node& text) const {
    input.format(textFormat(text));
    input.alpha(text.number("textAlpha", 1));
    // The text in the layout serves as the prompt, not as something already entered.
    input.prompt(i18nText(text.text("textValue")));
    input.password(text.text("lineType") == "password");
    if (Params::isAndroid()) tellKitOfKeyboard(input);
}

Ref<DisplayObject> NodeBuilder::createTextInput(const Node& node) {
    const auto input = make<TextInput>();
    fillCommonProperties(*input, node);
    fillSizeProperties(*input, node);
    if (const Node* text = node.member("textfield")) {
        fillTextInput(*input, *text);
        // The place of the text inside the box becomes its padding, mirrored to the far side: a
        // scaled x of 8 and y of 4 give 8, 4, 8, 4. With an x of 0 or less the padding is left
        // alone, whatever y is.
        const double side = scaled(*text, "x"), edge = scaled(*text, "y");
        if (side > 0) input->padding(side, edge, side, edge);
    }
    input->backgrounds(build(node.member("bg")), build(node.member("disable")), build(node.member("focus")));
    return input;
}

Ref<DisplayObject> NodeBuilder::createProgressBar(const Node& node) {
    const auto bar = node.given("clip") ? Ref<ProgressBar>(make<ClipProgressBar>()) : make<ProgressBar>();
    bar->vertical(node.text("direct") == "V");
    fillCommonProperties(*bar, node);
    const Built background = build(node.member("bg")), fill = build(node.member("fill"));
    // The gaps around the fill are measured before the bar gets the skins, while both have the
    // place and size of the layout. A background of 100 by 20 at 0, 0 and a fill of 94 by 16 at 3,
    // 2 give left 3, top 2, right 100 - 3 - 94 = 3 and bottom 20 - 2 - 16 = 2. If either is
    // missing, no insets are set.
    if (background && fill) {
        const double left = fill->x() - background->x(), top = fill->y() - background->y();
        bar->insets(left, top, background->width() - left - fill->width(), background->height() - top - fill->height());
    }
    bar->backgroundSkin(background);
    bar->fillSkin(fill);
    bar->value(0.5);
    return bar;
}

Ref<DisplayObject> NodeBuilder::createNumericStepper(const Node& node) {
    const auto stepper = make<NumericStepper>();
    const std::string& direct = node.text("direct");
    // Any other value, or none, keeps the arrangement that the stepper was made with.
    if (direct == "V") stepper->arrangement(NumericStepper::upright);
    if (direct == "R") stepper->arrangement(NumericStepper::buttonsRight);
    fillCommonProperties(*stepper, node);
    fillSizeProperties(*stepper, node);
    const auto less = buttonPart(node, "decrement"), more = buttonPart(node, "increment");
    // The signs are set here, whatever label the layout gave the two buttons.
    if (less) less->label("-");
    if (more) more->label("+");
    stepper->parts(less, more, as<TextInput>(build(node.member("input"))));
    stepper->maximum(100);
    stepper->value(50);
    return stepper;
}

Ref<DisplayObject> NodeBuilder::createList(const Node& node) {
    const auto list = make<List>();
    fillFinalSizeProperties(*list, node);
    fillSimpleProperties(*list, node);
    list->backgroundSkin(build(node.member("bg")));
    // H makes a row; any other value, or none, makes a column.
    list->flow({.kind = node.text("direct") == "H" ? Flow::row : Flow::column, .across = Side::middle});
    return list;
}

Ref<DisplayObject> NodeBuilder::createCallout(const Node& node) {
    const auto callout = make<Callout>();
    fillCommonProperties(*callout, node);
    // The layout says down where the control says bottom. An arrow is set only where its node
    // builds into an object, so the other edges are left as they were.
    constexpr std::pair<const char*, Callout::Edge> arrows[] = {
        {"top", Callout::top}, {"down", Callout::bottom}, {"left", Callout::left}, {"right", Callout::right}};
    for (const auto& [name, edge] : arrows)
        if (const Built arrow = build(node.member(name))) callout->arrowSkin(edge, arrow);
    if (const Built background = build(node.member("bg"))) callout->backgroundSkin(background);
    return callout;
}

} // namespace zizod
