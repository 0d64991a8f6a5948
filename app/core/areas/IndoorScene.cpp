/*
 * Enters the area, opens the main view and joins the session named after the area's id, so
 * everybody in that area meets there.
 */
#include "app/core/areas/IndoorScene.h"

#include "app/core/areas/IndoorMainView.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

class TitleScene;

Task<> IndoorScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = Enter<SceneParams>(param);
  const Ref<IndoorMainView> view =
      co_await viewManager().ChangeViewAsync<IndoorMainView>({}, {}, token);
  // Set up before the join, so the way out is already there while the session is still being
  // joined.
  if (params->LiverCustomRoomDetail) {
    view->SetExitButtonEnable([scene = Ref(this)] { return scene->LeaveRoomAsync(); });
  }
  co_await JoinAsync(AreaSession::OfArea(AreaRecord().Id), token);
}

Task<> IndoorScene::LeaveRoomAsync() {
  if (!sceneTransition().GotoPreviousScene()) sceneTransition().GoTo<TitleScene>();
  co_return;
}

}  // namespace Zorvan
