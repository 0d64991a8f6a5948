/*
 * Connects the friend lists to the view around them: opening the view loads them, and news or a
 * finished user search has them look again. The loading itself is left to FriendScrollController.
 */
#include "app/social/friends/FriendView.h"

#include "app/core/MainSystem.h"
#include "app/social/SocialTexts.h"
#include "app/social/search/NewFriendDialog.h"
#include "app/text/LocalizedText.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

void FriendView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_newFriendButton->Label(), Texts::AddNewFriendText);
  _newFriendButton->AddClickWithAnimation([this] { SearchAsync().Forget(); }, Se::Ok);
}

void FriendView::LookAgainIfOpen() {
  // There is no such view when the friends are not on screen, and then nothing is loaded.
  auto* list = MainSystem::Instance()->ViewManager->GetMainView<FriendView>();
  if (list) list->_friendScrollController->LookAgainAsync().Forget();
}

Task<> FriendView::InitAsync(CancelToken) {
  // The token goes unused: the controller ties its work to its own life.
  return _friendScrollController->OnOpen();
}

// Waits for the dialog to close; the view may be gone by then, hence the test of the controller.
Task<> FriendView::SearchAsync() {
  co_await NewFriendDialog::OpenAsync();
  // A request that was sent there counts on a tab that may not be open.
  if (_friendScrollController) co_await _friendScrollController->LookAgainAsync();
}

}  // namespace Zorvan
