#pragma once

#include <vector>

#include "engine/core/Stream.h"
#include "engine/realtime/ReplicatedProperty.h"

namespace Zorvan {

// A fixed number of networked values, of which only those travel that have changed.
template <class TDeclared>
class ReplicatedArray : public ReplicatedProperty {
 public:
  using T = typename ReplicatedTraits<TDeclared>::Value;

  ReplicatedArray(ReplicatedBehaviour* owner, const char* name, int length)
      : ReplicatedProperty(owner, name, length),
        _items(length, ReplicatedTraits<TDeclared>::Initial()) {}

  int Length() const { return static_cast<int>(_items.size()); }
  const std::vector<T>& Items() const {
    RequireSpawned();
    return _items;
  }
  // An index outside the array throws std::out_of_range.
  T operator[](int index) const { return Items().at(index); }
  void Set(int index, const T& value) {
    T item = _items.at(index);
    Store<TDeclared>(index, item, value);
    _items[index] = std::move(item);
  }

  // As Replicated::Changes: once for a state, however many elements it changed.
  Stream<Unit>& Changes() { return _changes; }

 private:
  std::string TypeOfSlots() const override { return WireType<T>::Name(); }
  std::string WriteSlot(int slot) const override { return ToWire<T>(_items[slot]); }
  bool ReadSlot(int slot, std::string_view bytes) override {
    T item{};
    if (!Load<TDeclared>(item, bytes)) return false;
    _items[slot] = std::move(item);
    return true;
  }
  void NotifyChanged() override { _changes.Publish(); }

  std::vector<T> _items;
  Subject<> _changes;
};

}  // namespace Zorvan

#define REPLICATED_ARRAY(type, name, length) \
  ::Zorvan::ReplicatedArray<type> name {     \
    this, #name, length                      \
  }
