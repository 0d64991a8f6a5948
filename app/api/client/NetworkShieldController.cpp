/*
 * Counts running requests for three overlays and shows each overlay while its count is above zero.
 * ExecAsync raises the counters that the request's Level asks for, and the Counted object lowers
 * them when the coroutine ends. Lowering waits some frames, so a request that follows at once
 * keeps the overlay up. The shield count is kept apart from these, because there a new shield
 * takes over an ending one instead of adding to it.
 */
#include "app/api/client/NetworkShieldController.h"

#include <algorithm>

#include "app/api/client/RequestContext.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

NetworkShieldController::NetworkShieldController(SceneObject* shield, SceneObject* loading,
                                                 SceneObject* transparentShield)
    : _shieldObject(shield),
      _loadingObject(loading),
      _transparentShieldObject(transparentShield) {}

void NetworkShieldController::OnCreate() {
  ShowWhileCounted(_blockRequestCount, _shieldObject);
  ShowWhileCounted(_noticeRequestCount, _loadingObject);
  ShowWhileCounted(_transparentRequestCount, _transparentShieldObject);
}

void NetworkShieldController::ShowWhileCounted(Counter& counter, Ref<SceneObject> overlay) {
  counter.Subscribe(this, [overlay](int count) {
    if (overlay) overlay->SetActive(count > 0);
  });
}

void NetworkShieldController::Raise(std::initializer_list<Counter*> counters) {
  for (Counter* counter : counters) counter->Set(counter->Value() + 1);
}

// Takes the counters by value, because the coroutine goes on after its caller has returned.
Task<> NetworkShieldController::Lower(std::vector<Counter*> counters) {
  co_await Frames(FramesUntilDown);
  for (Counter* counter : counters) counter->Set(std::max(0, counter->Value() - 1));
}

void NetworkShieldController::RaiseShield(std::initializer_list<Counter*> counters) {
  Raise(counters);
  // With one shield shown and ending, a new one leaves the count at 1, so its subscribers see no
  // change.
  if (_endingShields > 0) {
    --_endingShields;
  } else {
    _shieldCount.Set(_shieldCount.Value() + 1);
  }
}

void NetworkShieldController::LowerShield(std::vector<Counter*> counters) {
  Lower(std::move(counters)).Forget();
  EndShieldAsync().Forget();
}

Task<> NetworkShieldController::EndShieldAsync() {
  ++_endingShields;
  co_await Frames(FramesUntilDown);
  // Every ending shield has been taken over during the wait, so there is none left to count down.
  if (_endingShields == 0) co_return;
  --_endingShields;
  _shieldCount.Set(_shieldCount.Value() - 1);
}

Task<> NetworkShieldController::ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                                          CancelToken token) {
  using Shield = NetworkShieldController;
  // Stays empty for Silent requests. It lives until after the co_await below, so the counters also
  // go down when next throws.
  std::optional<Counted> counted;
  switch (context->Level) {
    case RequestLevel::Silent: break;
    case RequestLevel::Notice:
      counted.emplace(this, &Shield::NoticeCountUp, &Shield::NoticeCountDown);
      break;
    case RequestLevel::Block:
      counted.emplace(this, &Shield::BlockCountUp, &Shield::BlockCountDown);
      break;
    case RequestLevel::Transparent:
      counted.emplace(this, &Shield::TransparentCountUp, &Shield::TransparentCountDown);
      break;
  }
  co_await next(context, token);
}

}  // namespace Zorvan
