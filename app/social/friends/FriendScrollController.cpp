/*
 * Fills the friend view's three tabs from the server and keeps their counts and badges current.
 * Choosing a tab or an order runs through SetItemData or UpdateScroll to the tab's reload, which
 * fetches, refills the list and then updates the numbers. News takes the quieter way through
 * LookAgainAsync, which a reload cancels. Sent and received requests are also kept in members,
 * because their badges count them while another tab is open; friends live in their list alone.
 */
#include "app/social/friends/FriendScrollController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/social/SocialTexts.h"
#include "app/social/rows/ToUserRow.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/icons/ToggleChangeController.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {

// Serves both as the number of entries asked for and as the limit shown behind the friend count.
constexpr int MostFriends = 1000;
// Appears behind the count of sent requests; the request for that list does not carry it.
constexpr int MostRequests = 20;
constexpr int SlideDistance = 900;

// The same number goes to the server and to the sort window as the index of the chosen order.
std::int32_t OrderOf(FriendScrollController::SortType type) {
  return static_cast<std::int32_t>(type);
}

// Each row is given the reload of its own tab, so that a change made in the row can fetch the list
// anew.
template <class TEntry>
std::vector<UserScrollData> ToRows(const List<TEntry>& entries, const Callback<void()>& reload) {
  std::vector<UserScrollData> rows;
  for (const TEntry& entry : entries) rows.push_back(ToUserRow(entry, reload));
  return rows;
}

}  // namespace

void FriendScrollController::OnCreate() {
  LocalizedText::Show(_friendTitleText, Texts::FriendButtonText);
  LocalizedText::Show(_friendLabelText, Texts::FriendButtonText);
  LocalizedText::Show(_currentlyApplyingLabelText, Texts::CurrentlyApplyingText);
  LocalizedText::Show(_waitingForApprovalLabelText, Texts::WaitingForApprovalText);
  // These texts are put together here and set as finished strings, so a change of language has to
  // set them again.
  UserLanguage().SubscribeChanges(this, [this] {
    ShowSortType();
    UpdateCountTextAndBadge();
  });
  SetUpTabs();
  SetUpSorting();
  _requestBadge->SetActive(false);
  _approvalBadge->SetActive(false);
  _friendScroll->Spacing = _requestScroll->Spacing = _approvalWaitScroll->Spacing = 0;
}

void FriendScrollController::SetUpTabs() {
  auto* group = Owner()->Add<ToggleGroup>();
  // Set without notice, as nothing is to load yet: OnOpen does the first load.
  _friendToggle->SetIsOnWithoutNotify(true);
  for (Toggle* tab : {_friendToggle.Get(), _requestToggle.Get(), _approvalToggle.Get()}) {
    tab->SetGroup(group);
    tab->OnValueChanged.AddListener([this](bool isOn) {
      // A tab that goes off reports as well; reacting to it would load twice for one switch.
      if (isOn) SetItemData(true);
    });
  }
  // The middle tab comes without a slide.
  _bodyTransform->Add<ToggleChangeController>(
      std::vector<Toggle*>{_friendToggle.Get(), _approvalToggle.Get()}, SlideDistance);
}

void FriendScrollController::SetUpSorting() {
  _sortWindow->SetSortAction([this](int index) { SortEndCallback(index); });
  _openSortButton->AddClickWithAnimation(
      [this] {
        // Set at each opening to follow the current language. The sequence must match SortType:
        // index 0 is Ascending, newest first, and index 1 is Descending.
        _sortWindow->SetOrders({Texts::NewestFirstText(), Texts::OldestText()});
        _sortWindow->Open(OrderOf(currentSortType()));
      },
      Se::Ok);
}

Task<> FriendScrollController::OnOpen() {
  // Both request lists come first, so the badges have their numbers when the friends' load updates
  // them.
  co_await WhenAll({LoadApprovalScrollDataListAsync(), LoadRequestScrollDataListAsync()});
  if (IsDestroyed()) co_return;
  // Turning on a toggle that is already on would not report a change, so SetItemData is called
  // directly, without a sound. Otherwise the toggle's listener calls it. Either way the friends
  // load in a task of their own, which OnOpen does not await.
  isShowFriendList() ? SetItemData(false) : _friendToggle->SetIsOn(true);
  co_await NextFrame(LifeToken());
}

