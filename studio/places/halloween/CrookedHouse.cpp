/*
 * Builds a leaning house from nested frames: a straight ground floor, storeys that each stand in
 * the crooked frame of the one below, and a gable or a witch's hat on top. CrookedHouse::Build
 * seeds the random numbers and moves to the foot, and a Builder then does the work. A frame, a
 * coarser cut or a finish obtained from the kit holds as long as its variable lives, so the scopes
 * decide what it applies to. The random draws come in a fixed order, and one more or one less
 * changes what follows in the same house.
 */
#include "studio/places/halloween/CrookedHouse.h"

#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/halloween/HalloweenPictures.h"
#include "studio/places/halloween/HalloweenThings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/ShopFront.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Halloween {

using namespace Palette;

namespace {

constexpr float Storey = 2.5f, Flare = .22f;
constexpr Paint Beam = 0x5c4260, Pane{0xffffff, .85f};

// Holds references to the kit and the house, so it must not outlive them; it is made for a single
// Build.
class Builder {
 public:
  Builder(Kit& kit, const CrookedHouse& house)
      : _kit(kit),
        _house(house),
        _ground(house.Shop ? ShopHeight : 2.9f),
        _beam(kit.Roll.OneIn(3) ? Beam.Lighter(.18f) : Beam) {}

  void Build() {
    // The foot is the middle of the front, so the house reaches from z = 0 back to -Depth.
    _kit.Block({0, 0, -_house.Depth / 2}, {_house.Width, 7, _house.Depth});
    GroundFloor();
    // Storeys are measured from their middle, so their frame moves back by half the depth.
    const auto above = _kit.At({0, _ground, -_house.Depth / 2});
    Above(0, {_house.Width - .1f, _house.Depth - .1f});
  }

 private:
  // Calls `decorate` on the plane of each wall, from the front to the right.
  template <class F>
  void Walls(Vector2 bottom, Vector2 top, float height, const Picture& picture, F decorate) {
    for (int side = 0; side < 4; ++side) {
      const auto turned = _kit.At({}, side * 90);
      const bool isAcross = side % 2 == 0;
      // Front and back are as wide as X and stand half of Y from the middle; for the other two it
      // is the reverse. A floor of 7 by 8 has a front 7 wide at 4, and a side 8 wide at 3.5.
      const float width = isAcross ? bottom.X : bottom.Y,
                  out = (isAcross ? bottom.Y : bottom.X) / 2;
      // How much farther out the wall stands at its top than at its foot; zero for the straight
      // ground floor.
      const float upper = isAcross ? top.X : top.Y, lean = (isAcross ? top.Y : top.X) / 2 - out;
      // A picture is repeated about every 2.5, so a wall of 7 takes it three times; a narrow wall
      // still gets it once.
      const int columns = picture.Name.empty() ? 1 : std::max(1, Math::RoundToInt(width / 2.5f));
      for (int column = 0; column < columns; ++column) {
        _kit.Surface(
            columns > 1 ? 2 : 4, 2,
            [&](float u, float v) {
              const float x = .5f - (column + u) / columns;
              return Vector3{x * Math::Lerp(width, upper, v), v * height, out + lean * v};
            },
            _house.Wall, picture);
      }
      // Tilts the plane with the wall, so that beams and windows lie flat on it. A lean of .22
      // over 2.5 is about 5 degrees.
      const auto plane = _kit.At({0, 0, out}, 0, std::atan2(lean, height) * Math::ToDegrees);
      decorate(side, width);
    }
  }

