/*
 * Joins two conditions for a tap: what callers asked for, kept in _isWanted, and an AlbumReader
 * that is not in progress. Follow compares them anew in each frame, so the button wakes by itself
 * once the reading ends.
 */
#include "app/media/photos/CameraButton.h"

#include "app/core/MainSystem.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/media/album/AlbumReader.h"
#include "app/media/photos/CameraView.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

void CameraButton::OnCreate() {
  RoundControl::OnCreate();
  SetLook("camera", Texts::CameraText);
}

void CameraButton::SetInteractable(bool isInteractable) {
  _isWanted = isInteractable;
  Follow();
}

void CameraButton::Follow() {
  const bool canOpen = _isWanted && !AlbumReader::Current().IsProgress();
  // Goes straight to the base: the override here would overwrite _isWanted and call Follow again.
  if (canOpen != IsInteractable()) RoundControl::SetInteractable(canOpen);
}

Task<> CameraButton::OnClickInternal() {
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  co_await views.WaitForChangeAsync(LifeToken());
  const Ref<CameraView> view = co_await views.ChangeViewAsync<CameraView>();
  if (!view) co_return;
  view->OnUseCamera.AddListener(this,
                                [this] { AnalyticsEventSender::SendCameraHistory(_areaName, -1); });
  _clickedSubject.Publish();
}

}  // namespace Zorvan
