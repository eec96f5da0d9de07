/*
 * Runs the server's waiting notices through one banner. Banner reveals itself, then playNext()
 * takes the front of the queue, scrolls it and calls itself again until the queue is empty, when
 * the banner rolls up. The session holds only a weak reference, so a disposed banner no longer
 * counts as running.
 */
#include "features/common/notice_manager.h"

#include "base/text.h"
#include "display/stage.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "game/link/player_pushes.h"
#include "shell/on.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

constexpr double rollSeconds = 1, secondsPerHalfStage = 5, clipSlack = 10;
constexpr int mostWidenings = 20;

// Turns breaks into spaces, because a break left in the text would keep the label on several lines
// however wide it grew.
std::string onOneLine(std::string notice) {
    for (const char* lineBreak : {"\r", "\n", "<br>", "<br/>", "<br />", "<BR>", "<BR/>"})
        notice = replaced(std::move(notice), lineBreak, " ");
    return notice;
}

class Banner : public UI101_L_Common_NoticeItem {
public:
    Banner() : full_{0, 0, width(), height() + clipSlack} {
        name(NoticeManager::NOTICE_NAME);
        touchable(false);
        mc_words->clipRect(Rect{0, 0, mc_words->width(), mc_words->height() + clipSlack});
        label_->isHtmlText(true);
        label_->autoScale(false);
        label_->text("");
        label_->width(Stage::get().width());
        on(scope(), Scenes::SWITCHING, [this] { stop(); });
        roll(0, full_.width, [this] { playNext(); });
    }

    bool busy() const { return phase_ != Phase::closing; }

    void stop() {
        // Only while scrolling is the front notice the one on show. Dropping it during the reveal
        // would lose a notice that nobody has seen.
        if (phase_ == Phase::scrolling) NoticeNotifyProcessor::dropFirst();
        dispose();
    }

    /// Screens that measure themselves must not grow with the label.
    Rect ownBounds() const override { return clipRect().value_or(UISprite::ownBounds()); }

private:
    enum class Phase { revealing, scrolling, closing };

    void roll(double from, double to, std::function<void()> done) {
        const auto show = [this](double width) { clipRect(Rect{0, 0, width, full_.height}); };
        show(from);
        tween(scope(), this, rollSeconds).number(from, to, show).onEnd(std::move(done));
    }

    void playNext() {
        // The queue is read again after each pass, so notices that arrive during a scroll are
        // still shown.
        const auto& waiting = NoticeNotifyProcessor::sNoticeList();
        phase_ = waiting.empty() ? Phase::closing : Phase::scrolling;
        if (waiting.empty()) return roll(full_.width, 0, [this] { dispose(); });

        const double stageWidth = Stage::get().width(), half = std::floor(stageWidth / 2);
        label_->text(onOneLine(waiting.front()));
        // The label grows by half a stage until its text fits on one line, at most 20 times, that
        // is from one stage width to about eleven.
        for (int i = 0; i < mostWidenings && label_->lines().size() > 1; ++i) label_->width(label_->width() + half);
        label_->x(stageWidth);
        // Five seconds for each half stage of label: on a stage of 1000, a label 1500 wide takes
        // 1500 / 500 * 5 = 15 seconds.
        tween(scope(), label_, std::floor(label_->width() / half * secondsPerHalfStage))
            .xTo(-label_->width())
            .onEnd([this] {
                // Dropped only after its pass and before playNext(), which would otherwise show
                // the same notice again.
                NoticeNotifyProcessor::dropFirst();
                playNext();
            });
    }

    const Ref<UITextField> label_ = mc_words->lbl_notice;
    const Rect full_;
    Phase phase_ = Phase::revealing;
};

Weak<Banner>& current() { return Session::get<Weak<Banner>>(); }

} // namespace

Ref<UI101_L_Common_NoticeItem> NoticeManager::showNotice(Ref<Container> parent, double x, double y) {
    // A banner that is rolling up isn't busy, so a new notice needn't wait for it; the line below
    // removes the old one from this parent.
    if (const auto running = current().lock(); !parent || (running && running->busy())) return {};
    parent->remove(parent->find(NOTICE_NAME), true);
    if (NoticeNotifyProcessor::sNoticeList().empty() || !CommonUIs::isReady(Banner::LAYOUT)) return {};
    const auto banner = make<Banner>();
    banner->place(x, y);
    parent->add(banner);
    current() = banner;
    return banner;
}

void NoticeManager::clearNotice() {
    if (const auto banner = current().lock()) banner->stop();
}

} // namespace zizod
