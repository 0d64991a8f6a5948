#pragma once

#include <vector>

#include "app/api/ops/item/ItemDetails.h"
#include "app/karaoke/archive/ArchiveVoteInfo.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// How many of their tickets the user wants to spend on a recorded performance.
class KaraokeVoteDialog : public BaseDialog<KaraokeVoteDialog> {
 public:
  // So many at a time.
  static constexpr int MostVotes = 999;

  struct Argument {
    Zorvan::ArchiveVoteInfo ArchiveVoteInfo;
    std::vector<ItemDetails> VoteItemList;
  };

  // At least one.
  void SetVoteCount(int count);

  // Stays when the city refuses something.
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ShowTickets();
  Task<> ConfirmAsync();

  ArchiveVoteInfo _archiveVoteInfo;
  // The oldest first: they are spent first.
  std::vector<ItemDetails> _voteItemList;
  std::string _ticketName;

  ELEMENT(Text, _titleText);
  ELEMENT(RawImage, _itemIcon);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemType);
  ELEMENT(Text, _itemNumber);
  ELEMENT(Text, _dateTimeText);
  ELEMENT(LongPressableParamController, _voteNumberController);
  ELEMENT(Slider, _voteSlider);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _confirmButton);
};

}  // namespace Zorvan
