/*
 * Looks around the player for what belongs to a group emote. One physics query collects both
 * balloons and characters; the balloons are then filtered by emote id and the characters thinned
 * out by distance. The radius of the query comes from the emote's record and the kind of scene.
 */
#include "app/emote/group/GroupEmoteUtil.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneMainBase.h"
#include "app/emote/group/NetworkGroupEmote.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterGroupEmoteController.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/ui/global/SceneNames.h"
#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneManager.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// The local player never counts as a partner. That the emote controller exists and is playing is
// tested before its current emote is read.
bool IsPartner(const CharacterBase& character, std::int32_t groupEmoteId) {
  const Ref<PlaybackEmote> emotes = character.EmoteController();
  return !character.IsLocal() && emotes && emotes->IsPlaying() &&
         emotes->PlayingMasterEmote()->group_emote_id == groupEmoteId;
}

}  // namespace

std::optional<GroupEmoteUtil::Found> GroupEmoteUtil::SearchGroupEmote(std::int32_t groupEmoteId) {
  const MasterGroupEmote* record =
      MasterDataManager::Current().GroupEmote->GetRecordById(groupEmoteId);
  if (!record) return std::nullopt;
  const Vector3 here = PlayerDataManager::Current().PlayerCharacter->Owner()->Position();

  Balloons balloons;
  People partners;
  // Triggers have to be included, because the collider of a balloon is a trigger and would
  // otherwise not be found.
  for (const Collider* hit : Physics::OverlapSphere(here, GetGroupEmoteRadius(*record),
                                                    Layers::AllMask, QueryTriggers::Collide)) {
    if (auto* balloon = hit->Get<NetworkGroupEmote>()) balloons.push_back(balloon);
    // A character has several colliders.
    auto* character = hit->Get<CharacterBase>();
    // The count compares addresses, so a character hit through three colliders is still added
    // once.
    if (character && IsPartner(*character, groupEmoteId) &&
        std::ranges::count(partners, character, &Ref<CharacterBase>::Get) == 0) {
      partners.push_back(character);
    }
  }
  return Found{SearchGroupEmoteList(balloons, groupEmoteId),
               SearchClosestCharacterBase(partners, here)};
}

std::int32_t GroupEmoteUtil::GetGroupEmoteRadius(const MasterGroupEmote& groupEmote) {
  const auto* scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  // The city has a radius of its own; every other scene uses the room's.
  return IsScene(scene, SceneNames::City) ? groupEmote.CityRadius : groupEmote.RoomRadius;
}

GroupEmoteUtil::Balloons GroupEmoteUtil::SearchGroupEmoteList(Balloons groupEmotes,
                                                              std::int32_t groupEmoteId) {
  // A balloon that is not spawned yet, or whose id is unknown, has no record and is dropped as
  // well.
  std::erase_if(groupEmotes, [&](const Ref<NetworkGroupEmote>& balloon) {
    return !balloon->GroupEmote() || balloon->GroupEmote()->Id != groupEmoteId;
  });
  return groupEmotes;
}

// Keeps the order of the input, so the nearest comes last: distances of 5, 7, 3 and 4 yield those
// at 5 and 3.
GroupEmoteUtil::People GroupEmoteUtil::SearchClosestCharacterBase(const People& characters,
                                                                  Vector3 playerPosition) {
  People closer;
  float least = 0;
  for (const Ref<CharacterBase>& character : characters) {
    const float distance = Vector3::Distance(character->Owner()->Position(), playerPosition);
    // The first one passes because least is still 0; after that an equal distance is not near
    // enough.
    if (least != 0 && distance >= least) continue;
    closer.push_back(character);
    least = distance;
  }
  return closer;
}

}  // namespace Zorvan
