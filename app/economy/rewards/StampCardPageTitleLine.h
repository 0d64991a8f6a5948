#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A line of a page's title, on a strip as long as its text.
class StampCardPageTitleLine : public Component {
 public:
  void Reset();
  void SetText(std::string_view text, bool isReceived);
  void PlayReceivedColorFade(double seconds);

 private:
  ELEMENT(Image, _backgroundImage);
  ELEMENT(Text, _titleText);
  TUNED(Color, _receivedImageColor, Color::Rgb(0xff7d6b));
  TUNED(Color, _unreceivedImageColor, Color::Rgb(0xd9cde6));
  TUNED(Color, _receivedTextColor, Color::White());
  TUNED(Color, _unreceivedTextColor, Color::Rgb(0x5b4f78));
};

}  // namespace Zorvan
