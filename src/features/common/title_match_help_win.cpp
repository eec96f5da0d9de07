/*
 * Shows a title and a text in a popup whose height follows the text. The text field is the list's
 * single row, so a long text scrolls, while a short one lets the window shrink. The constructor
 * settles the fallbacks for empty strings before the layout reads them.
 */
#include "features/common/title_match_help_win.h"

#include "controls/list.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"

#include <cmath>

namespace zizod {
namespace {

constexpr auto TOURNAMENT_RULES = "1.锦标赛限时开放，时间以倒计时为准。\n"
                                  "2.参赛者初始拥有四条生命，每天可以购买一条，VIP玩家可以购买更多。\n"
                                  "3.生命用完后，购买生命才能继续参加。\n"
                                  "4.可以使用钻石购买更多生命。\n"
                                  "5.系统会为您匹配战力相近的对手。\n"
                                  "6.胜场越多，获得的奖励越丰厚。\n"
                                  "7.锦标赛结束后，奖励通过邮件发放。";

constexpr double ROOM_BESIDE = 20, ROOM_BELOW_LIST = 30;
constexpr uint32_t GREY = 0x5C5348;

} // namespace

void TitleMatchHelpWin::openHelp(std::string title, std::string desc) {
    openWindow<TitleMatchHelpWin>(std::move(title), std::move(desc));
}

TitleMatchHelpWin::TitleMatchHelpWin(std::string title, std::string desc)
    : Window({.closeOutside = true}), title_(title.empty() ? gettext("锦标赛说明") : std::move(title)),
      desc_(desc.empty() ? gettext(TOURNAMENT_RULES) : std::move(desc)) {}

void TitleMatchHelpWin::build() {
    view->titleTxt->text(title_);
    const auto list = view->addList;
    const auto text =
        make<UITextField>(list->width() - ROOM_BESIDE, 0, desc_, TextFormat{.size = 30, .colour = GREY, .bold = true});
    text->name("mainTxt");
    text->isHtmlText(true);
    text->lineSpacing(10);
    text->autoSize(UITextField::down);
    list->flow({.bottom = ROOM_BELOW_LIST});
    list->selectable(false);
    list->bars(Bars::always);
    list->rows(1, [text](int) { return text; });
    // Measured after spacing and auto-size are set, since both change the text's height. A list of
    // 500 with a text of 300 has 500 - 300 - 30 = 170 to spare.
    shortenBy(std::trunc(list->height() - text->height() - ROOM_BELOW_LIST));
}

// List and background lose the same height, and half of it, 85 for 170, becomes the view's y. A
// long text gives 0 or less and keeps the full size.
void TitleMatchHelpWin::shortenBy(double spare) {
    if (spare <= 0) return;
    view->addList->height(view->addList->height() - spare);
    view->bg->height(view->bg->height() - spare);
    view->y(std::trunc(spare / 2));
}

} // namespace zizod
