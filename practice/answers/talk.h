#pragma once

#include "practice/visit.h"
#include "rules/massage_data.h"

namespace zizod::practice {

/// How a feature lets a player, most often one of the people, say something. `data` is what a link in it leads to: see
/// `zMsg`. Each refuses the request as the player's own line would be refused.
void sayToWorld(Visit& sayer, const MassageParts& content, const Value& data = {});
void sayToGuild(Visit& sayer, const MassageParts& content, const Value& data = {});
void whisper(Visit& sayer, Visit& listener, const MassageParts& content, const Value& data = {});

} // namespace zizod::practice
