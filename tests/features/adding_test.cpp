// The worked example of docs/adding.md.
#include "connector/actions/rival_action.h"
#include "connector/ask.h"
#include "controls/kept_list.h"
#include "display/ui_text_field.h"
#include "features/player_fixture.h"
#include "ui/notice.h"
#include "views/ui10283.h"

namespace zizod {
namespace {

/// The best players of the arena.
class TopListWin : public Window<UI10283> {
public:
    TopListWin() : Window({.closeOutside = true}) {}

private:
    // The list is tied to its view here, and the handlers are set before the ranks are asked for.
    // The reply comes later and fills the list through show().
    void build() override {
        rivals_ = {view->list, {.gapY = 6}, &RivalPlayerDto::rank, fillRow};
        rivals_.onPick([this] { green("第{0}名", rivals_.selected()->rank); });
        ask(RivalAction::topCompetitor()).then(scope(), [this](ListDto& reply) {
            rivals_.show(reply.itemsOf<RivalPlayerDto>());
        });
    }

    // Called for a row and its rival. A rival without a player record gets an empty name, so
    // nothing is read through a null reference.
    static void fillRow(Ref<UI10283_L_challengeRankItem> row, Ref<RivalPlayerDto> rival) {
        row->lbl_level->text(rival->rank);
        row->nameTxt->text(rival->playerDto ? rival->playerDto->name : "");
    }

    KeptList<RivalPlayerDto, UI10283_L_challengeRankItem> rivals_;
};

using TopList = PlayerFixture;

TEST_F(TopList, ShowsTheServersRanks) {
    open<TopListWin>();
    server.settle();
    step();
    tapOn("list/nameTxt");
    // The pattern has to match the whole text, so it accepts one digit from 1 to 9: "第3名" passes,
    // "第10名" doesn't.
    EXPECT_THAT(FloatText::shownText(), testing::MatchesRegex("第[1-9]名"));
}

} // namespace
} // namespace zizod
