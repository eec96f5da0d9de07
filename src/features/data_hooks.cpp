/*
 * Fills the hook table so that code which knows just the hooks can reach the data holders of the
 * features. Loaded data flows in through most of the hooks, one hands a record back out, and one
 * opens a feature. Installing stores the functions; the holders are touched when a hook is called.
 */
#include "features/data_hooks.h"

#include "features/activities/activity_datas.h"
#include "features/arena/title_match_data.h"
#include "features/broadcasts.h"
#include "features/campaign/instance_data.h"
#include "features/chat/friends_data_model.h"
#include "features/city/openers.h"
#include "features/growth/shenmo_data_model.h"
#include "features/shop/store_data.h"
#include "game/feature_hooks.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

/// A reconnection keeps the session, but pushes may have been missed meanwhile.
void forgetFetchedData() {
    // These accessors return references, so the assignment clears the stored value itself. Fetched
    // data that has to be asked for again after a reconnection belongs in this list.
    TitleMatchData::titleMatchDto() = nullptr;
    TitleMatchData::constestDto() = nullptr;
    ActivityDatas::getFlag() = false;
    FriendsDataModel::instance().snsDto = nullptr;
    FriendsDataModel::instance().haveApplayData = false;
}

void keepCampaign(const AllInstanceDto& campaign) {
    InstanceData::saveMainAreaList(campaign.areas);
    InstanceData::saveBossAreaList(campaign.bssses);
    InstanceData::saveEquipAreaList(campaign.equips);
    InstanceData::recevieSpecialData(campaign.partys);
}

} // namespace

void installDataHooks() {
    // A reference to the shared table: a copy would be filled and then lost.
    auto& hooks = FeatureHooks::get();
    hooks.subscribePushes = Broadcasts::setup;
    hooks.forgetFetchedData = forgetFetchedData;
    hooks.campaignLoaded = keepCampaign;
    hooks.godSoulLoaded = [](auto info) { ShenmoDataModel::instance().onGedSoulInfoCallback(info); };
    hooks.paymentItemsLoaded = [](auto list) { StoreData::paymentItem(itemsOf<PaymentItemDto>(list)); };
    hooks.fashionGained = [](auto& unit) { ShenmoDataModel::instance().updataFasionTimeByPackRoleDto(unit); };
    // Unlike its neighbours, this hook returns a value, read from the model at the time of the
    // call.
    hooks.godSoulItem = [] { return ShenmoDataModel::instance().getShengeDto(); };
    hooks.openLevelUp = [] { openFeature(Feature::levelUp); };
}

} // namespace zizod
