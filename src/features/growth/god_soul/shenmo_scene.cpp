/*
 * Draws the four tracks from the record in ShenmoDataModel and sends fostering requests. A tap
 * passes the checks for cost, level and VIP, then foster() asks the server; keep() puts the reply
 * into the model, and celebrate() compares it with the record from before. From there either
 * single tracks rise or, at a new soul level, fillUp() fills them in turn. Both animations run in
 * filling_, which refresh() renews before it sets the plain state.
 */
#include "features/growth/god_soul/shenmo_scene.h"

#include "base/text.h"
#include "connector/actions/god_soul_action.h"
#include "connector/ask.h"
#include "controls/callout.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "display/tween.h"
#include "features/common/number_up_eff.h"
#include "features/common/page.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/growth/god_soul/god_soul_help_win.h"
#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "game/price.h"
#include "rules/god_soul.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using Soul = GodSoulInfoDto;

// FILL_SECONDS is for one track in fillUp(), so four empty tracks take 0.8 seconds in a row;
// RISE_SECONDS is for a single rise in raise().
constexpr double FILL_SECONDS = 0.2, RISE_SECONDS = 0.5;

/// What the records and the tips say of a track.
struct TrackKind {
    const char *name, *nowLabel, *nextLabel;
    // Pointers to members, so the same code can read any track's fields from one record.
    int32_t Soul::*level, Soul::*experience, Soul::*now, Soul::*next;
};

// The order must match that of tracks_ in build(), because one index is used for both.
constexpr TrackKind TRACKS[] = {
    {"惩戒", "当前攻击：", "下级攻击：", &Soul::lv1, &Soul::exp1, &Soul::currentAttack, &Soul::afterAttack},
    {"坚韧", "当前生命：", "下级生命：", &Soul::lv2, &Soul::exp2, &Soul::currentHp, &Soul::afterHp},
    {"守护", "当前护甲：", "下级护甲：", &Soul::lv3, &Soul::exp3, &Soul::currentArmor, &Soul::afterArmor},
    {"恩赐", "当前回血：", "下级回血：", &Soul::lv4, &Soul::exp4, &Soul::currentBackHp, &Soul::afterBackHp},
};

// Multiplies the money entry of upLvPay by the number of times. Without a record or without such
// an entry the price is 0.
Price goldFor(int times) {
    const auto soul = ShenmoDataModel::GodSoulInfo();
    const auto cost =
        soul ? firstWith(itemsOf<PackUnitDto>(soul->upLvPay), &PackUnitDto::staticId, GameInfo::MONEY_ID) : nullptr;
    return gold(cost ? toWhole(double(cost->count) * times) : 0);
}

/// Leads to the ways to more when not.
bool hasGoldFor(int times) { return canPay(goldFor(times), {.open = true}); }

// A missing cost counts as enough, so nothing is refused while the godhood cost is unknown.
bool hasGodhoodFor(int times) {
    const auto cost = ShenmoDataModel::getShengeDto();
    if (!cost || BackPackDataModel::getUnitNum(cost) >= double(cost->count) * times) return true;
    green("神格数量不足");
    return false;
}

// Without a record this refuses silently. While displayOldLv is set it refuses with a notice that
// names the summoner level required, lvLimit.
bool isFreeToGrow() {
    const auto soul = ShenmoDataModel::GodSoulInfo();
    if (soul && soul->displayOldLv) green("需要召唤师{0}级", soul->lvLimit);
    return soul && !soul->displayOldLv;
}

void openGodhoodSources() { openItemSources(ShenmoDataModel::getShengeDto()); }

// Runs on the reply before celebrate(), which redraws from the model and would otherwise show the
// old numbers.
void keep(Soul& reply) {
    ShenmoDataModel::fostered(&reply);
    // A reply may come without pack changes; then neither the pack nor the godhood listeners are
    // told.
    if (reply.changeDto) {
        BackPackDataModel::update(reply.changeDto, false);
        post(PlayerInfo::SHENGE_NOTIFY);
    }
    FloatText::greenMessage(reply.returnMsg);
}

} // namespace

