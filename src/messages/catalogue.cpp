#include "messages/catalogue.h"

#include "wire/record_type.h"

namespace zizod {

// Each is defined by the RECORD_FAMILY in its family's source file.
RecordCatalogue::Family frameworkRecords(), achievementRecords(), activityRecords(), backpackRecords(), battleRecords(),
    battleRoomRecords(), campaignRecords(), cardRecords(), chatRecords(), configRecords(), contestRecords(),
    dovrelRecords(), envelopeRecords(), equipRecords(), errorCodeRecords(), expeditionRecords(), fashionRecords(),
    friendsRecords(), guildRecords(), itemRecords(), leaderBoardRecords(), mailRecords(), openingRecords(),
    paymentRecords(), petRecords(), playerRecords(), qualifyingRecords(), questRecords(), rivalRecords(),
    roundRecords(), signInRecords(), skillResultRecords(), storeRecords(), tablesRecords(), teamBattleRecords(),
    tournamentRecords(), vipRecords(), worldBossRecords();

const RecordCatalogue& messageCatalogue() {
    // The framework comes first, so that the bare name MailDto finds the game's record.
    static const RecordCatalogue catalogue{
        frameworkRecords(),   achievementRecords(), activityRecords(), backpackRecords(), battleRecords(),
        battleRoomRecords(),  campaignRecords(),    cardRecords(),     chatRecords(),     configRecords(),
        contestRecords(),     dovrelRecords(),      envelopeRecords(), equipRecords(),    errorCodeRecords(),
        expeditionRecords(),  fashionRecords(),     friendsRecords(),  guildRecords(),    itemRecords(),
        leaderBoardRecords(), mailRecords(),        openingRecords(),  paymentRecords(),  petRecords(),
        playerRecords(),      qualifyingRecords(),  questRecords(),    rivalRecords(),    roundRecords(),
        signInRecords(),      skillResultRecords(), storeRecords(),    tablesRecords(),   teamBattleRecords(),
        tournamentRecords(),  vipRecords(),         worldBossRecords()};
    return catalogue;
}

} // namespace zizod
