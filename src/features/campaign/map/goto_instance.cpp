/*
 * Finds out what an id names and opens the fitting screen. Activity instances are tried first,
 * then the stages of the maps. For a stage the result of the battle is entered before the scene
 * opens, so that the scene finds the new progress.
 */
#include "features/campaign/map/goto_instance.h"

#include "features/campaign/map/instance_scene.h"
#include "features/campaign/open_campaign.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

void gotoSpecial(int id) {
    const auto open = [id] {
        const auto& list = InstanceData::specialList();
        // The stages' window is opened by place in the list. An id that isn't in it opens the
        // first place, 0.
        const auto entry = std::ranges::find(list, InstanceData::getSpecialDataById(id));
        openSpecialStages(entry == list.end() ? 0 : entry - list.begin());
    };
    InstanceData::requestSpecialData({Scenes::stay(), open});
}

} // namespace

void gotoInstanceById(int id, bool won, bool highlight, const std::string& stars) {
    if (InstanceData::getSpecialDataById(id)) return gotoSpecial(id);
    const auto place = InstanceData::getJumpInfoById(id);
    if (!place) return;
    const bool firstWin = InstanceData::enterResult(*place, won, stars);
    // Must be read before open(), which may change the current scene.
    const auto before = as<InstanceScene>(Scenes::currentScene());
    InstanceScene::open(place->mapType,
                        {.highlighted = highlight ? id : 0, .focused = won ? id : 0, .firstWin = firstWin});
    // A switch to the scene on display only uncovers it.
    if (highlight && before && before == Scenes::currentScene()) before->pointOut(id);
}

} // namespace zizod
