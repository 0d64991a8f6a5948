/*
 * Fills a scrolling list with the users it is given, shows their number and passes a tapped user
 * to the caller's callback.
 */
#include "app/social/profile/UserListDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void UserListDialog::Initialize(const Argument& argument) {
  _argument = argument;
  // Set before Refill, so that row views created by it get their click listener. The row is read
  // at the click, not here, so a view that has since been given other data reports the current
  // user.
  _scroll->Items.OnItemCreated = [this](UserScrollItemNewFollow& item) {
    item.GetInChildren<Button>()->OnClick.AddListener(
        [this, &item] { OnSelectUserScrollData(item.Row()->Data); });
  };
  std::vector<UserScrollData> rows;
  for (const Global::UserData& user : argument.UserDataList) rows.push_back({.Data = user});
  // Counted here because the move below gives the rows away.
  _countText->SetText(Texts::GmParticipantsText({static_cast<int>(rows.size())}));
  _scroll->Refill(std::move(rows));

  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickSeEvent(Se::Close);
  _closeButton->OnClick.AddListener([this] { Close(); });
  PlaySe(Se::Popup);
}

void UserListDialog::OnSelectUserScrollData(const Global::UserData& data) {
  if (_argument.OnSelectedUser) _argument.OnSelectedUser(data);
}

}  // namespace Zorvan
