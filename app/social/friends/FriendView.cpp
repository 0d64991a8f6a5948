#include "app/social/friends/FriendView.h"

#include "app/social/search/NewFriendDialog.h"
#include "app/text/LocalizedText.h"
#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

void FriendView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_newFriendButton->Label(), Texts::AddNewFriendText);
  _newFriendButton->AddClickWithAnimation([this] { SearchAsync().Forget(); }, Se::Ok);
}

Task<> FriendView::InitAsync(CancelToken) {
  return _friendScrollController->OnOpen();
}

Task<> FriendView::SearchAsync() {
  co_await NewFriendDialog::OpenAsync();
  if (_friendScrollController) _friendScrollController->SetItemData(false);
}

Task<> FriendView::BackButtonActionAsync() {
  // The base ignores these presses, and the menu must not open over a view that stays.
  if (backButtonStandbyEnter || IsBackButtonEnter()) co_return;
  co_await UIViewBase::BackButtonActionAsync();
  GlobalUIManager::Current().ReturnToSideMenu();
}

}  // namespace Zorvan
