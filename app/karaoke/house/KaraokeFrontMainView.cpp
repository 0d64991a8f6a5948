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

namespace Zorvan {

namespace {

void ShowWorldUi(bool isShown) {
  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetControlCanvasVisible(isShown);
  if (ui.NameplatePanel()) ui.NameplatePanel()->SetActive(isShown);
}

}  // namespace

void KaraokeFrontMainView::OnCreate() {
  _helpButton->AddClickWithAnimation([] { ClickHelp(); }, Se::Ok);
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
  _helpButton->SetActive(false);
  _karaokeRoomList = Template::Instantiate<KaraokeRoomList>(Owner()->Parent());
  _karaokeRoomList->Init(rooms);
  _karaokeRoomList->OnBack = [this] { BackButtonActionAsync().Forget(); };
  _karaokeRoomList->OnHelp = [] { ClickHelp(); };
  MainSystem::Instance()->AddBackKeyEvent({this, &KaraokeFrontMainView::OnBackKey});
  co_await _karaokeRoomList->OpenAsync();
  if (_karaokeRoomList) _karaokeRoomList->SelectEnable();
}

Task<> KaraokeFrontMainView::BackButtonActionAsync() {
  if (_isClosing || !_karaokeRoomList) co_return;
  _isClosing = true;
  MainSystem::Instance()->RemoveBackKeyHash(
      MainSystem::BackAction(this, &KaraokeFrontMainView::OnBackKey).Hash());
  co_await _karaokeRoomList->CloseAsync();
  LeaveDesk();
  _helpButton->SetActive(true);
  if (_fukidashiComponent) _fukidashiComponent->Appear();
  _isClosing = false;
}

void KaraokeFrontMainView::LeaveDesk() {
  Destroy(_karaokeRoomList->Owner());
  ShowWorldUi(true);
  if (!_karaokeFrontInteractComponent) return;
  _karaokeFrontInteractComponent->EndInteract();
  _karaokeFrontInteractComponent->NpcOutlineVisible(true);
}

void KaraokeFrontMainView::OnDisabled() {
  if (!MainSystem::Instance()) return;
  MainSystem::Instance()->RemoveBackKeyHash(
      MainSystem::BackAction(this, &KaraokeFrontMainView::OnBackKey).Hash());
}

// The scene may change while the list is open.
void KaraokeFrontMainView::Format() {
  if (_karaokeRoomList) LeaveDesk();
}

}  // namespace Zorvan
