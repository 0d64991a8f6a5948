#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Cancel.h"
#include "engine/core/Object.h"

namespace Zorvan {

template <class T>
class Task;

enum class TaskStatus : std::uint8_t { Pending, Succeeded, Failed, Canceled };

// What a task and those who wait for it share.
class TaskState {
 public:
  virtual ~TaskState();

  TaskStatus Status() const { return _status; }
  bool IsPending() const { return _status == TaskStatus::Pending; }
  // While a task is ending, the one that ends it still holds it.
  bool IsEnding() const { return _ending; }

  // Runs when the task ends, or at once when it has ended.
  void OnEnd(std::function<void()> continuation);
  void AddWaiter(std::coroutine_handle<> waiter);
  void DropWaiter(std::coroutine_handle<> waiter);
  // Somebody hears of a failure, so nobody else needs to.
  void MarkObserved() { _observed = true; }
  std::exception_ptr Failure() const { return _failure; }

  // From now on the task ends as cancelled: with the token, or whenever it ends after that.
  static void Limit(const std::shared_ptr<TaskState>& state, const CancelToken& token);
  // Nobody wants it any more, though it may not have been told yet.
  bool IsUnwanted() const { return _limit.IsCanceled(); }

  // Ends the task and runs those who wait for it, in the order in which they came.
  void End(TaskStatus status, std::exception_ptr failure = nullptr);
  void ThrowIfUnsuccessful();

 private:
  struct Continuation {
    std::coroutine_handle<> Waiter;
    std::function<void()> Function;

    explicit operator bool() const { return Waiter || Function; }
    void Run();
  };
  void Add(Continuation continuation);

  TaskStatus _status = TaskStatus::Pending;
  bool _observed = false;
  bool _ending = false;
  std::exception_ptr _failure;
  CancelToken _limit;
  std::uint64_t _limitCallback = 0;
  Continuation _first;
  std::vector<Continuation> _others;
};

template <class T>
struct TaskValue : TaskState {
  std::optional<T> Value;
};
template <>
struct TaskValue<void> : TaskState {};

// The coroutines of an app that have not ended, so that closing the app can end them.
class CoroutineList {
 public:
  struct Node {
    Node* Previous = nullptr;
    Node* Next = nullptr;
    CoroutineList* List = nullptr;
    std::coroutine_handle<> Handle;

    ~Node();
  };

  void Add(Node& node, std::coroutine_handle<> handle);
  void DestroyAll();

 private:
  Node* _first = nullptr;
};

// Holds what a coroutine's first argument is a method of: scene objects keep their memory, and
// objects in shared ownership stay, until the coroutine has ended.
class CoroutineOwner {
 public:
  CoroutineOwner() = default;
  template <class T>
  explicit CoroutineOwner(T& first) {
    if constexpr (std::is_base_of_v<Object, std::remove_const_t<T>>) {
      _object.emplace(first);
    } else if constexpr (requires { first.weak_from_this(); }) {
      _shared = first.weak_from_this().lock();
    }
  }
  bool IsDestroyed() const { return _object && _object->IsOfDestroyed(); }

 private:
  std::optional<KeepAlive> _object;
  std::shared_ptr<const void> _shared;
};

void RegisterCoroutine(CoroutineList::Node& node, std::coroutine_handle<> handle);

template <class T>
class TaskPromiseBase {
 public:
  TaskPromiseBase() : State(std::make_shared<TaskValue<T>>()) {}
  template <class TFirst>
  explicit TaskPromiseBase(TFirst& first)
      : State(std::make_shared<TaskValue<T>>()), _owner(first) {}

  std::suspend_never initial_suspend() noexcept { return {}; }

  // The frame goes before the waiters run: what it held is free, and long chains need no stack for it.
  struct FinalAwaiter {
    bool await_ready() noexcept { return false; }
    template <class TPromise>
    void await_suspend(std::coroutine_handle<TPromise> handle) noexcept {
      const std::shared_ptr<TaskValue<T>> state = std::move(handle.promise().State);
      const TaskStatus status = handle.promise().Outcome;
      const std::exception_ptr failure = std::move(handle.promise().Failure);
      handle.destroy();
      state->End(status, failure);
    }
    void await_resume() noexcept {}
  };
  FinalAwaiter final_suspend() noexcept { return {}; }

  void unhandled_exception() {
    try {
      throw;
    } catch (const Canceled&) {
      Outcome = TaskStatus::Canceled;
    } catch (const MissingObjectError&) {
      // What belonged to the owner has gone with it, and the flow waited for something else.
      _owner.IsDestroyed() ? void(Outcome = TaskStatus::Canceled) : Fail();
    } catch (...) {
      Fail();
    }
  }

  std::shared_ptr<TaskValue<T>> State;
  TaskStatus Outcome = TaskStatus::Succeeded;
  std::exception_ptr Failure;

 protected:
  void Fail() {
    Outcome = TaskStatus::Failed;
    Failure = std::current_exception();
  }

