/*
 * Sets up the lobby step by step: the base scene, then the view, then the session, and last a
 * field of view of its own. The camera manager belongs to the main system and not to this scene,
 * so OnFormatted resets the field of view, which would otherwise stay for whatever comes next.
 */
#include "app/karaoke/house/KaraokeFrontScene.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/house/KaraokeFrontMainView.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

namespace {
constexpr int FrontFOV = 40;
}

Task<> KaraokeFrontScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  SetTutorialType(Constants::TutorialType::KaraokeFront);
  co_await PublicAreaSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<KaraokeFrontMainView>({}, {}, token);
  co_await EnterSessionAsync(params->SpawnPoint, token);
  MainSystem::Instance()->CharacterCameraManager->SetThirdPersonFOV(FrontFOV);
}

std::optional<GlobalUISetting> KaraokeFrontScene::GetGlobalUISetting() {
  auto setting = PublicAreaSceneBase::GetGlobalUISetting();
  // Everything else stays as the public area has it.
  setting->Control = Remove(setting->Control, ControlType::Landscape);
  return setting;
}

void KaraokeFrontScene::OnFormatted() {
  PublicAreaSceneBase::OnFormatted();
  MainSystem::Instance()->CharacterCameraManager->ResetFOV();
}

}  // namespace Zorvan
