/*
 * Leads the use of an active skill from the choice of its target to the server's answer. `begin`
 * fetches the rule, darkens what can't be picked and listens for taps; `tapped` hands them to the
 * rule, and `send` asks once the choice is whole. All paths end in `finish`: the answer, a new
 * round, the clearing of the scene or a tap on the dark. Listeners and the answer hang on the
 * scope `use_`, which `finish` renews.
 */
#include "features/battle/skills/skill_use.h"

#include "controls/way_out.h"
#include "display/touch.h"
#include "features/battle/data/battle_events.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/gettext.h"
#include "shell/on.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double roomForGlow = 5, roomRoundHero = 2;

/// What is dimmed, each area with its hole.
struct Darkness {
    std::vector<Rect> areas;
    std::vector<std::optional<Rect>> holes;

    void cover(Rect area, std::optional<Rect> hole = {}, double room = roomForGlow) {
        // An area without a hole adds an empty entry too, because the mask gets two lists that
        // must match by index.
        areas.push_back(area);
        holes.push_back(hole ? std::optional(hole->grown(room, room)) : hole);
    }
    /// In strips, so that it is dark between the heroes.
    void coverRound(const HeroRow& heroes, Rect band) {
        if (heroes.icons().empty()) return cover(band);
        std::vector<Rect> places;
        for (const auto& icon : heroes.icons()) places.push_back(heroes.areaOf(*icon));
        // Neighbours must stand side by side in the list, since each strip ends halfway between
        // one hero and the next.
        std::ranges::sort(places, {}, &Rect::x);
        double left = band.x;
        for (size_t at = 0; at < places.size(); ++at) {
            const bool last = at + 1 == places.size();
            // With heroes from 10 to 50 and from 70 to 110 in a band from 0 to 200, the strips run
            // from 0 to 60 and from 60 to 200, so they leave no gap.
            const double right = last ? band.right() : (places[at].right() + places[at + 1].x) / 2;
            cover({left, band.y, right - left, band.height}, places[at], roomRoundHero);
            left = right;
        }
    }
};

} // namespace

void SkillUse::begin(const BattleMemberUnitDto& hero) {
    // While one use is under way, another can't begin.
    if (!hero.activeSkill || step_ != Step::none) return;
    casterId_ = hero.uniqueId;
    rule_ = pickRuleOf(*hero.activeSkill);
    enter(Step::picking);
    on(use_, BattleEvents::ROUND_START, [this] { finish(); });
    scene_.addEventListener(use_, BattleScene::CLEARING, [this] { finish(); });
    // Without a target nothing is darkened or marked. `finish` tells this by the null rule and has
    // nothing to take back.
    if (!rule_) return send({});
    showChoice();
    touches_ = scene_.addEventListener(use_, "touch", [this, pressed = false](TouchEvent& touch) mutable {
        // The tap on the caster may still be on its way up, and is no choice.
        if (touch.phase == Phase::began) pressed = true;
        if (touch.phase == Phase::ended && std::exchange(pressed, false) && !touch.cancelled) tapped(touch.object());
    });
}

void SkillUse::enter(Step step) {
    step_ = step;
    scene_.dispatchEventWith(BattleSkillHandle::USE_CHANGED);
}

void SkillUse::showChoice() {
    const Table& table = scene_.table();
    const auto picksCards = [this](CardKind row) { return std::ranges::count(rule_->rows, row) > 0; };
    Darkness dark;
    dark.cover(table.band(), picksCards(CardKind::table) ? std::optional(table.innerArea()) : std::nullopt);
    // Each side falls into one of three cases: its heroes can't be picked, and at most its hand is
    // left light; or each hero gets a hole of its own; or one hole spans them all, so that a tap
    // between them misses the dark.
    for (const auto& [who, band] : {std::pair{Who::anti, table.bandAbove()}, {Who::my, table.bandBelow()}}) {
        BattleSide& side = scene_.side(who);
        if (std::ranges::count(rule_->heroes, who) == 0)
            dark.cover(band, picksCards(handOf(who)) ? std::optional(side.hand().area()) : std::nullopt);
        else if (rule_->gapsCallOff)
            dark.coverRound(side.heroes(), band);
        else
            dark.cover(band, side.heroes().area());
    }
    coverEnemyHand(false);
    mask_ = scene_.masks().showMask(dark.areas, dark.holes);
    // Once the request is out, a key no longer ends the use.
    keysLeaveBy(mask_, [this] {
        if (step_ == Step::picking) finish();
    });
    scene_.showActiveSkillDes(gettext(rule_->prompt));
    mark(HandleStyle::pickable);
}

// Works on whole rows, so `HandleStyle::none` also clears the highlights of cards already picked.
void SkillUse::mark(HandleStyle style) {
    for (const CardKind row : rule_->rows) scene_.row(row).showZizodEffectId(style);
    for (const Who who : rule_->heroes) scene_.side(who).heroes().showPetEffectId(style);
}

/// In a real-time battle a veil lies on the hand of the side that waits, and would take the touches.
void SkillUse::coverEnemyHand(bool covered) {
    if (scene_.battleType() == BattleType::realTime && std::ranges::count(rule_->rows, CardKind::anti) > 0)
        scene_.anti().hand().showHandBans(covered);
}

void SkillUse::tapped(const Ref<DisplayObject>& target) {
    if (target == mask_) return finish();
    const auto card = as<ZizodPanel>(target);
    // The highlight set by `mark` tells what can be picked. So `onCard` is reached only for rows
    // that the rule names, and `heroKey` below only for its heroes.
    if (card && card->handleEffectId() != HandleStyle::none) {
        // An empty answer means that more cards are needed, and the picking goes on.
        if (const auto params = rule_->onCard(picked_, card)) send(*params);
        return;
    }
    const auto icon = as<BattlePetIconPanel>(target);
    if (!icon || icon->handleEffectId() == HandleStyle::none || icon->hero()->uniqueId == casterId_) return;
    icon->handleEffectId(HandleStyle::picked);
    send({{rule_->heroKey, icon->hero()->uniqueId}});
}

void SkillUse::send(const TextMap& params) {
    // Taps end before the request goes out, so a second one can't be sent. The other listeners
    // stay, and a new round still ends the use.
    touches_.cancel();
    enter(Step::asked);
    scene_.battleHandle()->activeSkill(casterId_, params, Callback<>(use_, [this] { finish(); }));
}

void SkillUse::finish() {
    // Comes first, so that no listener of this use can call in again during the clean-up.
    use_.renew();
    if (rule_) {
        scene_.masks().clearMask(std::exchange(mask_, nullptr));
        scene_.showActiveSkillDes();
        mark(HandleStyle::none);
        coverEnemyHand(true);
    }
    picked_.clear();
    // Comes last: whoever hears of the change finds the picks and the mask gone, and `begin` is
    // open again.
    enter(Step::none);
}

} // namespace zizod
