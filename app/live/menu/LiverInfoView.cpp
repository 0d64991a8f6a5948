/*
 * Builds the performer's screen out of three tab pages and a history that covers the settings when
 * opened. OnCreate makes the tabs, selects the first one, starts the first load of the settings
 * and then prepares the history. The update button fetches the listeners once and hands the same
 * response to the summary and the visitor page.
 */
#include "app/live/menu/LiverInfoView.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/facade/ZorvanService.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> LiverInfoView::OpenAsync() {
  // The hold is a local, so it lasts until the change of view has finished.
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  co_await viewManager().ChangeViewAsync<LiverInfoView>();
}

void LiverInfoView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::DeliveryInfoText);
  LocalizedText::Show(_contactButton->Label(), Texts::OperatorContactText);
  _buttonUpdate->AddClickWithAnimation([this] { UpdateList(); }, Se::Ok);
  _contactButton->AddClickWithAnimation([] { ZorvanService::ShowContactAsync().Forget(); }, Se::Ok);
  // The order of the pages must match the values of Tab, since OpenTab selects by number.
  _tabs = TabPages::Create(
      _bodyTransform,
      {{_toggleManagement, Texts::DeliveryInfoText, _liveSettingController->Owner()},
       {_toggleSummary, Texts::SummaryText, _summaryController->Owner()},
       {_toggleUser, Texts::UserSpecificText, _userController->Owner()}});
  OpenTab(Tab::LiveSettings);
  // True marks the first load, which also attaches the switches' sounds; it belongs here, once per
  // view.
  _liveSettingController->UpdateAreaRegisterInfo(true);
  SetUpHistory();
}

void LiverInfoView::SetUpHistory() {
  LiverHistoricalRecordController* history = _liveHitoricalController;
  history->Init({_titleText->Owner(), _tabRow, _bodyTransform, _buttonUpdate->Owner(),
                 _backButton->Owner(), _contactButton->Owner()});
  // Opening and going back undo each other step by step. A change to one of these two handlers
  // needs its counterpart in the other.
  _liveSettingController->OnOpenHistory = [history] {
    history->SetActive(true);
    history->SetTopUIShowState(true);
    history->SetBaseSettingsUIShowState(false);
  };
  history->SetBackButtonAction([history] {
    history->SetBaseSettingsUIShowState(true);
    history->SetTopUIShowState(false);
    history->SetActive(false);
  });
  history->SetActive(false);
}

Task<> LiverInfoView::UpdateListAsync() {
  const CancelToken token = LifeToken();
  const LiverListenersResponse response =
      co_await NetworkClientLiver::Current().RequestListenersAsync(
          EnumUserInteractionSortByType::LastVisitedAt, EnumOrderType::ASC, token);
  _summaryController->SetLiverListenersResponse(response);
  _userController->SetLiverListenersResponse(response);
}

Task<> LiverInfoView::BackButtonActionAsync() {
  // While the history is open, the back key belongs to it. Returning here keeps the base class
  // from acting on the same key press.
  if (_liveHitoricalController->IsActive()) {
    _liveHitoricalController->OnEnterBackButton();
    co_return;
  }
  co_await UIViewBase::BackButtonActionAsync();
}

}  // namespace Zorvan
