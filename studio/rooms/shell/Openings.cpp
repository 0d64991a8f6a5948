/*
 * Builds the front door and the balcony window, and the clips that hold the window shut or ajar.
 * All of it is placed for a wall at z = 0, so the caller moves the kit there first. The window has
 * a fixed pane and a sliding one made by the same function, and only the sliding one is in the
 * part "pane". `AddWindowClips` looks for that name, so it needs a model whose kit went through
 * `BalconyWindow`.
 */
#include "studio/rooms/shell/Openings.h"

#include "studio/kit/Tracks.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/rooms/kit/Joinery.h"
#include "studio/rooms/shell/Shell.h"

namespace Zorvan::Studio {

using namespace Joinery;

namespace {

constexpr float PaneWidth = WindowSize.X / 2;

// The sides' front stays at z = .035 whatever the depth, which only grows backwards. The lintel
// comes .005 further forward, so that their faces do not coincide.
void Casing(Kit& kit, Vector2 size, float depth, Paint paint) {
  for (const float side : {-1, 1}) {
    kit.Box({side * (size.X / 2 + .02f), 0, .035f - depth / 2}, {.08, size.Y, depth}, paint);
  }
  kit.Box({0, size.Y - .02f, .04f - depth / 2}, {size.X + .16f, .09, depth}, paint);
}

void Pane(Kit& kit) {
  for (const float side : {-1, 1}) {
    kit.Box({side * (PaneWidth / 2 - .025f), 0, 0}, {.05, WindowSize.Y, .04}, Linen);
  }
  // X is the height at which a rail begins, Y how high it is itself.
  for (const Vector2 rail :
       {Vector2{0, .12}, Vector2{1.72, .03}, Vector2{WindowSize.Y - .06f, .06}}) {
    kit.Box({0, rail.X, 0}, {PaneWidth - .1f, rail.Y, .035}, Linen);
  }
  kit.Box({.025f - PaneWidth / 2, .9, .025}, {.02, .18, .02}, Brass);
  const auto glass = kit.Of(Finish::Glass);
  const auto whole = kit.CutTo(9);
  // Two slanting streaks, .25 and .07 high, stand for the whole glass.
  for (const float y : {.5f, .85f}) {
    kit.Quad({.5, y, 0}, {-1, .7, 0}, {0, y < .6f ? .25f : .07f, 0},
             Paint(0xffffff, .5f).Faded(.1f));
  }
}

void Balcony(Kit& kit) {
  constexpr float Half = 2, Depth = 1.5f;
  const auto coarse = kit.CutTo(1);
  // Its top is at -.01, just under the planks, so that the two do not flicker.
  kit.Box({0, -.2, -Depth / 2 - .07f}, {2 * Half, .19, Depth - .14f}, Linen);
  kit.Tiled({-Half, 0, -Depth}, {2 * Half, 0, 0}, {0, 0, Depth}, 1.4f, 0xd8b494,
            Patterns::Planks());
  const Vector3 corners[] = {{-Half + .04f, 0, -.14},
                             {-Half + .04f, 0, .04f - Depth},
                             {Half - .04f, 0, .04f - Depth},
                             {Half - .04f, 0, -.14}};
  // Three sides between four corners; the one towards the room stays open.
  for (int side = 0; side < 3; ++side) {
    const Vector3 from = corners[side], to = corners[side + 1];
    kit.Rod(from.WithY(.92), to.WithY(.92), .03f, Oak, 6);
    // The front is 3.92 long, which gives 18 posts. A side sets one at its first corner and leaves
    // its last corner to the next side, so none is doubled.
    const float posts = std::round(Vector3::Distance(from, to) / .22f);
    for (float post = 0; post < posts; ++post) {
      const Vector3 foot = Vector3::Lerp(from, to, post / posts);
      kit.Rod(foot, foot.WithY(.92), .012f, Linen, 4);
    }
  }
  FlowerPot(kit, {1.6, 0, -1.15}, .8f);
  FlowerPot(kit, {1.1, 0, -1.2}, .55f);
  PottedLeaves(kit, {-1.55, 0, -1.05}, .9f, Clay);
}

}  // namespace

void FrontDoor(Kit& kit) {
  Casing(kit, {.95, 2.05}, .06f, Linen);
  // In front of the skirting.
  kit.Box({0, 0, .015}, {.92, 2.04, .03}, Teal);
  for (const float x : {-.2f, .2f}) kit.Box({x, .18, .025}, {.3, .7, .02}, Teal.Lighter(.2f), .01f);
  kit.Ball({-.37, .98, .06}, .035f, Brass);
  // The board behind it ends at z = .025, so the sign stands .005 before it.
  kit.Panel({0, 2.2, .03}, {.96, .24}, {0xffffff, .6f},
            Signs::Board("まちへ", "TO THE CITY", Linen, 0x3c8078));
  kit.Box({0, 2.18, .01}, {1, .28, .03}, Oak);
  kit.Box({0, 0, .32}, {.9, .011, .52}, Coral, .005f);
  // Turned so that the axis of the rings points out of the door and not up.
  const auto porthole = kit.At({0, 1.5, .025}, 0, 90);
  kit.Lathe({}, {{.24, 0}, {.23, .02}, {.2, .01}}, Brass, 20);
  kit.Lathe({}, {{.2, .01}, {0, .01}}, {0xfff0c8, .9f}, 20);
}

void BalconyWindow(Kit& kit) {
  Casing(kit, WindowSize, .19f, Linen);
  Balcony(kit);
  {
    // The two tracks are .05 apart and the frames .04 deep, so one pane can pass before the other.
    const auto fixed = kit.At({PaneWidth / 2, 0, -.09});
    Pane(kit);
  }
  const auto sliding = kit.At({-PaneWidth / 2, 0, -.04});
  const auto part = kit.Part("pane");
  Pane(kit);
}

void AddWindowClips(ModelData& model) {
  // "Ajar" pushes the pane towards +x over the fixed one and leaves .1 of its width uncovered.
  // Each clip holds one place for its whole length; the movement comes from the controller's fade.
  for (const auto& [name, way] : {std::pair("Shut", 0.f), std::pair("Ajar", PaneWidth - .1f)}) {
    const auto held = [way](float) { return Vector3{way, 0, 0}; };
    model.Animations.push_back({name, {MoveTrack(model, "pane", 1, held)}, {}});
  }
}

}  // namespace Zorvan::Studio
