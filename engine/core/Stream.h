#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/core/Listeners.h"
#include "engine/core/Subscription.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The value of a stream that says only that something happened.
struct Unit {
  friend bool operator==(Unit, Unit) = default;
};

// Something to listen to. Listeners run inside the publishing call, in the order in which they came,
// and may end subscriptions or destroy their owner meanwhile.
template <class T>
class Stream {
 public:
  virtual ~Stream() = default;

  // The subscription is the caller's to end.
  template <class F>
  Subscription Subscribe(F handler) {
    return AddListener(Adapt(std::move(handler)), nullptr);
  }
  // Ends with a scene object or component; it goes on while that is inactive.
  template <class F>
  Subscription Subscribe(Object* owner, F handler) {
    return AddListener(Adapt(std::move(handler)), owner);
  }
  template <class F>
  void Subscribe(SubscriptionBag& bag, F handler) {
    bag.Add(AddListener(Adapt(std::move(handler)), nullptr));
  }
  template <class F>
  void Subscribe(const CancelToken& token, F handler) {
    if (!token.IsCanceled()) AddListener(Adapt(std::move(handler)), nullptr).EndWith(token);
  }

  // The first value from now on that passes the test; cancelled when the stream ends before.
  Task<T> First(std::function<bool(const T&)> test = nullptr, CancelToken token = {}) {
    CompletionSource<T> source(token);
    Subscription subscription = AddListener(
        Adapt([source, test = std::move(test)](const T& value) {
          if (!test || test(value)) source.TrySetResult(value);
        }),
        nullptr, [source] { source.TrySetCanceled(); });
    subscription.EndWith(token);
    source.GetTask().OnEnd([subscription]() mutable { subscription.Dispose(); });
    return source.GetTask();
  }

 protected:
  virtual Subscription AddListener(Listeners::Handler handler, Object* owner,
                                   std::function<void()> onEnded = nullptr) = 0;

 private:
  template <class F>
  static Listeners::Handler Adapt(F handler) {
    return [handler = std::move(handler)](const void* value) mutable {
      if constexpr (std::is_invocable_v<F&, const T&>) {
        handler(*static_cast<const T*>(value));
      } else {
        handler();
      }
    };
  }
};

// A stream that code publishes to. New listeners hear only what comes after them.
template <class T = Unit>
class Subject : public Stream<T> {
 public:
  Subject() : _listeners(std::make_shared<Listeners>()) {}
  Subject(const Subject&) = delete;
  ~Subject() override { Complete(); }

  void Publish(const T& value = T()) {
    const std::shared_ptr<Listeners> listeners = _listeners;
    listeners->Call(&value);
  }

  // Ends all subscriptions; later publishing reaches nobody.
  void Complete() {
    const std::shared_ptr<Listeners> listeners = _listeners;
    listeners->End();
  }
  bool IsCompleted() const { return _listeners->HasEnded(); }
  bool HasListeners() const { return !_listeners->IsEmpty(); }

 protected:
  Subscription AddListener(Listeners::Handler handler, Object* owner,
                           std::function<void()> onEnded = nullptr) override {
    return _listeners->Add(std::move(handler), owner, std::move(onEnded));
  }

 private:
  std::shared_ptr<Listeners> _listeners;
};

// A subject whose new listeners hear the latest value at once; equal values are published again.
template <class T>
class ReplaySubject : public Subject<T> {
 public:
  void Publish(const T& value) {
    _latest = value;
    Subject<T>::Publish(value);
  }
  const std::optional<T>& Latest() const { return _latest; }

 protected:
  Subscription AddListener(Listeners::Handler handler, Object* owner,
                           std::function<void()> onEnded = nullptr) override {
    const std::optional<T> latest = _latest;
    if (latest) handler(&*latest);
    return Subject<T>::AddListener(std::move(handler), owner, std::move(onEnded));
  }

 private:
  std::optional<T> _latest;
};

// A value that can be watched: new listeners get the current value at once, then real changes.
template <class T>
class ObservableValue : public Subject<T> {
 public:
  ObservableValue() = default;
  explicit ObservableValue(T value) : _value(std::move(value)) {}

  const T& Value() const { return _value; }
  void Set(T value) {
    if (_value == value) return;
    _value = std::move(value);
    ForceNotify();
  }
  // Publishes the value as it is, changed or not.
  void ForceNotify() {
    const T value = _value;
    Subject<T>::Publish(value);
  }

  // Leaves out the current value.
  template <class F>
  Subscription SubscribeChanges(Object* owner, F handler) {
    _skipCurrent = true;
    return this->Subscribe(owner, std::move(handler));
  }

 protected:
  Subscription AddListener(Listeners::Handler handler, Object* owner,
                           std::function<void()> onEnded = nullptr) override {
    if (!std::exchange(_skipCurrent, false) && !this->IsCompleted()) {
      const T current = _value;
      handler(&current);
    }
    return Subject<T>::AddListener(std::move(handler), owner, std::move(onEnded));
  }

 private:
  using Subject<T>::Publish;

  T _value{};
  bool _skipCurrent = false;
};

}  // namespace Zorvan
