#pragma once

#include "app/events/riddle/room/RiddleRoomResult.h"

namespace Zorvan {

// No questions are left, and the riddle is still one.
class RiddleRoomFailedResult : public RiddleRoomResult {
 public:
  void Init(const MasterRiddleRoomEvent& data);

 protected:
  double ShadeSeconds() const override { return 0.3; }
  void Confirm(const MasterRiddleRoomEvent& event) override;
};

}  // namespace Zorvan
