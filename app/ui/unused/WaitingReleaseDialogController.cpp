/*
 * Replaces the title menu with a notice and opens the product page from a button.
 * ShowReleaseScreen hides the listed buttons before it shows the text, while the link gets its
 * listener in the first frame, whether or not the notice shows.
 */
#include "app/ui/unused/WaitingReleaseDialogController.h"

#include "engine/core/SceneObject.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Button.h"

namespace Zorvan {

namespace {
constexpr const char* ProductPage = "https://www.zorvan.example/";
}

void WaitingReleaseDialogController::OnFirstFrame() {
  ViewLinkTrigger->OnClick.AddListener(
      [] { Platform::Current().Device().Browser->Open(ProductPage); });
}

void WaitingReleaseDialogController::HideTitleMenuButton() {
  for (const Ref<SceneObject>& button : ButtonHide) button->SetActive(false);
}

void WaitingReleaseDialogController::ShowReleaseScreen() {
  HideTitleMenuButton();
  WaitingReleaseText->SetActive(true);
}

}  // namespace Zorvan
