#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

namespace Zorvan {

// A nested record that may be absent. Copies share the same record, which nobody changes any more.
template <class T>
class Box {
 public:
  Box() = default;
  Box(std::nullptr_t) {}
  Box(T value) : _value(std::make_shared<T>(std::move(value))) {}
  Box(std::shared_ptr<const T> value) : _value(std::const_pointer_cast<T>(std::move(value))) {}

  bool HasValue() const { return _value != nullptr; }
  explicit operator bool() const { return HasValue(); }
  const T& operator*() const { return Get(); }
  const T* operator->() const { return &Get(); }
  std::shared_ptr<const T> Shared() const { return _value; }

  // A fresh record to fill in; records handed on earlier keep their content.
  T& Emplace() {
    _value = std::make_shared<T>();
    return *_value;
  }
  void Reset() { _value = nullptr; }

  friend bool operator==(const Box& a, const Box& b) {
    if (a._value == b._value) return true;
    return a._value && b._value && *a._value == *b._value;
  }

 private:
  const T& Get() const {
    if (!_value) throw std::logic_error("read of an absent record");
    return *_value;
  }

  std::shared_ptr<T> _value;
};

}  // namespace Zorvan
