/*
 * Colours, fills and hides one strip of a title. SetText sets both colours anew, so a strip that
 * has faded to received can be reused for an unreceived page.
 */
#include "app/economy/rewards/StampCardPageTitleLine.h"

#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

Tween FadeColor(Graphic* graphic, const Color& to, double seconds) {
  // Read once at the start, and captured by value because the tween runs on after this call.
  const Color from = graphic->GetColor();
  return Animate(graphic, seconds,
                 [=](float way) { graphic->SetColor(Color::Lerp(from, to, way)); });
}

}  // namespace

void StampCardPageTitleLine::Reset() {
  _titleText->SetText("");
  SetActive(false);
}

void StampCardPageTitleLine::SetText(std::string_view text, bool isReceived) {
  _titleText->SetColor(isReceived ? *_receivedTextColor : *_unreceivedTextColor);
  _backgroundImage->SetColor(isReceived ? *_receivedImageColor : *_unreceivedImageColor);
  _titleText->SetText(std::string(Utf8::Trim(text)));
  SetActive(true);
}

void StampCardPageTitleLine::PlayReceivedColorFade(double seconds) {
  FadeColor(_backgroundImage, *_receivedImageColor, seconds);
  FadeColor(_titleText, *_receivedTextColor, seconds);
}

}  // namespace Zorvan
