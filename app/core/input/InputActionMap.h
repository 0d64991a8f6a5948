#pragma once

#include <string>
#include <utility>
#include <vector>

#include "app/core/input/InputAction.h"

namespace Zorvan {

// Actions that are switched on and off together, in the order of their receivers' operations.
class InputActionMap {
 public:
  explicit InputActionMap(std::string name) : _name(std::move(name)) {}
  InputActionMap(const InputActionMap&) = delete;

  const std::string& Name() const { return _name; }
  const std::vector<InputAction*>& Actions() const { return _actions; }

  bool IsEnabled() const { return _isEnabled; }
  void Enable() { _isEnabled = true; }
  // Tells the end of what is going on.
  void Disable() {
    _isEnabled = false;
    for (InputAction* action : _actions) action->Cancel();
  }

 protected:
  std::vector<InputAction*> _actions;

 private:
  std::string _name;
  bool _isEnabled = true;
};

// One whose receivers have an operation for each action.
template <class Receiver>
class ReceivedActionMap : public InputActionMap {
 public:
  using InputActionMap::InputActionMap;

  // A receiver hears of everything once. One that is an object of a scene ends with it; another one
  // is removed before it goes.
  void AddCallbacks(Receiver* receiver) {
    if (!receiver) return;
    RemoveCallbacks(receiver);
    SubscriptionBag subscriptions;
    for (std::size_t i = 0; i < _actions.size(); ++i) {
      const auto tell = [receiver, operation = _operations[i]](const InputContext& context) {
        (receiver->*operation)(context);
      };
      subscriptions.Add(_actions[i]->OnChanged().Subscribe(dynamic_cast<Object*>(receiver), tell));
    }
    _receivers.emplace_back(receiver, std::move(subscriptions));
  }
  void RemoveCallbacks(Receiver* receiver) {
    std::erase_if(_receivers, [receiver](const auto& entry) { return entry.first == receiver; });
  }
  // In the place of all others.
  void SetCallbacks(Receiver* receiver) {
    _receivers.clear();
    AddCallbacks(receiver);
  }

 protected:
  using Operation = void (Receiver::*)(const InputContext&);

  void Add(InputAction& action, Operation operation) {
    _actions.push_back(&action);
    _operations.push_back(operation);
  }

 private:
  std::vector<Operation> _operations;
  std::vector<std::pair<Receiver*, SubscriptionBag>> _receivers;
};

}  // namespace Zorvan
