#pragma once

#include <string>

#include "studio/frame/Dice.h"
#include "studio/gallery/Sheet.h"
#include "studio/kit/Paint.h"

namespace Zorvan::Studio {

struct Woodblock {
  // So many blocks are cut, one for each colour, and one for the lines.
  int Colours = 11;
  // Wiped onto the top of the picture, darker towards the edge.
  Paint Sky = 0x1c3c78;
  // Share of the height that it reaches down.
  float SkyReach = .3f;

  // Prints a motif: flat colours that the wood has left its grain in, and fine dark lines.
  Sheet Print(const Sheet& motif, int width, int height, Dice roll) const;
};

}  // namespace Zorvan::Studio
