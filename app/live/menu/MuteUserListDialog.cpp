/*
 * Shows the muted users page by page and lifts a mute on request. The list fetches its rows
 * through LoadMutedAsync; a tap on a row leads to UnmuteProcessAsync, which asks, tells the
 * server, informs the rest of the app and only then removes the row.
 */
#include "app/live/menu/MuteUserListDialog.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/live/LiveTexts.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

constexpr int PageSize = 20;

Task<std::vector<MuteUserItemData>> LoadMutedAsync(int size, int offset, CancelToken token) {
  const auto entries =
      co_await NetworkClientLiver::Current().RequestMuteUserListAsync(size, offset, token);
  co_return std::vector<MuteUserItemData>(entries.begin(), entries.end());
}

}  // namespace

void MuteUserListDialog::Initialize() {
  LocalizedText::Show(_titleText, Texts::MuteUserListText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  _muteUserScrollRect->NothingHere = {Texts::NoMuteUserText, "people"};
  // Set before Open, so that the first rows get their handler too.
  _muteUserScrollRect->Items.OnItemCreated = [this](MuteUserItemController& item) {
    item.UnmuteClickedObservable().Subscribe(
        this, [this](const MuteUserItemData& row) { UnmuteProcessAsync(row).Forget(); });
  };
  _muteUserScrollRect->Open(PageSize, &LoadMutedAsync);
}

Task<> MuteUserListDialog::UnmuteProcessAsync(MuteUserItemData row) {
  const CancelToken token = LifeToken();
  // The message carries markup, so the name goes through Plain first and only the tags written
  // here take effect.
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = "<b>" + Plain(row.CharacterName) + "</b>\n" + Texts::UnMuteText()},
      token);
  if (!answer.SelectOK) co_return;
  // If the server says no, the row stays and no event is raised.
  if (!co_await NetworkClientLiver::Current().RequestMuteUnsetAsync(row.UserId)) co_return;
  // Raised before the test below: the mute is lifted even if the dialog has closed meanwhile, and
  // listeners must hear of it.
  LiveCustomEvent::InvokeMuteUserEvent();
  if (IsDestroyed()) co_return;
  // Matched by user id, because positions may have shifted during the waits.
  _muteUserScrollRect->Remove(
      [&](const MuteUserItemData& other) { return other.UserId == row.UserId; });
}

}  // namespace Zorvan
