/*
 * Holds each slot's encoded bytes beside the typed value in its property. Local writes come in
 * through Write and leave through TakeChanges; remote ones come through Restore or Apply and are
 * decoded by Take. Both ways mark the property, and NotifyChanges tells it later.
 */
#include "engine/realtime/ReplicatedState.h"

#include "engine/core/Guard.h"
#include "engine/realtime/ReplicatedProperty.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

ReplicatedState::ReplicatedState(std::vector<ReplicatedProperty*> properties)
    : _properties(std::move(properties)) {
  for (ReplicatedProperty* property : _properties) {
    // Each property gets a run of neighbouring slots: counts of 1, 3 and 2 start at 0, 1 and 4.
    property->_firstSlot = static_cast<int>(_slots.size());
    property->_isChanged = true;
    _slots.insert(_slots.end(), property->_slotCount, {property});
  }
  if (_slots.size() > RelayLimits::SlotsOfObject) {
    throw std::length_error("a networked object has too many properties");
  }
}

// Reads every value back from its own bytes through Take, so that the property here holds what the
// other peers will decode.
std::vector<std::string> ReplicatedState::Capture() {
  std::vector<std::string> slots;
  for (Slot& slot : _slots) {
    const int index = static_cast<int>(slots.size()) - slot.Property->_firstSlot;
    slots.push_back(slot.Property->WriteSlot(index));
    Take(slot, slots.back());
    slot.Property->RequireFit(_bytes <= RelayLimits::ObjectBytes);
  }
  return slots;
}

void ReplicatedState::Restore(const std::vector<std::string>& slots) {
  for (std::size_t i = 0; i < std::min(slots.size(), _slots.size()); ++i) Take(_slots[i], slots[i]);
}

bool ReplicatedState::IsIn(const std::vector<std::string>& slots) const {
  for (std::size_t i = 0; i < std::min(slots.size(), _slots.size()); ++i) {
    if (!_slots[i].Property->IsInterpolated() && _slots[i].Bytes != slots[i]) return false;
  }
  return true;
}

void ReplicatedState::Apply(const Messages::State& state, double now) {
  const double time = state.Time / 1000.0;
  bool hasSample = false;
  for (const Messages::SlotValue& value : state.Values) {
    if (value.Slot >= _slots.size()) continue;
    Slot& slot = _slots[value.Slot];
    // Age is judged slot by slot, and equal times pass. Take also accepts unchanged bytes, so a
    // resting pose still yields samples.
    if (state.Time < slot.Time || !Take(slot, value.Bytes)) continue;
    slot.Time = state.Time;
    slot.Property->AddSample(time);
    hasSample |= slot.Property->IsInterpolated();
  }
  if (hasSample) _clock.OnArrival(time, now);
}

bool ReplicatedState::Write(int index, const std::string& bytes) {
  Slot& slot = _slots[index];
  if (slot.Bytes == bytes) return false;
  const std::size_t total = _bytes - slot.Bytes.size() + bytes.size();
  // Checked before anything is changed, so a write that throws leaves the slot as it was.
  slot.Property->RequireFit(total <= RelayLimits::ObjectBytes);
  _bytes = total;
  slot.Bytes = bytes;
  slot.IsUnsent = true;
  MarkChanged(slot);
  return true;
}

ReplicatedState::Changes ReplicatedState::TakeChanges(bool onlyPoses) {
  Changes changes;
  for (std::size_t i = 0; i < _slots.size(); ++i) {
    const Slot& slot = _slots[i];
    const bool isPose = slot.IsUnsent && slot.Property->IsInterpolated();
    // A pose that went out alone may be lost, so it is repeated once it rests. Changed in tick 1,
    // it goes unreliably and is unsettled; unchanged in tick 2, it no longer counts as a pose and
    // goes reliably; in tick 3 nothing is left to send.
    if (!isPose && (onlyPoses || (!slot.IsUnsent && !slot.IsUnsettled))) continue;
    changes.Values.push_back({static_cast<std::uint16_t>(i), slot.Bytes});
    changes.MayBeLost &= isPose;
  }
  for (const Messages::SlotValue& value : changes.Values) {
    _slots[value.Slot].IsUnsent = false;
    _slots[value.Slot].IsUnsettled = changes.MayBeLost;
  }
  return changes;
}

void ReplicatedState::OnWriterChanged() {
  for (Slot& slot : _slots) {
    // Otherwise a new writer whose clock is behind would be ignored.
    slot.Time = 0;
    slot.IsUnsent = slot.IsUnsettled = false;
  }
  for (ReplicatedProperty* property : _properties) property->ForgetSamples();
  _clock = {};
}

void ReplicatedState::NotifyChanges() {
  if (!std::exchange(_hasNotices, false)) return;
  for (ReplicatedProperty* property : _properties) {
    if (_isEnded) return;
    // The mark is cleared before the call, so a change made by the handler itself is told next
    // time.
    if (std::exchange(property->_isChanged, false)) RunGuarded([&] { property->NotifyChanged(); });
  }
}

std::string& ReplicatedState::Scratch() {
  _scratch.clear();
  return _scratch;
}

// What another peer wrote is no more to be trusted than any other input.
bool ReplicatedState::Take(Slot& slot, const std::string& bytes) {
  // A fresh slot is empty before anything was read into it, so empty bytes still have to go
  // through ReadSlot.
  if (!bytes.empty() && slot.Bytes == bytes) return true;
  const int index = static_cast<int>(&slot - _slots.data()) - slot.Property->_firstSlot;
  if (!slot.Property->ReadSlot(index, bytes)) return false;
  _bytes = _bytes - slot.Bytes.size() + bytes.size();
  slot.Bytes = bytes;
  MarkChanged(slot);
  return true;
}

void ReplicatedState::MarkChanged(Slot& slot) {
  slot.Property->_isChanged = true;
  _hasNotices = true;
}

}  // namespace Zorvan