Task<> FriendScrollController::LookAgainAsync() {
  // The token hangs on _lookingAgain as well as on this component's life, so a reload can end this
  // look by cancelling the source.
  const CancelToken token = Restart(_lookingAgain, {LifeToken()});
  constexpr RequestLevel level = RequestLevel::Silent;
  co_await WhenAll({LoadApprovalScrollDataListAsync(level, token),
                    LoadRequestScrollDataListAsync(level, token)});
  // Stops before the screen is touched if a reload or the end of the component came in between.
  token.ThrowIfCanceled();
  if (isShowFriendList()) {
    // Friends are fetched just for the open tab, since no badge counts them; both request lists
    // are needed in any case.
    std::vector<UserScrollData> rows = co_await LoadFriendsAsync(level, token);
    token.ThrowIfCanceled();
    _friendScroll->Refresh(std::move(rows));
  }
  if (isShowRequestList()) _requestScroll->Refresh(_requestScrollDataList);
  if (isShowApprovalList()) _approvalWaitScroll->Refresh(_approvalScrollDataList);
  UpdateCountTextAndBadge();
}

// Sent requests cannot be chosen here. If the tab was closed, the task ends once it is switched,
// before its rows have arrived; if it was open, switching would do nothing, so the look is awaited
// instead.
Task<> FriendScrollController::LookAgainAsync(bool isAtRequests) {
  Toggle& tab = isAtRequests ? *_approvalToggle : *_friendToggle;
  // This loads it.
  if (!tab.IsOn()) co_return tab.SetIsOn(true);
  co_await LookAgainAsync();
}

void FriendScrollController::SetItemData(bool isPlaySe) {
  if (isPlaySe) PlaySe(Se::Ok);
  _friendScroll->SetActive(isShowFriendList());
  _requestScroll->SetActive(isShowRequestList());
  _approvalWaitScroll->SetActive(isShowApprovalList());
  for (Toggle* tab : {_friendToggle.Get(), _requestToggle.Get(), _approvalToggle.Get()}) {
    // The open tab takes no clicks, so it can neither be switched off nor loaded again by tapping
    // it.
    tab->SetInteractable(!tab->IsOn());
  }
  // Passes the tab's own order back in, so switching tabs keeps what was chosen for each.
  UpdateScroll(OrderOf(currentSortType()));
}

// The index is cast unchecked and has to be 0 or 1. It must be stored before the reload, because
// the loads read the order from the members: index 1 on the friends' tab sets _friendSortType to
// Descending, the label to oldest first, and the server is then asked with 1.
void FriendScrollController::UpdateScroll(int sortTypeIndex) {
  SetCurrentSortType(static_cast<SortType>(sortTypeIndex));
  ShowSortType();
  if (isShowFriendList()) ReloadFriends();
  if (isShowRequestList()) ReloadRequests();
  if (isShowApprovalList()) ReloadApprovals();
}

FriendScrollController::SortType FriendScrollController::currentSortType() const {
  if (isShowFriendList()) return _friendSortType;
  if (isShowRequestList()) return _requestSortType;
  // Ascending also stands in when no tab is on.
  return isShowApprovalList() ? _approvalSortType : SortType::Ascending;
}

void FriendScrollController::SetCurrentSortType(SortType type) {
  if (isShowFriendList()) _friendSortType = type;
  if (isShowRequestList()) _requestSortType = type;
  if (isShowApprovalList()) _approvalSortType = type;
}

void FriendScrollController::ShowSortType() {
  const SortType type = currentSortType();
  if (type == SortType::Ascending) _sortButtonText->SetText(Texts::NewestFirstText());
  if (type == SortType::Descending) _sortButtonText->SetText(Texts::OldestText());
}

Task<> FriendScrollController::ReloadFriendScrollDataListAsync() {
  // Cancelled before the new request starts, so that an older answer cannot replace the rows
  // loaded here.
  _lookingAgain.Cancel();
  std::vector<UserScrollData> rows = co_await LoadFriendsAsync(RequestLevel::Block, LifeToken());
  // The component may have gone during the wait, and its elements with it.
  if (IsDestroyed()) co_return;
  _friendScroll->Refill(std::move(rows));
  UpdateCountTextAndBadge();
}

