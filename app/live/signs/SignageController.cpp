/*
 * Builds a street sign and opens the list of performers from it. OnCreate makes the holder for the
 * model and the box that takes the taps; once the sign is visible, BuildAsync loads the model and
 * then sets up its screens, headline and trigger zone. Taps and the F key meet in OnWorldTap,
 * which acts only while the player is inside that zone.
 */
#include "app/live/signs/SignageController.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/live/signs/SignageRenderer.h"
#include "app/ui/buttons/RepeatButtonTapGuard.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/world/livers/LiverSessionManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Material.h"
#include "engine/render/Outline.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {
// Width, height and depth of the box that takes the taps.
constexpr Vector3 Size{1.6f, 2.8f, 0.5f};
}

void SignageController::OnCreate() {
  _graphics = SceneObject::Create("graphics", Owner());
  // Before all that the model may have: the taps are for this object.
  auto* front = Owner()->Add<BoxCollider>();
  // Half the height up, so the box stands on the origin and reaches from 0 to 2.8.
  front->Center = {0, Size.Y / 2, 0};
  front->Size = Size;
}

Task<> SignageController::BuildAsync() {
  _signageModel = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      Data->Row->AssetId.Str(), _graphics, LifeToken());
  // This and the steps below search the loaded model, so they can't come before the wait.
  ShowScreens();
  // Once for the sessions there are already; the subscription sees to later changes.
  ToggleHeadlineLight();
  LiverSessionManager::Current().SessionsObservable().Subscribe(
      this, [this] { ToggleHeadlineLight(); });
  CreateInteractTrigger();
}

void SignageController::ShowScreens() {
  const auto picture = MainSystem::Instance()->SignageRenderer->signageDisplayTexture();
  for (SceneObject* part : _signageModel->Descendants(true)) {
    if (part->Name().find("screen") == std::string::npos) continue;
    // A part may have "screen" in its name and no renderer. All the screens show the same texture.
    if (auto* surface = part->Get<Zorvan::Renderer>())
      surface->OwnMaterial()->SetRenderTexture("_MainTex", picture);
  }
}

// Parts that the model lacks are left out.
void SignageController::ToggleHeadlineLight() {
  const bool isOn = !LiverSessionManager::Current().Sessions().empty();
  for (SceneObject* part : _signageModel->Descendants(true)) {
    // The model brings both states as separate parts, told apart by name, and one is hidden when
    // the other is shown.
    if (part->Name().find("headline_on") != std::string::npos) part->SetActive(isOn);
    if (part->Name().find("headline_off") != std::string::npos) part->SetActive(!isOn);
  }
}

// A sign that can't be outlined can't be tapped.
void SignageController::CreateInteractTrigger() {
  auto* outline = _signageModel->GetInChildren<Outline>(true);
  // _trigger stays empty then, and OnWorldTap gives up on that.
  if (!outline) return;
  SceneObject* object = SceneObject::Create("HighlightTrigger", Owner());
  object->Layer = ZorvanLayers::Sensor;
  auto* reach = object->Add<SphereCollider>();
  reach->IsTrigger = true;
  reach->Radius = TapRadius;
  _trigger = object->Add<PlayerZone>();
  // The outline owns these subscriptions, because the callbacks hold it as a bare pointer.
  _trigger->OnEntered.Subscribe(outline, [outline] { outline->SetEnabled(true); });
  _trigger->OnExited.Subscribe(outline, [outline] { outline->SetEnabled(false); });
}

void SignageController::OnEachFrame() {
  if (WorldKeyTaps(Key::F)) OnWorldTap({});
}

void SignageController::OnWorldTap(Vector2) {
  // The trigger is also empty until the model has been loaded, so early taps do nothing.
  if (!_trigger || !_trigger->IsPlayerInside()) return;
  // Asking the guard also records the tap, so it comes after the check of the zone: a tap from too
  // far away must not count.
  if (RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt())
    SharedScreen<SignageLiverListParam>::Open();
}

}  // namespace Zorvan
