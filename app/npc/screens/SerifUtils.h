#pragma once

#include <string>

#include "engine/core/Object.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Button;
class SceneObject;
class Text;

// Speech that appears letter by letter, for every window in which somebody talks:
//   SerifUtils::SetTextForSerif(*_serifText, line);
//   co_await SerifUtils::RevealAsync(*_serifText, *_nextButton, token);
//   co_await _nextButton->WaitForClick(token);
struct SerifUtils {
  // None of it shows yet. The text's box grows or shrinks to it, at once or within a moment.
  static void SetTextForSerif(Text& text, const std::string& value, bool immediate = false);
  // The text's box takes the size that the text wants on its own lines, or only one side of it.
  static void SetTextWithPreferredSize(Text& text, const std::string& value);
  static void SetTextWithPreferredWidth(Text& text, const std::string& value);
  static void SetTextWithPreferredHeight(Text& text, const std::string& value);
  // Until all of it shows, which a tap on the button brings about at once. Says whether it did. The
  // first letter waits for the start.
  static Task<bool> RevealAsync(Text& text, Button& next, CancelToken token, Task<> start = {});

  struct Speech {
    // The key of the line's voice, if it has one; a hurried reader does not hear it out.
    std::string VoiceKey;
    // Whose mouth moves while the line is heard, or appears without a voice.
    Ref<SceneObject> Speaker;
  };
  // The same for somebody who is there. On a slow line the text waits a moment for the voice.
  static Task<> SayAsync(Speech speech, Text& text, Button& next, CancelToken token);
};

}  // namespace Zorvan
