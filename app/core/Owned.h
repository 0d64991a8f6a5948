#pragma once

#include <memory>
#include <utility>

#include "engine/core/Object.h"

namespace Zorvan {

// A manager that is no scene component, in the hands of whoever runs it. Using one that is missing
// fails the caller's flow, like any missing object.
template <class T>
class Owned {
 public:
  Owned() = default;
  Owned(std::nullptr_t) {}
  template <class U>
  Owned(std::unique_ptr<U> value) : _value(std::move(value)) {}

  T* Get() const { return _value.get(); }
  T& operator*() const {
    if (!_value) throw MissingObjectError();
    return *_value;
  }
  T* operator->() const { return &**this; }
  explicit operator bool() const { return _value != nullptr; }

 private:
  // Shared only so that T may be incomplete here.
  std::shared_ptr<T> _value;
};

}  // namespace Zorvan
