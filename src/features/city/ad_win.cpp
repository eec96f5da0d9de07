#include "features/city/ad_win.h"

#include "base/text.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/stage.h"
#include "features/activities/data/activity_datas.h"
#include "features/common/destinations.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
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

/// A picture's name and its link, as in "advert2_5|5:0". There is none for a way that no level opens.
std::vector<std::string> adverts() {
    auto all = split(GameInfo::config().MAIN_CITY_NOTICE, ',');
    std::erase_if(all, [](const std::string& entry) {
        const auto pieces = split(entry, '_');
        const auto ways = destinationsOf(pieces.size() > 1 ? pieces[1] : "");
        const auto mayOpen = [](const Destination& way) { return way.isOpen || way.opensAt; };
        return !ways.empty() && std::ranges::none_of(ways, mayOpen);
    });
    return all;
}

} // namespace

void AdWin::open() {
    if (PlayerInfo::level() < GameInfo::config().LV_LIMIT_21) return;
    // Who has no first top-up before him is spared its advert.
    ActivityDatas::getFirstPayData({Session::scope(), [] {
                                        if (!adverts().empty()) openWindow<AdWin>();
                                    }});
}

void AdWin::build() {
    ground_->alpha(0);
    button_ = CommonUIs::createUI("AdWin.doBtn");
    if (button_) button_->name("doBtn");
    add(ground_);
    add(pictures_);
    add(button_);
    tap(ground_, [this] { dismissTop(); });
    wayOut(button_, [this] { dismissTop(); });
    for (const auto& entry : adverts()) addPicture(entry);
}

void AdWin::addPicture(const std::string& entry) {
    auto pieces = split(entry, '_');
    pieces.resize(2);
    const auto picture = make<ZizodImageLoader>();
    pictures_->addAt(picture, 0);
    picture->addEventListener(scope(), "complete", [this] { resize(); });
    tap(picture, [this, link = pieces[1]] { link.empty() ? dismissTop() : followLinks(link); });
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
        picture->scale(std::min({shrink, width / picture->width(), height / picture->height()}));
        centreAt(picture, {width / 2, height / 2});
    }
    if (!button_) return;
    button_->scale(shrink);
    centreAt(button_, {width / 2, height - (buttonLift + button_->height() / 2) * shrink});
}

} // namespace zizod
