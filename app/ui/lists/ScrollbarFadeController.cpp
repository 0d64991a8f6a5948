/*
 * Reads the scroll bar's position in each late frame and turns changes into visibility: a movement
 * sets full alpha, more than a second of rest starts a fade, and the end of the fade sets the
 * state to Hide.
 */
#include "app/ui/lists/ScrollbarFadeController.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Scrollbar.h"

namespace Zorvan {

void ScrollbarFadeController::OnCreate() {
  _scrollbar = Get<Scrollbar>();
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  _canvasGroup->Alpha = 0;
}

// Smaller movements than a thousandth don't count.
int ScrollbarFadeController::Value() const { return static_cast<int>(_scrollbar->Value() * 1000); }

void ScrollbarFadeController::OnFirstFrame() { _value = Value(); }

void ScrollbarFadeController::OnLateFrame() {
  const double delta = App::Current().Time().Delta();
  // During the first 0.2 seconds each new position is only taken over as the one to compare with,
  // so the bar stays unseen.
  if (_settling > 0) {
    _settling -= delta;
    _value = Value();
    return;
  }
  if (_state == State::FadeOut) return;
  const bool hasMoved = std::exchange(_value, Value()) != _value;
  if (hasMoved) {
    _stayTime = 0;
    _canvasGroup->Alpha = 1;
    _state = State::Display;
  } else if (_state == State::Display && (_stayTime += delta) > FADE_OUT_WAIT_TIME) {
    FadeOut();
  }
}

void ScrollbarFadeController::FadeOut() {
  _stayTime = 0;
  _state = State::FadeOut;
  _fade = Animate(
      this, FADE_ANIMATION_TIME,
      [this](float way) {
        _canvasGroup->Alpha = 1 - way;
        if (way >= 1) _state = State::Hide;
      },
      {.Ease = Ease::InOutSine});
}

void ScrollbarFadeController::ChangeTab() {
  // Stopped first, or a running fade would go on writing alpha and state over the reset below.
  _fade.Stop();
  _scrollbar->SetValue(1);
  _canvasGroup->Alpha = 0;
  _state = State::Hide;
  // Read after the jump to 1, so that the jump itself doesn't count as a movement.
  _value = Value();
  _stayTime = 0;
}

}  // namespace Zorvan
