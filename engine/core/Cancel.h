#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <initializer_list>
#include <memory>
#include <vector>

namespace Zorvan {

class Object;

// How a flow ends that was told to stop. It is an outcome of its own, not a failure.
class Canceled : public std::exception {
 public:
  const char* what() const noexcept override { return "canceled"; }
};

// Tells work when to stop. An empty token never does.
class CancelToken {
 public:
  struct State;

  CancelToken() = default;
  explicit CancelToken(std::shared_ptr<State> state) : _state(std::move(state)) {}

  // A token of something's life is, from the moment in which that is destroyed; its callbacks run at
  // the end of the frame.
  bool IsCanceled() const;
  bool CanBeCanceled() const { return _state != nullptr; }
  void ThrowIfCanceled() const {
    if (IsCanceled()) throw Canceled();
  }

  // Runs once, inside the call that cancels; at once when that has happened already. The number
  // takes the callback back; 0 stands for none.
  std::uint64_t OnCancel(std::function<void()> callback) const;
  void Forget(std::uint64_t callback) const;

 private:
  std::shared_ptr<State> _state;
};

class CancelSource {
 public:
  CancelSource();
  // Of the object's life. Its last hooks cancel it.
  explicit CancelSource(const Object& owner);
  // Cancelled with the first of the tokens.
  static CancelSource Linked(std::initializer_list<CancelToken> tokens);

  void Cancel();
  bool IsCanceled() const { return _token.IsCanceled(); }
  CancelToken Token() const { return _token; }

 private:
  std::shared_ptr<CancelToken::State> _state;
  CancelToken _token;
};

}  // namespace Zorvan
