#pragma once

#include <memory>
#include <vector>

#include "engine/core/Cancel.h"
#include "engine/core/Object.h"

namespace Zorvan {

// One listener of a stream. Copies stand for the same listener; dropping them leaves it in place.
class Subscription {
 public:
  struct Listener {
    virtual ~Listener() = default;
    virtual void End() { IsEnded = true; }
    bool IsEnded = false;
    CancelToken Life;
  };

  Subscription() = default;
  explicit Subscription(std::shared_ptr<Listener> listener) : _listener(std::move(listener)) {}

  void Dispose() {
    if (_listener) _listener->End();
    _listener = nullptr;
  }
  // At the latest when the token is cancelled.
  void EndWith(const CancelToken& token) { _listener->Life = token; }

 private:
  std::shared_ptr<Listener> _listener;
};

// Ends its subscriptions when it is cleared or goes.
class SubscriptionBag {
 public:
  SubscriptionBag() = default;
  SubscriptionBag(SubscriptionBag&&) = default;
  SubscriptionBag& operator=(SubscriptionBag&& other) {
    Clear();
    _subscriptions = std::move(other._subscriptions);
    return *this;
  }
  ~SubscriptionBag() { Clear(); }

  void Add(Subscription subscription) { _subscriptions.push_back(std::move(subscription)); }
  void Clear() {
    for (Subscription& subscription : std::exchange(_subscriptions, {})) subscription.Dispose();
  }

 private:
  std::vector<Subscription> _subscriptions;
};

}  // namespace Zorvan
