#pragma once

#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// One effect in the world, from its making until whoever asked for it says that it is over.
class EffectController : public Component {
 public:
  // In front of everything else that is transparent.
  static constexpr int SortingOrderLift = 10000;

  bool IsFinished() const { return _isFinished; }
  Stream<EffectController*>& FinishObservable() { return _finished; }
  // The first value finishes the effect.
  void SetFinishSource(Stream<Unit>& finishSourceObservable);

 private:
  void OnCreate() override;

  Subject<EffectController*> _finished;
  bool _isFinished = false;
};

}  // namespace Zorvan