void ShenmoScene::build() {
    page(this, {Counter::power, Counter::godhood, Counter::gold},
         {.gap = 3, .holder = view->moneyPoint, .notices = true, .close = Scenes::showCity});
    // Added in the order of TRACKS: the position here picks the name, level and experience shown
    // for the track.
    tracks_.emplace_back(SoulTrack::Parts{view->punishBtn, view->point0, view->line1, view->icon0, view->redBgEff,
                                          UI1049::img_punishImg, UI1049::eff_red});
    tracks_.emplace_back(SoulTrack::Parts{view->tenacityBtn, view->point1, view->line2, view->icon1, view->greenBgEff,
                                          UI1049::img_tenacityImg, UI1049::eff_green});
    tracks_.emplace_back(SoulTrack::Parts{view->guardBtn, view->point2, view->line3, view->icon2, view->zeltBgEff,
                                          UI1049::img_guardImg, UI1049::eff_zelt});
    tracks_.emplace_back(SoulTrack::Parts{view->giftBtn, view->point3, view->line4, view->icon3, view->yellowBgEff,
                                          UI1049::img_gift, UI1049::eff_yellow});
    for (size_t track = 0; track < tracks_.size(); ++track)
        press(tracks_[track].button(), [this, track] { showTrackTip(track); });

    const auto& panel = view->autoBttommc;
    tap(view->title->tips, [] { openWindow<GodSoulHelpWin>(); });
    tap(panel->cultivateBtn, [this] { fosterOnce(); });
    tap(panel->allCultivateBtn, [this] { showBatches(true); });
    connectBatches();
    const auto& batches = panel->batchBtn;
    for (const auto& button : {panel->shengeBtn, batches->shenge10Btn, batches->shenge50Btn, batches->shenge100Btn})
        tap(button, openGodhoodSources);

    on(scope(), ShenmoDataModel::GOD_SOUL_DATA_COMPLETE, [this] {
        // When no fashion is found for the record, the id is reported and the page keeps what it
        // showed before.
        if (!ShenmoDataModel::Fashion())
            return red("时装ID {0}错误，请联系GM", ShenmoDataModel::GodSoulInfo()->inFashionId);
        refresh();
    });
    // The listener above is set first, so the answer can't pass unheard. The refresh below draws a
    // record that is already there, and does nothing without one.
    ShenmoDataModel::requestGodSoulInfo();
    refresh();
}

void ShenmoScene::connectBatches() {
    const auto& panel = view->autoBttommc;
    const auto& batches = panel->batchBtn;
    // In step with SOUL_BATCHES, which must not have more entries than there are buttons here.
    const Ref<ZizodButton> buttons[] = {batches->btn1, batches->btn50, batches->btn100};
    for (size_t i = 0; i < std::size(SOUL_BATCHES); ++i) tap(buttons[i], [this, i] { fosterBatch(SOUL_BATCHES[i]); });

    // Any touch beside the buttons puts the batches away.
    view->addEventListener(scope(), "touch", [this](TouchEvent& touch) {
        const auto& shown = view->autoBttommc;
        // Only the end of a touch counts, and only while the batches are open.
        if (touch.phase != zizod::Phase::ended || !shown->batchBtn->visible()) return;
        // The button that opens the batches is among these, since the end of the very touch that
        // opened them would otherwise close them again.
        for (const auto& button :
             {shown->allCultivateBtn, shown->batchBtn->btn1, shown->batchBtn->btn50, shown->batchBtn->btn100})
            if (touch.over(button)) return;
        showBatches(false);
    });
}

// The batches and the single-fostering controls take turns: showing one hides the other.
void ShenmoScene::showBatches(bool on) {
    const auto& panel = view->autoBttommc;
    panel->batchBtn->visible(on);
    showAll({panel->cultivateBtn, panel->allCultivateBtn, panel->pricePanel, panel->shengeBtn, panel->shengeTxt}, !on);
}

void ShenmoScene::refresh() {
    const auto soul = ShenmoDataModel::GodSoulInfo();
    if (!soul) return;
    // Drops animations still under way, which would otherwise go on writing their own fills over
    // the ones set below.
    filling_.renew();
    const auto& panel = view->autoBttommc;
    panel->att->text(soul->currentAttack);
    panel->hp->text(soul->currentHp);
    panel->arrmor->text(soul->currentArmor);
    panel->backHP->text(soul->currentBackHp);

    const bool highest = ShenmoDataModel::isShenmoLvMax();
    for (size_t track = 0; track < tracks_.size(); ++track) {
        // Experience 30 with a limit of 120 gives 0.25. A limit of 0 gives an empty track instead
        // of a division by zero, and at the highest level the share is ignored and the tracks are
        // full.
        const double share = soul->expLimit > 0 ? double((*soul).*TRACKS[track].experience) / soul->expLimit : 0;
        tracks_[track].show(highest ? 1 : share);
    }
    panel->cultivateBtn->isEnabled(!highest);
    panel->allCultivateBtn->isEnabled(!highest);
    // At the highest level there is nothing left to pay for, so open batches are closed and the
    // prices stay untouched.
    highest ? showBatches(false) : showPrices();
}

void ShenmoScene::showPrices() {
    const auto& panel = view->autoBttommc;
    const auto& batches = panel->batchBtn;
    // One row for the single fostering and one for each batch, with the fields that show its
    // costs. At 3 godhood a time, a row with 10 times would read "x30".
    const struct {
        int times;
        Ref<UITextField> gold, godhood;
    } prices[] = {{1, panel->pricePanel->priceTxt, panel->shengeTxt},
                  {SOUL_BATCHES[0].times, batches->money10Txt, batches->shenge10Txt},
                  {SOUL_BATCHES[1].times, batches->money50Txt, batches->shenge50Txt},
                  {SOUL_BATCHES[2].times, batches->money100Txt, batches->shenge100Txt}};
    const auto godhood = ShenmoDataModel::getShengeDto();
    for (const auto& price : prices) {
        // Gold is always written, as 0 if its cost is unknown, while the godhood text is left as
        // it was when there is no cost record.
        price.gold->text(goldFor(price.times).amount);
        if (godhood) price.godhood->text("x" + std::to_string(toWhole(double(godhood->count) * price.times)));
    }
}

