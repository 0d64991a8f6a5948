// What changes in the plaza from week to week: the poster on the roof, and what floats above the
// fountain. masterAreaPromos says when.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/kit/Brush.h"
#include "studio/kit/ModelMaker.h"
#include "studio/news/Extra.h"
#include "studio/places/Palette.h"
#include "studio/places/PlaceStill.h"
#include "studio/places/parts/Lights.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;
using namespace Cast;

constexpr int Width = 1280, Height = 720;

// Filled by position below, so the order of the fields matters. The texts are plain pointers that
// the commissions keep until they run, so they must be literals or live as long.
struct Placard {
  const char* Name;
  const char* Title;
  const char* Line;
  const char* English;
  Paint Tone;
  const char* Bundle;
  const char* Place;
  const char* Hour;
  Vector3 Eye, Target;
  std::vector<Extra> People;
};

// Photographs a place with its people and letters the photo. The people enter before Take, because
// the picture shows what is there at that moment; the drawing then goes from back to front: photo,
// fade, stars, words, frame.
void Print(const Placard& placard, Work& work) {
  PlaceStill still(work, placard.Bundle, placard.Place, placard.Hour);
  for (const Extra& person : placard.People) person.Enter(work);
  const auto photo = still.Take({.Width = Width,
                                 .Height = Height,
                                 .Eye = placard.Eye,
                                 .Target = placard.Target,
                                 .FieldOfView = 40});
  Painter painter(Width, Height);
  painter.Draw(*photo, Rect(0, 0, Width, Height));
  Brush brush(painter, work.Roll);
  // Tints the lower part behind the words, from nothing at y = 330. It ends at 730, ten past the
  // edge, so no bare strip is left below.
  brush.Fade(0, 330, Width, 400, placard.Tone.Faded(0), placard.Tone.Faded(.94f));
  for (int i = 0; i < 26; ++i) {
    brush.Star(brush.Roll(0, Width), brush.Roll(380, Height), brush.Roll(3, 11), White.Faded(.35f));
  }
  brush.Text(placard.Title, Width / 2, 500, 118, White, 1160);
  brush.Text(placard.Line, Width / 2, 596, 44, 0xfff0c8, 1160);
  brush.Text(placard.English, Width / 2, 656, 32, White, 1160);
  brush.Frame(14, 14, Width - 28, Height - 28, White.Faded(.85f), 6, 18);
  // Both files share this key: gallery gives Promo/promo/gallery_map.png, which the data names as
  // @promo/gallery_map, without bundle or ending.
  const std::string key = std::string("promo/") + placard.Name;
  work.Write("Promo/" + key + "_map.png", painter.ToTexture()->EncodePng());
  work.Write("Promo/" + key + ".data",
             "material shader=Unlit _Glow=0.25 _MainTex=@" + key + "_map\n");
}

// Names what has to be finished first: the place and the sources of each person in the picture.
// Without people, as for lanterns, only the place remains.
Commission Printed(const Placard& placard) {
  std::vector<std::string> after{std::string("places/") + placard.Place};
  for (const Extra& person : placard.People) {
    for (const std::string& source : person.Sources()) after.push_back(source);
  }
  // The placard is captured by value, because the argument is a temporary that is gone when the
  // commission runs.
  return {std::string("promo/") + placard.Name, [placard](Work& work) { Print(placard, work); },
          after};
}

const Commission placards[] = {
    Printed({"gallery",
             "街を描く展",
             "水辺の美術館で開催中",
             "THE CITY IN PICTURES  ·  WATERSIDE GALLERY",
             0x1c3468,
             "Plaza",
             "plaza",
             "dusk",
             {-4.8f, 2.2f, -1.8f},
             {1.5f, 3.2f, 13},
             {{Yuna, {-.4f, 0, 3.6f}, 200, "idle", 1}}}),
    Printed({"flowers",
             "花めぐり週間",
             "温室の藤が見ごろです",
             "THE WISTERIA IS IN BLOOM",
             0x6c2c70,
             "Conservatory",
             "conservatory",
             "day",
             {1.8f, 1.6f, -4.6f},
             {-1.2f, 1.8f, 5},
             {{Mio, {-.9f, 0, -1}, 190, "peace", .6f}}}),
    Printed({"lanterns",
             "灯りの週",
             "水辺に千の灯りが流れます",
             "A THOUSAND LANTERNS ON THE RIVER",
             0x702818,
             "Riverside",
             "riverside",
             "night",
             {-1, 1.9f, 88},
             {.4f, 2.6f, 103},
             {}}),
    Printed({"music",
             "音楽の週",
             "街のどこかで、いつも誰かが歌っている",
             "SOMEBODY IS ALWAYS SINGING",
             0x58186c,
             "Riverside",
             "riverside",
             "dusk",
             {-2.5f, 2.6f, 110},
             {12, 3.6f, 109},
             {{Nana, {5.4f, 0, 108.3f}, 262, "dance_loop", .4f},
              {Kai, {5.8f, 0, 110.4f}, 275, "clap", .3f}}}),
    Printed({"stars",
             "星見の週",
             "星見の丘は、見わたすかぎりの星空です",
             "COUNT THE STARS ON STARGAZER HILL",
             0x14186c,
             "Hill",
             "hill",
             "night",
             {-1, 3.2f, -.5f},
             {.6f, 5, 14},
             {{Sora, {1, 2, 6.4f}, 200, "wave", .5f}}}),
};

