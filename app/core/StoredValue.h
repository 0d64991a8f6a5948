#pragma once

#include <functional>
#include <utility>

#include "app/core/PrefsX.h"

namespace Zorvan {

// A setting that can be watched. A change is stored before anybody hears of it, and when the
// preferences are deleted it is as on a new device.
//   StoredValue<bool> IsStealthState{Prefs::IsStealthState};
template <class T>
class StoredValue : public ObservableValue<T> {
 public:
  // A Preference, or anything else with its Get, Set and Delete.
  template <class TStore>
  explicit StoredValue(TStore store)
      : ObservableValue<T>(static_cast<T>(store.Get())),
        _read([store] { return static_cast<T>(store.Get()); }),
        _write([store](const T& value) { store.Set(static_cast<decltype(store.Get())>(value)); }),
        _delete([store] { store.Delete(); }) {
    this->SubscribeChanges(nullptr, [this](const T& value) {
      if (!std::exchange(_isLoading, false)) _write(value);
    });
    PrefsX::AllDeletedObservable().Subscribe(_deletions, [this] { Load(); });
  }

  // Where something else writes it too.
  void Load() {
    _isLoading = true;
    this->Set(_read());
    _isLoading = false;
  }
  // Also a default: a later version with another one changes nothing for this user.
  void Save() const { _write(this->Value()); }
  // From here on it is as on a new device.
  void Forget() {
    _delete();
    Load();
  }

 private:
  std::function<T()> _read;
  std::function<void(const T&)> _write;
  std::function<void()> _delete;
  bool _isLoading = false;
  SubscriptionBag _deletions;
};

}  // namespace Zorvan
