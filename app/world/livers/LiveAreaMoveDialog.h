/*
 * A dialog that takes a performer's recommendation and gives back whether the player wants to go
 * there. It makes no move itself, so whoever opens it must act on the result.
 */
#pragma once

#include "app/api/ops/building/BuildingRecords.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Offers the way to the room of a performer whom a signboard has recommended.
class LiveAreaMoveDialog : public BaseDialog<LiveAreaMoveDialog> {
 public:
  struct Argument {
    BuildingRecommendListResponseRecommends recommendLiverData;
  };
  struct Result {
    // Only the yes button sets it.
    bool IsDecide = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _descriptionText);
  ELEMENT(SignageLiverIcon, _signageLiverIcon);
  ELEMENT(Text, _liverProfileText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _deciceButton);
};

}  // namespace Zorvan
