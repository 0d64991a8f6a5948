#include "app/room/myroom/MyRoomMainView.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterLiverEventController.h"
#include "app/room/myroom/LandingEvents.h"
#include "app/room/myroom/RoomTips.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/graphics/RemotePicture.h"
#include "app/ui/sound/Se.h"
#include "app/world/maps/NavigationManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

Task<> MyRoomMainView::InitAsync(const Params& params, CancelToken) {
  LocalizedText::Show(_landingEventButton->Label(), Texts::EventText);
  _landingEventButton->AddClickSeEvent(Se::Ok);
  _landingEventButton->OnClick.AddListener([this] {
    if (_guard->TryPass()) ClickLandingEvent(true).Forget();
  });
  _liverEventButton->OnClick.AddListener([this] {
    if (_guard->TryPass()) CLickLiverEvent();
  });
  _myRoomPublicController->ShareClickGuard(_guard);
  _myRoomPublicController->SetRoomStatus(MyRoomPublicController::RoomStatus::Offline, "");
  if (params.LightIntensityController) _lightButton->Init(params.LightIntensityController);

  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetShareControlLeftButtonTop(500, 500);
  ui.orientation.Subscribe(this, [this] { PlaceButtons(); });
  co_return;
}

Task<> MyRoomMainView::BeginViewAsync() {
  const CancelToken life = LifeToken();
  MainSystem::Instance()->UIManager->Dialoger->DeleteNowOpenTips();
  ShowLiverEvent();
  co_await ShowTipsOnceAsync(Constants::TutorialType::Myroom, life);

  // LATER(economy): the login bonus opens here; the menu button waits for its last dialog
  GlobalUIManager::Current().MenuButtonInteractState(true);
  if (co_await DeeplinkNavigator::ExecuteOnHoldIfNeedAsync()) co_return;
  life.ThrowIfCanceled();

  // The user has been told of a failure; the rest does not depend on the notices.
  co_await WithoutCancel(OpenLandingEvent());
  co_await WaitUntil([] { return !dialogManager().IsOpenDialog(); }, life);
  co_await sceneTransition().WaitWhileLoadingWindowActive();
  life.ThrowIfCanceled();
  NavigationManager::Current().FinishAndShowPopupIfInNavigationModeAsync().Forget();
  // LATER(economy): the notice of the account-link campaign opens here, not awaited
}

Task<> MyRoomMainView::ClickLandingEvent(bool fromButton) {
  const auto notices = co_await networkClient().RequestInformationList(0, 100, false, LifeToken());
  const LandingEvents events(notices, ServerDateTime::Now());
  _landingEventButton->SetActive(!(fromButton ? events.Current() : events.ForButton()).empty());
  // LATER(live): LandingEventDialog opens: fromButton with ForButton(), else with any Unread()
}

void MyRoomMainView::CLickLiverEvent() {
  // LATER(live): SignageLiverListDialog opens here, with the player's character
}

void MyRoomMainView::ShowLiverEvent() {
  const MasterLiverEvent* event = masterData().LiverEvent->GetMasterLiverEvent();
  _liverEventButton->SetActive(event != nullptr);
  if (event && !event->AssetId.empty()) RemotePicture::Show(_liverEventImage, event->AssetId);
}

void MyRoomMainView::PlaceButtons() {
  const auto place = [](const Component& button, Vector2 portrait, Vector2 landscape) {
    RectTransform::Of(button.Owner())
        ->SetAnchoredPosition(GlobalUIManager::IsScreenLandscape() ? landscape : portrait);
  };
  place(*_landingEventButton, _landingEventButtonPortraitPos, _landingEventButtonLandscapePos);
  place(*_liverEventButton, _liverEventButtonPortraitPos, _liverEventButtonLandscapePos);
}

}  // namespace Zorvan
