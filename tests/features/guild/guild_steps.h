#pragma once

#include "features/guild/data/sociaty_data.h"
#include "features/player_fixture.h"
#include "practice/answers/guild/guild.h"

namespace zizod {

/// Gives the veteran that post in his guild, in place of its chairman if need be, and fetches the guild and its bosses.
inline void takePost(PlayerFixture& game, int post) {
    practice::Realm& realm = game.server.gateway.realm();
    const auto guild = practice::findGuild(realm, game.me().sociatyId);
    if (!guild) return; // The random player has left it.
    const auto chairman = practice::personInCharge(realm, *guild);
    if (chairman && post == SociatyDto::PostType_CHAIRMAN) guild->posts.set(chairman->id(), SociatyDto::PostType_HUFA);
    guild->posts.set(game.me().id, post);
    SociatyData::requestSociatyById();
    SociatyData::requestBoss();
    game.comeToRest();
}

/// Taps these one after the other, and waits for what each brings.
inline void tapThrough(PlayerFixture& game, std::initializer_list<const char*> paths) {
    for (const char* path : paths) {
        game.comeToRest();
        ScreenFixture::tapOn(path);
    }
    game.comeToRest();
}

} // namespace zizod
