// What the presentation shows besides its film: the faces of its speakers, the views from three
// windows, three cities of the future, and how many chose each.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/kit/Brush.h"
#include "studio/kit/ModelMaker.h"
#include "studio/news/Extra.h"
#include "studio/places/Palette.h"
#include "studio/places/PlaceStill.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/treasures/Treasure.h"

namespace Zorvan::Studio::Expo {
namespace {

using namespace Palette;
using namespace Cast;

// Makes the presentation's still pictures, and a model of one speaker, as commissions that write
// into the work they are given. Finished pictures go through here to the presentation's folder as
// PNG, so a name must be unique there. The cities are driven by the table Views: a row yields one
// commission, which photographs its place twice, once behind a painted window and once with people
// in it. The three treasures are small models for the answers, and the last commission paints the
// scale of drops.
void Publish(Work& work, const std::string& name, const Texture& picture) {
  work.Write("Expo/VirtualCPS/" + name + ".png", picture.EncodePng());
}

// --- The speakers.

const Outfit MiraisClothes{{"hair/bob_lilac", "eye/starry_blue", "mouth/cheerful", "tops/jacket"},
                           {"arm_obj"}};

// The list at the end names the same pieces as the outfit, with avatar/ in front, along with the
// body, skin and earring. Whoever changes the clothes has to change it too.
const Commission mirai("expo/presentation/mirai",
                       [](Work& work) {
                         const auto figure = Dressed(MiraisClothes, {}, work, nullptr);
                         figure->Wear("avatar/ear/ch004_drops", "ear_attach_L");
                         figure->Strike(Acting::Standing().Look({0, -6, 4}).Face(Acting::Bright));
                         Publish(work, "mirai", *figure->Photograph({{0, 1.21, .03}, .4, 10}));
                       },
                       {"ch004_bdy_001", "avatar/skin/ch004_skn_001", "avatar/hair/bob_lilac",
                        "avatar/eye/starry_blue", "avatar/mouth/cheerful", "avatar/tops/jacket",
                        "avatar/ear/ch004_drops"});

const Commission shizuku("expo/presentation/shizuku", [](Work& work) {
  Kit kit(work.Roll);
  {
    // The inner braces limit the finer cut and the swaying to the drawing of the figure. What was
    // drawn stays in the kit and is used twice, for the model and for the portrait.
    const auto fine = kit.CutTo(3);
    const auto swaying = kit.Swaying(.12f);
    Shizuku(kit, {}, 0, .8f);
  }
  work.Write("Expo/npc/shizuku.glb", WriteGlb(MakeModel(kit)));
  work.Write("Expo/NPC/shizuku.thing",
             "root model=npc/shizuku.glb\nNPCAvatarBounds size=1,1.5,1\n"
             "VirtualCpsCameraTarget targetTag=CPS_SHIZUKU\n");
  Publish(work, "shizuku",
          *Portrait(kit, {.Width = 256,
                          .Height = 256,
                          .Eye = {-.5f, .95f, 3},
                          .Target = {0, .72f, 0},
                          .FieldOfView = 28,
                          .Samples = 3}));
});

// --- The cities.

struct CityView {
  std::string Name, Bundle, Place;
  Vector3 Eye, Target;
  std::vector<Extra> Extras;