// With an empty life only the model is written, as for the billboard; otherwise a thing file also
// sets it at 0,8,15 and ends with that text.
void Write(Work& work, const std::string& name, const Kit& kit, const std::string& life = {}) {
  work.Write("Promo/promo/" + name + ".glb", WriteGlb(MakeModel(kit)));
  if (!life.empty())
    work.Write("Promo/promo/" + name + ".thing",
               "root model=promo/" + name + ".glb at=0,8,15\n" + life);
}

// Stands on a roof; the screen hangs in front of it.
const Commission billboard("promo/billboard", [](Work& work) {
  Kit kit(work.Roll);
  for (const float x : {-2.4f, 0.f, 2.4f}) {
    kit.Box({x, -1.6f, -.1f}, {.14f, 5.1f, .14f}, Iron);
    kit.Rod({x, -1.5f, -1.6f}, {x, 2.2f, -.15f}, .05f, Iron);
  }
  kit.Box({0, -.16f, 0}, {6.2f, 3.6f, .16f}, Violet, .06f);
  kit.Box({0, -.34f, .3f}, {6.2f, .12f, .8f}, Iron, .02f);
  // Five lamps, from -2.6 to 2.6; the bound of 2.7 leaves room for rounding in the sum.
  for (float x = -2.6f; x < 2.7f; x += 1.3f) {
    kit.Sweep(
        [=](float t) {
          return Vector3{x, 3.44f + Sin(t * 180) * .3f, t * .8f};
        },
        .03f, Iron, 6, 4);
    kit.Lathe({x, 3.36f, .8f}, {{.2f, 0}, {.06f, .16f}, {0, .18f}}, Gold.Glowing(.6f), 10);
  }
  Crescent(kit, {0, 3.95f, 0}, .4f, Gold.Glowing(1));
  Write(work, "billboard", kit);
});

// Above the fountain, where everybody sees it.
constexpr char Afloat[] = "Afloat height=0.5 seconds=7 turnSeconds=70\n";

// From the middle upwards, notched at its tip and cupped; both of its sides show.
void Petal(Kit& kit, float length, Paint deep, Paint pale) {
  // Two sheets, .024 apart. Changing the sign of across mirrors the order of the points, so the
  // sheets face opposite ways.
  for (const float side : {1, -1}) {
    const auto at = [=](float u, float v) {
      // across runs from -1 to 1. The notch is 1 on the middle line and gone a quarter of the way
      // to the edge, so the tip reaches .9 of the length in the middle and about 1.03 beside it.
      const float across = side * (2 * u - 1), notch = std::max(0.f, 1 - std::abs(across) * 4);
      // The angle stays between 9 and 130 degrees, where the sine is positive; pow with a
      // fractional exponent has no real result for a negative base. The petal is widest near v =
      // .67.
      const float wide = .4f * length * std::pow(Sin(9 + v * 121), 1.25f);
      return Vector3{across * wide, v * length * (1.05f - .15f * notch - .34f * across * across * v),
                     .34f * v * v * length + .12f * across * across * length + side * .012f};
    };
    int index = 0;
    for (Point& point : kit.Surface(12, 8, at, pale.Glowing(.85f))) {
      // Twelve columns have 13 points to a row, so index / 13 is the row, in whole numbers, and /
      // 8.f makes it v. These numbers follow the Surface call and must change with it. Columns 0,
      // 3, 6, 9 and 12 are the darker veins.
      const float v = index / 13 / 8.f, vein = index % 13 % 3 == 0 ? .12f : 0;
      point.Tint = Color::Lerp(deep.Tint, pale.Tint, std::clamp(v * 1.5f - .1f - vein, 0.f, 1.f));
      ++index;
    }
  }
}

