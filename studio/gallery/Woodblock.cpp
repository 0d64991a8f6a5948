/*
 * Turns a motif into a print with a handful of flat colours and dark outlines. Two versions of the
 * motif are prepared: a flattened one at half size, from which the block colours are gathered, and
 * a sharp one at full size for the lines. Each dot of the print then passes through the layers in
 * order: block colour, paper, grain, sky, ink and fibres. The dice only choose the starting
 * colours; the noise has fixed seeds and depends on position.
 */
#include "studio/gallery/Woodblock.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Zorvan::Studio {

namespace {

constexpr Vector3 Ink{.13f, .13f, .25f}, Paper{.96f, .92f, .83f};

Vector3 Times(Vector3 a, Vector3 b) {
  return {a.X * b.X, a.Y * b.Y, a.Z * b.Z};
}

// Squared distances order just as well as real ones. Ties go to the lower index, and the list must
// not be empty, since callers index with the result.
std::size_t NearestOf(const std::vector<Vector3>& colours, Vector3 dot) {
  std::size_t nearest = 0;
  float least = std::numeric_limits<float>::max();
  for (std::size_t i = 0; i < colours.size(); ++i) {
    const float distance = (colours[i] - dot).SqrLength();
    if (distance < least) least = distance, nearest = i;
  }
  return nearest;
}

// The colours that come nearest to all dots together.
std::vector<Vector3> ColoursOf(const Sheet& motif, int count, Dice& roll) {
  std::vector<Vector3> colours;
  for (int i = 0; i < count; ++i) {
    colours.push_back(motif.At(roll.Below(motif.Width()), roll.Below(motif.Height())));
  }
  // Each round assigns dots to their nearest colour and moves that colour to their mean. Every
  // third dot each way, a ninth of them, is enough for the means.
  for (int round = 0; round < 12; ++round) {
    std::vector<Vector3> sums(count);
    std::vector<float> counts(count);
    for (int y = 0; y < motif.Height(); y += 3) {
      for (int x = 0; x < motif.Width(); x += 3) {
        const std::size_t nearest = NearestOf(colours, motif.At(x, y));
        sums[nearest] += motif.At(x, y);
        ++counts[nearest];
      }
    }
    for (int i = 0; i < count; ++i) {
      // A colour that wins no dots, such as a duplicate from the draw, stays as it is instead of
      // being divided by zero.
      if (counts[i] > 0) colours[i] = sums[i] / counts[i];
    }
  }
  return colours;
}

// Dark where the motif turns dark at a fine edge, from 0 to 1.
std::vector<float> LinesOf(const Sheet& motif) {
  const Sheet fine = motif.Blurred(1), coarse = motif.Blurred(4);
  std::vector<float> lines(static_cast<std::size_t>(motif.Width()) * motif.Height());
  for (int y = 0; y < motif.Height(); ++y) {
    for (int x = 0; x < motif.Width(); ++x) {
      // The mean of a 3 by 3 square against that of a 9 by 9 one. A difference of .05 gives (.05 -
      // .028) * 22 = .48, and full ink comes at about .073; the bright side of an edge is negative
      // and gets none.
      const float darker = BrightnessOf(coarse.At(x, y)) - BrightnessOf(fine.At(x, y));
      lines[static_cast<std::size_t>(y) * motif.Width() + x] =
          std::clamp((darker - .028f) * 22, 0.f, 1.f);
    }
  }
  return lines;
}

}  // namespace

Sheet Woodblock::Print(const Sheet& motif, int width, int height, Dice roll) const {
  const Sheet flat = motif.Scaled(width / 2, height / 2).Flattened(5).Flattened(4);
  const std::vector<Vector3> colours = ColoursOf(flat, Colours, roll);
  const Sheet sharp = motif.Scaled(width, height);
  const std::vector<float> lines = LinesOf(sharp);
  const Vector3 sky{Sky.Tint.R, Sky.Tint.G, Sky.Tint.B};
  Sheet print(width, height);
  print.ForEach([&](int x, int y, Vector3& dot) {
    const float across = (x + .5f) / width, down = (y + .5f) / height;
    // The blocks are cut by hand.
    const float wobble = Noise(x * .03f, y * .03f, 9) * 1.2f / width;
    // The shift is little more than a dot and the lines do not share it, so colour and outline
    // part slightly. Sampling by shares makes the half size of the flat sheet irrelevant.
    const std::size_t block = NearestOf(colours, flat.Sample(across + wobble, down + wobble));
    // Plant colours on warm paper.
    Vector3 colour = colours[block];
    const float grey = BrightnessOf(colour);
    colour = Vector3{grey, grey, grey} + (colour - Vector3{grey, grey, grey}) * 1.25f;
    colour = Times(colour * .86f + Paper * .16f, Paper * 1.06f);
    // Each plank has its own grain.
    const float seed = static_cast<float>(block) * 13;
    // The noise is stretched twenty times longer across than down, which makes the grain run
    // sideways.
    const float ring = Clouds(x * .0025f + seed, y * .05f, 40 + static_cast<int>(block));
    colour = colour * (1 + std::sin(ring * 26 + y * .01f) * .022f);

    // With a reach of .3, a dot at .15 has wiped .5, squared .25: .1875 of its colour is
    // multiplied by the sky and .05 of plain sky is added.
    const float wiped = std::max(0.f, 1 - down / SkyReach);
    colour = colour * (1 - wiped * wiped * .75f) + Times(colour, sky) * (wiped * wiped * .75f) +
             sky * (wiped * wiped * .2f);
    const float line = lines[static_cast<std::size_t>(y) * width + x];
    // Comes after the sky so that the wipe does not tint the lines.
    colour = colour * (1 - line * .85f) + Ink * (line * .85f);
    // The paper's fibres take the colour unevenly.
    dot = colour * (1 + Noise(x * .55f, y * .55f, 5) * .02f + Clouds(x * .01f, y * .01f, 6) * .03f);
  });
  return print;
}

}  // namespace Zorvan::Studio
