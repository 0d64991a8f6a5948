/*
 * Opens what a tapped link names: a web page in the device's browser, or a scene, after an
 * optional step that is waited for.
 */
#include "app/ui/rich/XMLTransition.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/rich/XMLItemParam.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

void XMLTransition::OpenURL(const std::string& url) {
  Platform::Current().Device().Browser->Open(url);
}

Task<> XMLTransition::ChangeScene(std::string sceneName, Prepare prepare) {
  if (prepare) co_await prepare();
  MainSystem::Instance()->SceneTransition->GoTo(sceneName);
}

bool XMLTransition::Leads(const XMLLink& link) {
  return Utf8::IsBlank(link.Url) != Utf8::IsBlank(link.SceneName);
}

void XMLTransition::FollowRow(const XMLLink& link, Prepare prepare) {
  if (!Leads(link)) return;
  // Leads has left exactly one of the two filled, so a blank address means a scene. A web page
  // opens without `prepare`.
  if (Utf8::IsBlank(link.Url)) return ChangeScene(link.SceneName, std::move(prepare)).Forget();
  OpenURL(link.Url);
}

}  // namespace Zorvan
