#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <cstring>
#include <functional>
#include <utility>

#include "engine/core/Object.h"

namespace Zorvan {

// Says whether two callbacks are the same one: the same method on the same object, or copies of one
// function.
class CallbackIdentity {
 public:
  CallbackIdentity() = default;
  template <class TMethod>
  CallbackIdentity(const void* target, TMethod method) : _target(target) {
    static_assert(sizeof method <= sizeof _method);
    std::memcpy(_method.data(), &method, sizeof method);
  }
  static CallbackIdentity Unique();

  std::size_t Hash() const;
  friend bool operator==(const CallbackIdentity&, const CallbackIdentity&) = default;

 private:
  const void* _target = nullptr;
  std::array<std::uint64_t, 2> _method{};
};

template <class TSignature>
class Callback;

// A function that can be compared, which list rows and back-key queues rely on. One bound to a
// method of a scene object does nothing once the object is destroyed.
template <class TResult, class... TArgs>
class Callback<TResult(TArgs...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class T, class TBase>
  Callback(T* target, TResult (TBase::*method)(TArgs...)) : _identity(target, method) {
    if constexpr (std::is_base_of_v<Object, T>) {
      _function = [target = Ref<T>(target), method](TArgs... args) -> TResult {
        if (T* object = target.Get()) return (object->*method)(std::forward<TArgs>(args)...);
        return TResult();
      };
    } else {
      _function = [target, method](TArgs... args) -> TResult {
        return (target->*method)(std::forward<TArgs>(args)...);
      };
    }
  }
  template <class F>
    requires(!std::is_same_v<std::decay_t<F>, Callback> &&
             std::is_invocable_r_v<TResult, F&, TArgs...>)
  Callback(F function) : _function(std::move(function)), _identity(CallbackIdentity::Unique()) {}

  // Does nothing where there is no function.
  TResult operator()(TArgs... args) const {
    if (_function) return _function(std::forward<TArgs>(args)...);
    return TResult();
  }
  explicit operator bool() const { return _function != nullptr; }
  std::size_t Hash() const { return _identity.Hash(); }

  friend bool operator==(const Callback& a, const Callback& b) { return a._identity == b._identity; }

 private:
  std::function<TResult(TArgs...)> _function;
  CallbackIdentity _identity;
};

}  // namespace Zorvan
