/*
 * Builds rows of houses with shops on the ground floor. HouseRow gives each house an equal share
 * of the line and its own random seed, and a Builder then makes the body, the street front, the
 * two sides, the back and the roof. Each wall is drawn as if it lay on z = 0 and looked towards
 * +z, in a frame turned to its side, so the same methods serve all around. The style picks
 * windows, trim and roof, and the dice pick the rest, so the order of the calls matters to the
 * result.
 */
#include "studio/places/parts/Houses.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/parts/ShopFront.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio {

using namespace Palette;
using enum HouseStyle;

namespace {

constexpr float Storey = 2.7f;
constexpr Paint Plaster = 0xfaf4ec, Pane{0xffffff, .8f};

// The front lies on z = 0.
class Builder {
 public:
  // Keeps references to the kit and the house, so both have to outlive it. The trim may already
  // roll the dice, which is why the seed has to be set before a Builder is made.
  Builder(Kit& kit, const House& house, float width)
      : _kit(kit),
        _house(house),
        _width(width),
        _height(ShopHeight + house.Floors * Storey),
        _trim(house.Style == Old                              ? DarkWood
              : house.Style == Townhouse || kit.Roll.OneIn(2) ? Plaster
                                                              : house.Wall.Darker(.55f)) {}

  void Build() {
    Body();
    Front(_house.Shop, _width);
    for (const float side : {1, -1}) {
      // Seen from the street, left is +x, so side 1 takes the shop on the left. A null pointer
      // means no shop there, and a plain wall instead.
      const auto turned = _kit.At({side * _width / 2, 0, -HouseDepth / 2}, side * 90);
      const Shop* shop = side > 0 ? _house.Left : _house.Right;
      shop ? Front(*shop, HouseDepth) : SideWall();
    }
    {
      const auto back = _kit.At({0, 0, -HouseDepth}, 180);
      SideWall();
    }
    // The roofs are measured from here, the middle of the house at the top of its walls.
    const auto top = _kit.At({0, _height, -HouseDepth / 2});
    if (_house.Style == Flats || _house.Style == Offices) return FlatRoof();
    PitchedRoof();
  }

 private:
  void Body() {
    const auto coarse = _kit.CutTo(3);
    const float left = _house.Left ? ShopRecess : 0, right = _house.Right ? ShopRecess : 0;
    _kit.Block({0, 0, -HouseDepth / 2}, {_width + left + right, _height, HouseDepth + .5f});
    // The ground floor is set back behind every shop front. With a shop only on the left, the box
    // is narrower by ShopRecess and moves half of that towards -x, so its right side stays in
    // place.
    _kit.Box({(right - left) / 2, 0, -(HouseDepth + ShopRecess) / 2},
             {_width - left - right - .02f, 2.6, HouseDepth - ShopRecess}, _house.Wall);
    // The .02 keeps this box 1 cm inside the walls' planes, clear of what is drawn on them.
    _kit.Box({0, 2.6, -HouseDepth / 2}, {_width - .02f, _height - 2.6f, HouseDepth - .02f},
             _house.Wall);
  }

  void Front(const Shop& shop, float width) {
    ShopFront(_kit, shop, width, _trim, _house.Style == Old);
    const bool isPlastered = _house.Style == Old || _house.Style == Cottage;
    _kit.Tiled({width / 2, ShopHeight, .01}, {-width, 0, 0}, {0, _height - ShopHeight, 0}, 2.5f,
               _house.Wall, isPlastered ? Picture{} : Patterns::Bricks());
    // A width of 7 gives 3 bays of about 2.07, with .4 left at either end. Below 2.1 there are no
    // bays and so no windows.
    const float bays = std::floor(width / 2.1f), bay = (width - .8f) / bays;
    for (int floor = 0; floor < _house.Floors; ++floor) {
      const auto level = _kit.At({0, ShopHeight + floor * Storey, 0});
      const auto coarse = _kit.CutTo(3);
      _kit.Box({0, Storey - .2f, .05}, {width + .06f, .2, .24}, _trim);
      if (_house.Style == Flats) Balcony(width - 1.2f);
      // Starts at a half to hit the middles: with 3 bays the windows are at -1, 0 and 1 times
      // `bay`.
      for (float i = .5f; i < bays; ++i) {
        const auto here = _kit.At({(i - bays / 2) * bay, 0, 0});
        Window(bay);
      }
    }
    TallSign(_kit, {width / 2 - .3f, 4.15, 0}, _house.Floors > 1 ? .85f : .62f, shop);
    const auto near = _kit.Shown(Reach::Near);
    _kit.Rod({.14f - width / 2, ShopHeight, .1}, {.14f - width / 2, _height, .1}, .05f, 0xc8c4d0,
             4);
  }

