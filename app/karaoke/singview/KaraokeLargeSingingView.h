#pragma once

#include "app/avatar/camera/CharacterCameraOptions.h"
#include "app/core/input/PlayerHold.h"
#include "app/karaoke/singview/KaraokeSingingView.h"

namespace Zorvan {

class KaraokeWipeCameraController;

// The words over the whole screen, with the singer's own picture, of which one can take photos.
class KaraokeLargeSingingView : public Component {
 public:
  // Hidden, on a canvas of its own.
  static KaraokeLargeSingingView* Create();

  // There may be no model for archives.
  void Init(KaraokeSongModelBase& model, KaraokeSongModelBase* archiveModel,
            std::shared_ptr<Texture> lyricTexture, std::function<void()> onClose);
  void SetWipeController(Ref<KaraokeWipeCameraController> controller);
  void Show();
  // Nothing while it is hidden.
  void Hide();

  // Its words, with their controls.
  KaraokeSingingView& SingingView() const { return *_singingView; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void BindModel(KaraokeSongModelBase& model);
  void Arrange();
  Task<> TakeScreenshotAsync();

  Ref<KaraokeSingingView> _singingView;
  std::function<void()> _onClose;
  Ref<KaraokeWipeCameraController> _wipeController;
  // The world is covered.
  PlayerHold _hold;
  // Before it was shown.
  CharacterCameraMode _currentCameraMode = CharacterCameraMode::ThirdPerson;

  ELEMENT(SceneObject, _stage);
  ELEMENT(SceneObject, _singingPlace);
  ELEMENT(AspectRatioFitter, _wipeFrame);
  ELEMENT(RawImage, _wipeImage);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _wipeChangeButton);
  ELEMENT(Button, _screenshotButton);
  ELEMENT(Image, _flashLayer);
};

}  // namespace Zorvan
