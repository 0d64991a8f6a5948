// Those who walk in their sleep on the Halloween street. They are modelled as they are when they are
// awake; their materials take the colour out of them until they are purified.
#include "engine/model/Glb.h"
#include "studio/avatar/kit/Body.h"
#include "studio/avatar/kit/Face.h"
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio::Tailoring {
namespace {

constexpr Paint White = 0xfffdf8;

void BareHands(Tailor& t) {
  t.Piece("hand_obj", Fabric::BodySkin);
  PaintBodySkin(t, FairSkin);
  t.Pair([&] { BareHand(t); });
}

void Slippers(Tailor& t, Paint paint, Paint lining) {
  t.Pair([&] {
    FootShape(t, lining, .002);
    t.On({Foot}, {.At = {.068, 0, 0}});
    t.Loft({Level(.07, .036, .03, .05), Level(.062, .05, .06, .066), Level(.02, .058, .075, .066)},
           paint, {.Sides = 14, .Roundness = .85});
    t.Loft({Level(.022, .05, .09, .037), Level(.02, .058, .104, .037), Level(0, .058, .104, .037),
            Level(0, 0, 0, .037)},
           lining, {.Sides = 14, .Smoothing = 0, .Roundness = .8});
  });
}

// A grandpa who only wanted to get a glass of water, with his pillow.
void Grandpa(Tailor& t) {
  constexpr Paint stripe = 0x5f8fe0, cloth = 0xd9ebff, cap = 0x4a6fd0, gold = 0xffd45e;
  t.MakeWhole();
  BareHead(t);
  Eyes(t, 0x4f7fbf);
  Nose(t, PaintSmallNose);
  Mouth(t, PaintSmile);
  BareHands(t);

  t.Piece("hair_obj");
  t.Pair([&] {
    OnHead(t, {.078, .012, .176}, {0, 22, -10});
    t.Blob({}, {.037, .013, .013}, White, 8);
    OnHead(t, {.036, -.108, .176}, {0, 14, -24});
    t.Blob({}, {.04, .0155, .014}, White, 8);
    OnHead(t, {.176, -.03, -.03}, {0, 8, 0});
    t.Blob({}, {.028, .06, .07}, White, 10);
  });
  OnHead(t, {0, -.05, -.13});
  t.Blob({}, {.15, .075, .06}, White, 14);

  Decal& decal = Garment(t, "suit_obj", .1, 1.05);
  for (float x = -.34; x < .36f; x += .05f) decal.Fill(Box({x, 0}, {x + .018f, 1.1}), stripe);
  for (float x = .41; x < .71f; x += .045f) decal.Fill(Box({x, 0}, {x + .016f, 1.1}), stripe);
  decal.Fill(Box({.365, .6}, {.375, 1.1}), cloth);
  for (const float y : {.9, .82, .74}) decal.Fill(Oval({0, y}, {.011, .012}), gold);
  decal.Fill(Box({-.1, .845}, {-.045, .9}), stripe);
  decal.Fill(Crescent({-.072, .873}, .018), gold);
  Bodice(t, cloth, {.Ease = .014, .Hem = .62});
  ShirtCollar(t, cloth);
  Sleeves(t, Sleeve::Wide, cloth, stripe);
  Trousers(t, cloth, stripe, {.Hem = .1, .Ease = .012});
  Slippers(t, 0xf2945f, Cream);

  t.Piece("hair_cap");
  OnHead(t, {0, .1, -.01}, {-8, 0, 0});
  t.Loft({Level(.17, .08), Level(.12, .17), Level(.03, .218), Level(-.01, .222)}, cap, {20});
  t.Hoop({0, -.005, 0}, {0, 0, .212}, {.212, 0, 0}, {.028, .03}, White);
  const std::vector<Vector3> tail{
      {0, .13, -.02}, {.1, .25, -.06}, {.23, .19, -.1}, {.27, .03, -.11}};
  t.On(t.Strand("nightcap", Head, tail, {.5, .35, .3, .02}), t.Place());
  t.Loft({{tail[0], .15}, {tail[1], .095}, {tail[2], .05}, {tail[3], .024}}, cap, {12, 2, {}, 1, [](Vector3) {
            return Vector3::Forward();
          }});
  t.Ball(tail[3] + Vector3{0, -.02, 0}, .05, White, 10);

  t.Piece("hand_pillow");
  InFist(t);
  t.Within({0, -.12, .02}, {0, 90, 8}, [&] {
    t.Cushion(Bezier({{-.14, .12}, {-.05, .09}, {.05, .09}, {.14, .12}, {.11, .03}, {.11, -.1},
                      {.14, -.2}, {.05, -.17}, {-.05, -.17}, {-.14, -.2}, {-.11, -.1}, {-.11, .03},
                      {-.14, .12}}),
              .055, White);
  });
}

// A baker who fell asleep over the flour; his bread is still in his hand.
void Baker(Tailor& t) {
  constexpr Paint shirt = 0xf07f6a, crust = 0xd98a3d;
  t.MakeWhole();
  BareHead(t);
  PlainFace(t, 0x8a5a3a);
  BareHands(t);
  Hairdo hair(t);
  hair.Fringe({.End = 66, .Sides = 104});
  hair.Back({.End = 112, .Tuck = .5});
  t.Pair([&] {
    OnHead(t, {.034, -.107, .178}, {0, 12, 16});
    t.Blob({}, {.034, .01, .011}, 0x6a3f2c, 8);
  });

  Decal& decal = Garment(t, "suit_obj", .1, 1.05);
  decal.Fill({{-.1, .96}, {.1, .96}, {.13, .8}, {.25, .78}, {.25, .4}, {-.25, .4}, {-.25, .78}, {-.13, .8}}, White);
  decal.Stroke({{-.35, .755}, {.35, .755}}, .02, White);
  decal.Fill(Heart({0, .87}, .03), crust);
  decal.Fill(Box({.4, .4}, {.71, .6}), White.Faded(.0));
  Bodice(t, shirt, {.Ease = .04, .Hem = .62});
  CrewNeck(t, 0xffd45e, .016);
  Sleeves(t, Sleeve::Short, shirt, White);
  Trousers(t, 0x6a7fb0, 0x8a9fd0, {.Hem = .12});
  t.Pair([&] { Shoe(t, White, 0xd8c8b8); });

  t.Piece("arm_obj", Fabric::BodySkin);
  PaintBodySkin(t, FairSkin);
  t.Pair([&] { BareArm(t); });

  t.Piece("hair_hat");
  OnHead(t, {.0, .13, -.01}, {-6, 0, -7});
  t.Loft({Level(.09, .2), Level(.0, .212), Level(-.02, .21)}, White, {20, 0});
  t.Loft({Level(.25, 0), Level(.24, .16), Level(.19, .25), Level(.12, .235), Level(.07, .19)}, White, {20});

  t.Piece("hand_bread");
  InFist(t);
  const Stitches loaf = t.Loft({{{0, -.2, 0}, 0}, {{0, -.18, 0}, .026}, {{0, .1, 0}, .036}, {{0, .36, 0}, .028}, {{0, .39, 0}, 0}},
         crust, {10});
  for (Stitch& stitch : loaf) {
    if (Math::Repeat((t.Place().Inverse() * stitch.At).Y, .11f) < .035f) stitch.Colour = 0xffd9a0;
  }
}

// A postman who has put on a pumpkin instead of his helmet.
void Postman(Tailor& t) {
  constexpr Paint pumpkin = 0xff9a3c, navy = 0x35539a, red = 0xe8504f, leaf = 0x5fa84a;
  t.MakeWhole();
  BareHead(t);
  PlainFace(t, 0x3fa05f);
  BareHands(t);

  Decal& decal = Garment(t, "suit_obj", .1, 1.05);
  decal.Fill({{0, .9}, {.07, 1.05}, {-.07, 1.05}}, White);
  decal.Fill({{0, 1}, {.016, .93}, {0, .895}, {-.016, .93}}, red);
  for (const float y : {.84, .77, .7}) decal.Fill(Oval({0, y}, {.011, .012}), Gold);
  decal.Stroke({{.13, 1.03}, {-.2, .64}}, .024, 0xa8683a);
  decal.Stroke({{.475, .7}, {.475, 0}}, .012, red);
  Bodice(t, navy, {.Ease = .012, .Hem = .64});
  ShirtCollar(t, White);
  Sleeves(t, Sleeve::Long, navy, red);
  Trousers(t, navy, red, {.Hem = .12});
  t.Pair([&] { Shoe(t, 0x5a4030, Ink); });
  t.On({Hips});
  t.Blob({-.19, .6, .02}, {.045, .085, .1}, 0xa8683a, 12, .6);
  t.Within({-.21, .67, .02}, {0, 90, 12}, [&] { t.Cushion(Box({-.06, -.02}, {.05, .05}), .006, White); });

  t.Piece("hair_pumpkin");
  for (Stitch& stitch : t.Gather([&] { Helmet(t, pumpkin, pumpkin.Lighter(.2)); })) {
    const Vector3 out = (stitch.At - SkullCentre).WithY(0);
    const float rib = std::abs(std::sin(std::atan2(out.X, out.Z) * 4.5f));
    stitch.At += out * (.1f * rib - .04f);
    stitch.Colour = stitch.Colour.Mixed(0xd9602c, .7f * (1 - Math::SmoothStep(0, .5, rib)));
  }
  OnHead(t);
  t.Loft({{{0, .24, -.02}, .04}, {{.005, .3, -.03}, .026}, {{.05, .35, -.05}, .03}, {{.055, .355, -.05}, 0}}, leaf,
         {8, 1, {}, 1, [](Vector3) { return Vector3::Forward(); }});

  t.Piece("hand_letter");
  InFist(t);
  t.Within({0, .04, .03}, {0, 90, 20}, [&] {
    t.Cushion(Box({-.09, -.06}, {.09, .06}), .005, White);
    t.Cushion(Heart({0, 0}, .025), .009, red);
  });
}

// How they look in their sleep. The skin's hue turns towards green, what they wear only pales.
ModelData Asleep(ModelData model) {
  for (ModelMaterial& material : model.Materials) {
    const bool isSkin = material.Name == "hed" || material.Name == "bdy";
    material.Vectors["_HsvRatio"] = isSkin ? Vector4{1, .62, .9, 0} : Vector4{1, .5, .86, 0};
    if (isSkin) material.Vectors["_HsvShift"] = {.3, 0, 0, 0};
    material.Floats["_FadeRatio"] = 1;
  }
  return model;
}

struct Zombie {
  Zombie(const std::string& name, Tailor::Description description, Paint hair = Cream) {
    Commission{"zombies/" + name, [=](Work& work) {
                 work.Write("Halloween/Ingame/Zombie/" + name + ".glb",
                            WriteGlb(Asleep(Tailor::Sew(description, {hair}))));
               }};
  }
};

const Zombie zombies[] = {{"grandpa", Grandpa}, {"baker", Baker, 0x6a3f2c}, {"postman", Postman}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
