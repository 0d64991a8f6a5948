#pragma once

#include <optional>
#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "app/world/move/floors/SelectFloorOptionData.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Asks where a portal with several destinations shall lead, and takes the player there. It begins
// at the floor of the performer that the player is looking for, or else at the first.
class SelectFloorDialog : public BaseDialog<SelectFloorDialog> {
 public:
  struct Argument {
    std::vector<SelectFloorOptionData> SelectFloorOptionDatas;
  };
  struct Result {
    std::int32_t SelectSpawnPoint = SelectFloorOptionData::None;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void SetLiverIconBySelectedSpawnPoint(std::optional<std::int32_t> selectedSpawnPoint);
  Task<> OpenFloorListAsync();
  void Go();

  ELEMENT(Text, _messageText);
  ELEMENT(Button, _selectFloorDropdown);
  ELEMENT(Text, _floorText);
  ELEMENT(SignageLiverIcon, _liverIcon);
  ELEMENT(Button, _exitButton);
  ELEMENT(Button, _selectedButton);
  // By rising priority.
  std::vector<SelectFloorOptionData> _options;
  std::int32_t _selectedSpawnPoint = SelectFloorOptionData::None;
};

}  // namespace Zorvan
