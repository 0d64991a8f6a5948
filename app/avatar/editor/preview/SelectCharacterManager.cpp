/*
 * Builds a starting body, either bare or dressed in its preset, and puts it on show. Both ways
 * destroy the previous model first and end in ShowAsync, which attaches the model, gives it its
 * animator and records it. The waits use the component's life token, so they end with it.
 */
#include "app/avatar/editor/preview/SelectCharacterManager.h"

#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/user/AvatarData.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/AtEnd.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

Task<> SelectCharacterManager::CreateCharacter(std::string characterID) {
  for (const CreateMenuData& preset : CharacterData) {
    if (preset.DataPath.find(characterID) != std::string::npos) return BuildBareAsync(preset);
  }
  throw std::out_of_range("there is no character " + characterID);
}

Task<> SelectCharacterManager::BuildBareAsync(CreateMenuData preset) {
  Destroy(_selectCharacter);
  const auto body = co_await LoadForAsync<Thing>(Owner(), preset.DataPath, LifeToken());
  co_await ShowAsync(body->InstantiateInactive(Owner()), preset);
}

Task<> SelectCharacterManager::SelectMenuCharacter(int index) {
  // The preset is copied and an index out of range throws here, before the old model is touched.
  const CreateMenuData preset = CharacterData.at(index);
  Destroy(_selectCharacter);
  const Ref<SceneObject> holder = SceneObject::Create("Dressing", Owner());
  // The model is dressed under an inactive holder, out of sight. ShowAsync moves it out before the
  // holder is destroyed, which also clears up after a failure.
  holder->SetActive(false);
  const AtEnd dressed([holder] { Destroy(holder); });
  const AvatarData clothes =
      co_await AvatarData::LoadAsync("MasterData/" + preset.DataPath + "_Preset", LifeToken());
  co_await ShowAsync(co_await AvatarFactory::CreateAvatarAsync(clothes.ToAvatar(), holder), preset);
}

Task<> SelectCharacterManager::ShowAsync(Ref<SceneObject> model, CreateMenuData preset) {
  const auto controller =
      co_await LoadForAsync<AnimatorController>(Owner(), ControllerKey, LifeToken());
  model->SetParent(Owner(), false);
  // Position and rotation are reset, but the model keeps its own scale.
  model->SetLocalPose({}, {}, model->LocalScale());
  model->SetActive(true);
  auto* animator = model->GetOrAdd<Animator>();
  animator->SetController(controller);
  animator->CullingMode = AnimatorCullingMode::AlwaysAnimate;
  // Recorded last, so that the model and its data change together.
  _selectCharacter = model;
  _selectData = preset;
}

}  // namespace Zorvan
