#pragma once

#include "engine/core/Stream.h"
#include "engine/realtime/ReplicatedProperty.h"

namespace Zorvan {

// A value that the state authority of an object writes and every peer reads. A write by anybody
// else does nothing.
template <class TDeclared>
class Replicated : public ReplicatedProperty {
 public:
  using T = typename ReplicatedTraits<TDeclared>::Value;

  Replicated(ReplicatedBehaviour* owner, const char* name,
             T initial = ReplicatedTraits<TDeclared>::Initial())
      : ReplicatedProperty(owner, name, 1), _value(std::move(initial)) {
    _values.Publish(_value);
  }

  const T& Value() const {
    RequireSpawned();
    return _value;
  }
  operator const T&() const { return Value(); }
  void Set(const T& value) { Store<TDeclared>(0, _value, value); }
  void operator=(const T& value) { Set(value); }
  // Before the spawn: the first state.
  void SetInitial(T value) {
    RequireUnspawned();
    RequireFit(ReplicatedTraits<TDeclared>::Fits(value));
    _value = std::move(value);
  }

  // On every peer, the writer too: the first state, right after Spawned, and then each change, once
  // the whole state is in place. Never inside the write.
  Stream<T>& Changes() { return _changes; }
  // The same, but a new listener hears the latest at once; before the spawn that is the initial.
  Stream<T>& Values() { return _values; }

 protected:
  std::string TypeOfSlots() const override { return WireType<T>::Name(); }
  std::string WriteSlot(int slot) const override { return ToWire(_value); }
  bool ReadSlot(int slot, std::string_view bytes) override {
    return Load<TDeclared>(_value, bytes);
  }
  void NotifyChanged() override {
    const T value = _value;
    _values.Publish(value);
    _changes.Publish(value);
  }

  T _value;

 private:
  Subject<T> _changes;
  ReplaySubject<T> _values;
};

}  // namespace Zorvan

// REPLICATED(int, _score); or with an initial value: REPLICATED(int, _lives, 3);
#define REPLICATED(type, name, ...)        \
  ::Zorvan::Replicated<type> name {        \
    this, #name __VA_OPT__(, ) __VA_ARGS__ \
  }
