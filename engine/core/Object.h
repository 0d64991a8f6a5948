#pragma once

#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace Zorvan {

class Object;

// Tells, after an object is gone, that it is gone.
struct ObjectLife {
  Object* Target;
  std::uint32_t Keeps = 1;
  std::uint32_t Watchers = 0;
  bool IsAlive = true;

  void Watch() { ++Watchers; }
  void Unwatch() {
    if (--Watchers == 0 && !Target) delete this;
  }
  void Keep() { ++Keeps; }
  void Release();
};

// Base of all that the scene owns. Destroying marks an object at once, so that every reference to
// it reads as none; its memory goes later, and never under a running method or task of its own.
class Object {
 public:
  Object() : _life(new ObjectLife{this}) {}
  virtual ~Object();
  Object(const Object&) = delete;

  bool IsDestroyed() const { return !_life->IsAlive; }
  ObjectLife* Life() const { return _life; }

 private:
  ObjectLife* _life;
};

class MissingObjectError : public std::logic_error {
 public:
  MissingObjectError() : std::logic_error("use of an object that is missing or destroyed") {}
};

// A weak reference: none from the moment its object is destroyed.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : _target(target), _life(target ? target->Life() : nullptr) {
    if (_life) _life->Watch();
  }
  Ref(const Ref& other) : _target(other._target), _life(other._life) {
    if (_life) _life->Watch();
  }
  Ref(Ref&& other) noexcept : _target(other._target), _life(other._life) {
    other._target = nullptr;
    other._life = nullptr;
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}
  ~Ref() {
    if (_life) _life->Unwatch();
  }

  Ref& operator=(Ref other) noexcept {
    std::swap(_target, other._target);
    std::swap(_life, other._life);
    return *this;
  }

  T* Get() const { return _life && _life->IsAlive ? _target : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    T* target = Get();
    if (!target) throw MissingObjectError();
    return *target;
  }
  explicit operator bool() const { return Get() != nullptr; }
  operator T*() const { return Get(); }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }
  friend bool operator==(const Ref& a, T* b) { return a.Get() == b; }

 private:
  T* _target = nullptr;
  ObjectLife* _life = nullptr;
};

// Keeps an object's memory, though not the object, alive.
class KeepAlive {
 public:
  KeepAlive() = default;
  explicit KeepAlive(const Object& object) : _life(object.Life()) { _life->Keep(); }
  KeepAlive(const KeepAlive&) = delete;
  bool IsOfDestroyed() const { return _life && !_life->IsAlive; }
  ~KeepAlive() {
    if (_life) _life->Release();
  }

 private:
  ObjectLife* _life = nullptr;
};

}  // namespace Zorvan
