/*
 * Draws a user's picture, name and id into a row and runs the dialogs a row can open. Each dialog
 * flow is a static coroutine that owns a copy of the row, awaits the dialog and then calls
 * UpdateScroll on that copy, so it needs nothing from the view.
 */
#include "app/social/rows/UserScrollItemBase.h"

#include "app/social/profile/UserDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void UserScrollItemBase::OnUpdateItemData(const UserScrollData& data) {
  // Data equal to what is drawn already is skipped, which spares setting the texts and asking for
  // the picture again.
  if (_drawn == data) return;
  _drawn = data;
  if (_userName) _userName->SetPlainText(data.Data.UserName);
  if (_userId) _userId->SetPlainText("ID:" + data.Data.UserId);
  PictureSlot::Show(_userThumbnail, PictureSource::UserIcon(data.Data.UserThumbnailAddress));
}

void UserScrollItemBase::OpenProfile(UserDialogType type) {
  if (Row()) OpenProfileAsync(*Row(), type).Forget();
}

Task<> UserScrollItemBase::OpenProfileAsync(UserScrollData row, UserDialogType type) {
  UserDialog::Argument argument{
      .CharacterId = row.Data.CharacterId, .UseLiveStatus = true, .UserDialogType = type};
  // The room goes along for friends alone; other types leave the argument at its default.
  if (type == UserDialogType::Friend) argument.MyroomJoinableRoom = row.JoinableRoom;
  co_await UserDialog::OpenAsync(std::move(argument));
  row.UpdateScroll();
}

Task<> UserScrollItemBase::OpenOKDialogAsync(UserScrollData row, std::string titleText,
                                             std::string bodyText) {
  co_await OkCancelDialog::OpenAsync(
      {.Title = titleText, .Message = bodyText, .OKButtonText = "OK"});
  row.UpdateScroll();
}

}  // namespace Zorvan
