/*
 * Enters the area given in the parameters, then opens the offline view; no session is joined.
 */
#include "app/core/areas/IndoorOfflineScene.h"

#include "app/core/areas/AreaMainViews.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> IndoorOfflineScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  Enter<SceneParams>(param);
  co_await viewManager().ChangeViewAsync<IndoorOfflineMainView>({}, {}, token);
}

}  // namespace Zorvan
