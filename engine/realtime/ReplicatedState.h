#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/realtime/InterpolationClock.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

class ReplicatedProperty;

// The slots of one networked object: what has to be sent, and who has to be told.
class ReplicatedState {
 public:
  struct Changes {
    std::vector<Messages::SlotValue> Values;
    // Nothing but values that the next tick will replace.
    bool MayBeLost = true;
  };

  explicit ReplicatedState(std::vector<ReplicatedProperty*> properties);

  // Makes the first state of what the properties hold.
  std::vector<std::string> Capture();
  void Restore(const std::vector<std::string>& slots);
  // Whether these have all that was written here. What the next tick replaces doesn't count.
  bool IsIn(const std::vector<std::string>& slots) const;
  void Apply(const Messages::State& state, double now);
  // False when nothing changed.
  bool Write(int slot, const std::string& bytes);
  // Those that may be lost, or all.
  Changes TakeChanges(bool onlyPoses);
  // Times of the former writer mean nothing to the next.
  void OnWriterChanged();
  void NotifyChanges();

  void Advance(double now) { _clock.Advance(now); }
  double ShownTime() const { return _clock.ShownTime(); }
  // Empty, to write a value into without allocating.
  std::string& Scratch();
  // From here on nobody is told of anything.
  void End() { _isEnded = true; }

 private:
  struct Slot {
    ReplicatedProperty* Property;
    std::string Bytes = {};
    std::uint32_t Time = 0;
    bool IsUnsent = false;
    // Its last value was sent unreliably.
    bool IsUnsettled = false;
  };

  bool Take(Slot& slot, const std::string& bytes);
  void MarkChanged(Slot& slot);

  std::vector<ReplicatedProperty*> _properties;
  std::vector<Slot> _slots;
  InterpolationClock _clock;
  std::string _scratch;
  std::size_t _bytes = 0;
  bool _hasNotices = true;
  bool _isEnded = false;
};

}  // namespace Zorvan
