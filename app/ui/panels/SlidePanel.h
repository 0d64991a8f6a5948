#pragma once

#include <functional>

#include "app/ui/UIComponent.h"
#include "app/ui/panels/IClosable.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class RectTransform;

// A panel that slides out from the edge at which its pivot lies. Shut, it leaves a strip in sight.
class SlidePanel : public UIComponent, public IClosable {
 public:
  enum class MoveDirection { Vertical, Horizontal };

  MoveDirection Direction = MoveDirection::Vertical;
  // What moves; by default the panel's own rectangle.
  Ref<RectTransform> ViewPort;
  // Between the open panel and its edge, and what shows of the shut one.
  float MarginOpen = 10;
  float MarginClose = 10;
  // Slides a second.
  float Speed = 1;
  // Runs when a slide has ended, with the open state.
  std::function<void(bool)> OnFinish;

  bool IsOpen() const { return _isOpen; }
  // Before the panel is created: how it starts.
  void SetStartsOpen(bool isOpen) { _isOpen = isOpen; }
  void Open();
  CloseResult Close() override;
  void Slide() { _isOpen ? static_cast<void>(Close()) : Open(); }
  bool IsCloseBlocked() const override { return false; }

 protected:
  void OnCreate() override;
  void OnDisabled() override;

 private:
  // Turns back from wherever the panel is.
  void SlideTo(bool isOpen);

  bool _isOpen = false;
  Vector2 _openPosition;
  Vector2 _closePosition;
  Tween _slide;
};

}  // namespace Zorvan
