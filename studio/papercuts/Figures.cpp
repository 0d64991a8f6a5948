/*
 * Builds each figure as a stack of paper pieces, laid from back to front, so the order of the
 * calls decides what covers what. Outlines are written around (0, 0) with y growing downwards,
 * then scaled and moved to their place by Placed or Paper::At. A lift above zero gives a piece a
 * shadow, while details that belong to the surface below get 0. Some figures are parts of others:
 * the cleaner has a pumpkin for a body. Nothing is kept between calls, and the street makes its
 * own dice each time.
 */
#include "engine/math/Vector3.h"
#include "studio/papercuts/Halloween.h"

namespace Zorvan::Studio::PaperNight {

namespace {

using Outline = Paper::Outline;

// Scales the piece by the same factor both ways, turns it by degrees, then moves it. At size 100
// and (200, 300), the corner (0, -.5) lands on (200, 250).
Outline Placed(Outline piece, Vector2 at, float size, float turn = 0) {
  return Paper::At(std::move(piece), at, size, turn);
}

// Here `size` is the radius. The glint sits up and to the left and is not mirrored, so a pair of
// eyes seems lit from one side.
void Eye(Paper& paper, Vector2 at, float size) {
  paper.Disc(at, size, Night, 0);
  paper.Disc(at + Vector2{-size * .3f, -size * .35f}, size * .34f, Cream, 0);
}

}  // namespace

void Moon(Paper& paper, Vector2 at, float size) {
  // Three faint discs of 1.66, 1.44 and 1.22 times the radius add up, so the halo is strongest
  // next to the moon and fades outwards.
  for (int ring = 3; ring > 0; --ring) {
    paper.Ink.Dot(at.X, at.Y, size * (1 + ring * .22f), Glow.Faded(.07f));
  }
  paper.Disc(at, size, Paint(0xffe9a8), size * .08f);
  // Each Vector3 holds x, y and a radius, as shares of the moon's size. All four craters stay
  // within the disc: the one that reaches furthest ends at about .7.
  for (const auto& [x, y, r] : {Vector3{-.35f, -.25f, .2f}, Vector3{.3f, .2f, .26f},
                                Vector3{-.2f, .45f, .12f}, Vector3{.4f, -.45f, .1f}}) {
    paper.Disc(at + Vector2{x, y} * size, size * r, Paint(0xf6cf7c), 0);
  }
}

void Pumpkin(Paper& paper, Vector2 at, float size, Paint paint, bool isAwake) {
  const float s = size;
  // The stalk goes first, so that the ribs cover its lower end.
  paper.Strip(Paper::At({{0, -.6f}, {.02f, -.82f}, {.12f, -1.02f}}, at, s), s * .24f, Moss,
              s * .14f, s * .05f);
  // The ribs run from the outer pair to the middle one, each overlapping the last. Outer ribs are
  // lower and take more Ember: at .68 the half height is about .65 and the mix .54, while the
  // middle has .76 and no Ember at all.
  for (const auto& [x, width, shade] :
       {Vector3{.68f, .36f, .34f}, Vector3{-.68f, .36f, .34f}, Vector3{.38f, .42f, .16f},
        Vector3{-.38f, .42f, .16f}, Vector3{0, .44f, 0}}) {
    paper.Oval(at + Vector2{x * s, s * .08f}, {width * s, (.76f - std::abs(x) * .16f) * s},
               paint.Mixed(Ember, shade * 1.6f), 0, s * .04f);
  }
  // A light paint gets Ember holes, as Glow would hardly stand out from it. The default Lantern,
  // with a green of only 0x8a, gets Glow. Asleep, the holes are dark, as if the candle were out.
  const Paint hole = isAwake ? (paint.Tint.G > .75f ? Ember : Glow) : Paint(0x8a2f12);
  if (isAwake) {
    for (const float side : {-1.f, 1.f}) {
      paper.Cut(Placed({{side * .42f, -.22f}, {side * .18f, .08f}, {side * .56f, .08f}}, at, s),
                hole, 0);
    }
  } else {
    // The middle of each line is lower than its ends, which reads as a closed lid.
    for (const float side : {-1.f, 1.f}) {
      paper.Ink.Line(
          Placed(Outline{{side * .2f, -.04f}, {side * .36f, .04f}, {side * .52f, -.04f}}, at, s),
          hole, s * .07f);
    }
  }
  paper.Cut(Placed(Paper::Smooth({{-.55f, .26f},
                                  {-.2f, .36f},
                                  {.2f, .36f},
                                  {.55f, .26f},
                                  {.34f, .56f},
                                  {0, .66f},
                                  {-.34f, .56f}}),
                   at, s),
            hole, 0);
  // A tooth in the pumpkin's own paint, laid over the mouth. It matches the middle rib, which has
  // no Ember mixed in, so it looks as if it had been left uncut.
  paper.Cut(Placed({{-.16f, .33f}, {.04f, .34f}, {.03f, .46f}, {-.14f, .45f}}, at, s), paint, 0);
}

void Broom(Paper& paper, Vector2 at, float size, float turn) {
  // Carries the turn as well, so all parts of the broom tilt together around `at`.
  const auto place = [&](Outline piece) { return Placed(std::move(piece), at, size, turn); };
  paper.Cut(place({{-.05f, -1.1f}, {.05f, -1.1f}, {.06f, .3f}, {-.06f, .3f}}), Wood, size * .06f);
  // The bristles begin at .2 while the handle ends at .3, so the two overlap; the violet band
  // drawn last hides the joint.
  paper.Cut(place(Paper::Smooth({{-.16f, .2f},
                                 {.16f, .2f},
                                 {.3f, .6f},
                                 {.42f, 1.08f},
                                 {.2f, 1.0f},
                                 {.08f, 1.12f},
                                 {-.08f, 1.0f},
                                 {-.24f, 1.12f},
                                 {-.42f, 1.06f},
                                 {-.3f, .6f}},
                                5)),
            Glow.Mixed(Lantern, .35f), size * .06f);
  // The lines spread as they go down: the one for .16 runs from .096 to .24, and the middle one
  // stays straight.
  for (const float x : {-.16f, 0.f, .16f}) {
    paper.Ink.Line(place({{x * .6f, .42f}, {x * 1.5f, .95f}}), Ember.Faded(.55f), size * .03f);
  }
  paper.Cut(place({{-.2f, .2f}, {.2f, .2f}, {.23f, .34f}, {-.23f, .34f}}), Violet, size * .03f);
}

void Cleaner(Paper& paper, Vector2 at, float size) {
  const auto place = [&](Outline piece) { return Placed(std::move(piece), at, size); };
  // Smooth closes its outline, but a hose is an open way. The corners therefore run to the nozzle
  // and back along nearly the same path, so that the closing curve stays on the hose instead of
  // cutting across the picture.
  paper.Strip(place(Paper::Smooth({{.2f, -.35f},
                                   {.5f, -.95f},
                                   {1.0f, -.7f},
                                   {1.02f, .1f},
                                   {.98f, .5f},
                                   {1.0f, .1f},
                                   {.98f, -.68f},
                                   {.5f, -.9f}})),
              size * .1f, Lilac, -1, size * .04f);
  // Covers the lower bend of the hose at (.98, .5).
  paper.Cut(place({{.82f, .42f}, {1.14f, .42f}, {1.34f, .82f}, {.66f, .82f}}), Violet, size * .05f);
  // Drawn after the hose to hide where it begins, and before the wheels, which stand in front.
  Pumpkin(paper, at + Vector2{-.22f, .16f} * size, size * .82f);
  for (const float x : {-.72f, .26f}) {
    paper.Disc(at + Vector2{x, .82f} * size, size * .16f, Night, size * .04f);
    paper.Disc(at + Vector2{x, .82f} * size, size * .07f, Lilac, 0);
  }
}

void DustBunny(Paper& paper, Vector2 at, float size) {
  for (const float side : {-1.f, 1.f}) {
    // The turn has the sign of the side, so both ears lean outwards. They come before the body,
    // which covers their roots.
    paper.Oval(at + Vector2{side * .34f, -.72f} * size, Vector2{.16f, .42f} * size, Paint(0xa99cc4),
               side * 14, size * .05f);
    paper.Oval(at + Vector2{side * .34f, -.7f} * size, Vector2{.07f, .28f} * size, Paint(0xf5b6cf),
               side * 14, 0);
  }
  // Thirteen shallow petals make the fluff: the rim moves between .84 and 1 of its radius, about
  // .67 to .8 of the figure's size.
  paper.Cut(Placed(Paper::Petals(13, .16f), at + Vector2{0, .18f} * size, size * .8f),
            Paint(0xc9bede), size * .07f);
  for (const float side : {-1.f, 1.f}) {
    Eye(paper, at + Vector2{side * .28f, .1f} * size, size * .13f);
    paper.Disc(at + Vector2{side * .46f, .34f} * size, size * .1f, Paint(0xf5b6cf).Faded(.8f), 0);
  }
  paper.Ink.Line(
      Placed(Outline{{-.1f, .34f}, {-.05f, .4f}, {0, .34f}, {.05f, .4f}, {.1f, .34f}}, at, size),
      Night, size * .045f);
}

void Sleeper(Paper& paper, Vector2 at, float size) {
  const auto place = [&](Outline piece) { return Placed(std::move(piece), at, size); };
  // The head comes first; the cap, its brim and the face are laid over it.
  paper.Cut(place(Paper::Smooth({{-.62f, -.3f},
                                 {0, -.62f},
                                 {.62f, -.3f},
                                 {.7f, .3f},
                                 {.42f, .86f},
                                 {0, .98f},
                                 {-.42f, .86f},
                                 {-.7f, .3f}})),
            Paint(0x9cc98a), size * .07f);
  // A nightcap with a tassel.
  paper.Cut(place(Paper::Smooth({{-.66f, -.28f},
                                 {-.4f, -.8f},
                                 {.2f, -1.06f},
                                 {.86f, -.72f},
                                 {1.02f, -.2f},
                                 {.86f, -.22f},
                                 {.7f, -.5f},
                                 {.62f, -.24f},
                                 {0, -.4f}})),
            Violet, size * .06f);
  // The brim follows the lower edge of the cap and hides where it meets the head.
  paper.Strip(place({{-.7f, -.2f}, {-.35f, -.36f}, {0, -.41f}, {.35f, -.36f}, {.7f, -.2f}}),
              size * .2f, Cream, -1, size * .04f);
  // Hangs at the drooping tip of the cap, whose furthest corner is (1.02, -.2).
  paper.Cut(Placed(Paper::Petals(8, .2f), at + Vector2{.95f, -.1f} * size, size * .17f), Cream,
            size * .04f);
  for (const float side : {-1.f, 1.f}) {
    paper.Ink.Line(place({{side * .16f, .12f}, {side * .3f, .2f}, {side * .44f, .12f}}), Night,
                   size * .055f);
    paper.Disc(at + Vector2{side * .46f, .36f} * size, size * .1f, Paint(0xf2a6a0).Faded(.75f), 0);
  }
  paper.Disc(at + Vector2{0, .52f} * size, size * .12f, Paint(0x3d5a3a), 0);
  // A plaster, after a hard day.
  paper.Cut(Paper::At({{-.2f, -.07f}, {.2f, -.07f}, {.2f, .07f}, {-.2f, .07f}},
                      at + Vector2{-.3f, -.06f} * size, size, -18),
            Paint(0xf3cfa4), 0);
}

void Cat(Paper& paper, Vector2 at, float size) {
  const auto place = [&](Outline piece) { return Placed(std::move(piece), at, size); };
  const Paint fur = 0x33205c;
  // Both ears and the forehead are one piece. The oval of the face covers its straight lower edge
  // and leaves the ears standing out above.
  paper.Cut(place({{-.72f, -.2f},
                   {-.66f, -.98f},
                   {-.18f, -.52f},
                   {.18f, -.52f},
                   {.66f, -.98f},
                   {.72f, -.2f}}),
            fur, size * .06f);
  paper.Oval(at + Vector2{0, .12f} * size, Vector2{.82f, .7f} * size, fur, 0, size * .05f);
  for (const float side : {-1.f, 1.f}) {
    paper.Cut(place({{side * .58f, -.78f}, {side * .32f, -.52f}, {side * .6f, -.4f}}),
              Paint(0xf0a0c0), 0);
    paper.Oval(at + Vector2{side * .32f, .08f} * size, Vector2{.18f, .2f} * size, Glow, 0, 0);
    // A pupil much narrower than the eye but nearly as high makes the slit of a cat.
    paper.Oval(at + Vector2{side * .32f, .08f} * size, Vector2{.06f, .17f} * size, Night, 0, 0);
    for (const float y : {.34f, .46f}) {
      // The outer end moves away from y = .4, so the whiskers fan out: the upper one goes from .34
      // to about .29, the lower one from .46 to about .51.
      paper.Ink.Line(place({{side * .44f, y}, {side * .94f, y + (y - .4f) * .8f}}), Mist.Faded(.8f),
                     size * .025f);
    }
  }
  paper.Cut(place({{-.08f, .3f}, {.08f, .3f}, {0, .39f}}), Paint(0xf0a0c0), 0);
  paper.Ink.Line(place({{-.14f, .46f}, {-.06f, .52f}, {0, .44f}, {.06f, .52f}, {.14f, .46f}}), Mist,
                 size * .03f);
  // The headband of a boss.
  paper.Strip(place({{-.74f, -.2f}, {-.36f, -.36f}, {0, -.41f}, {.36f, -.36f}, {.74f, -.2f}}),
              size * .17f, Lantern, -1, size * .04f);
  // Sits on the middle point of the headband, so the two have to move together.
  paper.Disc(at + Vector2{0, -.41f} * size, size * .11f, Glow, size * .03f);
}

void Crown(Paper& paper, Vector2 at, float size) {
  const auto place = [&](Outline piece) { return Placed(std::move(piece), at, size); };
  paper.Cut(
      place(
          {{-.8f, .5f}, {-1, -.4f}, {-.5f, .02f}, {0, -.72f}, {.5f, .02f}, {1, -.4f}, {.8f, .5f}}),
      Glow, size * .1f);
  // Shares its lower corners with the crown, so the band ends flush with the foot.
  paper.Cut(place({{-.8f, .5f}, {-.84f, .28f}, {.84f, .28f}, {.8f, .5f}}), Lantern, size * .05f);
  // Each pearl sits .02 above a point of the outline; change the points there and these have to
  // follow.
  for (const Vector2 tip : {Vector2{-1, -.42f}, Vector2{0, -.74f}, Vector2{1, -.42f}}) {
    paper.Disc(at + tip * size, size * .13f, Cream, size * .05f);
  }
}

void Sparkle(Paper& paper, Vector2 at, float size, Paint paint) {
  // Four points with a waist of .26 make a slim star whose first point looks straight up.
  paper.Cut(Placed(Paper::Burst(4, .26f), at, size), paint, size * .12f);
}

void Street(Paper& paper, float left, float right, float floor, float height, Paint paint) {
  // Starts from the same word in each call, and the rolls are taken in the order of the code. A
  // roll that is added, left out or moved changes all houses after it.
  Dice roll("street");
  // The step is at the end of the body, as it depends on the width rolled. The last house may
  // reach past `right`. `height` must be above zero, or x would never move on.
  for (float x = left; x < right;) {
    const float width = roll(.5f, .85f) * height, tall = roll(.5f, .78f) * height;
    // Only the top of the wall shifts by the lean; the foot stays where it is, which makes the
    // house crooked.
    const float lean = roll(-.08f, .08f) * height, top = floor - tall;
    const float ridge = top - roll(.24f, .4f) * height;
    const Paint wall = paint.Mixed(Night, roll(0, .3f));
    paper.Cut({{x, floor + 20}, {x + lean, top}, {x + width + lean, top}, {x + width, floor + 20}},
              wall, height * .025f);
    // The eaves stick out by .06 of the height and lie 4 below the top of the wall, covering its
    // edge. The ridge takes twice the lean, so the roof bends further than the wall.
    paper.Cut({{x + lean - height * .06f, top + 4},
               {x + width * .45f + lean * 2, ridge},
               {x + width + lean + height * .06f, top + 4}},
              wall.Mixed(Violet, .35f), height * .025f);
    const float pane = height * .07f;
    for (int i = 0; i < 2; ++i) {
      // The panes stand at .3 and .7 of the width and follow a part of the lean, to stay within
      // the slanting wall.
      const float px = x + lean * .6f + width * (.3f + i * .4f), py = top + tall * roll(.2f, .4f);
      // About one window in four is left out. Its height has been rolled by then, but the roll for
      // its colour is not taken.
      if (roll.OneIn(4)) continue;
      paper.Cut({{px - pane, py + pane * 1.3f},
                 {px - pane, py - pane * .5f},
                 {px, py - pane * 1.3f},
                 {px + pane, py - pane * .5f},
                 {px + pane, py + pane * 1.3f}},
                Glow.Mixed(Lantern, roll(0, .7f)), 0);
      paper.Ink.Line({{px, py - pane * 1.2f}, {px, py + pane * 1.3f}}, wall, pane * .2f);
    }
    // A little less than the width, so that each house overlaps the one before and no gap opens: a
    // width of 100 moves on by 94.
    x += width * .94f;
  }
}

}  // namespace Zorvan::Studio::PaperNight
