/*
 * Fills a list with the places that give diamonds for play, one row for each entry of a fixed
 * table. A row whose gate is not reached looks closed and names the level it needs.
 */
#include "features/shop/top_up/free_diamonds.h"

#include "controls/display_group.h"
#include "controls/tap.h"
#include "display/ui_text_field.h"
#include "features/activities/open_activities.h"
#include "features/arena/open_arena.h"
#include "features/campaign/open_campaign.h"
#include "features/city/open_city.h"
#include "features/common/share_height.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "views/ui10503.h"

namespace zizod {
namespace {

constexpr double ROW_HEIGHT = 190;
constexpr uint32_t CLOSED_COLOUR = 0xFF9B8A;

/// In the order of the row's pictures.
constexpr struct {
    const char *name, *words;
    // A plain function pointer, so an entry must take and return nothing, and a lambda fits only
    // if it captures nothing.
    void (*open)();
    Gate gate = {};
} freeDiamonds[] = {
    {"任务", "每天的任务都有钻石", openQuests},
    {"签到", "来得越勤，得到越多", [] { openSignIn(); }},
    {"战役", "集齐星星，打开宝箱", openCampaign, campaignGate},
    {"竞技场", "每天按名次发放", openRivalLadder, ladderGate},
    {"活动", "登录、升级都有奖励", openActivities},
};

} // namespace

void showFreeDiamonds(List& list) {
    shareHeight(list, {.gapY = 6, .left = 10, .top = 6}, std::size(freeDiamonds), design(ROW_HEIGHT));
    list.rows(std::size(freeDiamonds), [](int index) {
        // The table is static, so the reference holds however late the list asks for a row. The
        // index also chooses the picture, so moving an entry changes its picture.
        const auto& source = freeDiamonds[index];
        const auto row = make<UI10503_L_DiamondSource>();
        row->icon->select(index);
        row->nameTxt->text(gettext(source.name));
        row->wordsTxt->text(gettext(source.words));
        if (!source.gate.reached()) {
            // Replaces the words set above: a gate at level 10 reads "10级开启".
            row->wordsTxt->text(gettext("{0}级开启", source.gate.level()));
            row->wordsTxt->color(CLOSED_COLOUR);
            row->goBtn->gray(true);
        }
        // Set on the whole row, and on closed rows too, so what a tap does before the gate is
        // reached is left to the `open` function.
        tap(row, source.open);
        return row;
    });
}

} // namespace zizod
