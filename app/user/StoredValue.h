#pragma once

#include <functional>
#include <utility>

#include "engine/core/Stream.h"

namespace Zorvan {

// A value that lives in a store and can be watched. A change is stored before anybody hears of it.
//   StoredValue<bool> IsStealthState{Prefs::IsStealthState};
template <class T>
class StoredValue : public ObservableValue<T> {
 public:
  template <class TStore>
  explicit StoredValue(TStore store) : ObservableValue<T>(static_cast<T>(store.Get())) {
    using Kept = decltype(store.Get());
    this->SubscribeChanges(nullptr,
                           [store](const T& value) { store.Set(static_cast<Kept>(value)); });
    _readAnew = [store] {
      store.Delete();
      return static_cast<T>(store.Get());
    };
  }

  // From here on it is as on a new device.
  void Forget() { this->Set(_readAnew()); }

 private:
  std::function<T()> _readAnew;
};

}  // namespace Zorvan
