/*
 * Lets the user choose a number of tickets with a slider or a stepper and passes the choice on to
 * be confirmed. Both controls report to SetVoteCount, which writes the same number back to both.
 * The list is sorted once at the start, and the expiry date shown and the tickets spent later both
 * rely on that order. Confirming asks for the current tickets before the next dialog opens.
 */
#include "app/karaoke/archive/KaraokeVoteDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archive/KaraokeConfirmVoteDialog.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeVoteDialog::Initialize(const Argument& argument) {
  _archiveVoteInfo = argument.ArchiveVoteInfo;
  _voteItemList = argument.VoteItemList;
  // Puts the oldest in front, where ShowTickets reads the expiry and the confirming dialog starts
  // to take. Tickets of the same time keep their order.
  std::ranges::stable_sort(_voteItemList, {}, &ItemDetails::CreatedAt);
  LocalizedText::Show(_titleText, Texts::KaraokeVoteTitleText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_confirmButton->Label(), Texts::KaraokeVoteText);
  ShowTickets();

  const int held = _archiveVoteInfo.inventoryVoteNumber;
  const int most = std::min(held, MostVotes);
  _voteNumberController->Init(1, 1, most);
  // With one ticket the slider runs from 0 to 1, as a range from 1 to 1 would have no length. With
  // 1500 it runs from 1 to 999.
  _voteSlider->SetRange(held < 2 ? 0 : 1, static_cast<float>(most), true);
  _voteSlider->OnValueChanged.AddListener(
      [this](float value) { SetVoteCount(static_cast<int>(value)); });
  _voteNumberController->CurrentValueObservable().SubscribeChanges(
      this, [this](int count) { SetVoteCount(count); });
  // Sets both controls to one before the user touches them.
  SetVoteCount(1);

  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _confirmButton->AddClickWithAnimation([this] { ConfirmAsync().Forget(); }, Se::Ok);
}

void KaraokeVoteDialog::ShowTickets() {
  const MasterDataManager& master = MasterDataManager::Current();
  const std::int32_t kind = master.Basic->KaraokeSupportItemId();
  const MasterItem* ticket = master.Item->GetRecord(kind);
  _ticketName = ticket ? MasterItemExtensions::LocalizedName(*ticket) : "";
  _itemName->SetText(_ticketName);
  _itemType->SetText(ticket ? MasterItemExtensions::ItemTypeName(*ticket) : "");
  if (ticket) PictureSlot::Show(_itemIcon, PictureSource::Item(kind));
  _itemNumber->SetText(Texts::KaraokeTicketsHeldText({_archiveVoteInfo.inventoryVoteNumber}));
  // The date below is read from the first ticket, which an empty list does not have.
  if (_voteItemList.empty()) return _dateTimeText->SetText("");
  const int days = master.Basic->KaraokeVoteItemExpirationSpan();
  // The oldest ticket runs out first, so its day is the one shown.
  _dateTimeText->SetText(
      Texts::KaraokeTicketExpiryText({_voteItemList.front().CreatedAt.AddDays(days)}));
}

// Brings both controls to one number. A slider pulled down to 0 goes back to 1. Neither is told of
// the change, otherwise each would set off the other.
void KaraokeVoteDialog::SetVoteCount(int count) {
  count = std::max(1, count);
  _voteNumberController->SetValueWithoutNotify(count);
  _voteSlider->SetValueWithoutNotify(static_cast<float>(count));
}

// Some may have expired meanwhile, or been spent on another device.
Task<> KaraokeVoteDialog::ConfirmAsync() {
  const CancelToken token = LifeToken();
  const auto tickets =
      co_await NetworkClientKaraoke::Current().KaraokeArchiveGetVotableListAsync(token);
  // Compares with what was held at the opening, not with the number chosen: if ten were held and
  // nine are left, the vote stops even when only two were wanted, because the stored list may name
  // a ticket that is gone.
  if (static_cast<std::int32_t>(tickets.Items.size()) < _archiveVoteInfo.inventoryVoteNumber) {
    co_await OkCancelDialog::OpenAsync(
        {.Message = Texts::KaraokeTicketExpiredText(), .OKButtonText = Texts::CloseText()}, token);
  } else {
    co_await KaraokeConfirmVoteDialog::OpenAsync(
        {.ArchiveVoteInfo = _archiveVoteInfo,
         .SelectedVoteNumber = _voteNumberController->CurrentValue(),
         .VoteItemList = _voteItemList,
         .VoteItemName = _ticketName},
        token);
  }
  // Closes in both cases, so the old list is not used for another try.
  Close();
}

}  // namespace Zorvan
