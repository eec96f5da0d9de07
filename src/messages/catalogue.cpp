#include "messages/catalogue.h"

#include "wire/record_family.h"

namespace zizod {

// Each is defined by the RECORD_FAMILY in its family's source file. The framework comes first, so that the bare name
// MailDto finds the game's record.
#define FAMILIES                                                                                                       \
    frameworkRecords, achievementRecords, activityRecords, backpackRecords, battleRecords, battleRoomRecords,          \
        campaignRecords, cardRecords, chatRecords, configRecords, contestRecords, dovrelRecords, envelopeRecords,      \
        equipRecords, errorCodeRecords, expeditionRecords, fashionRecords, friendsRecords, guildRecords, itemRecords,  \
        leaderBoardRecords, mailRecords, openingRecords, paymentRecords, petRecords, playerRecords, qualifyingRecords, \
        questRecords, rivalRecords, roundRecords, signInRecords, skillResultRecords, storeRecords, tablesRecords,      \
        teamBattleRecords, tournamentRecords, vipRecords, worldBossRecords

#define DECLARE(family) RecordCatalogue::Family family();
#define LIST(family) family(),

RECORD_EACH(DECLARE, FAMILIES)

const RecordCatalogue& messageCatalogue() {
    static const RecordCatalogue catalogue{RECORD_EACH(LIST, FAMILIES)};
    return catalogue;
}

} // namespace zizod