  void GroundFloor() {
    const float recess = _house.Shop ? ShopRecess : 0;
    {
      // Behind a shop the front wall steps back by the recess while the back wall stays at -Depth.
      // The inner scope ends this frame before the front is built at z = 0.
      const auto body = _kit.At({0, 0, -(_house.Depth + recess) / 2});
      const Vector2 size{_house.Width - .02f, _house.Depth - recess};
      Walls(size, size, _ground, Patterns::Bricks(), [&](int side, float width) {
        // The front gets its beam, door and window below, outside the frame of the body. The wall
        // itself is already up.
        if (side == 0) return;
        if (side == 2 && !_house.HasBack) return;
        Lintel(width, _ground - .2f);
        if (side == 2) return BackDoor(width);
        Window({width * .22f, 1, 0}, {.9f, 1.15f}, 0);
      });
    }
    if (_house.Shop) return ShopFront(_kit, *_house.Shop, _house.Width, _beam, _kit.Roll.OneIn(2));
    Lintel(_house.Width, _ground - .2f);
    Door(-_house.Width * .2f);
    Window({_house.Width * .2f, .95f, 0}, {1.3f, 1.3f}, 0);
    PumpkinPile(_kit, {_house.Width * .2f, 0, .62f}, _kit.Roll(-20, 20));
  }

  void BackDoor(float width) {
    // Door and window take opposite sides: at a width of 7 the door stands at 1.68 and the window
    // at -1.4, or the reverse.
    const float side = _kit.Roll.OneIn(2) ? 1 : -1;
    Door(side * width * .24f);
    Window({-side * width * .2f, 1.05f, 0}, {1.1f, 1.1f}, 0);
  }

  void Door(float x) {
    _kit.Box({x, 0, .2f}, {1.5f, .12f, .5f}, Stone.Darker(.2f));
    // The frame lies .02 behind the door and shows .12 on either side of it.
    _kit.Panel({x, .1f, .05f}, {1.34f, 2.32f}, _beam);
    _kit.Panel({x, .12f, .07f}, {1.1f, 2.2f}, White.Glowing(.25f), PlankDoor());
    PaperLantern(_kit, {x - .95f, 2.35f, .22f}, 0xff8838, .75f);
    _kit.Lamp({x - .7f, 1.7f, .9f}, Candle, 2, 5);
  }

  void Lintel(float width, float y) {
    const auto coarse = _kit.CutTo(4);
    _kit.Box({0, y, .02f}, {width + .1f, .2f, .22f}, _beam);
  }

  // With its frame, crooked by `tilt`.
  void Window(Vector3 foot, Vector2 size, float tilt) {
    // Beam, pane and sill share this frame, so they tilt as one.
    const auto here = _kit.At(foot + Vector3{0, 0, .03f}, 0, 0, tilt);
    const auto coarse = _kit.CutTo(4);
    _kit.Panel({0, -.09f, 0}, size + Vector2{.2f, .2f}, _beam);
    _kit.Panel({0, 0, .02f}, size, Pane,
               _kit.Roll.OneIn(4) ? Windows::Lattice() : Windows::Pane(_kit.Roll.Below(4)));
    _kit.Box({0, -.16f, .1f}, {size.X + .36f, .1f, .26f}, _beam);
  }

  // Calls itself once for each storey, and sets the roof when `floor` reaches Floors; with no
  // floors the roof sits right on the ground floor. A size of 6.9 by 6.9 gives a storey of 7.2 by
  // 7.35 at its foot and 7.64 by 7.79 at its top, and hands 7.49 by 7.64 on to the next.
  void Above(int floor, Vector2 size) {
    if (floor == _house.Floors) {
      if (_house.HasHat) return Hat(size);
      return Gable(size);
    }
    const Vector2 bottom = size + Vector2{.3f, .45f}, top = bottom + Vector2{Flare, Flare} * 2;
    const auto leaning = _kit.At({_kit.Roll(-.12f, .12f), 0, .1f}, _kit.Roll(-2.5f, 2.5f),
                                 _kit.Roll(0, 1.2f), _kit.Roll(-2.6f, 2.6f));
    Walls(bottom, top, Storey, {}, [&](int side, float width) { Timber(side, width); });
    // Opened inside the leaning frame, which is why the leans add up on the way to the roof.
    const auto above = _kit.At({0, Storey, 0});
    Above(floor + 1, top - Vector2{.15f, .15f});
  }