const Commission blossom("promo/blossom", [](Work& work) {
  Kit kit(work.Roll);
  const auto flower = [&](float length, Paint deep, Paint pale) {
    for (float turn = 0; turn < 360; turn += 72) {
      const auto petal = kit.At({}, 0, 0, turn);
      Petal(kit, length, deep, pale);
    }
    kit.Egg({0, 0, length * .05f}, Vector3{.16f, .16f, .09f} * length, Gold.Glowing(.7f), 12);
    // Ten stamens, beginning at 18 so that none lies on the middle line of a petal, which are at
    // multiples of 72.
    for (float turn = 18; turn < 360; turn += 36) {
      const auto turned = kit.At({}, 0, 0, turn);
      const Vector3 tip = Vector3{0, .36f, .3f} * length;
      kit.Rod({0, .06f * length, .1f * length}, tip, .01f * length, Paint(0xff78a8).Glowing(.7f), 4);
      kit.Ball(tip, .035f * length, Bulb, 6);
    }
  };
  flower(1.9f, 0xf0488c, 0xffd4e4);
  for (const auto& [at, length, tilt] : {std::tuple(Vector3{-2.1f, -1.3f, .3f}, .8f, 16.f),
                                         {Vector3{2.2f, -.9f, .2f}, .66f, -12.f},
                                         {Vector3{1.5f, 2, -.2f}, .5f, 8.f}}) {
    const auto beside = kit.At(at, 0, 0, tilt);
    flower(length, 0xff78b0, 0xfff0f4);
  }
  for (const float x : {-.5f, 0.f, .5f}) {
    kit.Sweep(
        [=](float t) {
          // Begins at -1.6 and ends at -4.2; x * 200 shifts the waves so the three ribbons do not
          // swing as one.
          return Vector3{x + Sin(t * 500 + x * 200) * .18f, -1.6f - t * 2.6f, 0};
        },
        .05f,
        Candy(x > 0   ? 1
              : x < 0 ? 3
                      : 0)
            .Glowing(.7f),
        18, 5);
  }
  Write(work, "blossom", kit, Afloat);
});

const Commission lanternFish("promo/lantern_fish", [](Work& work) {
  Kit kit(work.Roll);
  const Paint paper = Paint(0xff8c48).Glowing(.8f);
  // v goes from the nose at z = 2.5 to the tail at -2.5. The angle of 3 to 179 degrees keeps the
  // base of pow positive, and the .04 makes the ends small rings rather than points.
  const auto at = [](float u, float v) {
    const float wide = std::pow(Sin(v * 176 + 3), .7f) * .95f * (1 - v * .35f) + .04f;
    return Vector3{Sin(u * -360) * wide * .8f, Cos(u * 360) * wide, (.5f - v) * 5};
  };
  kit.Surface(20, 16, at, paper);
  for (float v = .12f; v < .95f; v += .11f) {
    // Reuses the body's own curve, so the ribs follow a changed shape; the factor lifts them just
    // off the paper.
    kit.Sweep([=](float t) { return at(t, v) * 1.005f; }, .016f, Paint(0xffd080).Glowing(.7f), 24,
              4);
  }
  kit.Egg({0, 0, 2.46f}, {.14f, .17f, .04f}, 0xc85030, 10);
  for (const float side : {-1, 1}) {
    kit.Ball({side * .42f, .26f, 1.68f}, .2f, White.Glowing(.9f), 12);
    kit.Ball({side * .52f, .27f, 1.76f}, .12f, Ink, 10);
    const auto fin = kit.At({side * .66f, -.3f, .7f}, side * 24, 0, side * 60);
    kit.Egg({0, -.5f, 0}, {.08f, .62f, .36f}, Paint(0xffc860).Glowing(.7f), 10);
  }
  for (const float tilt : {-34.f, 34.f}) {
    const auto tail = kit.At({0, 0, -2.4f}, 0, tilt);
    kit.Egg({0, 0, -.6f}, {.08f, .36f, .8f}, Paint(0xffc860).Glowing(.7f), 10);
  }
  for (float z = -1; z < 1.2f; z += 1) PaperLantern(kit, {0, -1.1f, z}, 0xffd088, 1.3f);
  Write(work, "lantern_fish", kit, Afloat);
});

