#pragma once

#include <cstdint>
#include <vector>

#include "app/api/client/RequestLevel.h"
#include "app/social/friends/FriendViewBadge.h"
#include "app/social/rows/UserScrollItemApprovalWait.h"
#include "app/social/rows/UserScrollItemFriend.h"
#include "app/social/rows/UserScrollItemRequest.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/pickers/SortWindow.h"
#include "app/ui/tabs/TabToggle.h"
#include "engine/core/Cancel.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The three tabs of the friend view: friends, sent requests and received ones. Rows are never
// edited: after each change their tab is loaded anew.
class FriendScrollController : public Component {
 public:
  // By age, so that the newest come first when ascending. The server takes these numbers.
  enum class SortType : std::int32_t { Ascending = 0, Descending = 1 };

  // Counts the requests, then shows the friends.
  Task<> OnOpen();
  // After news: the open tab and the numbers, as they are now. The list stays where it is, and as
  // it is when the city does not answer: nobody has asked for anything.
  Task<> LookAgainAsync();
  // The same for the friends or the received requests, whose tab opens.
  Task<> LookAgainAsync(bool isAtRequests);
  // Shows the list of the chosen tab and reloads it.
  void SetItemData(bool isPlaySe);
  void UpdateScroll(int sortTypeIndex);
  void SortEndCallback(int sortTypeIndex) { UpdateScroll(sortTypeIndex); }

  Task<> ReloadFriendScrollDataListAsync();
  Task<> ReloadRequestScrollDataListAsync();
  Task<> ReloadApprovalScrollDataListAsync();
  // These leave the screen as it is.
  Task<> LoadRequestScrollDataListAsync(RequestLevel level = RequestLevel::Block,
                                        CancelToken token = {});
  Task<> LoadApprovalScrollDataListAsync(RequestLevel level = RequestLevel::Block,
                                         CancelToken token = {});
  void UpdateCountTextAndBadge();

  bool isShowFriendList() const { return _friendToggle->IsOn(); }
  bool isShowRequestList() const { return _requestToggle->IsOn(); }
  bool isShowApprovalList() const { return _approvalToggle->IsOn(); }
  // Each tab has its own.
  SortType currentSortType() const;
  void SetCurrentSortType(SortType type);

 protected:
  void OnCreate() override;

 private:
  Task<std::vector<UserScrollData>> LoadFriendsAsync(RequestLevel level, CancelToken token);
  void SetUpTabs();
  void SetUpSorting();
  void ReloadFriends() { ReloadFriendScrollDataListAsync().Forget(); }
  void ReloadRequests() { ReloadRequestScrollDataListAsync().Forget(); }
  void ReloadApprovals() { ReloadApprovalScrollDataListAsync().Forget(); }
  void ShowSortType();
  void ShowCount(std::size_t count, const std::string& tab, const std::string& limit,
                 std::string emptyText);

  std::vector<UserScrollData> _requestScrollDataList;
  std::vector<UserScrollData> _approvalScrollDataList;
  SortType _friendSortType = SortType::Ascending;
  SortType _requestSortType = SortType::Ascending;
  SortType _approvalSortType = SortType::Ascending;
  // Ends when a tab is loaded anew: it may have asked before what the user has changed since.
  CancelSource _lookingAgain;

  ELEMENT(Text, _friendTitleText);
  ELEMENT(TabToggle, _friendToggle);
  ELEMENT(TabToggle, _requestToggle);
  ELEMENT(TabToggle, _approvalToggle);
  ELEMENT(Text, _friendLabelText);
  ELEMENT(Text, _currentlyApplyingLabelText);
  ELEMENT(Text, _waitingForApprovalLabelText);
  ELEMENT(FriendViewBadge, _requestBadge);
  ELEMENT(FriendViewBadge, _approvalBadge);
  ELEMENT(SceneObject, _bodyTransform);
  ELEMENT(Text, _listItemCountText);
  ELEMENT(Text, _listEmptyText);
  ELEMENT(Image, _listBgImage);
  ELEMENT(LoopList<UserScrollItemFriend>, _friendScroll);
  ELEMENT(LoopList<UserScrollItemRequest>, _requestScroll);
  ELEMENT(LoopList<UserScrollItemApprovalWait>, _approvalWaitScroll);
  // The sort window has a "sortButton" of its own.
  ELEMENT(Button, _openSortButton);
  ELEMENT(Text, _sortButtonText);
  ELEMENT(SortWindow, _sortWindow);
};

}  // namespace Zorvan
