/*
 * The argument describes the room and decides which choices are offered; the result names the
 * choice, and the saving itself is left to the caller.
 */
#pragma once

#include "app/api/ops/myroom/RoomEnums.h"
#include "app/masterdata/RoomKinds.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks how the edited room is to be saved.
class SelectSaveRoomLayoutDialog : public BaseDialog<SelectSaveRoomLayoutDialog> {
 public:
  enum class ResultType { Cancel = 0, SaveNew = 1, SaveOverwrite = 2, SaveAsActive = 3 };
  struct Argument {
    Zorvan::RoomType RoomType = RoomType::CharacterRoom;
    Zorvan::RoomAttribute RoomAttribute = RoomAttribute::Active;
    // Applies to rooms of any type, unlike the other two ways of saving.
    bool CanOverwrite = true;
  };
  struct Result {
    // A result that was not filled in reads as cancelled, so nothing is saved by mistake.
    ResultType Type = ResultType::Cancel;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _warningMessageText);
  ELEMENT(Button, _saveActiveButton);
  ELEMENT(Button, _overwriteButton);
  ELEMENT(Button, _newSaveButton);
  ELEMENT(Button, _cancelButton);
};

}  // namespace Zorvan
