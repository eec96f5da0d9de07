/*
 * Turns parts of layout templates into the picture makers and text formats of the shared `Theme`.
 * Each template is created once, its pictures go through `copiesOf` and its text fields through
 * `takeFormat`; a template that can't be found leaves its entries in `Theme` untouched. Alert
 * buttons are the exception: they are created through `CommonUIs` at each request.
 */
#include "ui/ui_theme.h"

#include "controls/callout.h"
#include "controls/theme.h"
#include "display/image.h"
#include "display/slice_image.h"
#include "shell/sound_manager.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/json_ui_parser.h"

namespace zizod {

namespace {

/// Makes pictures like one of a template, as often as they are needed.
Theme::Maker copiesOf(const Ref<DisplayObject>& model) {
    // The maker keeps a copy of its own, so that its pictures don't depend on what becomes of the
    // model.
    if (const auto slices = as<SliceImage>(model)) return [kept = slices->copy()] { return kept->copy(); };
    if (const auto image = as<Image>(model)) return [texture = image->texture()] { return make<Image>(texture); };
    return {};
}

void takeFormat(TextFormat& format, const Ref<DisplayObject>& model) {
    if (const auto field = as<UITextField>(model)) format = field->format();
}

} // namespace

void UITheme::letButtonsSound() {
    Theme::get().playSound = [](std::string sound) { SoundManager::addEffectMusic(sound); };
}

void UITheme::initByUIParser(JsonUIParser& parser) {
    letButtonsSound();
    Theme& theme = Theme::get();
    theme.alertButton = [](bool last) {
        return as<ZizodButton>(
            CommonUIs::createUI(last ? "common.AlertCleraButtonTemplate" : "common.AlertButtonTemplate"));
    };
    if (const auto bars = as<Container>(parser.createDisplayObjectByLink("common.ScrollBarTemplate"))) {
        theme.thumbAcross = copiesOf(bars->find("hscrollbar"));
        theme.thumbDown = copiesOf(bars->find("vscrollbar"));
    }
    if (const auto callout = as<Callout>(parser.createDisplayObjectByLink("common.CalloutTemplate"))) {
        theme.calloutBackground = copiesOf(callout->backgroundSkin());
        std::vector<Theme::Maker> arrows;
        // The order matters: `side` below is the index into this list, so 1 finds the arrow of the
        // right edge. A side without a usable picture yields null.
        for (const auto edge : {Callout::top, Callout::right, Callout::bottom, Callout::left})
            arrows.push_back(copiesOf(callout->arrowSkin(edge)));
        theme.calloutArrow = [arrows](int side) { return arrows[side] ? arrows[side]() : nullptr; };
    }
    if (const auto alert = as<Container>(parser.createDisplayObjectByLink("common.AlertTemplate"))) {
        theme.alertBackground = copiesOf(alert->find("bg"));
        takeFormat(theme.alertText, alert->find("message"));
        takeFormat(theme.alertTitle, alert->find("header"));
    }
}

} // namespace zizod
