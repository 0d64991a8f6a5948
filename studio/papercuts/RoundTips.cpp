// What newcomers to the street are told, each page with a picture.
#include <cmath>

#include "engine/math/Vector3.h"
#include "studio/frame/Work.h"
#include "studio/papercuts/Halloween.h"

namespace Zorvan::Studio {
namespace {

using namespace PaperNight;

// Paints three square tip pages, each with its own scene over a shared kind of night street. Save
// makes the sheet, lays down NightStreet with the work's dice, lets the page's function draw on
// top and writes the file. The scenes therefore place their pieces in page coordinates and need
// not clear or fill anything first.
constexpr float PageSize = 512;

void NightStreet(Paper& paper, Dice& roll) {
  paper.Ink.Fade(0, 0, PageSize, PageSize, Night, Violet);
  for (int i = 0; i < 40; ++i) {
    paper.Ink.Star(roll(0, PageSize), roll(0, 260), roll(2, 6), Cream.Faded(roll(.3f, .9f)), 4);
  }
  Moon(paper, {420, 84}, 46);
  Street(paper, -20, PageSize + 20, 380, 190, Paint(0x3c2470));
  // Comes after the street so that this uneven ground covers whatever of it reaches below the
  // ridge.
  paper.Cut(
      {{0, PageSize}, {0, 372}, {180, 352}, {360, 376}, {PageSize, 354}, {PageSize, PageSize}},
      Dusk, 10);
}

void Swirl(Paper& paper, Vector2 from, Vector2 to) {
  for (int line = -1; line <= 1; ++line) {
    Paper::Outline way;
    for (float t = 0; t <= 1; t += .04f) {
      // The three lines start 28 apart and close up as t grows, because the spread shrinks with 1
      // - t; the sine gives all of them the same ripple. Both offsets are vertical only, which
      // suits ways that run mostly sideways.
      const Vector2 straight = from + (to - from) * t;
      way.push_back(straight + Vector2{0, line * 28 * (1 - t) + 7 * std::sin(t * 16)});
    }
    paper.Ink.Line(way, Cream.Faded(.75f), 6);
  }
}

void Gauge(Paper& paper, Vector2 at, float width, float share) {
  const auto bar = [&](float inset, float part, Paint paint, float lift) {
    // The left end stays put and `part` scales the inner width. For a width of 230 around x 150
    // and an inset of 7, a full bar runs from 42 to 258. Nothing clamps `part`, so callers keep it
    // within 0 and 1.
    const float left = at.X - width / 2 + inset, right = left + (width - inset * 2) * part;
    const float top = at.Y - 26 + inset, bottom = at.Y + 26 - inset;
    paper.Cut({{left, top}, {right, top}, {right, bottom}, {left, bottom}}, paint, lift);
  };
  bar(0, 1, Cream, 8);
  // The full dark bar goes under the bright one, so a smaller share uncovers it as the empty part.
  bar(7, 1, Night, 0);
  bar(7, share, Glow, 0);
}

// `draw` is a plain function pointer, so the lambdas passed in cannot capture anything.
void Save(Work& work, const std::string& name, void (*draw)(Paper& paper)) {
  Paper paper(static_cast<int>(PageSize), static_cast<int>(PageSize));
  NightStreet(paper, work.Roll);
  draw(paper);
  work.Write("Tips/tips/halloween_" + name + ".png", paper.ToPng());
}

const Commission roundTips("papercuts/round_tips", [](Work& work) {
  Save(work, "clean", [](Paper& paper) {
    Cleaner(paper, {166, 330}, 118);
    Swirl(paper, {420, 424}, {316, 420});
    DustBunny(paper, {434, 420}, 52);
    paper.Letters("60", {150, 110}, {.Size = 120});
  });
  Save(work, "zombie", [](Paper& paper) {
    Sleeper(paper, {340, 320}, 132);
    paper.Letters("Zz", {440, 170}, {.Size = 74, .Top = Cream, .Bottom = Mist});
    Gauge(paper, {150, 108}, 230, 1);
    Cleaner(paper, {120, 390}, 74);
    for (const Vector2 spot : {Vector2{232, 300}, {250, 366}, {214, 250}})
      Sparkle(paper, spot, 20, Glow);
  });
  Save(work, "reward", [](Paper& paper) {
    paper.Cut({{262, 150}, {454, 150}, {454, 452}, {262, 452}}, Lantern, 14);
    paper.Cut({{284, 174}, {432, 174}, {432, 330}, {284, 330}}, Night, 0);
    Cleaner(paper, {352, 262}, 48);
    paper.Cut({{290, 372}, {426, 372}, {426, 420}, {290, 420}}, Ember, 0);
    // Vector3 serves as a triple here: the place in X and Y, the radius in Z.
    for (const auto& [x, y, size] :
         {Vector3{96, 300, 40}, Vector3{170, 236, 30}, Vector3{196, 344, 34}}) {
      paper.Disc({x, y}, size, Paint(0x5ce0c0), 8);
      Sparkle(paper, {x, y}, size * .7f, Cream);
    }
    paper.Strip({{118, 420}, {180, 436}, {236, 420}}, 14, Cream, 14, 4);
    paper.Cut({{226, 396}, {258, 414}, {230, 444}}, Cream, 4);
  });
});

}  // namespace
}  // namespace Zorvan::Studio
