/*
 * Shows the tour's title and leave button, owns the highlight, and decides what the back key does.
 * InitAsync moves the highlight out of this view to the popup root, so its life must be ended by
 * hand. OnFocusChangedAsync keeps _isFocus, which the phases wait for through IsFocus and which
 * OnBackKey consults. The leave button and the back key share the question in AskToLeaveAsync.
 */
#include "app/events/expo/tutorial/ExpoTutorialMainView.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/rewards/StampCardView.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/tutorial/ExpoTutorialConversationView.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "app/events/expo/tutorial/ExpoTutorialTelopView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "app/media/photos/CameraView.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneManager.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

constexpr const char* UsualTitle = "WorldName/Zivaz.png";
constexpr int TitleHeight = 430;

}  // namespace

Task<> ExpoTutorialMainView::InitAsync(const ViewParams& params, CancelToken token) {
  const MasterWorld* world =
      MasterDataManager::Current().World->GetRecordById(params.MasterArea->WorldId.ToInt32());
  // A world without a record, or one with an empty AssetId, gets UsualTitle.
  const bool hasTitle = world && !world->AssetId.IsEmpty();
  PictureSlot::Of(_titleImage).TakesNativeSize = true;
  PictureSlot::Show(_titleImage,
                    PictureSource::LocalizedAsset(hasTitle ? world->AssetId.Str() : UsualTitle));
  LocalizedText::Show(_leaveText, Texts::ExitText);
  _leaveButton->AddClickWithAnimation([this] { AskToLeaveAsync().Forget(); }, Se::Select);

  SceneObject* light = _highlightController->Owner();
  light->SetParent(&*MainSystem::Instance()->PopupRoot, false);
  // The side menu lies above the views.
  light->GetOrAdd<Canvas>()->SortOrder = UiLayers::GlobalUi + 1;
  RectTransform::Of(light)->Stretch();
  _highlightController->Hide();
  GlobalUIManager::Current().SetShareControlLeftButtonTop(TitleHeight, TitleHeight);
  MainSystem::Instance()->AddBackKeyCover(this, &ExpoTutorialMainView::OnBackKey);
  co_return;
}

Task<> ExpoTutorialMainView::OnFocusChangedAsync(bool isFocus, CancelToken token,
                                                 ViewClass covering) {
  _isFocus = isFocus;
  // While the professor talks, his window takes the taps everywhere else.
  const bool isTalk = !isFocus && covering == ViewClass::Of<ExpoTutorialConversationView>();
  // During a talk the leave button rises one step above the additive views, so that it can still
  // be pressed. Under or after any other view it goes back to the usual layer.
  _leaveButton->Owner()->GetOrAdd<Canvas>()->SortOrder =
      isTalk ? UiLayers::AdditiveViews + 1 : UiLayers::Views;
  // A camera shows the world too, with buttons of its own in the same places.
  const bool isInSight = isFocus || covering != ViewClass::Of<CameraView>();
  // The base class hears that this screen has focus unless a camera covers it, which keeps the
  // title and button in view. _isFocus still holds the real state.
  return SceneViewBase::OnFocusChangedAsync(isInSight, token, covering);
}

Ref<Button> ExpoTutorialMainView::BinderBackButton() const {
  // The button is found by its object's name, so the binder must keep a descendant called
  // backButton.
  const auto* binder = App::Current().Scenes().FindFirst<StampCardView>();
  return binder ? binder->Owner()->FindDescendant("backButton")->Get<Button>() : nullptr;
}

void ExpoTutorialMainView::HoldBinder(bool isHeld) {
  // Without an open binder this does nothing, so a hold has to come after the binder has opened.
  if (const Ref<Button> close = BinderBackButton()) close->SetInteractable(!isHeld);
}

void ExpoTutorialMainView::OnBackKey() {
  // A full screen over this one has back actions of its own.
  if (viewManager().EnterBackButton()) return;
  const ViewClass top = viewManager().PeekViewType();
  const bool isCaption = top == ViewClass::Of<ExpoTutorialTelopView>();
  const Ref<Button> closeBinder = BinderBackButton();
  const auto* talk = App::Current().Scenes().FindFirst<ExpoTutorialConversationView>();
  // An open binder takes precedence over a talk that cannot be closed yet.
  const bool isInTalk = talk && !talk->CanCloseView() && !closeBinder;
  // The first case that fits wins. A binder on top or just under a caption is closed through its
  // own button. The question about leaving comes when nothing covers the screen, when a caption is
  // on top, or during an unfinished talk. Everything else is left to the view manager.
  if (closeBinder && (isCaption || top == ViewClass::Of<StampCardView>())) {
    closeBinder->Click();
  } else if (_isFocus || isCaption || isInTalk) {
    AskToLeaveAsync().Forget();
  } else {
    viewManager().BackButtonPressHandle();
  }
}

Task<> ExpoTutorialMainView::AskToLeaveAsync() {
  // Only the first tour goes on where one left it.
  const auto* tour = App::Current().Scenes().FindFirst<ExpoTutorialScene>();
  // Without a tour scene this counts as a first tour and gets the longer text. A replay has no
  // title and uses the title's words as its message.
  const bool isReplay = tour && tour->IsReplay;
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = isReplay ? "" : Texts::ExpoTourLeaveTitleText(),
       .Message = isReplay ? Texts::ExpoTourLeaveTitleText() : Texts::ExpoTourLeaveText(),
       .OKButtonText = Texts::ReturnToMyRoomText(),
       .CancelButtonText = Texts::CancelText()},
      LifeToken());
  // Any other answer leaves the tour as it was.
  if (answer.SelectOK) sceneTransition().GoTo("MyRoom");
}

Task<> ExpoTutorialMainView::EndViewAsync(CancelToken) {
  // It lies elsewhere and would stay.
  if (_highlightController) Destroy(_highlightController->Owner());
  co_return;
}

void ExpoTutorialMainView::OnDestroyed() {
  // Covers a destruction that did not pass through EndViewAsync. The check lets both run for the
  // same view.
  if (_highlightController) Destroy(_highlightController->Owner());
  SceneViewBase::OnDestroyed();
}

}  // namespace Zorvan
