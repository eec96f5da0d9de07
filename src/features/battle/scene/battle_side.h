#pragma once

#include "features/battle/playback/attack_handle.h"
#include "features/battle/scene/battle_hand_panel.h"
#include "features/battle/scene/gauge.h"
#include "features/battle/scene/hand.h"
#include "features/battle/scene/hero_row.h"
#include "messages/round.h"

namespace zizod {

/// How damage to a leader is applied and shown.
struct Hurt {
    bool bySkill = false; ///< Its number is yellow, not red.
    bool shake = true;
    int floor = 0; ///< The life that it leaves at least.
    bool crit = false;
};

/// One of the two parties: its leader with life, power and buffs, its heroes and its hand. Whatever it changes on the
/// screen it also changes in its member of the scene's record.
class BattleSide {
public:
    /// The id under which the leader carries buffs.
    static constexpr auto LEADER_ID = "0";

    BattleSide(BattleScene& scene, Who who);

    Who who() const { return who_; }
    BattleSide& opponent() const;
    /// It has four `pokers` and a `skillStatusResult`, whatever the server sent.
    BattleMemberDto& member() const;

    Hand& hand() { return hand_; }
    HeroRow& heroes() { return heroes_; }
    BattleHandPanel& leader() { return *leader_; }
    AttackHandle& attackControl() { return *attackControl_; }

    /// The leader's middle, at which attacks and skills are aimed.
    Point skillPoint() const;
    /// The corners of its bars.
    Point powerPos() const;
    Point addHpPos() const;
    Point countDownPos() const;
    Point chatBubblePos() const;

    void setHp(int life, bool tweened = false);
    /// Its life before `setHp` was called last.
    int lastHp() const { return lastHp_; }
    void showHurt(int amount, Hurt how = {});
    void showAddHpEffect(int amount, bool crit = false);
    /// Applies a hit by one of its heroes: the damage, unless a skill shows that itself, and what comes back of it.
    void attackCallBack(const PetAttackResult& attack, bool skillAttack = false);

    /// With `floating`, a gain rises from the bar as a number.
    void setPower(int power, bool tweened = false, bool floating = false);
    /// Whether it may use active skills in this round.
    void setCanChangeJoker(bool allowed);

    /// Takes the buffs and the heroes whose skill is ready. A missing status changes nothing.
    void refreshSkillStatus(const Ref<SkillStatusResult>& status);
    void refreshBuffs(const Many<Ref<SkillBuffDto>>& buffs);
    void refreshPetsValidActiveSkill(const Many<std::string>& petIds);
    /// The buffs on a hero. Those of `LEADER_ID` include all that are global. Buffs of unknown skills are left out.
    SkillBuffs getSkillBuffsByPetId(const std::string& petId) const;

    /// Names the skill that it is using; an empty name hides the sign.
    void showSkillTip(const std::string& name);
    void showAutoTip(bool shown) { parts_.autoTip->visible(shown); }

    /// Puts up its member of a new record, all but the cards.
    void show();

private:
    /// The children of its panel in the layout.
    struct Parts {
        Ref<Container> spinePos, spineCentralPos;
        Ref<DisplayObject> petPos, countDownPos, chatBubblePos, hpWarnEffect, autoTip, skillTip;
        Ref<ProgressBar> hp, power;
        Ref<UITextField> hpTxt, powerTxt, skillNameTxt;
    };

    static Parts partsOf(BattleScene& scene, Who who);
    int figureId() const;
    void showLifeStyle(double share);

    BattleScene& scene_;
    Who who_;
    Parts parts_;
    Hand hand_;
    HeroRow heroes_;
    Gauge life_, power_;
    Ref<BattleHandPanel> leader_;
    Ref<AttackHandle> attackControl_;
    int lastHp_ = 0;
};

} // namespace zizod
