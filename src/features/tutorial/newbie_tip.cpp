/*
 * Lets speakers talk in a box at the lower edge of the screen, letter by letter. Speech::by and
 * Speech::dialogue cut strings into speeches, and the window works through them as a queue whose
 * front is being spoken. showSpeech() sets up the speaker and typePage() types his page. Each
 * touch goes one step on: it completes the page, or turns to the next page, the next speech or the
 * end, where the callback runs.
 */
#include "features/tutorial/newbie_tip.h"

#include "base/string_utils.h"
#include "base/text.h"
#include "controls/way_out.h"
#include "display/frame_clock.h"
#include "display/quad.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/ui_text_field.h"
#include "features/growth/data/shenmo_data_model.h"
#include "shell/gettext.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"

#include <cmath>

namespace zizod {
namespace {

constexpr double secondsPerLetter = 0.1, veilAlpha = 0.3;

/// The speaker's size, and where he stands behind the box, from its upper corner on his side.
struct Portrait {
    double scale, x, y;
};
constexpr Portrait large{0.8, 190, 100}, small{0.25, 88, 70};

// Without a player record or a fashion, the name stays empty and the figure 0.
Speech ofPlayer(const std::string& words) {
    const auto fashion = ShenmoDataModel::Fashion();
    const auto player = PlayerInfo::playerDto();
    return {.name = player ? player->nickname : "", .figure = fashion ? fashion->spine : 0, .pages = {words}};
}

} // namespace

std::vector<Speech> Speech::by(const std::string& name, const std::string& figure, const std::string& pages) {
    return {{.name = name.empty() ? gettext("女武神") : name, .figure = toWhole(figure), .pages = split(pages, ';')}};
}

// "0:Hello;12:Anna:Hi" gives two speeches: the player says Hello, then figure 12, named Anna, says
// Hi from the right.
std::vector<Speech> Speech::dialogue(const std::string& entries) {
    std::vector<Speech> speeches;
    for (const std::string& entry : split(entries, ';')) {
        auto pieces = split(entry, ':');
        // Missing pieces become empty strings, so the reads below stay in range. The words may
        // hold no colon, as a piece too many is dropped.
        pieces.resize(3);
        speeches.push_back(
            pieces[0] == "0"
                ? ofPlayer(pieces[1])
                : Speech{.name = pieces[1], .figure = toWhole(pieces[0]), .pages = {pieces[2]}, .fromRight = true});
    }
    return speeches;
}

NewbieTip::NewbieTip(std::vector<Speech> speeches, Callback<> done, Stance stance)
    : Window({.modal = stance == Stance::inFront, .centred = false}), speeches_(speeches.begin(), speeches.end()),
      done_(std::move(done)), stance_(stance) {}

bool NewbieTip::isShowing() { return bool(openedWindow<NewbieTip>()); }

// Leaves the callbacks of these boxes uncalled; only touched() runs them.
void NewbieTip::clear() {
    while (const auto box = openedWindow<NewbieTip>()) box->close();
}

void NewbieTip::build() {
    name("NewbieTip");
    box_ = view->bounds();
    view->lbl_des->isHtmlText(true);
    view->lbl_des->vAlign(Side::start);
    addAt(veil_, 0);
    add(arrow_ = CommonUIs::createUI(UI101::common_nbTipArrow));
    addEventListener(scope(), "touch", [this](TouchEvent& touch) {
        if (touch.phase == zizod::Phase::ended && !touch.cancelled) touched();
    });
    keysLeaveBy(this, [this] { touched(); });
    showSpeech();
}

void NewbieTip::resize() {
    const Stage& stage = Stage::get();
    veil_->removeAll(true);
    const auto dark = make<Quad>(stage.width(), stage.height(), 0x000000);
    dark->alpha(veilAlpha);
    veil_->add(dark);
    view->place(std::floor((stage.width() - box_.width) / 2), stage.height() - box_.height);
    if (arrow_)
        arrow_->place(view->x() + box_.width - arrow_->width() - 30, view->y() + box_.height - arrow_->height() - 35);
    // Nobody stands there until showSpeech() has made the portrait.
    if (!portrait_ || speeches_.empty()) return;
    const Portrait& stands = stance_ == Stance::inFront ? large : small;
    portrait_->scale(stands.scale);
    // From the right the distance is taken off the box's width: in a box 900 wide, the large
    // portrait stands at 710.
    portrait_->place(view->x() + (speeches_.front().fromRight ? box_.width - stands.x : stands.x),
                     view->y() + stands.y);
}

void NewbieTip::touched() {
    if (typing_.active()) {
        typing_.cancel();
        std::string rest;
        while (typed_ < letters_.size()) rest += letters_[typed_++];
        return view->lbl_des->text(view->lbl_des->text() + rest);
    }
    if (++page_ < speeches_.front().pages.size()) return typePage();
    if (speeches_.size() > 1) {
        speeches_.pop_front();
        return showSpeech();
    }
    // Copied because close() may take the window and its members along. The box is closed before
    // the callback runs, so that it can open another.
    const Callback<> done = done_;
    close();
    done();
}

void NewbieTip::showSpeech() {
    // An empty list gets one blank speech, so that front() is valid and the next touch ends the
    // box.
    if (speeches_.empty()) speeches_.emplace_back();
    const Speech& speech = speeches_.front();
    view->mc_left->visible(!speech.fromRight);
    view->mc_right->visible(speech.fromRight);
    view->lbl_name->text(speech.name);
    view->lbl_name->x(speech.fromRight ? view->mc_right->x() : view->mc_left->x());
    if (portrait_) portrait_->removeFromParent(true);
    portrait_ = make<SkeletalLoader>();
    portrait_->skeletonId(speech.figure);
    // Place 1 lies above the veil and behind the box.
    addAt(portrait_, 1);
    resize();
    page_ = 0;
    typePage();
}

void NewbieTip::typePage() {
    const auto& pages = speeches_.front().pages;
    letters_ = StringUtils::splitHtml(page_ < pages.size() ? pages[page_] : "");
    typed_ = 0;
    view->lbl_des->text("");
    typing_.cancel();
    const auto type = [this] {
        if (typed_ < letters_.size()) view->lbl_des->text(view->lbl_des->text() + letters_[typed_++]);
        if (typed_ >= letters_.size()) typing_.cancel();
    };
    typing_ = every(scope(), secondsPerLetter, type);
    // The first letter comes at once, so ten letters take 0.9 seconds. typing_ must be set before
    // this, or a page of one letter couldn't cancel it.
    type();
}

} // namespace zizod
