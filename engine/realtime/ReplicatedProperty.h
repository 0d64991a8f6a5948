#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "engine/realtime/protocol/Wire.h"
#include "engine/realtime/protocol/WireType.h"

namespace Zorvan {

class ReplicatedBehaviour;

// The type of a networked text of so many UTF-16 units at most. It is read and written as a
// std::string; a longer one is an error.
template <std::size_t Capacity>
struct ReplicatedString {};

bool FitsCapacity(std::string_view text, std::size_t capacity);

// How a declared type is held.
template <class T>
struct ReplicatedTraits {
  using Value = T;
  // A rotation that nobody has written is all zeros, which a scene object ignores.
  static T Initial() {
    if constexpr (std::is_same_v<T, Quaternion>) return {0, 0, 0, 0};
    return T{};
  }
  static bool Fits(const T&) { return true; }
};

template <std::size_t Capacity>
struct ReplicatedTraits<ReplicatedString<Capacity>> {
  using Value = std::string;
  static std::string Initial() { return {}; }
  static bool Fits(const std::string& text) { return FitsCapacity(text, Capacity); }
};

// Base of the networked properties that a behaviour declares: a run of its object's slots.
class ReplicatedProperty {
 public:
  virtual ~ReplicatedProperty() = default;
  ReplicatedProperty(const ReplicatedProperty&) = delete;

 protected:
  ReplicatedProperty(ReplicatedBehaviour* owner, const char* name, int slotCount);

  // Throws, naming the property, before the spawn and after the despawn.
  void RequireSpawned() const;
  void RequireUnspawned() const;
  void RequireFit(bool fits) const;
  bool HasAuthority() const;

  // Leaves in `held` what the other peers will read of the value.
  template <class TDeclared, class T>
  void Store(int slot, T& held, const T& value) {
    RequireSpawned();
    RequireFit(ReplicatedTraits<TDeclared>::Fits(value));
    if (!HasAuthority()) return;
    std::string& bytes = Scratch();
    WireWriter(bytes).Put(value);
    if (Commit(slot, bytes)) WireReader(bytes).Get(held);
  }
  template <class TDeclared, class T>
  static bool Load(T& held, std::string_view bytes) {
    std::optional<T> value = FromWire<T>(bytes);
    if (!value || !ReplicatedTraits<TDeclared>::Fits(*value)) return false;
    held = std::move(*value);
    return true;
  }

  // Of each slot.
  virtual std::string TypeOfSlots() const = 0;
  virtual std::string WriteSlot(int slot) const = 0;
  // False, and nothing changes, for bytes that are no value of this property.
  virtual bool ReadSlot(int slot, std::string_view bytes) = 0;
  virtual void NotifyChanged() = 0;

  // Only for values that change with every tick.
  virtual bool IsInterpolated() const { return false; }
  virtual void AddSample(double time) {}
  virtual void ForgetSamples() {}
  // The moment of the writer's clock that is shown now.
  double ShownTime() const;

 private:
  friend class ReplicatedState;
  friend class SharedLayout;

  std::string& Scratch() const;
  // False when the slot holds these bytes already.
  bool Commit(int slot, const std::string& bytes);

  ReplicatedBehaviour* _owner;
  const char* _name;
  int _slotCount;
  int _firstSlot = 0;
  bool _isChanged = false;
};

}  // namespace Zorvan
