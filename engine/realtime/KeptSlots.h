#pragma once

#include <string>
#include <vector>

#include "engine/realtime/ReplicatedProperty.h"
#include "engine/realtime/Slots.h"

namespace Zorvan {

// For who has the slots alone, such as the city's relay: LanternSlots<KeptSlots>{slots}.IsLit. What
// nobody has written yet, or not as the apps do, has its initial value.
class KeptSlots {
 public:
  template <class TDeclared>
  class Property {
   public:
    using T = typename ReplicatedTraits<TDeclared>::Value;

    Property(KeptSlots* owner, const char*, T initial = ReplicatedTraits<TDeclared>::Initial())
        : _value(owner->ReadNext(std::move(initial))) {}

    operator const T&() const { return _value; }
    const T& Value() const { return _value; }

   private:
    T _value;
  };
  template <class T>
  using Interpolated = Property<T>;

  template <class TDeclared>
  class Array {
   public:
    using T = typename ReplicatedTraits<TDeclared>::Value;

    Array(KeptSlots* owner, const char*, int length) {
      for (int i = 0; i < length; ++i)
        _items.push_back(owner->ReadNext(ReplicatedTraits<TDeclared>::Initial()));
    }

    const std::vector<T>& Items() const { return _items; }
    T operator[](int index) const { return _items.at(index); }

   private:
    std::vector<T> _items;
  };

  KeptSlots(const std::vector<std::string>& slots) : _slots(slots) {}

  // How many are declared.
  std::size_t Count() const { return _next; }

 protected:
  KeptSlots* Owner() { return this; }

 private:
  template <class T>
  T ReadNext(T initial) {
    const std::size_t slot = _next++;
    return slot < _slots.size() ? FromWire<T>(_slots[slot]).value_or(std::move(initial)) : initial;
  }

  const std::vector<std::string>& _slots;
  std::size_t _next = 0;
};

}  // namespace Zorvan
