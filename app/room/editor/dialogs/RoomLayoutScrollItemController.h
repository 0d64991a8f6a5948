/*
 * Pairs the data of one layout row with its controls, and leaves selecting and deleting to the
 * callbacks.
 */
#pragma once

#include "app/room/data/RoomInfo.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Callback.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct RoomLayoutScrollDataContext {
  // The type is qualified because the member has the same name.
  Zorvan::RoomInfo RoomInfo;
  // Set by the dialog, which compares room ids, so that one layout at a time is marked.
  bool IsSelected = false;
  Callback<void(Zorvan::RoomInfo)> OnSelected;
  Callback<void(Zorvan::RoomInfo)> OnDeleteRequested;
};

class RoomLayoutScrollItemController : public ScrollItemBase<RoomLayoutScrollDataContext> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const RoomLayoutScrollDataContext& row) override;

 private:
  ELEMENT(Button, _selectButton);
  ELEMENT(SceneObject, _selectedMark);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _createDateText);
  ELEMENT(Button, _deleteButton);
};

}  // namespace Zorvan
