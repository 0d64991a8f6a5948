#pragma once

#include <functional>
#include <vector>

#include "engine/core/App.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Waits counted by frames never end in the frame in which they begin, whatever they wait for.
Task<> NextFrame(CancelToken token = {});
Task<> Frames(int count, CancelToken token = {});
Task<> Delay(double seconds, CancelToken token = {}, TimeKind clock = TimeKind::Game);
Task<> WaitUntil(std::function<bool()> condition, CancelToken token = {});

// The next time that a frame comes by this point: the next physics step, the end of this frame.
Task<> NextPhysicsStep(CancelToken token = {});
Task<> EndOfUpdate(CancelToken token = {});
Task<> EndOfFrame(CancelToken token = {});

// The waits of one app.
class WaitList {
 public:
  struct Wait {
    std::function<bool()> IsOver;
    std::int64_t FirstFrame = 0;
    TimeKind Clock = TimeKind::Game;
    double Deadline = 0;
    std::shared_ptr<TaskValue<void>> State;
  };

  Task<> Add(FramePhase phase, Wait wait, const CancelToken& token);
  void Run(FramePhase phase);
  std::size_t Count() const { return _atWaits.size(); }

 private:
  std::vector<Wait>& ListOf(FramePhase phase);

  std::vector<Wait> _atWaits;
  std::vector<Wait> _atPhysicsStep;
  std::vector<Wait> _atEndOfUpdate;
  std::vector<Wait> _atEndOfFrame;
};

}  // namespace Zorvan
