#include "ui/tip_win.h"

#include "controls/display_group.h"
#include "controls/zizod_button.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr double widestPrice = 88;

/// In the order of the looks of the price button's icon.
enum class Coin { gold, diamonds };

PopupManager& boxes() {
    // It lives as long as the layer that it fills.
    static std::optional<PopupManager> manager;
    if (!manager || manager->root()->disposed()) manager.emplace(Layers::tipWinLayer());
    return *manager;
}

TipWin::Button completed(TipWin::Button button, const char* label, int id) {
    if (button.label.empty() && !button.defaultIcon) button.label = gettext(label);
    button.id = id;
    return button;
}

TipWin::Button priceButton(Coin coin, int amount) {
    const auto model = as<ZizodButton>(CommonUIs::createUI("common.AlertMoneyButton"));
    const auto price = model ? as<Container>(model->defaultIcon()) : nullptr;
    if (!price) return {.label = std::to_string(amount)};
    if (const auto icon = as<DisplayGroup>(price->find("icon"))) icon->select(static_cast<int>(coin));
    if (const auto number = as<UITextField>(price->find("txt"))) {
        // The box fits the number, so that coin and number stand in the middle of the button together.
        number->width(widestPrice);
        number->text(amount);
        number->width(std::min(number->textBounds().width + 4, widestPrice));
    }
    // The model button would take its icon along when it is disposed; the parts move to a holder of their own.
    const auto holder = make<Container>();
    for (const auto& part : std::vector(price->children())) holder->add(part);
    return {.defaultIcon = holder};
}

Ref<Alert> ask(std::string content, std::vector<TipWin::Button> buttons, std::vector<TipWin::Done> steps) {
    const auto box = TipWin::show(std::move(content), "", std::move(buttons));
    box->addEventListener(box->scope(), "close", [steps = std::move(steps)](Event& choice) {
        if (const auto& step = steps.at(*choice.get<int>())) step();
    });
    return box;
}

} // namespace

Ref<Alert> TipWin::show(std::string message, std::string title, std::vector<Button> buttons, Ref<DisplayObject> icon,
                        bool modal, bool centred, const AlertFactory& alertFactory,
                        PopupManager::Overlay overlayFactory) {
    const auto box = alertFactory ? alertFactory(std::move(message), std::move(title), std::move(buttons), icon)
                                  : make<Alert>(std::move(message), std::move(title), std::move(buttons), icon);
    boxes().addPopUp(box, modal, centred, std::move(overlayFactory));
    return box;
}

Ref<Alert> TipWin::alert(std::string content, Done callback, Button okButton) {
    return ask(std::move(content), {completed(okButton, "确定", ID_OK)}, {callback});
}

Ref<Alert> TipWin::confirm(std::string content, Done ok, Done cancel, Button okButton, Button cancelButton) {
    const auto question =
        ask(std::move(content), {completed(okButton, "确定", ID_OK), completed(cancelButton, "取消", ID_CANCEL)},
            {ok, cancel});
    const Task withTheStay = Scenes::stay().atEnd([question] { question->dispose(); });
    question->scope().atEnd([withTheStay] { withTheStay.finish(); });
    return question;
}

void TipWin::confirmWithMoney(std::string content, int gold, Done ok, Done cancel) {
    confirm(std::move(content), ok, cancel, priceButton(Coin::gold, gold));
}

void TipWin::confirmWithPoint(std::string content, int diamonds, Done ok, Done cancel) {
    confirm(std::move(content), ok, cancel, priceButton(Coin::diamonds, diamonds));
}

void TipWin::clear() {
    // The switch-over shares the layer, and a battle waits for its end.
    for (const auto& child : std::vector(Layers::tipWinLayer()->children())) boxes().removePopUp(child, true);
}

} // namespace zizod
