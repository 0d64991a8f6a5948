/*
 * Carries a finished choice of tickets from the dialog that made it to the request that spends
 * them. All it needs comes in through Argument.
 */
#pragma once

#include <vector>

#include "app/api/ops/item/ItemDetails.h"
#include "app/karaoke/archive/ArchiveVoteInfo.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks once more, then spends the tickets.
class KaraokeConfirmVoteDialog : public BaseDialog<KaraokeConfirmVoteDialog> {
 public:
  struct Argument {
    // The type is written with its namespace because the member has the same name.
    Zorvan::ArchiveVoteInfo ArchiveVoteInfo;
    // How many are taken from the front of VoteItemList; at zero no ticket id is sent.
    int SelectedVoteNumber = 0;
    // The first ones are spent.
    std::vector<ItemDetails> VoteItemList;
    // Shown before the vote and again in the message after it.
    std::string VoteItemName;
  };

  // Stays when the city refuses something.
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<> VoteAsync(Argument argument);

  ELEMENT(Text, _titleText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userName);
  ELEMENT(Text, _songTitle);
  ELEMENT(Text, _songArtist);
  ELEMENT(Text, _voteItemName);
  ELEMENT(Text, _itemNumber);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _confirmButton);
};

}  // namespace Zorvan
