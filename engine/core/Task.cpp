/*
 * Keeps the outcome of a task and runs whoever waits for it, and lists the live coroutines so that
 * they can be destroyed together. Waiters gather while a state is pending; End sets the status
 * once, then resumes or calls them inside its own call. The caller of End must hold the state, as
 * a waiter may let go of the last other reference.
 */
#include "engine/core/Task.h"

#include "engine/core/Guard.h"

namespace Zorvan {

TaskState::~TaskState() {
  if (_status == TaskStatus::Failed && !_observed && App::HasCurrent()) {
    App::Current().ReportFailure(_failure);
  }
}

// Whoever ends a task has nothing to do with what others make of it.
void TaskState::Continuation::Run() {
  if (Waiter) {
    Waiter.resume();
  } else if (Function) {
    RunGuarded(Function);
  }
}

void TaskState::Add(Continuation continuation) {
  // When _first was dropped but others still wait, a newcomer goes behind them, which keeps the
  // order of arrival.
  if (!_first && _others.empty()) {
    _first = std::move(continuation);
  } else {
    _others.push_back(std::move(continuation));
  }
}

void TaskState::OnEnd(std::function<void()> continuation) {
  if (IsPending()) {
    Add({nullptr, std::move(continuation)});
  } else {
    continuation();
  }
}

void TaskState::AddWaiter(std::coroutine_handle<> waiter) { Add({waiter, nullptr}); }

void TaskState::DropWaiter(std::coroutine_handle<> waiter) {
  if (_first.Waiter == waiter) _first = {};
  for (Continuation& other : _others) {
    // Emptied, not erased: End may be walking _others by index, and an empty continuation does
    // nothing when run.
    if (other.Waiter == waiter) other = {};
  }
}

void TaskState::Limit(const std::shared_ptr<TaskState>& state, const CancelToken& token) {
  if (!state->IsPending()) return;
  state->_limit = token;
  state->_limitCallback = token.OnCancel([weak = std::weak_ptr(state)] {
    if (const auto pending = weak.lock()) pending->End(TaskStatus::Canceled);
  });
}

void TaskState::End(TaskStatus status, std::exception_ptr failure) {
  if (!IsPending()) return;
  // A token cancelled before its callback has run still wins: a success arriving now ends as
  // Canceled, and TrySetResult returns false.
  const bool isUnwanted = IsUnwanted();
  _status = isUnwanted ? TaskStatus::Canceled : status;
  _failure = isUnwanted ? nullptr : std::move(failure);
  std::exchange(_limit, {}).Forget(_limitCallback);
  _ending = true;
  std::exchange(_first, {}).Run();
  for (std::size_t i = 0; i < _others.size(); ++i) std::exchange(_others[i], {}).Run();
  _others.clear();
  _ending = false;
}

void TaskState::ThrowIfUnsuccessful() {
  _observed = true;
  if (_status == TaskStatus::Canceled) throw Canceled();
  if (_status == TaskStatus::Failed) std::rethrow_exception(_failure);
  if (_status == TaskStatus::Pending) throw std::logic_error("result of a task that has not ended");
}

CoroutineList::Node::~Node() {
  if (!List) return;
  if (Previous) Previous->Next = Next;
  if (Next) Next->Previous = Previous;
  if (List->_first == this) List->_first = Next;
}

void CoroutineList::Add(Node& node, std::coroutine_handle<> handle) {
  node.Handle = handle;
  node.List = this;
  node.Next = _first;
  if (_first) _first->Previous = &node;
  _first = &node;
}

// Destroying a frame runs ~Node, which moves _first on to the next node, so the loop comes to an
// end.
void CoroutineList::DestroyAll() {
  while (_first) _first->Handle.destroy();
}

void RegisterCoroutine(CoroutineList::Node& node, std::coroutine_handle<> handle) {
  if (App::HasCurrent()) App::Current().Coroutines().Add(node, handle);
}

}  // namespace Zorvan
