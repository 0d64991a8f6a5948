/*
 * Holds the state of a text that is typed out: how many letters are visible, the time to the next
 * one, and the text they were counted for.
 */
#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Lets the text on its object appear letter by letter.
class ChatTextAnimator : public Component {
 public:
  // Without it the animation ends with the whole text left visible.
  bool IsLoop = false;
  bool IsPlaying() const { return _isPlaying; }

  void Play();
  void Stop();
  void Reset();
  void OnTextChanged(std::string text);
  void OnReachedLastChar();

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  Text& Shown() const { return *Get<Text>(); }

  std::string _currentText;
  int _visibleCharNum = 0;
  float _time = 0;
  bool _isPlaying = false;

  TUNED(int, _startFromCharIndex, 0);
  TUNED(float, _speedPerCharacter, 0.1f);
  TUNED(bool, _playOnAwake, false);
};

}  // namespace Zorvan