// Joins two answers: the friends give the rows and their order, the open rooms are matched to them
// by owner. A friend without an open room keeps JoinableRoom unset, and a room whose owner is not
// among the friends is dropped. The search is linear for each row, so 1000 friends and 1000 rooms
// can take up to a million comparisons.
Task<std::vector<UserScrollData>> FriendScrollController::LoadFriendsAsync(RequestLevel level,
                                                                           CancelToken token) {
  const auto rooms = co_await NetworkClientMyroom::Current().RequestMyRoomPublicGetJoinableList(
      0, MostFriends, token, level);
  token.ThrowIfCanceled();
  const auto friends = co_await NetworkClientContact::Current().RequestContactList(
      OrderOf(_friendSortType), 0, MostFriends, token, level);
  token.ThrowIfCanceled();

  std::vector<UserScrollData> rows =
      ToRows(friends, {this, &FriendScrollController::ReloadFriends});
  for (UserScrollData& row : rows) {
    const auto room = std::ranges::find_if(rooms, [&](const MyroomJoinableRoom& open) {
      return open.OwnerId == row.Data.CharacterId;
    });
    if (room != rooms.end()) row.JoinableRoom = *room;
  }
  co_return rows;
}

Task<> FriendScrollController::ReloadRequestScrollDataListAsync() {
  _lookingAgain.Cancel();
  co_await LoadRequestScrollDataListAsync();
  if (IsDestroyed()) co_return;
  // The list gets a copy; the member stays behind for the badge.
  _requestScroll->Refill(_requestScrollDataList);
  UpdateCountTextAndBadge();
}

Task<> FriendScrollController::ReloadApprovalScrollDataListAsync() {
  _lookingAgain.Cancel();
  co_await LoadApprovalScrollDataListAsync();
  if (IsDestroyed()) co_return;
  _approvalWaitScroll->Refill(_approvalScrollDataList);
  UpdateCountTextAndBadge();
}

// Replaces the kept list but neither the rows on screen nor the badge. Callers refill or refresh
// the list and then call UpdateCountTextAndBadge.
Task<> FriendScrollController::LoadRequestScrollDataListAsync(RequestLevel level,
                                                              CancelToken token) {
  const auto reply = co_await NetworkClientContact::Current().RequestContactPendingRequestListAsync(
      OrderOf(_requestSortType), token, level);
  _requestScrollDataList =
      ToRows(reply.PendingRequests, {this, &FriendScrollController::ReloadRequests});
}

Task<> FriendScrollController::LoadApprovalScrollDataListAsync(RequestLevel level,
                                                               CancelToken token) {
  // This call takes the level before the token, the other way round from the one for sent
  // requests.
  const auto waiting = co_await NetworkClientContact::Current().RequestContactPendingApprovalList(
      OrderOf(_approvalSortType), level, token);
  _approvalScrollDataList = ToRows(waiting, {this, &FriendScrollController::ReloadApprovals});
}

// The heading counts the rows in the open list, so this has to run after they are refilled or
// refreshed. The badges count the kept lists instead, whichever tab is open.
void FriendScrollController::UpdateCountTextAndBadge() {
  if (isShowFriendList()) {
    ShowCount(_friendScroll->Rows().size(), Texts::FriendButtonText(),
              "/" + std::to_string(MostFriends), Texts::IHaveNoFriendsText());
  } else if (isShowRequestList()) {
    ShowCount(_requestScroll->Rows().size(), Texts::CurrentlyApplyingText(),
              "/" + std::to_string(MostRequests), Texts::NoFriendRequestsText());
  } else {
    // Received requests have no limit to show, so that part stays empty.
    ShowCount(_approvalWaitScroll->Rows().size(), Texts::WaitingForApprovalText(), "",
              Texts::NoWaitingForApprovalText());
  }
  _requestBadge->SetCount(_requestScrollDataList.size());
  _approvalBadge->SetCount(_approvalScrollDataList.size());
}

// For 3 friends the text is the tab's name followed by 3/1000, with the background on and the
// empty text hidden. For none it ends in 0/1000, and the two swap.
void FriendScrollController::ShowCount(std::size_t count, const std::string& tab,
                                       const std::string& limit, std::string emptyText) {
  _listItemCountText->SetText(tab + " " + std::to_string(count) + limit);
  _listEmptyText->SetText(std::move(emptyText));
  _listEmptyText->SetActive(count == 0);
  _listBgImage->SetEnabled(count != 0);
}

}  // namespace Zorvan
