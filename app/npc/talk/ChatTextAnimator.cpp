/*
 * Counts down the time per letter in each frame and shows one more letter when it runs out,
 * starting over when the text changes.
 */
#include "app/npc/talk/ChatTextAnimator.h"

#include "engine/core/App.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

void ChatTextAnimator::OnFirstFrame() {
  if (_playOnAwake) Play();
}

void ChatTextAnimator::Play() {
  _isPlaying = !Shown().GetText().empty();
}

void ChatTextAnimator::Stop() {
  _isPlaying = false;
  Reset();
}

void ChatTextAnimator::Reset() {
  _visibleCharNum = _startFromCharIndex;
  _time = _speedPerCharacter;
}

void ChatTextAnimator::OnTextChanged(std::string text) {
  _currentText = std::move(text);
  Reset();
}

void ChatTextAnimator::OnReachedLastChar() {
  _isPlaying = IsLoop;
  Reset();
}

void ChatTextAnimator::OnEachFrame() {
  if (!_isPlaying) return;
  if (Shown().GetText() != _currentText) OnTextChanged(Shown().GetText());
  if (_currentText.empty()) {
    _isPlaying = false;
    return;
  }
  _time -= App::Current().Time().Delta();
  if (_time > 0) return;
  // Adding keeps the overshoot: with 0.1 per letter and -0.02 left, the next one waits 0.08, so
  // the pace holds.
  _time += _speedPerCharacter;
  Shown().SetVisibleCharacters(++_visibleCharNum);
  // The length is in UTF-16 units, not in the bytes of the string.
  if (_visibleCharNum >= static_cast<int>(Utf8::Utf16Length(_currentText))) OnReachedLastChar();
}

}  // namespace Zorvan