  CoroutineOwner _owner;
  CoroutineList::Node _node;
};

template <class T>
class TaskPromise : public TaskPromiseBase<T> {
 public:
  TaskPromise() = default;
  template <class TFirst, class... TRest>
  explicit TaskPromise(TFirst& first, TRest&...) : TaskPromiseBase<T>(first) {}

  Task<T> get_return_object() {
    RegisterCoroutine(this->_node, std::coroutine_handle<TaskPromise>::from_promise(*this));
    return Task<T>(this->State);
  }
  template <class U>
  void return_value(U&& value) {
    this->State->Value.emplace(std::forward<U>(value));
  }
};

template <>
class TaskPromise<void> : public TaskPromiseBase<void> {
 public:
  TaskPromise() = default;
  template <class TFirst, class... TRest>
  explicit TaskPromise(TFirst& first, TRest&...) : TaskPromiseBase<void>(first) {}

  inline Task<void> get_return_object();
  void return_void() {}
};

// Work that may end later. It begins at once, in the call that starts it, and runs up to its first
// real wait. Whoever does not await it says so with Forget; its failures are then reported.
template <class T = void>
class [[nodiscard]] Task {
 public:
  using promise_type = TaskPromise<T>;

  Task() = default;
  explicit Task(std::shared_ptr<TaskValue<T>> state) : _state(std::move(state)) {}

  static Task FromCanceled() {
    auto state = std::make_shared<TaskValue<T>>();
    state->End(TaskStatus::Canceled);
    return Task(std::move(state));
  }

  bool IsValid() const { return _state != nullptr; }
  bool IsPending() const { return _state && _state->IsPending(); }
  TaskStatus Status() const { return _state->Status(); }
  void Forget() const {}

  // The result of a task that has ended; throws what ended it otherwise.
  decltype(auto) Result() const {
    _state->ThrowIfUnsuccessful();
    if constexpr (!std::is_void_v<T>) return static_cast<const T&>(*_state->Value);
  }

  void OnEnd(std::function<void()> continuation) const { _state->OnEnd(std::move(continuation)); }

  struct Awaiter {
    std::shared_ptr<TaskValue<T>> State;
    bool OwnsResult;
    std::coroutine_handle<> Waiter;

    ~Awaiter() {
      if (Waiter) State->DropWaiter(Waiter);
    }
    bool await_ready() const noexcept { return !State->IsPending(); }
    void await_suspend(std::coroutine_handle<> waiter) {
      Waiter = waiter;
      State->AddWaiter(waiter);
    }
    T await_resume() {
      Waiter = nullptr;
      State->ThrowIfUnsuccessful();
      if constexpr (!std::is_void_v<T>) {
        if constexpr (std::is_copy_constructible_v<T>) {
          const bool isLast = OwnsResult && State.use_count() <= (State->IsEnding() ? 2 : 1);
          if (!isLast) return *State->Value;
        }
        return std::move(*State->Value);
      }
    }
  };
  Awaiter operator co_await() const& { return {_state, false, nullptr}; }
  Awaiter operator co_await() && { return {std::move(_state), true, nullptr}; }

  const std::shared_ptr<TaskValue<T>>& State() const { return _state; }

 private:
  std::shared_ptr<TaskValue<T>> _state;
};

inline Task<void> TaskPromise<void>::get_return_object() {
  RegisterCoroutine(_node, std::coroutine_handle<TaskPromise>::from_promise(*this));
  return Task<void>(State);
}

// A task that is ended from outside. Ending it runs those who wait for it inside the call; a second
// end is ignored.
template <class T = void>
class CompletionSource {
 public:
  CompletionSource() : _state(std::make_shared<TaskValue<T>>()) {}
  // Ends as cancelled with the token.
  explicit CompletionSource(const CancelToken& token) : CompletionSource() {
    TaskState::Limit(_state, token);
  }

  Task<T> GetTask() const { return Task<T>(_state); }
  bool IsPending() const { return _state->IsPending(); }

  template <class... TValue>
  bool TrySetResult(TValue&&... value) const {
    if (!_state->IsPending()) return false;
    if constexpr (!std::is_void_v<T>) _state->Value.emplace(std::forward<TValue>(value)...);
    return End(TaskStatus::Succeeded) == TaskStatus::Succeeded;
  }
  bool TrySetCanceled() const {
    if (!_state->IsPending()) return false;
    End(TaskStatus::Canceled);
    return true;
  }
  bool TrySetFailure(std::exception_ptr failure) const {
    if (!_state->IsPending()) return false;
    End(TaskStatus::Failed, std::move(failure));
    return true;
  }

 private:
  TaskStatus End(TaskStatus status, std::exception_ptr failure = nullptr) const {
    const std::shared_ptr<TaskValue<T>> state = _state;
    state->End(status, std::move(failure));
    return state->Status();
  }

  std::shared_ptr<TaskValue<T>> _state;
};

}  // namespace Zorvan
