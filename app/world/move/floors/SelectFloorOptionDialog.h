/*
 * Declares the dialog that takes the floors and the current choice and answers with a spawn point.
 */
#pragma once

#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PlainList.h"
#include "app/world/move/floors/SelectFloorOption.h"

namespace Zorvan {

// The list of a lift's floors, the highest first.
class SelectFloorOptionDialog : public BaseDialog<SelectFloorOptionDialog> {
 public:
  struct Argument {
    // Serves twice: as the result to start with, and as the value copied into the rows so that
    // each can tell whether it is the marked one.
    std::int32_t SelectedSpwanPoint = SelectFloorOptionData::None;
    std::vector<SelectFloorOptionData> SelectFloorOptionDatas;
  };
  struct Result {
    // None is negative, so the caller can tell it from a choice by testing for zero or more.
    std::int32_t SelectSpawnPoint = SelectFloorOptionData::None;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void OnSelectFloor(const SelectFloorOptionData& floorData);

  ELEMENT(PlainList<SelectFloorOption>, _selectFloorOptionScrollRect);
};

}  // namespace Zorvan
