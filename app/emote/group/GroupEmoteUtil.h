#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "app/avatar/character/Characters.h"
#include "engine/core/Object.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class CharacterBase;
class NetworkGroupEmote;
struct MasterGroupEmote;

// Finds, around the player, the balloons of a group emote and the others who are playing it.
namespace GroupEmoteUtil {

using Balloons = std::vector<Ref<NetworkGroupEmote>>;
using People = std::vector<Ref<CharacterBase>>;
struct Found {
  Balloons GroupEmotes;
  People Characters;
};

// None for an unknown id. Needs the player.
std::optional<Found> SearchGroupEmote(std::int32_t groupEmoteId);
std::int32_t GetGroupEmoteRadius(const MasterGroupEmote& groupEmote);
Balloons SearchGroupEmoteList(Balloons groupEmotes, std::int32_t groupEmoteId);
// The first, and each later one who is nearer than all before.
People SearchClosestCharacterBase(const People& characters, Vector3 playerPosition);

}  // namespace GroupEmoteUtil

}  // namespace Zorvan
