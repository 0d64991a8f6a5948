/*
 * Declares the dialog in which the look of a room is picked. Its argument gives the room type,
 * which stays the same while the dialog is open and decides where the list comes from.
 */
#pragma once

#include "app/live/areas/LiveAreaStyleItemController.h"
#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// How the room shall look: as one of the performer's own, or in a style of the city.
class LiveAreaStyleSelectDialog : public BaseDialog<LiveAreaStyleSelectDialog> {
 public:
  struct Argument {
    EnumStreamRoomSettingRoomType RoomType = EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  using Style = std::shared_ptr<LiveAreaStyleItemData>;

  Task<> LoadAsync();
  // Called just for OTHERS, as only there the server is asked which rooms are taken.
  Task<std::vector<Style>> GetDataListForOthersAsync(CancelToken token);
  void OnSelectStyle(Style style);

  EnumStreamRoomSettingRoomType _roomType = EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING;

  ELEMENT(Text, _titleText);
  ELEMENT(LoopList<LiveAreaStyleItemController>, _liveAreaStyleScrollView);
  ELEMENT(Text, _noUseableLiverRoomText);
  ELEMENT(Button, _backButton);
};

}  // namespace Zorvan
