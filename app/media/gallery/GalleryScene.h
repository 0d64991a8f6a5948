#pragma once

#include <map>
#include <memory>

#include "app/core/input/PlayerHold.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/PublicAreaSceneBase.h"

namespace Zorvan {

class GalleryArtWork;
class GalleryMainView;
class POVCameraController;

// An exhibition that everybody visits together. Whoever stops before a work, or taps one in a
// showcase, looks at it alone, without the others in the way.
class GalleryScene : public PublicAreaSceneBase {
 public:
  struct GalleryMainParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  Task<> FormatAsync(CancelToken token) override;
  void OnFormatted() override;

  // For whatever stands in the hall and sells.
  void GalleryShopPurchase(const std::string& name);

 protected:
  void OnCreate() override;
  GlobalUISetting CreateGlobalUISetting() override {
    return WithControls(Remove(SharedControls, ControlType::Chat | ControlType::FPPCamera));
  }
  void InitializeNetworkAvatar(LiveCharacter& liveCharacter,
                               NetworkAvatarController& avatarController,
                               CharacterCameraOptions cameraOptions) override;

 private:
  void SetUpWorks();
  void OnColliderStay(SceneObject* work);
  void OnTapObject(SceneObject* work);
  void OnPOVCamaraDisable();
  void SetPOVCameraEnable(bool enable);

  Ref<POVCameraController> _POVCamera;
  Ref<GalleryMainView> _galleryMainView;
  // None while the player walks.
  Ref<SceneObject> _lastGalleryWork;
  PlayerHold _hold;
  std::shared_ptr<void> _noOutlines;
  // By a work's name: the player has come near and has not looked at it since.
  std::map<std::string, bool> _triggerRecords;
};

}  // namespace Zorvan
