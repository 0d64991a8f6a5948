/*
 * Keeps listeners in the order in which they subscribed and passes each published value along it.
 * Calls can nest, so the depth is counted, and gone listeners leave the list only while no call is
 * walking it by index.
 */
#include "engine/core/Listeners.h"

#include <algorithm>
#include <utility>

namespace Zorvan {

Subscription Listeners::Add(Handler handler, Object* owner, std::function<void()> onEnded) {
  auto listener = std::make_shared<Listener>();
  listener->Function = std::move(handler);
  listener->OnEnded = std::move(onEnded);
  listener->Owner = owner;
  listener->HasOwner = owner != nullptr;
  if (_hasEnded) {
    listener->EndItself();
    return Subscription(listener);
  }
  // The limit grows with the list, which keeps cleaning rare: if 16 listeners are all still there,
  // the next cleaning waits for 48.
  if (_depth == 0 && _listeners.size() >= _nextCleaning) {
    DropGone();
    _nextCleaning = _listeners.size() * 2 + 16;
  }
  _listeners.push_back(listener);
  return Subscription(listener);
}

void Listeners::Call(const void* value) {
  // A listener may end the call by a failure, which goes to whoever published.
  struct Calling {
    Listeners& Of;
    explicit Calling(Listeners& listeners) : Of(listeners) { ++Of._depth; }
    ~Calling() {
      if (--Of._depth == 0) Of.DropGone();
    }
  };
  const Calling calling(*this);
  // Whoever subscribes during the call does not hear this value.
  const std::size_t count = _listeners.size();
  for (std::size_t i = 0; i < count; ++i) {
    // Own reference, because the handler may add listeners and so move the list's memory.
    const std::shared_ptr<Listener> listener = _listeners[i];
    if (!listener->IsGone()) listener->Function(value);
  }
}

void Listeners::End() {
  // Walks a copy, since an OnEnded function may publish and thereby clean the list.
  const std::vector<std::shared_ptr<Listener>> listeners = _listeners;
  _hasEnded = true;
  for (const auto& listener : listeners) {
    if (!listener->IsGone()) listener->EndItself();
  }
  // Inside a call the list must keep its length; that call's end drops the ended listeners.
  if (_depth == 0) _listeners.clear();
}

bool Listeners::IsEmpty() const {
  return std::ranges::all_of(_listeners, [](const auto& listener) { return listener->IsGone(); });
}

void Listeners::DropGone() {
  std::erase_if(_listeners, [](const auto& listener) { return listener->IsGone(); });
}

void Listeners::Listener::EndItself() {
  End();
  if (OnEnded) OnEnded();
}

}  // namespace Zorvan
