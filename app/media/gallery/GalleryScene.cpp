/*
 * Leads the camera to a work when the player stops before it or taps it, and back again. Walking
 * into a work's zone sets its mark in _triggerRecords; OnColliderStay uses the mark up once the
 * player stands still, and goes on as a tap does. SetPOVCameraEnable then switches the hold on the
 * player, the outlines, the camera and the main view together, both on and off. The works get
 * their listeners last in InitializeAsync, when the main view is there.
 */
#include "app/media/gallery/GalleryScene.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/core/input/InputManager.h"
#include "app/media/gallery/GalleryMainView.h"
#include "app/media/gallery/InteractableArtWork.h"
#include "app/media/gallery/POVCameraController.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneManager.h"
#include "engine/render/Outline.h"

namespace Zorvan {

void GalleryScene::OnCreate() {
  PublicAreaSceneBase::OnCreate();
  _POVCamera = POVCameraController::Create(Owner());
  MainSystem::Instance()->CharacterCameraManager->RegisterCustomCamera(_POVCamera.Get());
}

Task<> GalleryScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<GalleryMainParams>(param);
  SetTutorialType(Constants::TutorialType::Gallery);
  co_await PublicAreaSceneBase::InitializeAsync(params, token);
  _galleryMainView = co_await viewManager().ChangeViewAsync<GalleryMainView>({}, {}, token);
  // Set before the works get their listeners, so that a look that begins can also be ended.
  _galleryMainView->OnExitPOV = [this] { OnPOVCamaraDisable(); };
  co_await SetupVRAsync(true);
  co_await EnterSessionAsync(params->SpawnPoint, token);
  SetUpWorks();
}

void GalleryScene::SetUpWorks() {
  for (GalleryArtWork* work : App::Current().Scenes().FindAll<GalleryArtWork>()) {
    work->ApplyTextureAsync(work->TextureName).Forget();
    // Makes two handlers, one for each value. The mark is kept by name, so works of the same name
    // would share one.
    const auto record = [this, name = work->Name()](bool isNear) {
      return [this, name, isNear] { _triggerRecords[name] = isNear; };
    };
    // It does not take the end of an emote for another visit, nor a new body after a lost line.
    auto* zone = work->Owner()->GetOrAdd<PlayerZone>();
    zone->OnWalkedIn.Subscribe(this, record(true));
    zone->OnExited.Subscribe(this, record(false));
    work->OnColliderStay.AddListener(this, [this](SceneObject* near) { OnColliderStay(near); });
    if (auto* tappable = dynamic_cast<InteractableArtWork*>(work)) {
      tappable->OnTapObject.AddListener(this, [this](SceneObject* tapped) { OnTapObject(tapped); });
    }
  }
}

void GalleryScene::InitializeNetworkAvatar(LiveCharacter& liveCharacter,
                                           NetworkAvatarController& avatarController,
                                           CharacterCameraOptions cameraOptions) {
  // Whoever is brought back into a lost session goes on looking, at a work, at somebody who answers
  // or at themselves.
  CharacterCameraManager& cameras = *MainSystem::Instance()->CharacterCameraManager;
  if (cameras.Mode() != CharacterCameraMode::Custom) cameras.ChangeToThirdPersonView();
  PublicAreaSceneBase::InitializeNetworkAvatar(liveCharacter, avatarController, cameraOptions);
}

// Once for each time that the player comes: whoever walks on isn't held back again.
void GalleryScene::OnColliderStay(SceneObject* work) {
  // Whoever takes photos, talks or reads a menu goes on with that first.
  const bool isFree = viewManager().PeekViewType() == ViewClass::Of<GalleryMainView>();
  // Leaves the mark as it is, so the look begins later if the player is still in the zone when
  // they are free.
  if (!isFree || PlayerHold::IsAny()) return;
  const Vector2 move = MainSystem::Instance()->InputManager->Actions().Player.Move.Value();
  // The length is squared: 1e-10 stands for a movement of 0.00001. Whoever only walks through
  // keeps the mark until they stop or leave the zone.
  if (move.SqrLength() >= 1e-10f || !_triggerRecords[work->Name()]) return;
  // Used up before the look begins; else the next stay event after the way back would start it
  // again.
  _triggerRecords[work->Name()] = false;
  OnTapObject(work);
}

void GalleryScene::OnTapObject(SceneObject* work) {
  // Stored first, because SetPOVCameraEnable takes the camera's target from it.
  _lastGalleryWork = work;
  SetPOVCameraEnable(true);
}

void GalleryScene::OnPOVCamaraDisable() {
  _lastGalleryWork = nullptr;
  SetPOVCameraEnable(false);
}

void GalleryScene::SetPOVCameraEnable(bool enable) {
  // Both this and the outlines' handle are kept as members while the look lasts, and empty ones
  // replace them at its end.
  _hold = enable ? PlayerHold::Take() : PlayerHold();
  _noOutlines = enable ? Outline::HideAll() : nullptr;
  // The target is set before the camera asks to be active, and let go before the third-person view
  // returns.
  _POVCamera->SetLookAtTarget(enable ? _lastGalleryWork.Get() : nullptr);
  if (enable) {
    _POVCamera->RequestActivate();
  } else {
    MainSystem::Instance()->CharacterCameraManager->ChangeToThirdPersonView();
  }
  // FormatAsync comes here too, and the view is only there once InitializeAsync has got that far.
  if (_galleryMainView) _galleryMainView->OnPOVActivated(enable);
}

void GalleryScene::GalleryShopPurchase(const std::string&) {
  _galleryMainView->CreateGalleryItemBuyPopup(AreaId(), 0);
}

Task<> GalleryScene::FormatAsync(CancelToken token) {
  // Done even when no work is looked at, and before the base class clears up, so that hold,
  // outlines and camera are back to normal by then.
  OnPOVCamaraDisable();
  co_await PublicAreaSceneBase::FormatAsync(token);
}

void GalleryScene::OnFormatted() {
  PublicAreaSceneBase::OnFormatted();
  // Takes back the registration from OnCreate, so that the manager does not keep the camera of a
  // scene that has ended.
  MainSystem::Instance()->CharacterCameraManager->UnregisterCustomCamera(_POVCamera.Get());
}

}  // namespace Zorvan
