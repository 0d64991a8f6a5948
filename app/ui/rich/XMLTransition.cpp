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

void XMLTransition::FollowRow(const XMLLink& link, Prepare prepare) {
  const bool hasUrl = !Utf8::IsBlank(link.Url);
  const bool hasScene = !Utf8::IsBlank(link.SceneName);
  if (hasUrl && !hasScene) OpenURL(link.Url);
  if (hasScene && !hasUrl) ChangeScene(link.SceneName, std::move(prepare)).Forget();
}

}  // namespace Zorvan
