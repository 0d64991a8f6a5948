/*
 * Dresses an NPC in a model made from equipment data. InitializeAsync asks the subclass for that
 * data, has AvatarFactory create the model under the owner, and then scales it and adds animation
 * and lip sync. The subclasses differ only in the source: a row of the master data or a random
 * avatar.
 */
#include "app/npc/people/NPCAvatarGenerator.h"

#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/data/NPCAvatarDataFactory.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcAvatarController.h"
#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

// The head takes only half of it, as those of children and of tall people do.
void Build(SceneObject& model, float height, float breadth) {
  model.SetLocalScale({breadth, height, breadth});
  SceneObject* head = model.FindDescendant("head");
  const float size = std::sqrt(height);
  // Divides by the model's own scale, which the head inherits. Height 1.44 and breadth 1.2 give a
  // size of 1.2 and a local scale of 1, 0.83 and 1, so the head ends up 1.2 times as large on
  // every axis. Neither tuned value may be 0.
  if (head) head->SetLocalScale({size / breadth, size / height, size / breadth});
}

}  // namespace

Task<> NPCAvatarGenerator::InitializeAsync(const MasterNpc& masterNpc, CancelToken token) {
  const auto equipment = co_await GetAvatarEquipDataAsync(masterNpc);
  if (!equipment) co_return;
  const Ref<SceneObject> model =
      co_await AvatarFactory::CreateAvatarAsync(*equipment, Owner(), token);
  Build(*model, _height, _breadth);
  model->GetOrAdd<Animator>()->SetController(*_animator);
  FabricatedLipSync::AddTo(*model);
}

Task<std::optional<AvatarEquipData>> NPCMasterAvatarGenerator::GetAvatarEquipDataAsync(
    const MasterNpc& masterNpc) {
  const MasterNpcAvatar* look =
      MasterDataManager::Current().NpcAvatar->GetRecordById(masterNpc.AvatarId.value_or(0));
  if (!look) co_return std::nullopt;
  std::vector<AvatarPart> parts;
  for (const std::string& piece : StringExtensions::Split(look->ItemList.Str(), ',')) {
    const auto item = StringExtensions::ParseNumber<std::int32_t>(piece);
    // Pieces that are no numbers are passed over: "12,x,15" gives 12 and 15.
    if (item) parts.push_back({.MasterItemId = *item});
  }
  co_return AvatarEquipData(parts, look->BodyType == 0);
}

Task<std::optional<AvatarEquipData>> NPCRandomAvatarGenerator::GetAvatarEquipDataAsync(
    const MasterNpc&) {
  const Box<Avatar> avatar = co_await NPCAvatarDataFactory::GetRandomAsync();
  if (!avatar) co_return std::nullopt;
  co_return AvatarEquipData(*avatar);
}

Bounds NPCAvatarBounds::GetBounds() const {
  // Bounds takes half sizes, so a tuned height of 2 becomes an extent of 1.
  return {Owner()->Position().WithY(_center), *_size / 2};
}

}  // namespace Zorvan
