/*
 * Displays a card's stamp count as text and a gauge. Init sets everything from the card passed in
 * and keeps no reference to it, so a changed card needs another Init.
 */
#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct StampCard;

// How many stamps a card has.
class StampCardProgressController : public Component {
 public:
  void Init(const StampCard& stampCard);

 private:
  ELEMENT(Image, _progressImage);
  ELEMENT(Text, _progressText);
  ELEMENT(Text, _descriptionText);
  TUNED(Color, _onGoingColor, Color::Rgb(0xff9a5c));
  TUNED(Color, _completedColor, Color::Rgb(0xffc83c));
};

}  // namespace Zorvan
