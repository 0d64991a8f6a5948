#pragma once

#include <initializer_list>
#include <vector>

#include "app/api/client/IAsynchronousClientComponent.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class SceneObject;

// Shows that the app is waiting for the server, and keeps touches away meanwhile. Every overlay is
// shown while somebody counts on it.
class NetworkShieldController : public Component, public IAsynchronousClientComponent {
 public:
  // An overlay goes this many frames after its last request, so that requests in a row don't
  // make it flicker.
  static constexpr int FramesUntilDown = 5;

  // Counts on an overlay for as long as it lives, however the work ends.
  class Counted {
   public:
    using Step = void (NetworkShieldController::*)();

    Counted(Ref<NetworkShieldController> shield, Step up, Step down)
        : _shield(shield), _down(down) {
      (*shield.*up)();
    }
    ~Counted() {
      if (_shield) (*_shield.*_down)();
    }
    Counted(const Counted&) = delete;

   private:
    Ref<NetworkShieldController> _shield;
    Step _down;
  };

  NetworkShieldController(SceneObject* shield, SceneObject* loading, SceneObject* transparentShield);

  void BlockCountUp() { RaiseShield({&_blockRequestCount, &_noticeRequestCount}); }
  void BlockCountDown() { LowerShield({&_blockRequestCount, &_noticeRequestCount}); }
  void NoticeCountUp() { Raise({&_noticeRequestCount}); }
  void NoticeCountDown() { Lower({&_noticeRequestCount}).Forget(); }
  void TransparentCountUp() { RaiseShield({&_transparentRequestCount, &_noticeRequestCount}); }
  void TransparentCountDown() { LowerShield({&_transparentRequestCount, &_noticeRequestCount}); }
  void ClearCountUp() { RaiseShield({&_transparentRequestCount}); }
  void ClearCountDown() { LowerShield({&_transparentRequestCount}); }

  // How many keep touches away, visibly or not. A request that follows another at once takes its
  // place, so a dialog that opened between the two goes on working.
  ObservableValue<int>& ShieldCount() { return _shieldCount; }

  Task<> ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                   CancelToken token) override;

 protected:
  void OnCreate() override;

 private:
  using Counter = ObservableValue<int>;

  void Raise(std::initializer_list<Counter*> counters);
  Task<> Lower(std::vector<Counter*> counters);
  void RaiseShield(std::initializer_list<Counter*> counters);
  void LowerShield(std::vector<Counter*> counters);
  Task<> EndShieldAsync();
  void ShowWhileCounted(Counter& counter, Ref<SceneObject> overlay);

  Ref<SceneObject> _shieldObject;
  Ref<SceneObject> _loadingObject;
  Ref<SceneObject> _transparentShieldObject;
  Counter _blockRequestCount;
  Counter _noticeRequestCount;
  Counter _transparentRequestCount;
  Counter _shieldCount;
  // Those whose request is over.
  int _endingShields = 0;
};

}  // namespace Zorvan
