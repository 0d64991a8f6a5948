/*
 * Runs the buttons over the user's own room and the chain of greetings on arrival. InitAsync wires
 * the clicks; BeginViewAsync then shows the tips, runs the Greeting steps, frees the menu, brings
 * up unread notices and at last starts the Afterwards steps. The notices button and the greeting
 * share ClickLandingEvent, told apart by its flag.
 */
#include "app/room/myroom/MyRoomMainView.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterLiverEventController.h"
#include "app/room/myroom/Homecoming.h"
#include "app/room/myroom/LandingEvents.h"
#include "app/room/myroom/RoomTips.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/screens/SharedScreens.h"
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
  // From here on the invite button over there and the two event buttons here ask the same guard.
  _myRoomPublicController->ShareClickGuard(_guard);
  _myRoomPublicController->SetRoomStatus(MyRoomPublicController::RoomStatus::Offline, "");
  // Without a controller the light button is not initialised, and its clicks do nothing.
  if (params.LightIntensityController) _lightButton->Init(params.LightIntensityController);

  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetShareControlLeftButtonTop(500, 500);
  ui.orientation.Subscribe(this, [this] { PlaceButtons(); });
  co_return;
}

Task<> MyRoomMainView::BeginViewAsync() {
  // Taken before the first wait, so that the later checks need not ask a view that may be gone by
  // then.
  const CancelToken life = LifeToken();
  MainSystem::Instance()->UIManager->Dialoger->DeleteNowOpenTips();
  ShowLiverEvent();
  co_await ShowTipsOnceAsync(Constants::TutorialType::Myroom, life);

  co_await Homecoming::RunAsync(Homecoming::Moment::Greeting, life);
  // MyRoomScene turned this off before it built the room, so the Greeting steps have to end before
  // the menu comes back.
  GlobalUIManager::Current().MenuButtonInteractState(true);
  // A true result ends the chain: no notices, no navigation popup and no Afterwards steps.
  if (co_await SharedScreen<HeldLinkParam>::OpenAsync()) co_return;
  // The call above was given no token, so a view that has gone meanwhile must be noticed here,
  // before its members are used again.
  life.ThrowIfCanceled();

  // The user has been told of a failure; the rest does not depend on the notices.
  co_await WithoutCancel(OpenLandingEvent());
  co_await WaitUntil([] { return !dialogManager().IsOpenDialog(); }, life);
  co_await sceneTransition().WaitWhileLoadingWindowActive();
  life.ThrowIfCanceled();
  NavigationManager::Current().FinishAndShowPopupIfInNavigationModeAsync().Forget();
  Homecoming::RunAsync(Homecoming::Moment::Afterwards, life).Forget();
}

Task<> MyRoomMainView::ClickLandingEvent(bool fromButton) {
  const auto notices =
      co_await NetworkClientSystem::Current().RequestInformationList(0, 100, false, LifeToken());
  const LandingEvents events(notices, ServerDateTime::Now());
  _landingEventButton->SetActive(!(fromButton ? events.Current() : events.ForButton()).empty());
  const auto shown = fromButton ? events.ForButton() : events.Unread();
  // A click is answered even with an empty list, while the greeting stays silent unless something
  // is unread.
  if (fromButton || !shown.empty())
    co_await SharedScreen<LandingEventsParam>::OpenAsync({shown, fromButton});
}

void MyRoomMainView::CLickLiverEvent() {
  SharedScreen<SignageLiverListParam>::Open();
}

void MyRoomMainView::ShowLiverEvent() {
  const MasterLiverEvent* event = MasterDataManager::Current().LiverEvent->GetMasterLiverEvent();
  _liverEventButton->SetActive(event != nullptr);
  // An event without an AssetId keeps its button, and the image stays as it was.
  if (event && !event->AssetId.empty())
    PictureSlot::Show(_liverEventImage, PictureSource::Asset(event->AssetId));
}

// Each button has one anchored position per orientation. With the default values the notices
// button moves from (-16, -760) in portrait to (185, -150) in landscape, while the other stays at
// (-337, -125).
void MyRoomMainView::PlaceButtons() {
  const auto place = [](const Component& button, Vector2 portrait, Vector2 landscape) {
    RectTransform::Of(button.Owner())
        ->SetAnchoredPosition(GlobalUIManager::IsScreenLandscape() ? landscape : portrait);
  };
  place(*_landingEventButton, _landingEventButtonPortraitPos, _landingEventButtonLandscapePos);
  place(*_liverEventButton, _liverEventButtonPortraitPos, _liverEventButtonLandscapePos);
}

}  // namespace Zorvan