  void Balcony(float width) {
    _kit.Box({0, .05, .4}, {width, .4, .8}, Plaster);
    const auto cutOut = _kit.Of(Finish::CutOut);
    _kit.Tiled({width / 2, .45, .77}, {-width, 0, 0}, {0, .6, 0}, 1, _trim, Patterns::Rails());
    // One balcony in three stays bare; the others have a plant with strands that hang down before
    // the parapet.
    if (_kit.Roll.OneIn(3)) return;
    const float x = _kit.Roll(-.3f, .3f) * width;
    _kit.Foliage({x, .85, .65}, {.7, .3, .22}, 0x3c8c54, 0xa4d860, 8, Greenery::Leaves());
    _kit.Panel({x, -.5, .83}, {.9, 1.4}, 0x74b858, Greenery::Strands());
  }

  void Window(float bay) {
    if (_house.Style == Townhouse) return ArchedWindow();
    const Vector2 size = _house.Style == Offices ? Vector2{bay - .1f, 1.5}
                         : _house.Style == Flats ? Vector2{bay * .68f, 1.65}
                                                 : Vector2{bay * .58f, 1.35};
    const Paint frame = _house.Style == Cottage ? White : _trim;
    // The frame shows .08 around the pane, which lies 2 cm before it.
    _kit.Panel({0, .62, .03}, size + Vector2{.16, .16}, frame);
    _kit.Panel({0, .7, .05}, size, Pane, _house.Style == Old ? Windows::Lattice() : AnyPane());
    if (_house.Style == Old) {
      _kit.Box({bay / 2, 0, .03}, {.14, Storey, .12}, _trim);
      // Fills the bay from the floor of the storey up to the window frame at .62.
      _kit.Panel({0, 0, .03}, {bay, .62}, Wood.Darker(.3f), Patterns::Slats());
    }
    if (_house.Style == Cottage) ShuttersAndFlowers(size);
    if (_house.Style == Flats && _kit.Roll.OneIn(3)) {
      const auto near = _kit.Shown(Reach::Near);
      _kit.Box({bay / 2 - .2f, 1.9, .2}, {.7, .5, .3}, 0xf0f0f0);
      _kit.Panel({bay / 2 - .2f, 1.9, .36}, {.7, .5}, White, Signs::Cooler());
    }
  }

  void ShuttersAndFlowers(Vector2 size) {
    for (const float side : {-1, 1}) {
      // The shutters overlap the frame by 1 cm and lie before it, so no wall shows between them.
      _kit.Panel({side * (size.X / 2 + .22f), .66, .06}, {.3, size.Y + .08f},
                 _house.Shop.Colour.Lighter(.25f), Patterns::Slats());
      // Reaches down to .56, into the box below, whose top is at .64. Each side rolls its own
      // colour.
      _kit.Foliage({side * .28f, .72, .25}, {.32, .16, .16}, 0x4c9c54, Candy(_kit.Roll.Below(5)), 6,
                   Greenery::Blossom());
    }
    _kit.Box({0, .42, .17}, {size.X, .22, .3}, Wood);
  }

  void ArchedWindow() {
    _kit.Box({0, .4, .08}, {1.2, .1, .22}, _trim);
    const auto cutOut = _kit.Of(Finish::CutOut);
    _kit.Panel({0, .5, .04}, {1, 1.8}, Pane, Windows::Arched());
    _kit.Panel({0, .5, .18}, {1.1, .45}, Iron, Patterns::Rails());
  }

  void SideWall() {
    for (int floor = 0; floor < _house.Floors; ++floor) {
      // The windows reach 2.5 to either side. The back wall uses them too, so a house has to be at
      // least 5 wide.
      for (const float x : {-1.9f, 1.9f}) {
        _kit.Panel({x, ShopHeight + .8f + floor * Storey, .02}, {1.2, 1.25}, Pane,
                   _house.Style == Old ? Windows::Lattice() : AnyPane());
      }
    }
  }

