#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"

namespace Zorvan {

// What a control tells. Listeners run in the order in which they were added, whether or not the
// control is active. Those that a template wires stay when code removes its own.
template <class... TArgs>
class UiEvent {
 public:
  using Listener = Callback<void(TArgs...)>;

  void AddListener(Listener listener) { Add(std::move(listener), false); }
  // Falls silent when its owner is destroyed.
  void AddListener(Object* owner, Listener listener) {
    AddListener([owner = Ref<Object>(owner), listener = std::move(listener)](TArgs... args) {
      if (owner) listener(args...);
    });
  }
  void AddTemplateListener(Listener listener) { Add(std::move(listener), true); }
  void RemoveListener(const Listener& listener) {
    Remove([&](const Entry& entry) { return entry.Function == listener; });
  }
  void RemoveAllListeners() {
    Remove([](const Entry& entry) { return !entry.IsTemplate; });
  }
  bool HasListeners() const { return _entries && !_entries->empty(); }

  // Whoever listens at the beginning of the call is told, also if another one removes it meanwhile.
  void Invoke(TArgs... args) const {
    if (const auto entries = _entries) {
      for (const Entry& entry : *entries) entry.Function(args...);
    }
  }

 private:
  struct Entry {
    Listener Function;
    bool IsTemplate;
  };
  using Entries = std::vector<Entry>;

  void Add(Listener listener, bool isTemplate) {
    auto changed = std::make_shared<Entries>(_entries ? *_entries : Entries());
    changed->push_back({std::move(listener), isTemplate});
    _entries = std::move(changed);
  }
  template <class F>
  void Remove(F test) {
    if (!_entries) return;
    auto changed = std::make_shared<Entries>(*_entries);
    std::erase_if(*changed, test);
    _entries = std::move(changed);
  }

  std::shared_ptr<const Entries> _entries;
};

}  // namespace Zorvan