  void Timber(int side, float width) {
    if (side == 2 && !_house.HasBack) return;
    Lintel(width, 0);
    Lintel(width + Flare * 1.6f, Storey - .2f);
    const int bays = side % 2 == 0 ? 2 : 1;
    const auto coarse = _kit.CutTo(4);
    for (const float end : {-1.f, 1.f}) {
      // The post goes outward by Flare on its way up, along the slanting edge of the wall.
      _kit.Rod({end * width / 2, 0, 0}, {end * (width / 2 + Flare), Storey, 0}, .1f, _beam, 4);
      // Ends with each turn of the loop, so it applies to the brace but not to the next post.
      const auto near = _kit.Shown(Reach::Near);
      _kit.Rod({end * (width / 2 - .1f), .2f, .02f}, {end * (width / 2 - .75f), Storey - .2f, .02f},
               .07f, _beam, 4);
    }
    for (int bay = 0; bay < bays; ++bay) {
      // Two windows stand at .21 of the width on either side of the middle, a single one right in
      // it.
      const float x = bays == 1 ? 0 : (bay - .5f) * width * .42f;
      Window({x, .72f, 0}, {1.15f, 1.25f}, _kit.Roll(-4, 4));
      if (side == 0) Sill({x, .5f, .16f});
    }
    if (side == 0) _kit.Lamp({0, .9f, 1.5f}, Candle, 1.5f, 4.5f);
    if (bays > 1) _kit.Rod({0, .1f, .02f}, {0, Storey - .1f, .02f}, .08f, _beam, 4);
  }

  void Sill(Vector3 at) {
    if (_kit.Roll.OneIn(2)) return;
    const auto near = _kit.Shown(Reach::Near);
    _kit.Box(at, {1.3f, .2f, .3f}, Wood.Darker(.1f));
    for (int i = 0; i < 3; ++i) {
      const Vector3 place = at + Vector3{(i - 1) * .38f, .17f, .02f};
      // The middle pumpkin has a face; of the plain ones beside it the first is orange and the
      // last pale.
      i == 1 ? Pumpkin(_kit, place, .17f, 0, _kit.Roll.Below(Faces))
             : PlainPumpkin(_kit, place, .12f, i ? Paint(0xf4ecd8) : Orange);
    }
  }

  void Hat(Vector2 size) {
    // A little more than half of the longer side, so the brim passes the walls: 7.64 gives about
    // 4.28.
    const float radius = std::max(size.X, size.Y) * .56f;
    WitchHat(_kit, {0, .12f, 0}, radius, _kit.Roll(5.4f, 6.6f),
             {_kit.Roll.OneIn(2) ? 1.5f : -1.5f, _kit.Roll(-.4f, .4f)}, _house.Roof, Orange);
  }

