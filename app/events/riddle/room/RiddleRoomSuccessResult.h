#pragma once

#include "app/events/riddle/room/RiddleRoomResult.h"

namespace Zorvan {

// The riddle is solved. Who solves it for the first time goes on to the rewards.
class RiddleRoomSuccessResult : public RiddleRoomResult {
 public:
  void Init(const MasterRiddleRoomEvent& data, bool gotReward);

 protected:
  double ShadeSeconds() const override { return 0.1; }
  void Confirm(const MasterRiddleRoomEvent& event) override;

 private:
  bool _hasReward = false;
};

}  // namespace Zorvan