  void PitchedRoof() {
    const Paint tiles =
        _house.Style == Old ? Slate : _kit.Roll.Of<Paint>({0xe8705c, 0x4cb0a8, 0x6c84d4});
    if (_house.Style != Cottage) {
      // Its eaves reach over the neighbours', which may have other tiles.
      const float lift = _house.Style == Townhouse ? .06f : 0;
      GabledRoof(_kit, {0, lift, 0}, {_width, HouseDepth}, 2.1f, tiles, _house.Wall);
      if (_house.Style == Townhouse) _kit.Box({_width / 4, 1, 1}, {.7, 2, .7}, Terracotta);
      return;
    }
    // The round window in the gable comes before the turn below, while +z is still the street.
    _kit.Egg({0, 1, HouseDepth / 2}, {.5, .5, .06}, White, 12);
    _kit.Egg({0, 1, HouseDepth / 2 + .03f}, {.38, .38, .06}, {0xffe0a0, .8f}, 12);
    // Turns the ridge so that a gable faces the street. From here on x and z change places, which
    // is why the depth comes first in the sizes.
    const auto gableFirst = _kit.At({}, 90);
    GabledRoof(_kit, {}, {HouseDepth, _width - .6f}, 2.5f, tiles, _house.Wall);
    _kit.Box({}, {HouseDepth, .12, _width}, _trim);
  }

  void FlatRoof() {
    const auto coarse = _kit.CutTo(4);
    const float front = HouseDepth / 2;
    _kit.Box({}, {_width + .3f, .45, HouseDepth + .3f}, _trim);
    _kit.Mat({0, .47, 0}, {_width - .4f, HouseDepth - .4f}, _house.Wall.Mixed(0xa8b0c8, .6f));
    _kit.Box({-_width / 5, .45, -1}, {2.4, 2.2, 3}, _house.Wall);
    // Offices carry a billboard on two legs and are done; the tank and the aerial below are for
    // flats.
    if (_house.Style == Offices) {
      _kit.Box({0, 1.1, front - .5f}, {4.7, 3.2, .2}, White);
      _kit.Panel({0, 1.2, front - .38f}, {4.5, 3}, Backlit,
                 Signs::Poster(_kit.Roll.Below(Signs::Posters)));
      for (const float x : {-1.8f, 1.8f})
        _kit.Rod({x, 0, front - .6f}, {x, 1.2, front - .6f}, .07f, Iron, 4);
      return;
    }
    _kit.Lathe({_width / 4, .45, 1.7}, {{.5, 0}, {.5, .8}, {.95, .8}, {.95, 2.3}, {0, 2.7}},
               0xe8ecf0);
    _kit.Rod({-_width / 4, 0, 2}, {-_width / 4, 4.5, 2}, .03f, Iron, 3);
    _kit.Rod({-_width / 4 - .6f, 4, 2}, {-_width / 4 + .6f, 4, 2}, .025f, Iron, 3);
  }

  // Rolls anew at every call, so windows side by side may differ.
  Picture AnyPane() { return Windows::Pane(_kit.Roll.Below(Windows::Kinds)); }

  Kit& _kit;
  const House& _house;
  float _width;
  float _height;
  Paint _trim;
};

}  // namespace

void HouseRow(Kit& kit, std::string_view name, Vector3 left, Vector3 right,
              const std::vector<House>& houses) {
  const float count = houses.size();
  for (float i = 0; i < count; ++i) {
    const House& house = houses[i];
    // The seed comes from the names and not from the position, so a house keeps its look when
    // others are added to the row or moved. Two shops of the same name in one row roll alike.
    const auto seeded = kit.Seeded(std::string(name) + house.Shop.NameEn);
    // The middle of the house's share: the first of four is at an eighth of the way.
    const auto here = kit.At(Vector3::Lerp(left, right, (i + .5f) / count), YawAlong(left, right));
    Builder(kit, house, Vector3::Distance(left, right) / count).Build();
  }
}

}  // namespace Zorvan::Studio
