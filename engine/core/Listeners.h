#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Subscription.h"

namespace Zorvan {

// Who listens to a subject. It is the same for values of all types, which saves the compiler much.
class Listeners {
 public:
  // Gets the address of what is published.
  using Handler = std::function<void(const void*)>;

  Subscription Add(Handler handler, Object* owner, std::function<void()> onEnded);
  void Call(const void* value);
  // Ends all subscriptions, also those that are still to come.
  void End();

  bool HasEnded() const { return _hasEnded; }
  bool IsEmpty() const;

 private:
  struct Listener : Subscription::Listener {
    Handler Function;
    std::function<void()> OnEnded;
    Ref<Object> Owner;
    bool HasOwner = false;

    bool IsGone() const { return IsEnded || (HasOwner && !Owner) || Life.IsCanceled(); }
    void EndItself();
  };

  void DropGone();

  std::vector<std::shared_ptr<Listener>> _listeners;
  std::size_t _nextCleaning = 16;
  int _depth = 0;
  bool _hasEnded = false;
};

}  // namespace Zorvan
