/*
 * Draws a contest room as matches at fixed places. Each show() rebuilds the match views from the
 * quarter-finals up to the final; drawMatch() fills one view, and drawSeat() one side of it,
 * noting on the way where the player himself sits and how he fared. The flames of running matches
 * lie in a layer above, where ignite() makes one per slot and later calls of show() hide or reveal
 * it.
 */
#include "features/arena/contest/bracket.h"

#include "controls/button_looks.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "display/text/markup.h"
#include "features/chat/open_chat.h"
#include "features/common/player_icon_panel.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "ui/builder/common_uis.h"

namespace zizod {

struct Bracket::Slot {
    const char* name;
    int level;   ///< A `MatchType_…`.
    size_t item; ///< Of that level's matches.
    Point at;    ///< In design units.
    double scale;

    bool isFinal() const { return level == ContestMatchDto::MatchType_Champion; }
};

namespace {

using Match = ContestMatchDto;

// This array and levelNames are indexed by a match's `MatchType_`, so their order must follow
// those values.
constexpr const char* templates[] = {"pk.contest_item___3", "pk.contest_item___2", "pk.contest_item___1"};
constexpr const char* levelNames[] = {"8进4", "4进2", ""};
constexpr Point finalFlameShift{-35, -10}, flameShift{-18, 0};
enum Mark { winner, loser };

// An empty id and "0" both stand for a vacant seat.
bool isPlayer(const std::string& id) { return !id.empty() && id != "0"; }

// Null when the room has no such match yet; show() then leaves the slot empty. The final is a
// single record, so `item` has no effect there.
Ref<Match> matchOf(const ContestRoomDto& room, int level, size_t item) {
    if (level == Match::MatchType_Champion) return room.champion;
    const auto& matches = level == Match::MatchType_Eighth ? room.eighth : room.oneFourth;
    return item < matches.size() ? matches[item] : nullptr;
}

/// As markup.
std::string describe(const Match& match, int level) {
    // The vacancy check comes before the states, so a match without players shows its round,
    // whatever its state.
    if (!isPlayer(match.player1Id) && !isPlayer(match.player2Id)) return gettext(levelNames[level]);
    if (match.matchState == Match::MatchState_Matching) return gettext("匹配中...");
    if (match.matchState == Match::MatchState_Waiting) return gettext("等待开启中...");
    if (match.matchState == Match::MatchState_Playing) return gettext("比赛进行中...");
    if (match.matchState != Match::MatchState_Over) return "";
    // The winner's card may be missing, in which case the line has an empty name.
    const auto card = match.winPlayerId == match.player1Id ? match.playerInfo1 : match.playerInfo2;
    const std::string name = card && card->battleMemberDto ? card->battleMemberDto->name : "";
    // The name is a player's own text inside markup. Escaped, a name such as "<b>" is shown as
    // typed and can't change the line.
    return "<font color='#2a8bd6'>" + escapeMarkup(name) + "</font>" +
           gettext(level == Match::MatchType_Champion ? "获得冠军" : "晋级");
}

Ref<DisplayObject> addEffect(Container& holder, const char* name, double x, double y) {
    Ref<DisplayObject> effect = CommonUIs::createUI(name);
    // The empty container stands in for an effect that can't be created, as the callers use the
    // result without a check.
    if (!effect) effect = make<Container>();
    effect->place(x, y);
    holder.add(effect);
    return effect;
}

} // namespace

Bracket::Bracket(std::string ownId) : ownId_(std::move(ownId)) {
    add(matches_);
    add(flames_);
    flames_->touchable(false);
}

void Bracket::show(const ContestRoomDto& room) {
    // From the bottom up, so that the player's last seat is the one that counts.
    static constexpr Slot slots[] = {
        {"quarter0", Match::MatchType_Eighth, 0, {0, 629}, 0.68},
        {"quarter1", Match::MatchType_Eighth, 1, {0, 841}, 0.68},
        {"quarter2", Match::MatchType_Eighth, 2, {540, 629}, 0.68},
        {"quarter3", Match::MatchType_Eighth, 3, {540, 841}, 0.68},
        {"semi0", Match::MatchType_OneFourth, 0, {0, 341}, 0.84},
        {"semi1", Match::MatchType_OneFourth, 1, {540, 341}, 0.84},
        {"final", Match::MatchType_Champion, 0, {0, 0}, 1},
    };
    // The own seat points into the views removed here, so it is reset with them. knockedOut_ and
    // champion_ are not: once set, they hold for the life of the bracket.
    matches_->removeAll(true);
    ownSeat_.reset();
    for (const Slot& slot : slots) {
        const auto match = matchOf(room, slot.level, slot.item);
        // Drawing comes before the lookup because it may create the flame. A flame whose match has
        // ended is hidden, not removed.
        if (match) drawMatch(slot, *match);
        if (const auto flame = flames_->find(slot.name))
            flame->visible(match && match->matchState == Match::MatchState_Playing);
    }
}

void Bracket::drawSeat(auto& seat, const Slot& slot, const Match& match, bool first) {
    const std::string& id = first ? match.player1Id : match.player2Id;
    const bool decided = isPlayer(match.winPlayerId), won = id == match.winPlayerId;
    seat.mc_result->visible(decided);
    // The values of Mark are the indices of the states of mc_result. Until there is a winner the
    // mark is hidden, so its choice isn't seen.
    seat.mc_result->select(won ? winner : loser);
    seat.mc_own->visible(id == ownId_);
    if (!isPlayer(id)) return;

    const double size = seat.mc_bg->width();
    const auto head = make<PlayerIconPanel>(first ? match.player1RoleId : match.player2RoleId);
    // A head without a width can't be scaled to the seat and would mean a division by zero. A head
    // 150 wide in a seat of 120 is scaled by 0.8.
    if (head->width() > 0) head->scale(size / head->width());
    seat.mc_roleContainer->add(head);
    // Nobody is grey before the match is decided; after that, the loser is.
    showGrey(*head, decided && !won);
    seat.name(id);
    seat.touchGroup(true);
    if (const auto card = first ? match.playerInfo1 : match.playerInfo2)
        tap(&seat, [card] { openPlayerInfo(card, WhisperButton::hidden); });

    if (id != ownId_) return;
    // Later slots overwrite earlier ones. A player in "quarter2" and then in "semi1" ends with the
    // seat in "semi1" and its scale of 0.84.
    ownSeat_ = {seat.mc_roleContainer, size, slot.scale};
    if (match.matchState != Match::MatchState_Over) return;
    // One lost match in any round is enough to be knocked out, while only a won final makes a
    // champion.
    knockedOut_ |= !won;
    champion_ |= won && slot.isFinal();
}

void Bracket::drawMatch(const Slot& slot, const Match& match) {
    // The three templates share one view class, so the code below serves every round.
    const auto view = make<MatchView>(templates[slot.level]);
    view->name(slot.name);
    view->place(design(slot.at.x), design(slot.at.y));
    matches_->add(view);
    view->lbl_des->isHtmlText(true);
    view->lbl_des->text(describe(match, slot.level));
    drawSeat(*view->mc_player1, slot, match, true);
    drawSeat(*view->mc_player2, slot, match, false);
    if (match.matchState == Match::MatchState_Playing) ignite(slot, *view);
}

/// The flames outlast a redraw, so that they burn on evenly.
void Bracket::ignite(const Slot& slot, MatchView& view) {
    // The view is new after each redraw, so its sign must be hidden again even when the flame
    // already burns. This has to stay ahead of the return below.
    view.mc_vs->visible(false);
    if (flames_->find(slot.name)) return;
    const auto flame = make<Container>();
    flame->name(slot.name);
    flame->place(view.x(), view.y());
    flames_->add(flame);
    const Point shift = slot.isFinal() ? finalFlameShift : flameShift;
    addEffect(*flame, slot.isFinal() ? "contest.VsEffect" : "contest.VsParticalEffect", view.mc_vs->x() + shift.x,
              view.mc_vs->y() + shift.y);
    if (!slot.isFinal()) return;
    const auto& left = *view.mc_player1;
    addEffect(*flame, "contest.champonEffect", left.x(), left.y());
    // Mirrored, the effect extends to the left of its origin, so it is placed at the right edge of
    // the second seat. With that seat at 300 and a width of 100, the origin is 400. The first
    // seat's width serves for both.
    addEffect(*flame, "contest.champonEffect", view.mc_player2->x() + left.mc_bg->width(), left.y())->scaleX(-1);
}

} // namespace zizod
