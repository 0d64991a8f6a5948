#include "app/social/friends/FriendView.h"

#include "app/social/SocialTexts.h"
#include "app/social/search/NewFriendDialog.h"
#include "app/text/LocalizedText.h"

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

}  // namespace Zorvan