void ShenmoScene::showTrackTip(size_t track) {
    const auto soul = ShenmoDataModel::GodSoulInfo();
    if (!soul) return;
    SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
    const TrackKind& kind = TRACKS[track];
    // Reads a field of the record through its member pointer, so the tip needs no case for each
    // track.
    const auto number = [&soul](int32_t Soul::*field) { return std::to_string((*soul).*field); };
    const auto tip = make<UI1049_L_Tips_TipsContent>();
    tip->nameTxt->text(gettext(kind.name) + " LV." + number(kind.level));
    tip->decTxt->text(gettext(kind.nowLabel) + number(kind.now) + "\n" + gettext(kind.nextLabel) + number(kind.next) +
                      "\n" + gettext("升级经验：") + number(kind.experience) + "/" + number(&Soul::expLimit));
    // True for tracks 1 and 3, whose tips open sideways; 0 and 2 leave the side to the callout.
    const bool besideTheFigure = track % 2 == 1;
    Callout::show(tip, tracks_[track].button(), besideTheFigure ? Callout::sideways : Callout::any);
}

void ShenmoScene::fosterOnce() {
    // Stops at the first check that fails, so the player gets one answer at a time.
    if (hasGoldFor(1) && hasGodhoodFor(1) && isFreeToGrow()) foster(1);
}

void ShenmoScene::fosterBatch(SoulBatch batch) {
    // The batch names the config field that holds its VIP level, so the level is looked up at the
    // tap.
    const int times = batch.times, vipLevel = GameInfo::config().*batch.vipLevel;
    if (!hasGodhoodFor(times)) return;
    // Checked before the gold, so a player below the VIP level isn't first sent to get gold for a
    // batch that stays closed.
    if (PlayerInfo::vipLevel() < vipLevel) return green("VIP等级{0}开启", vipLevel);
    if (hasGoldFor(times) && isFreeToGrow()) foster(times);
}

void ShenmoScene::foster(int times) {
    // keep() is applied without the window's scope because the model must take the reply even if
    // the scene has gone; the celebration is bound to the scene. The earlier record is captured as
    // the request is made, and isFreeToGrow() has already made sure that there is one.
    ask(GodSoulAction::fosterGodSoul(times), times == 1 ? "升级神魂1次" : "升级神魂批次")
        .apply(keep)
        .apply(scope(), [this, before = ShenmoDataModel::GodSoulInfo()](Soul& now) { celebrate(*before, now); });
}

void ShenmoScene::celebrate(const Soul& before, const Soul& now) {
    SoundManager::addEffectMusic(SoundStaticFinal::EQUIP04);
    // Without gains to show, both the numbers and the burst are left out, but the tracks below are
    // still updated.
    if (const auto gains = NumberUpEff::godSoulInfoDto(before, now)) {
        gains->x(-NumberUpEff::MIDDLE);
        view->effPoint->add(gains);
        playOnce(UI1049::eff_upLv, view, {view->centerEff->x(), view->centerEff->y()});
    }
    if (now.soulLv > before.soulLv) return fillUp(0);
    // Noted before refresh(), which sets the new fills at once. A track going from 0.25 to 0.4 is
    // then sent back to 0.25 by raise() and climbs from there; one that didn't gain stays still.
    std::vector<double> fills;
    for (const SoulTrack& track : tracks_) fills.push_back(track.fill());
    refresh();
    for (size_t track = 0; track < tracks_.size(); ++track)
        if (tracks_[track].fill() > fills[track]) raise(track, fills[track]);
}

/// What a single fostering adds is little, so the track lights up while it rises.
void ShenmoScene::raise(size_t track, double from) {
    const Rect glass = tracks_[track].button()->bounds(view);
    playOnce(UI1049::eff_grow, view, {glass.x + glass.width / 2, glass.y + glass.height / 2});
    // The target is read here, once, before the steps call show() and change fill().
    tween(filling_, view, RISE_SECONDS, Ease::easeOut).number(from, tracks_[track].fill(), [this, track](double fill) {
        tracks_[track].show(fill);
    });
}

/// A new soul level first shows all four tracks full, one after the other.
void ShenmoScene::fillUp(size_t track) {
    // Only the first call renews the scope; the later ones come from the end of a tween inside it
    // and carry on the same run. Full tracks are skipped: with fills of 1, 0.5, 1 and 0, track 1
    // fills, then track 3, then the run ends.
    if (track == 0) filling_.renew();
    while (track < tracks_.size() && tracks_[track].fill() >= 1) ++track;
    // Past the last track, the refresh replaces the full tracks with what the new level has so
    // far.
    if (track == tracks_.size()) {
        green("神魂升级");
        return refresh();
    }
    tween(filling_, view, FILL_SECONDS, Ease::easeOut)
        .number(tracks_[track].fill(), 1, [this, track](double fill) { tracks_[track].show(fill); })
        .onEnd([this, track] { fillUp(track + 1); });
}

} // namespace zizod
