/*
 * Declares the dialog that edits a floor, a date or the moderators of an event, together with what
 * it takes and what it answers. The caller hands over all current values and a menu type, and that
 * type picks the editor.
 */
#pragma once

#include <vector>

#include "app/live/plans/EventManageDateEdit.h"
#include "app/live/plans/EventManageModeratorEdit.h"
#include "app/live/plans/SideMenuEventController.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/world/move/forum/EventManageFloorEdit.h"

namespace Zorvan {

// Changes one value of an event. Closed without a decision it answers what it was opened with.
class SideMenuEventDialog : public BaseDialog<SideMenuEventDialog> {
 public:
  // The areas are bare pointers that the dialog doesn't own, so they must stay valid while it is
  // open.
  struct Argument {
    SideMenuEventController::MenuType MenuType{};
    DateTime DefaultStartAt;
    DateTime DefaultEndAt;
    std::vector<const MasterArea*> ForumEventMasterArea;
    const MasterArea* DefaultMasterArea = nullptr;
    std::vector<EventManageModeratorScrollData> ModeratorList;
  };
  // After a decision only the field of the edited value is filled. FloorMaster may also be null
  // when the event had no area to begin with.
  struct Result {
    DateTime SelectDate;
    std::vector<EventManageModeratorScrollData> ModeratorList;
    const MasterArea* FloorMaster = nullptr;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void EditFloor(const Argument& argument);
  void EditDate(DateTime date);
  void EditModerators(const Argument& argument);

  ELEMENT(Text, _titleText);
  ELEMENT(EventManageFloorEdit, _eventManageFloorEdit);
  ELEMENT(EventManageDateEdit, _eventManageDateEdit);
  ELEMENT(EventManageModeratorEdit, _eventManageModeratorEdit);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
