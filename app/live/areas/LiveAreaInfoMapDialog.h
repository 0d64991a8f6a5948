/*
 * Takes a live room response and hands back whether the user decided to go there; the map and two
 * buttons are all it shows.
 */
#pragma once

#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/world/maps/WorldMapComponent.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Where the performer's place to stream from lies, with the way there.
class LiveAreaInfoMapDialog : public BaseDialog<LiveAreaInfoMapDialog> {
 public:
  struct Argument {
    LiverLiveRoomGetResponse liverLiveRoom;
  };
  struct Result {
    // False unless the decide button sets it, so a default result means that the user did not
    // agree.
    bool IsDecide = false;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(WorldMapComponent, _worldMap);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _deciceButton);
};

}  // namespace Zorvan