  std::vector<std::string> After() const {
    std::vector<std::string> works{"places/" + Place};
    for (const Extra& extra : Extras) std::ranges::copy(extra.Sources(), back_inserter(works));
    // Sorting comes first because unique only drops equal neighbours. If both extras need the same
    // source, it is listed once.
    std::ranges::sort(works);
    works.erase(std::ranges::unique(works).begin(), works.end());
    return works;
  }
};

// Name ends up in the commission's name and in both picture files, window_ and city_. It must
// therefore differ from row to row and from the other commissions under expo/presentation.
const CityView Views[] = {
    {"sea",
     ".films",
     "expo_deep",
     {-.4f, .5f, -9.4f},
     {0, .9f, 0},
     {{Kai, {-1.3f, -1.25f, -4}, 150, "wave", 1.35f}, {Mio, {.9f, -1.1f, -4.2f}, 200, "peace", 1}}},
    {"garden",
     "Conservatory",
     "conservatory",
     {-.6f, 1.4f, -10.4f},
     {0, 2.2f, 0},
     {{Yuna, {-1.2f, 0, -6.6f}, 160, "wave", 1.35f}, {Sora, {.9f, 0, -6.8f}, 195, "peace", 1}}},
    {"sky",
     ".films",
     "expo_clouds",
     {-7.2f, 4.2f, -3.2f},
     {-8.9f, 4.3f, 5},
     {{Nana, {-9.8f, 2.72f, 2.8f}, 165, "wave", 1.35f},
      {Riku, {-8.1f, 2.72f, 2.6f}, 190, "cheer_loop", .26f}}}};

// As one sees it in the morning, past the flowers on the sill.
void Frame(Painter& painter, int width, int height) {
  Brush brush(painter);
  const auto w = static_cast<float>(width), h = static_cast<float>(height);
  brush.Frame(0, 0, w, h, White, 34);
  // Shifted by 9, half of its width of 18, so that the upright bar is centred. Coordinates are in
  // pixels, with y growing downwards.
  brush.Box(w / 2 - 9, 0, 18, h, White);
  brush.Box(0, h * .42f, w, 18, White);
  brush.Box(0, h - 74, w, 74, 0xf4e4d0);
  brush.Box(0, h - 78, w, 10, 0xe0c4a4);
  for (const float side : {0, 1}) {
    const Paint cloth = Paint(0xff9cb4).Faded(.94f);
    // The direction in flips for the right curtain, so one outline serves both sides. At a width
    // of 564 the right one reaches in to 414 at the top and 468 at half height.
    const float edge = side * w, in = side > 0 ? -1 : 1;
    brush.Shape({{edge, 0}, {edge + in * 150, 0}, {edge + in * 96, h * .5f}, {edge, h * .66f}},
                cloth);
    brush.Line({{edge + in * 58, 0}, {edge + in * 30, h * .58f}}, Paint(White).Faded(.35f), 9);
  }
  const float x = w * .73f, y = h - 78;
  for (const float turn : {-32, 0, 32}) {
    // The outer flowers lean 32 degrees to either side and end a little lower than the middle one:
    // at a height of 620 their centres are at about 415, the middle one at 406.
    const Vector2 top{x + Sin(turn) * 84, y - 74 - Cos(turn) * 62};
    brush.Line({{x, y - 50}, top}, 0x4ca868, 8);
    for (int petal = 0; petal < 5; ++petal)
      brush.Dot(top.X + Sin(petal * 72) * 17, top.Y + Cos(petal * 72) * 17, 14,
                turn == 0 ? 0xffc840 : 0xff7c98);
    brush.Dot(top.X, top.Y, 12, 0xfff4d0);
  }
  // The pot is painted after the stems, so it covers their lower ends.
  brush.Shape({{x - 46, y - 60}, {x + 46, y - 60}, {x + 32, y + 8}, {x - 32, y + 8}}, 0xe0805c);
  brush.Box(x - 54, y - 72, 108, 22, 0xec9470, 6);
}

const std::vector<Commission> cities = [] {
  std::vector<Commission> works;
  for (const CityView& view : Views) {
    // Capturing the row by reference is sound because Views lives as long as the program, whereas
    // the commission runs long after this loop.
    const auto make = [&view](Work& work) {
      constexpr int width = 564, height = 620;
      PlaceStill still(work, view.Bundle, view.Place, "day");
      // Taken before the extras enter, so the window shows the place without them. It looks from
      // .5 higher, aims 1.4 higher and sees a wider angle than the city picture, which shows more
      // sky above the sill.
      const auto window = still.Take({.Width = width,
                                      .Height = height,
                                      .Eye = view.Eye + Vector3{0, .5f, 0},
                                      .Target = view.Target.WithY(view.Target.Y + 1.4f),
                                      .FieldOfView = 64});
      Painter painter(width, height);
      painter.Draw(*window, {0, 0, width, height});
      Frame(painter, width, height);
      Publish(work, "window_" + view.Name, *painter.ToTexture());
      for (const Extra& extra : view.Extras) extra.Enter(work);
      Publish(work, "city_" + view.Name,
              *still.Take({.Width = 1200,
                           .Height = 675,
                           .Eye = view.Eye,
                           .Target = view.Target,
                           .FieldOfView = 44}));
    };
    works.push_back(Commission("expo/presentation/" + view.Name, make, view.After()));
  }
  return works;
}();

// --- The answers.

void Plate(Kit& kit, Paint paint) {
  // The top is at y = 0, so what is put on it can stand at 0. The rest hangs .1 below.
  kit.Lathe({}, {{.5f, -.1f}, {.56f, -.05f}, {.56f, 0}, {0, 0}}, paint, 32);
}

void Cottage(Kit& kit, Vector3 foot, Paint roof) {
  const auto here = kit.At(foot, -18);
  kit.Box({}, {.36f, .26f, .3f}, Cream, .02f);
  kit.Box({0, 0, .14f}, {.09f, .16f, .04f}, DarkWood, .01f);
  // At a fifth of its size the roof starts at 1.3 * .2 = .26, exactly on the walls, and measures
  // .4 by .34 over walls of .36 by .3. That leaves eaves of .02 all round.
  const auto small = kit.Scaled(.2f);
  GabledRoof(kit, {0, 1.3f, 0}, {2, 1.7f}, 1, roof, Cream);
}

const Treasure futureSea("future/sea", [](Kit& kit) {
  Plate(kit, Aqua);
  Cottage(kit, {-.08f, 0, -.05f}, Coral);
  for (int i = 0; i < 5; ++i) {
    // The move comes before the scale, so the ring of radius .44 keeps its size and only the fish
    // shrink. Their heights cycle through .34, .54 and .74.
    const auto small = kit.At(Toward(i * 72 + 20, .44f).WithY(.34f + i % 3 * .2f));
    const auto scaled = kit.Scaled(.42f);
    Fish(kit, {}, i * 72 + 110, Candy(i));
  }
  for (int i = 0; i < 9; ++i)
    kit.Ball({.3f + Sin(i * 80) * .08f, .2f + i * .09f, .24f}, .018f + i % 3 * .012f,
             Paint(0xc8f4ff, .6f), 8);
});

const Treasure futureGarden("future/garden", [](Kit& kit) {
  Plate(kit, Leaf);
  Cottage(kit, {-.1f, 0, .05f}, Leaf.Darker(.2f));
  // Declared after the cottage, which keeps its size. From here positions shrink too: x = 1.9
  // becomes about .3, so both trees stand within the plate's radius of .56.
  const auto small = kit.Scaled(.16f);
  CherryTree(kit, {1.9f, 0, -.9f}, 1);
  Tree(kit, {-2.4f, 0, -1.2f}, .8f);
});

const Treasure futureSky("future/sky", [](Kit& kit) {
  for (int i = 0; i < 8; ++i)
    kit.Egg(Toward(i * 45, .34f).WithY(-.1f), {.24f, .15f, .22f}, White.Glowing(.25f), 14);
  // The middle cloud closes the hole in the ring of eight and reaches y = .04, so the cottage at
  // .03 is bedded in it. No plate is needed here.
  kit.Egg({0, -.08f, 0}, {.4f, .12f, .36f}, White.Glowing(.25f), 14);
  Cottage(kit, {-.12f, .03f, .08f}, Orchid);
  const auto small = kit.Scaled(.1f);
  Balloon(kit, {3, 3.6f, -1}, Coral, Cream);
});

// Nine drops, of which as many are full as the share is large.
const Commission levels("expo/presentation/levels", [](Work& work) {
  constexpr int most = 9, width = 900, height = 130;
  // Starts at 1, so there is no picture for an empty scale.
  for (int level = 1; level <= most; ++level) {
    Painter painter(width, height);
    Brush brush(painter);
    for (int i = 0; i < most; ++i) {
      const float x = 50 + i * 100.f, y = 80;
      // A drop's colour depends on its place and not on the level, so it stays the same from
      // picture to picture. The 8 is one less than the number of drops and must follow it, so that
      // the last becomes pure Orchid. At level 3 the drops at x = 50, 150 and 250 are coloured and
      // the rest grey.
      const Paint paint = i < level ? Aqua.Mixed(Orchid, i / 8.f) : Paint(0xe8e4f0);
      brush.Shape({{x, 6}, {x + 30, y - 22}, {x, y}, {x - 30, y - 22}}, paint);
      brush.Dot(x, y, 37, paint);
      if (i < level) brush.Oval(x - 13, y - 6, 7, 13, Paint(White).Faded(.65f), 24);
    }
    Publish(work, "pictRank" + std::to_string(level), *painter.ToTexture());
  }
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
