#pragma once

namespace Zorvan {

enum class BehaviourStatus { Failure = 1, Success = 2, Running = 3 };

// One step of what somebody does by themselves. It begins, then is asked in every frame until it
// has failed or succeeded, in the first frame too; afterwards it may begin anew.
class BehaviourTask {
 public:
  virtual ~BehaviourTask() = default;

  BehaviourStatus Tick() {
    if (!_isRunning) OnBegin();
    _isRunning = true;
    const BehaviourStatus status = OnTick();
    if (status != BehaviourStatus::Running) _isRunning = false;
    return status;
  }
  // Something more important has come up; the next Tick begins anew.
  virtual void BreakOff() { _isRunning = false; }

 protected:
  virtual void OnBegin() {}
  virtual BehaviourStatus OnTick() = 0;

 private:
  bool _isRunning = false;
};

}  // namespace Zorvan
