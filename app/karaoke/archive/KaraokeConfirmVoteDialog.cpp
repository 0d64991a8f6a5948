/*
 * Shows who sings which song and how many tickets are about to be spent, then sends the vote when
 * the user confirms. Initialize fills the screen from one Argument and gives a copy of it to the
 * confirm button, so the dialog keeps no state of its own between the two steps. VoteAsync picks
 * the tickets, waits for the answer, shows a message about it and closes the dialog.
 */
#include "app/karaoke/archive/KaraokeConfirmVoteDialog.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeConfirmVoteDialog::Initialize(const Argument& argument) {
  const ArchiveVoteInfo& archive = argument.ArchiveVoteInfo;
  // A song that the master data does not know gives null, and its title and artist are then shown
  // empty.
  const MasterKaraokeSong* song =
      MasterDataManager::Current().KaraokeSong->GetRecordById(archive.masterKaraokeSongId);
  _songTitle->SetPlainText(song ? song->Title.Str() : "");
  _songArtist->SetPlainText(song ? song->Singer.Str() : "");
  _userName->SetPlainText(archive.characterName);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(archive.iconPath));
  LocalizedText::Show(_titleText, Texts::KaraokeVoteConfirmTitleText);
  _voteItemName->SetText(argument.VoteItemName);
  _itemNumber->SetText(Texts::KaraokeTicketsSpentText({argument.SelectedVoteNumber}));
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_confirmButton->Label(), Texts::KaraokeVoteText);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  // The argument is captured by value because the click comes after Initialize has returned.
  _confirmButton->AddClickWithAnimation([this, argument] { VoteAsync(argument).Forget(); }, Se::Ok);
}

// Takes its own copy of the argument, which has to last through both waits below.
Task<> KaraokeConfirmVoteDialog::VoteAsync(Argument argument) {
  const CancelToken token = LifeToken();
  std::vector<String> tickets;
  for (const ItemDetails& ticket : argument.VoteItemList) {
    // Takes from the front of the list: with five tickets and three chosen, the first three ids
    // are sent. A list shorter than the number is sent whole.
    if (static_cast<int>(tickets.size()) < argument.SelectedVoteNumber)
      tickets.push_back(ticket.ItemId);
  }
  const auto answer = co_await NetworkClientKaraoke::Current().KaraokeArchiveVoteAsync(
      argument.ArchiveVoteInfo.karaokeArchiveRecordId, tickets);
  const bool isExpired = answer.ResponseCode == KaraokeArchiveVoteResponseCode::EXPIRED_ITEM;
  co_await OkCancelDialog::OpenAsync(
      {.Message = isExpired ? Texts::KaraokeTicketExpiredText()
                            : Texts::KaraokeVotedText({Plain(argument.VoteItemName)}),
       .OKButtonText = Texts::CloseText()},
      token);
  // Reached only when the message has been closed, whichever of the two it was.
  Close();
}

}  // namespace Zorvan
