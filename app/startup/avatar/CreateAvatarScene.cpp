/*
 * Runs the avatar maker as a scene laid over the current one. CreateAsync loads it, fills in the
 * user's name, waits in SaveAsync for the decide button and then unloads it. OnCreate makes one
 * picker for each category that StartingParts returns, and SaveAsync reads the choices back from
 * those pickers.
 */
#include "app/startup/avatar/CreateAvatarScene.h"

#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/MasterAvatarPartManager.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

Task<> CreateAvatarScene::CreateAsync(CreateUserController::UserData profile) {
  SceneManager& scenes = App::Current().Scenes();
  co_await scenes.LoadAsync(SceneName, SceneMode::Additive);
  // The component comes with the scene, so it can be looked up only after the load has ended.
  auto* maker = scenes.FindFirst<CreateAvatarScene>();
  maker->_userNameText->SetText(profile.UserName);
  co_await maker->SaveAsync();
  co_await scenes.UnloadAsync(SceneName);
}

void CreateAvatarScene::OnCreate() {
  LocalizedText::Show(_titleText, Texts::AvatarText);
  LocalizedText::Show(_messageText, Texts::AvatarCreateTutorial3Text);
  LocalizedText::Show(_decideButton->Label(), Texts::DecisionText);
  // This adds the sound alone. The click itself is awaited in SaveAsync.
  _decideButton->AddClickSeEvent(Se::Ok);
  for (auto& [category, items] : StartingParts()) {
    auto* picker = Template::Instantiate<AvatarPartPicker>(_pickerList.Get());
    picker->Owner()->SetName("picker" + std::to_string(static_cast<int>(category)));
    picker->Offer(std::move(items));
    _pickers.push_back(picker);
  }
}

std::map<EnumAvatarPartCategory, std::vector<std::int32_t>> CreateAvatarScene::StartingParts() {
  const auto& parts = *MainSystem::Instance()->MasterAvatarPartManager;
  std::map<EnumAvatarPartCategory, std::vector<std::int32_t>> found;
  // Generic because the two tables have different row types, which share IsTutorial and ItemId. A
  // category gets its entry with its first item, so no picker is offered an empty list.
  const auto add = [&](const auto* row) {
    if (row->IsTutorial) found[parts.GetAvatarPartCategory(row->ItemId)].push_back(row->ItemId);
  };
  for (const MasterAvatarBodyPart* part : masterData().AvatarBodyPart->Data()) add(part);
  for (const MasterAvatarCostume* costume : masterData().AvatarCostume->Data()) add(costume);
  // These would hide what is chosen in the rows below them.
  found.erase(EnumAvatarPartCategory::AllInOne);
  return found;
}

Task<> CreateAvatarScene::SaveAsync() {
  // Bound to the life of this component, so the wait does not outlast the scene.
  co_await _decideButton->WaitForClick(LifeToken());
  const auto& parts = *MainSystem::Instance()->MasterAvatarPartManager;
  std::vector<CreateAvatarEquipItem> worn;
  for (const Ref<AvatarPartPicker>& picker : _pickers) {
    // A choice for which there is no equip item is left out, and the others are still saved.
    if (auto part = parts.TryGetCreateAvatarEquipItem(picker->Chosen())) worn.push_back(*part);
  }
  AvatarDataLoader::SaveLocal(worn);
}

}  // namespace Zorvan
