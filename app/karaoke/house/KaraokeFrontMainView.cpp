/*
 * Opens the list of rooms over the lobby and closes it again. Opening hides the world's UI, the
 * NPC's outline and the help button before a new list slides in; closing slides the list out,
 * brings them all back and calls the close action last. The reference to the list tells whether
 * one is open, and _isClosing keeps a second closing from starting during the first.
 */
#include "app/karaoke/house/KaraokeFrontMainView.h"

#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/house/KaraokeFrontInteract.h"
#include "app/karaoke/house/KaraokeRoomList.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

void ShowWorldUi(bool isShown) {
  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetControlCanvasVisible(isShown);
  if (ui.NameplatePanel()) ui.NameplatePanel()->SetActive(isShown);
}

}  // namespace

Task<> KaraokeFrontMainView::InitAsync(const Params& params, CancelToken) {
  _closeAction = params.CloseAction;
  co_return;
}

void KaraokeFrontMainView::OnCreate() {
  _helpButton->AddClickWithAnimation([] { ClickHelp(); }, Se::Ok);
  _helpSlide = _helpButton->Owner()->Add<UISlideAnimation>();
  _helpSlide->InDuration = 0.4;
  _helpSlide->OutDuration = 0.6;
  const Vector2 place = RectTransform::Of(_helpButton->Owner())->AnchoredPosition();
  // The button leaves to the left by 200: from x = 120 it would slide to x = -80.
  _helpSlide->Initialize(place, place - Vector2{200, 0});
}

Task<> KaraokeFrontMainView::ShowHelpButtonAsync(bool isShown) {
  auto* group = _helpButton->Owner()->GetOrAdd<CanvasGroup>();
  // The fade is not waited for and ends before the slide does: 0.25 against 0.4 seconds on the way
  // in, 0.4 against 0.6 on the way out.
  Animate(group, group->Alpha, isShown ? 1.f : 0.f, isShown ? 0.25 : 0.4,
          [group](float alpha) { group->Alpha = alpha; });
  // No clicks while the button moves, nor after it has slid out.
  _helpButton->SetInteractable(false);
  if (!isShown) co_return co_await _helpSlide->SlideOutAsync(LifeToken());
  co_await _helpSlide->SlideInAsync(LifeToken());
  // The list may have been opened while the button was sliding in; then the button has to stay
  // off.
  _helpButton->SetInteractable(!IsListOpen());
}

// Also for those who have seen them.
void KaraokeFrontMainView::ClickHelp() {
  MainSystem::Instance()
      ->UIManager->Dialoger
      ->TryCreateTutorialTipsAsync(static_cast<int>(Constants::TutorialType::KaraokeFront), nullptr,
                                   true)
      .Forget();
}

void KaraokeFrontMainView::SetNpcComponent(Ref<NPCHeadFukidashi> fukidashi,
                                           Ref<KaraokeFrontInteract> desk) {
  _fukidashiComponent = fukidashi;
  _karaokeFrontInteractComponent = desk;
}

Task<> KaraokeFrontMainView::OpenFrontViewAsync(KaraokeRoomGetInfoResponse rooms) {
  ShowWorldUi(false);
  if (_karaokeFrontInteractComponent) _karaokeFrontInteractComponent->NpcOutlineVisible(false);
  ShowHelpButtonAsync(false).Forget();
  _karaokeRoomList = Template::Instantiate<KaraokeRoomList>(Owner()->Parent());
  _karaokeRoomList->Init(rooms);
  _karaokeRoomList->OnBack = [this] { BackButtonActionAsync().Forget(); };
  _karaokeRoomList->OnHelp = [] { ClickHelp(); };
  // The object and the method together identify the handler, so removal has to build its hash from
  // the same pair.
  MainSystem::Instance()->AddBackKeyEvent({this, &KaraokeFrontMainView::OnBackKey});
  co_await _karaokeRoomList->OpenAsync();
  // The list may be gone before it has come in, for instance through Format. Rows can be chosen
  // from here on, once the list stands still.
  if (_karaokeRoomList) _karaokeRoomList->SelectEnable();
}

Task<> KaraokeFrontMainView::BackButtonActionAsync() {
  // A second press during the slide, or one without a list, does nothing.
  if (_isClosing || !_karaokeRoomList) co_return;
  _isClosing = true;
  MainSystem::Instance()->RemoveBackKeyHash(
      MainSystem::BackAction(this, &KaraokeFrontMainView::OnBackKey).Hash());
  // LeaveDesk destroys the list, so the slide has to end first.
  co_await _karaokeRoomList->CloseAsync();
  LeaveDesk();
  ShowHelpButtonAsync(true).Forget();
  if (_fukidashiComponent) _fukidashiComponent->Appear();
  // Cleared before the close action runs, so that the action finds the view ready to be opened and
  // closed again.
  _isClosing = false;
  if (_closeAction) _closeAction();
}

void KaraokeFrontMainView::LeaveDesk() {
  // Nothing here resets the reference: IsListOpen relies on it turning false with the destroyed
  // object. Callers have to make sure that there is a list.
  Destroy(_karaokeRoomList->Owner());
  ShowWorldUi(true);
  if (!_karaokeFrontInteractComponent) return;
  _karaokeFrontInteractComponent->EndInteract();
  _karaokeFrontInteractComponent->NpcOutlineVisible(true);
}

// Another screen may have lain over the list.
void KaraokeFrontMainView::OnEnabled() {
  // During closing the handler stays off, since BackButtonActionAsync has already removed it.
  if (IsListOpen() && !_isClosing)
    MainSystem::Instance()->AddBackKeyEvent({this, &KaraokeFrontMainView::OnBackKey});
}

void KaraokeFrontMainView::OnDisabled() {
  // At shutdown the main system may be gone before this view.
  if (!MainSystem::Instance()) return;
  MainSystem::Instance()->RemoveBackKeyHash(
      MainSystem::BackAction(this, &KaraokeFrontMainView::OnBackKey).Hash());
}

// The scene may change while the list is open.
void KaraokeFrontMainView::Format() {
  // Here the list goes without sliding out, and the close action is not called.
  if (_karaokeRoomList) LeaveDesk();
}

}  // namespace Zorvan
