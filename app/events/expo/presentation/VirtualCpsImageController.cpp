/*
 * Shows one picture at a time and fades it through a canvas group. The object is inactive until
 * DisplayImageAsync is called and again after HideImageAsync. A click on the button hands the
 * current sprite to the maximize controller, if one was set.
 */
#include "app/events/expo/presentation/VirtualCpsImageController.h"

#include "app/events/expo/presentation/CpsMotion.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void VirtualCpsImageController::OnCreate() {
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  _image->SetPreserveAspect(true);
  _maximizeButton->AddClickWithAnimation(
      [this] {
        if (_maximizeController) _maximizeController->Show(_image->GetSprite());
      },
      Se::Ok);
  SetActive(false);
}

Task<> VirtualCpsImageController::DisplayImageAsync(std::string imageAssetPath, CancelToken token) {
  // Transparent before it is active, so nothing of the slot is seen while the picture loads.
  _canvasGroup->Alpha = 0;
  SetActive(true);
  PictureSlot& slot = PictureSlot::Of(_image);
  co_await slot.ShowAsync(PictureSource::Asset(std::move(imageAssetPath)));
  token.ThrowIfCanceled();
  if (slot.State() == PictureState::Shown) {
    // Not awaited, so the caller can go on during the fade; the token still reaches it.
    CpsMotion::FadeAsync(_canvasGroup.Get(), 1, token).Forget();
  } else {
    SetActive(false);
  }
}

Task<> VirtualCpsImageController::HideImageAsync(CancelToken token) {
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 0, token);
  SetActive(false);
}

}  // namespace Zorvan
