#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// Slides its rectangle between two anchored positions.
class UISlideAnimation : public Component {
 public:
  double InDuration = 0.2;
  Ease InEase = Ease::OutQuad;
  double OutDuration = 0.35;
  Ease OutEase = Ease::OutQuad;

  void Initialize(Vector2 inPosition, Vector2 outPosition);
  // Cancelling stops the slide where it is.
  Task<> SlideInAsync(CancelToken token = {});
  Task<> SlideOutAsync(CancelToken token = {});

 private:
  Task<> SlideAsync(Vector2 from, Vector2 to, double seconds, Ease ease, CancelToken token);

  Vector2 _inPosition;
  Vector2 _outPosition;
};

// Knows both positions of a panel that is docked to one edge of its parent by its anchors.
class UIDockingSlideAnimation : public UISlideAnimation {
 protected:
  void OnCreate() override;
  void OnEnabled() override { FindPositions(); }

 private:
  void FindPositions();
};

}  // namespace Zorvan
