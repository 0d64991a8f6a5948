/*
 * Shares one state between a source and its tokens: a token answers from it or leaves a callback
 * there, and Cancel marks it and then runs the callbacks in the order in which they were added. A
 * state can also be over without that call, because its owner is gone or a parent token is over.
 * IsCanceled is then true already, while the callbacks still wait for Cancel.
 */
#include "engine/core/Cancel.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/core/Guard.h"
#include "engine/core/Object.h"

namespace Zorvan {

struct CancelToken::State {
  // Its own callbacks have been called.
  bool IsCanceled = false;
  std::optional<Ref<const Object>> Owner;
  std::uint64_t NextId = 1;
  std::vector<std::pair<std::uint64_t, std::function<void()>>> Callbacks;
  std::vector<std::pair<CancelToken, std::uint64_t>> Parents;

  // Parents can outlive this state, so it takes its callbacks out of their lists.
  ~State() {
    for (const auto& [token, id] : Parents) token.Forget(id);
  }

  bool IsOver() const {
    return IsCanceled || (Owner && !*Owner) ||
           std::ranges::any_of(Parents, [](const auto& parent) { return parent.first.IsCanceled(); });
  }
};

bool CancelToken::IsCanceled() const { return _state && _state->IsOver(); }

std::uint64_t CancelToken::OnCancel(std::function<void()> callback) const {
  if (!_state) return 0;
  if (_state->IsOver()) {
    callback();
    return 0;
  }
  _state->Callbacks.emplace_back(_state->NextId, std::move(callback));
  return _state->NextId++;
}

void CancelToken::Forget(std::uint64_t callback) const {
  if (!_state || callback == 0) return;
  // Ids grow, so the list is sorted by them.
  auto& callbacks = _state->Callbacks;
  const auto found = std::lower_bound(callbacks.begin(), callbacks.end(), callback,
                                      [](const auto& item, std::uint64_t id) { return item.first < id; });
  if (found == callbacks.end() || found->first != callback) return;
  // Lives until the call returns, so whatever its captures do when destroyed meets a list that is
  // whole again.
  const std::function<void()> dropped = std::move(found->second);
  callbacks.erase(found);
}

CancelSource::CancelSource() : _state(std::make_shared<CancelToken::State>()), _token(_state) {}

CancelSource::CancelSource(const Object& owner) : CancelSource() { _state->Owner = &owner; }

CancelSource CancelSource::Linked(std::initializer_list<CancelToken> tokens) {
  CancelSource source;
  for (const CancelToken& token : tokens) {
    const std::weak_ptr<CancelToken::State> weak = source._state;
    const std::uint64_t id = token.OnCancel([weak] {
      if (const auto state = weak.lock()) {
        CancelSource linked;
        linked._state = state;
        linked.Cancel();
      }
    });
    // 0 means an empty token, or one already over, whose callback has just cancelled the source.
    if (id) source._state->Parents.emplace_back(token, id);
  }
  return source;
}

void CancelSource::Cancel() {
  const std::shared_ptr<CancelToken::State> state = _state;
  // Asks for the flag and not IsOver, or a destroyed owner would keep the callbacks from running.
  if (state->IsCanceled) return;
  state->IsCanceled = true;
  // Callbacks may forget others of this list, so they are taken out one by one.
  while (!state->Callbacks.empty()) {
    const std::function<void()> callback = std::move(state->Callbacks.front().second);
    state->Callbacks.erase(state->Callbacks.begin());
    RunGuarded(callback);
  }
}

}  // namespace Zorvan
