#include "features/tutorial/tour_words.h"

#include "base/text.h"
#include "display/search.h"
#include "display/stage.h"
#include "display/tour.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/tour_words.h"
#include "features/city/town.h"
#include "features/heroes/formation/formation_win.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/lesson_video.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/newbie_tip.h"
#include "shell/session.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

/// Time for what a touch sets off, so that nothing is touched twice.
constexpr double restSeconds = 0.4;

bool tapOn(const char* path) {
    const auto spot = search::spotOn(search::first(path));
    if (spot) touch(*spot);
    return spot.has_value();
}

} // namespace

void followTutorial() {
    const Point middle{Stage::get().width() / 2, Stage::get().height() / 2};
    if (NewbieTip::isShowing() || openedWindow<LessonVideo>()) return touch(middle);
    // A guide waits until the city's adverts are put away.
    if (tapOn("advert/doBtn")) return;
    const auto places = NewbiePointer::places();
    if (places.size() == 1) return touch(places[0]);
    if (places.size() == 2) return drag(places[0], places[1]);
    // What follows a battle, and what asks for nothing but a glance.
    if (tapOn("okBtn")) return;
    if (search::first("~点击屏幕")) return touch(middle);
    if (search::first("~点击空白处")) return touch({1, 1});
    // What a guide has left behind.
    for (const char* mark : {Town::CITY_HAND_NAME, Town::NBPVP_HAND_NAME, FormationWin::NB_EFFECT_NAME, "newbieRing"})
        if (const auto left = search::first(mark)) return touch(left->toStage({}));
    if (const auto scene = as<BattleScene>(Scenes::currentScene()); scene && scene->shown() && !scene->decided())
        return void(lay(*scene));
    // Between the guides a circle shines on the campaign, and arrows on its map point at the next area or stage.
    if (tapOn("btn_fight") || tapOn("fightBtn")) return;
    if (search::first(Town::INSTANCE_HAND_NAME) && tapOn("btn5")) return;
    if (search::first("~前进") && tapOn("btn_right")) return;
    const auto arrow = search::first("CurInstnceEffect");
    if (const auto spot = arrow ? search::spotOn(arrow->parent()) : std::nullopt) touch(*spot);
}

void addTutorialTourWords() {
    addTourWord("learn", [resting = Task()](const std::vector<std::string>& goal) mutable {
        const int group = toWhole(goal.at(0));
        if (Newbies::hasFinishGroup(group)) return true;
        if (goal.size() > 1 && NewbieEngine::instance().stepOf(group) >= toWhole(goal[1])) return true;
        if (resting.active()) return false;
        resting = after(Session::scope(), restSeconds, [] {});
        followTutorial();
        return false;
    });
}

} // namespace zizod
