#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class CanvasGroup;
class Scrollbar;

// On a scroll bar: shows it while the list moves and lets it fade some time after.
class ScrollbarFadeController : public Component {
 public:
  static constexpr double FADE_ANIMATION_TIME = 0.18;
  static constexpr double FADE_OUT_WAIT_TIME = 1.0;

  // The list shows something else, from its beginning.
  void ChangeTab();

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  enum class State { Hide, Display, FadeOut };

  int Value() const;
  void FadeOut();

  Ref<Scrollbar> _scrollbar;
  Ref<CanvasGroup> _canvasGroup;
  State _state = State::Hide;
  int _value = 0;  // in thousandths
  double _stayTime = 0;
  double _settling = 0.2;
  Tween _fade;
};

}  // namespace Zorvan
