/*
 * Stacks the pictures named in MAIN_CITY_NOTICE over an invisible ground. build() makes the layers
 * from back to front and hands each entry of the list to addPicture(); resize() lays everything
 * out, and does so again whenever a picture has loaded. Touches end in dismissTop(), except on a
 * picture that has a link.
 */
#include "features/city/ad_win.h"

#include "base/text.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/stage.h"
#include "features/common/destinations.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"
#include "ui/zizod_image_loader.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr double buttonLift = 100;

/// The name becomes part of a file's path.
bool isPlainName(const std::string& name) {
    return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || c == '-'; });
}

} // namespace

void AdWin::open() {
    const auto& config = GameInfo::config();
    if (PlayerInfo::level() >= config.LV_LIMIT_21 && !config.MAIN_CITY_NOTICE.empty()) openWindow<AdWin>();
}

void AdWin::build() {
    // Unseen, the ground is there to take the touches beside the pictures.
    ground_->alpha(0);
    button_ = CommonUIs::createUI("AdWin.doBtn");
    if (button_) button_->name("doBtn");
    add(ground_);
    add(pictures_);
    add(button_);
    tap(ground_, [this] { dismissTop(); });
    wayOut(button_, [this] { dismissTop(); });
    for (const auto& entry : split(GameInfo::config().MAIN_CITY_NOTICE, ',')) addPicture(entry);
}

void AdWin::addPicture(const std::string& entry) {
    auto pieces = split(entry, '_');
    // Two pieces are certain from here on: "a1_x" gives the picture "a1" and the link "x", while a
    // plain "a1" gets an empty link.
    pieces.resize(2);
    const auto picture = make<ZizodImageLoader>();
    // Each picture goes beneath the earlier ones, so the first entry of the list is seen first.
    pictures_->addAt(picture, 0);
    picture->addEventListener(scope(), "complete", [this] { resize(); });
    tap(picture, [this, link = pieces[1]] { link.empty() ? dismissTop() : followLinks(link); });
    // Set after the listener is in place, so that a picture which is ready at once is laid out
    // too.
    if (isPlainName(pieces[0])) picture->src(Assets::getHeroPath(pieces[0]));
}

void AdWin::dismissTop() {
    if (pictures_->count() <= 1) return close();
    pictures_->remove(pictures_->children().back(), true);
}

void AdWin::resize() {
    const double width = Stage::get().width(), height = Stage::get().height();
    ground_->width(width);
    ground_->height(height);
    // A low stage shrinks everything alike, so that the button stays clear of the pictures.
    const double shrink = Layers::screenScale();
    for (const auto& picture : pictures_->children()) {
        // The smallest factor wins: with `shrink` 1, a picture of 2000 x 500 on a stage of 1000 x
        // 800 gets min(1, 0.5, 1.6) = 0.5.
        picture->scale(std::min({shrink, width / picture->width(), height / picture->height()}));
        centreAt(picture, {width / 2, height / 2});
    }
    if (!button_) return;
    button_->scale(shrink);
    // The lift shrinks with the button: at a stage height of 800, `shrink` 0.5 and a button height
    // of 60, its centre is at 800 - (100 + 30) * 0.5 = 735.
    centreAt(button_, {width / 2, height - (buttonLift + button_->height() / 2) * shrink});
}

} // namespace zizod