  // Two hollow slopes under a ridge that sags.
  void Gable(Vector2 size) {
    const float half = size.X / 2 + .55f, deep = size.Y / 2 + .6f, height = _kit.Roll(3.2f, 4.1f);
    const float lean = _kit.Roll(.35f, .8f) * (_kit.Roll.OneIn(2) ? 1 : -1);
    // A point on the roof: v runs from the eaves at 0 to the ridge at 1. There the width has
    // shrunk to nothing, so both slopes meet at `lean`. The power of 1.3 hollows the slope, and
    // the square of `end` lifts the ridge by .4 at both ends, which leaves it sagging in the
    // middle.
    const auto at = [=](float side, float z, float v) {
      const float end = z / deep;
      return Vector3{side * half * (1 - v) + lean * v * v,
                     height * std::pow(v, 1.3f) - .1f + end * end * .4f * v, z};
    };
    const int parts = 3;
    for (const float side : {-1.f, 1.f}) {
      for (int part = 0; part < parts; ++part) {
        // `side` also turns the direction in z, because the second slope mirrors the first and
        // would otherwise face inward.
        _kit.Surface(
            2, 4,
            [&](float u, float v) {
              return at(side, side * ((part + u) / parts * 2 - 1) * deep, v);
            },
            _house.Roof, Shingles());
      }
      // The underside: the same slope .14 lower, run the other way in z so that it faces down.
      _kit.Surface(
          3, 2,
          [&](float u, float v) {
            return at(side, side * (1 - 2 * u) * deep, v) - Vector3{0, .14f, 0};
          },
          _house.Roof.Darker(.5f));
      for (const float end : {1.f, -1.f}) {
        if (end > 0 || _house.HasBack)
          _kit.Sweep(
              [&](float t) {
                return at(side, end * deep, t) - Vector3{0, .05f, 0};
              },
              .11f, _beam, 4, 4);
      }
    }
    _kit.Sweep(
        [&](float t) {
          return at(1, (t * 2 - 1) * deep, 1) + Vector3{0, .06f, 0};
        },
        .13f, _house.Roof.Darker(.3f), 4, 4);
    GableWall(at, size, 0);
    if (_house.HasBack) GableWall(at, size, 180);
    Chimney(at(_kit.Roll.OneIn(2) ? 1 : -1, _kit.Roll(-1.6f, 0), .45f));
  }

  void GableWall(const auto& at, Vector2 size, float yaw) {
    const float z = size.Y / 2 - .05f, way = yaw == 0 ? 1 : -1;
    // Both edges follow the roof and meet at the ridge, which closes the wall to a triangle. It
    // hangs .12 lower to stay under the shingles.
    _kit.Surface(
        2, 5,
        [&](float u, float v) {
          const Vector3 left = at(way, way * z, v), right = at(-way, way * z, v);
          return Vector3::Lerp(left, right, u) - Vector3{0, .12f, 0};
        },
        _house.Wall);
    // With side 0 only the lean is left in x, so the window shifts a little with the ridge: a lean
    // of .8 moves it by .072.
    const Vector3 middle = at(0, way * z, .3f);
    const auto there = _kit.At({middle.X, .42f, way * (z + .03f)}, yaw);
    const auto cutOut = _kit.Of(Finish::CutOut);
    _kit.Panel({}, {1.5f, 1.5f}, Pane, MoonWindow());
  }

  void Chimney(Vector3 foot) {
    const Paint brick = 0xa4687c;
    // Sinks the foot by .5, so that no gap opens between the tilted chimney and the slope.
    const auto first = _kit.At(foot - Vector3{0, .5f, 0}, 0, 0, _kit.Roll(-5, 5));
    const auto coarse = _kit.CutTo(4);
    _kit.Box({}, {.75f, 1.7f, .75f}, brick);
    // Starts .04 below the top of the first piece, which hides the joint when the two tilt
    // differently.
    const auto second = _kit.At({0, 1.66f, 0}, 0, 0, _kit.Roll(-9, 9));
    _kit.Box({}, {.66f, .8f, .66f}, brick);
    _kit.Box({0, .74f, 0}, {.9f, .16f, .9f}, brick.Darker(.25f));
    _kit.Drum({0, .88f, 0}, .2f, .3f, Terracotta, 6);
  }

  Kit& _kit;
  const CrookedHouse& _house;
  float _ground;
  Paint _beam;
};

}  // namespace

void CrookedHouse::Build(Kit& kit) const {
  // The seed comes from the foot, so a house looks the same whatever was built before it, and
  // changes when it moves. A foot at -4.5, -30.6 gives "crooked -834". It has to come before the
  // Builder, whose constructor already draws a number.
  const auto seeded =
      kit.Seeded("crooked " + std::to_string(Math::RoundToInt(Foot.X * 97 + Foot.Z * 13)));
  const auto here = kit.At(Foot, Yaw);
  Builder(kit, *this).Build();
}

}  // namespace Zorvan::Studio::Halloween
