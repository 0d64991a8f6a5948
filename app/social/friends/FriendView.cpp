#include "app/social/friends/FriendView.h"

#include "app/core/MainSystem.h"
#include "app/social/SocialTexts.h"
#include "app/social/search/NewFriendDialog.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

void FriendView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_newFriendButton->Label(), Texts::AddNewFriendText);
  _newFriendButton->AddClickWithAnimation([this] { SearchAsync().Forget(); }, Se::Ok);
}

void FriendView::LookAgainIfOpen() {
  const Ref<MainSystem> main = MainSystem::Instance();
  auto* list = main->ViewManager->GetMainView<FriendView>();
  // The search and the profiles end with a look of their own, and nobody is interrupted there.
  if (!list || main->Dialog->IsOpenDialog()) return;
  list->_friendScrollController->LookAgainAsync().Forget();
}

Task<> FriendView::InitAsync(CancelToken) {
  return _friendScrollController->OnOpen();
}

Task<> FriendView::SearchAsync() {
  co_await NewFriendDialog::OpenAsync();
  if (_friendScrollController) _friendScrollController->SetItemData(false);
}

}  // namespace Zorvan