const Commission notes("promo/notes", [](Work& work) {
  Kit kit(work.Roll);
  const auto note = [&](Vector3 foot, Paint paint, bool isDouble) {
    const auto here = kit.At(foot, 0, 0, kit.Roll(-10, 10));
    for (const float x : isDouble ? std::vector<float>{0, 1.2f} : std::vector<float>{0}) {
      kit.Egg({x, 0, 0}, {.46f, .34f, .24f}, paint.Glowing(.6f), 14);
      kit.Rod({x + .4f, .08f, 0}, {x + .4f, 2, 0}, .08f, paint.Glowing(.6f), 8);
    }
    // Stems at .4 and 1.6 put the beam's middle at 1, and 1.2 plus two stem radii of .08 gives its
    // width of 1.36.
    if (isDouble) return kit.Box({1, 1.8f, 0}, {1.36f, .3f, .16f}, paint.Glowing(.6f), .05f);
    kit.Sweep(
        [](float t) {
          // At t = 0 this is {.4, 2}, the top of the stem, so the flag grows out of it.
          return Vector3{.4f + Sin(t * 110) * .55f, 2 - t * t * 1.1f, 0};
        },
        .09f, paint.Glowing(.6f), 8, 6);
  };
  note({-2.2f, .3f, 0}, 0xff6ca8, false);
  note({-.4f, -.7f, .3f}, 0x60d8f0, true);
  note({1.9f, .6f, -.2f}, 0xffd060, false);
  for (int i = 0; i < 9; ++i)
    PlumpStar(kit, {kit.Roll(-3, 3), kit.Roll(-1.4f, 2.6f), kit.Roll(-.8f, .8f)}, .16f, Bulb);
  Write(work, "notes", kit, Afloat);
});

const Commission moonWhale("promo/moon_whale", [](Work& work) {
  Kit kit(work.Roll);
  const auto body = [](float u, float v) {
    // Two curves that meet at 1 where v = .4: a blunt nose and a long taper to .1 at the tail. The
    // 1e-4 keeps the root's argument above zero at the nose.
    const float wide = v < .4f ? std::sqrt(Sin(v / .4f * 90 + 1e-4f))
                               : .1f + .9f * std::pow(Cos((v - .4f) / .6f * 90), 1.2f);
    // Bends the rear half upwards, by .45 at the tail; the square starts from zero at v = .5, so
    // the bend has no kink.
    const float lift = v > .5f ? (v - .5f) * (v - .5f) * 1.8f : 0;
    return Vector3{Sin(u * -360) * wide * 1.15f, Cos(u * 360) * wide * .95f + lift,
                   (.42f - v) * 5.4f};
  };
  const Paint skin = Paint(0x6c8cf0).Glowing(.55f), fins = Paint(0x5c7ce0).Glowing(.55f);
  kit.Surface(24, 20, body, skin);
  kit.Egg({0, -.36f, .7f}, {.9f, .64f, 1.3f}, Paint(0xe8f0ff).Glowing(.6f), 16);
  for (const float side : {-1, 1}) {
    // Taken from the body's curve, so the eyes stay on the skin when the shape changes.
    const Vector3 eye = body(.5f - side * .23f, .17f);
    kit.Ball(eye * .98f, .12f, Ink, 10);
    kit.Ball(eye * 1.04f + Vector3{0, .05f, .05f}, .045f, White.Glowing(1), 6);
    {
      const auto fin = kit.At({side * .95f, -.4f, .4f}, side * -20, 0, side * 66);
      kit.Egg({0, -.55f, 0}, {.1f, .72f, .34f}, fins, 10);
    }
    // body(0, 1) is the top of the last ring, at about .545; .1 lower is nearly its middle, .45.
    const auto fluke = kit.At(body(0, 1) - Vector3{0, .1f, 0}, side * 24);
    kit.Egg({side * .6f, 0, -.08f}, {.74f, .1f, .36f}, fins, 12);
  }
  Crescent(kit, {0, 1.75f, .4f}, .75f, Gold.Glowing(1));
  for (int i = 0; i < 14; ++i) {
    // u = 0 is the top, so .2 either way keeps the stars within 72 degrees of the back's ridge.
    const Vector3 on = body(kit.Roll(-.2f, .2f), kit.Roll(.12f, .8f));
    PlumpStar(kit, on * 1.03f, kit.Roll(.05f, .1f), Bulb);
  }
  Write(work, "moon_whale", kit, Afloat);
});

}  // namespace
}  // namespace Zorvan::Studio
