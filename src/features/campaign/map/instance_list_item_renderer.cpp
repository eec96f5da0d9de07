/*
 * Lays out one area's page of stage buttons, plays its entrance and opens stages at a tap. play()
 * builds the title and buttons, lets them drop in if asked, and ends in setEffects(). From there
 * placeMarks() picks one stage to open, celebrate or mark as current. While animations hold the
 * page, busy_ blocks taps and dragging, so each path that sets it must also clear it.
 */
#include "features/campaign/map/instance_list_item_renderer.h"

#include "base/math_util.h"
#include "display/stage.h"
#include "display/tween.h"
#include "features/campaign/map/instance_info_win.h"
#include "features/campaign/map/instance_precious_notify_win.h"
#include "features/campaign/map/stage_button.h"
#include "features/tutorial/open_tutorial.h"
#include "shell/layers.h"
#include "ui/notice.h"
#include "ui/throttle.h"

namespace zizod {

namespace {

constexpr double dropInterval = 0.1, titleDrop = 408, titleBounce = 7, tapPause = 0.2, stageScrollSeconds = 1;
/// The first boss, at which the guide's hand points until it is beaten.
constexpr int guidedStage = 10050;

} // namespace

InstanceListItemRenderer::InstanceListItemRenderer(Ref<AreaDto> area, MapType map, double titleTop, double footer)
    : area_(std::move(area)), map_(map), titleTop_(titleTop), footer_(footer) {
    name(area_->name);
    scroll_->scrollsX(false);
    scroll_->elastic(false);
    sheet_->add(field_);
    scroll_->content().add(sheet_);
    add(scroll_);
    const auto fit = [this] { size(Layers::SCENE_DESIGN_WIDTH / Layers::screenScale(), Layers::screenHeight()); };
    // The listener is tied to the page's scope. The call after it gives the page its first size.
    Stage::get().addEventListener(scope(), "resize", fit);
    fit();
}

void InstanceListItemRenderer::layout() {
    // The stages keep to the middle of a high screen, and of a low one, which is wider.
    field_->x((width() - Layers::SCENE_DESIGN_WIDTH) / 2);
    if (title_) title_->x((width() - title_->width()) / 2);
    // A page 200 higher than the design moves the stages down by 100. A lower one leaves them at 0
    // and scrolls.
    field_->y(std::max(0.0, height() - Layers::SCENE_DESIGN_HEIGHT) / 2);
    double bottom = 0;
    // The lowest edge of any button decides how far the page scrolls, with room for the footer
    // below it.
    for (const auto& button : buttons_) bottom = std::max(bottom, button->bottom());
    sheet_->size(width(), field_->y() + bottom + footer_);
    scroll_->size(width(), height());
    scroll_->relayout();
    // Settles the scroll range now, because bringIntoView() and getBtnById() read the end
    // position.
    scroll_->validate();
}

void InstanceListItemRenderer::play(PageEntrance entrance) {
    // The title marks a page that has been played, so a second call doesn't add the buttons again.
    if (title_) return;
    entrance_ = entrance;
    addTitle();
    for (const auto& stage : area_->instances) {
        const auto openStage = [this, stage] { open(*stage); };
        const auto openOffer = [this, stage] { openTreasure(stage->id); };
        field_->add(buttons_.emplace_back(make<StageButton>(stage, openStage, openOffer)));
    }
    invalidate();
    // Forces the layout before the effects, which scroll by the buttons' places and the size of
    // the sheet.
    validate();
    if (!entrance.dropIn) return setEffects();

    busy(true);
    title_->visible(false);
    // falling_ gives each button its delay and also counts those on their way. Three buttons start
    // after 0, 0.1 and 0.2 seconds and leave the count at 3.
    for (const auto& button : buttons_)
        button->dropIn(dropInterval * falling_++, [this] {
            // Only the last button to land goes on. The page is released before setEffects(),
            // which may hold it again for a celebration.
            if (--falling_ > 0) return;
            busy(false);
            setEffects();
            dropTitle();
        });
}

void InstanceListItemRenderer::addTitle() {
    const auto plate = make<UI10060_L_instanceTitle>();
    plate->lbl_name->text(area_->name);
    plate->touchable(false);
    plate->y(titleTop_);
    add(title_ = plate);
}

void InstanceListItemRenderer::dropTitle() {
    title_->visible(true);
    title_->y(titleTop_ - titleDrop);
    const auto bounce = makeTween(scope(), title_, 0.083);
    // Two rounds with a way back: up by 7, then down to the title's place.
    bounce->yTo(titleTop_ - titleBounce).rounds(2, true);
    tween(scope(), title_, 0.25, Ease::easeOut).yTo(titleTop_).next(bounce);
}

void InstanceListItemRenderer::setEffects() {
    // The upper limit grows with the page, so twelve stages draw values between 0 and 1.2 and
    // don't all move in step.
    for (const auto& button : buttons_) button->bob(MathUtil::intervalRandom(0, dropInterval * buttons_.size()));
    placeMarks();
    const auto guided = buttonOf(guidedStage);
    if (!guided || guided->stage().pass || !InstanceData::isPreInstancePass(guided->stage().preInstanceId)) return;
    guided->pointOut();
}

void InstanceListItemRenderer::placeMarks() {
    // A highlighted stage goes before everything else: it is scrolled to and opened, and no stage
    // is marked as current.
    if (const auto wanted = buttonOf(entrance_.highlighted)) {
        bringIntoView(*wanted);
        wanted->highlight();
        // Not at once: a scene closes all windows as it comes on.
        after(scope(), 0, [this, wanted] { open(wanted->stage()); });
        return;
    }
    const auto focused = buttonOf(entrance_.focused);
    if (focused && entrance_.firstWin) return celebrate(*focused);
    const auto next = InstanceData::getCurInstance(*area_);
    // A focused stage that isn't passed yet stays the current one. Otherwise the area's own
    // current stage is marked, if there is one.
    const auto current = focused && !focused->stage().pass ? focused : buttonOf(next ? next->id : 0);
    if (!current) return;
    bringIntoView(*current);
    current->markCurrent();
}

void InstanceListItemRenderer::celebrate(StageButton& won) {
    bringIntoView(won);
    // A stage that can't be repeated has no stars to light, so the next one opens at once.
    if (!won.stage().repeat) return openNext(won);
    busy(true);
    field_->add(&won);
    // The stars start from none and light up one after another. The next stage opens when they are
    // done.
    won.showStars(0);
    won.lightStars([this, &won] { openNext(won); });
}

void InstanceListItemRenderer::openNext(StageButton& won) {
    for (size_t i = 1; i < buttons_.size(); ++i) {
        StageButton& next = *buttons_[i];
        // On the elite map the next stage is the first repeatable one not yet passed, wherever the
        // won one lies. On other maps it is the direct neighbour: after the stage at place 3, the
        // one at place 4.
        const bool follows = map_ == BOSS_MAP ? next.stage().repeat : buttons_[i - 1] == &won;
        if (!follows || next.stage().pass) continue;
        busy(true);
        return next.playOpening([this, &next] {
            next.markCurrent();
            busy(false);
        });
    }
    // Reached when no stage is left to open. It also releases the hold that celebrate() has set.
    busy(false);
}

// Scrolls to one of the two ends and never in between. On a page 1000 high with a footer of 100, a
// button that ends at 950 needs the lower end. One that begins above the scrolled-off part needs
// the top, unless the page is there already.
void InstanceListItemRenderer::bringIntoView(const StageButton& button) {
    const double end = scroll_->end().y;
    if (field_->y() + button.bottom() > height() - footer_)
        scroll_->scrollToPosition(0, end, stageScrollSeconds);
    else if (field_->y() + button.y() < end && scroll_->position().y > 0)
        scroll_->scrollToPosition(0, 0, stageScrollSeconds);
}

void InstanceListItemRenderer::busy(bool on) {
    busy_ = on;
    scroll_->draggable(!on);
}

void InstanceListItemRenderer::open(const InstanceDto& stage) {
    if (busy_) return;
    clearTutorialPointer();
    if (!Throttle::passes("INSTANCE_TAP", tapPause)) return;
    if (map_ == EQUIP_MAP && InstanceData::equipAttemptsLeft() <= 0) return red("装备副本挑战次数已用完！");
    // A stage that can be won only once doesn't open again after it is passed. The tap is ignored
    // without a message.
    if (!stage.repeat && stage.pass) return;
    if (!InstanceData::isPreInstancePass(stage.preInstanceId)) return red("前置关卡未通关！");
    const auto show = [this](Ref<InstanceDto> detail) { openWindow<InstanceInfoWin>(detail, map_); };
    // The window opens when the record is there, and not at all if the page has gone by then.
    InstanceData::getDetailInstanceInfoById(stage.id, {scope(), show});
}

void InstanceListItemRenderer::openTreasure(int stageId) {
    if (!busy_) InstancePreciousNotifyWin::openPreciousNotify(InstanceData::getTreasureDtoByInstanceId(stageId));
}

Ref<StageButton> InstanceListItemRenderer::buttonOf(int id) const {
    const auto found = std::ranges::find(buttons_, id, [](const auto& button) { return button->stage().id; });
    return found == buttons_.end() ? nullptr : *found;
}

Ref<DisplayObject> InstanceListItemRenderer::getBtnById(int id) {
    const auto button = buttonOf(id);
    // Nothing is returned while the button may still move, so the caller has to ask again later.
    if (!button || busy_ || scroll_->isScrolling()) return {};
    // On a page 1000 high, a button that begins below 600 counts as low. The page then scrolls to
    // its end first, and a later call returns the button.
    const bool low = field_->y() + button->y() > height() / 2 + 100;
    if (!low || scroll_->position().y >= scroll_->end().y) return button;
    scroll_->scrollToEnd();
    return {};
}

} // namespace zizod
