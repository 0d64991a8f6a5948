// Those who walk in their sleep on the Halloween street. They are modelled as they are when they
// are awake; their materials take the colour out of them until they are purified.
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

// Piece comes first, because the paint and the hands go into the piece that is open.
void BareHands(Tailor& t) {
  t.Piece("hand_obj", Fabric::BodySkin);
  PaintBodySkin(t, FairSkin);
  t.Pair([&] { BareHand(t); });
}

// Opens no piece of its own, so the slippers belong to the one that is open when it is called; for
// Grandpa that is suit_obj.
void Slippers(Tailor& t, Paint paint, Paint lining) {
  t.Pair([&] {
    FootShape(t, lining, .002);
    t.On({Foot}, {.At = {.068, 0, 0}});
    t.Loft({Level(.07, .036, .03, .05), Level(.062, .05, .06, .066), Level(.02, .058, .075, .066)},
           paint, {.Sides = 14, .Roundness = .85});
    // The sole. Its last ring has no size and closes it underneath.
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
  // Each OnHead sets the place for the Blob after it, which lies at {} there, so the two calls
  // have to stay together. Pair makes both sides from one description.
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
  // Stripes go on first, since later fills cover earlier ones. Each is narrower than the step,
  // .018 of .05 and .016 of .045, and the cloth shows in between.
  for (float x = -.34; x < .36f; x += .05f) decal.Fill(Box({x, 0}, {x + .018f, 1.1}), stripe);
  for (float x = .41; x < .71f; x += .045f) decal.Fill(Box({x, 0}, {x + .016f, 1.1}), stripe);
  decal.Fill(Box({.365, .6}, {.375, 1.1}), cloth);
  for (const float y : {.9, .82, .74}) decal.Fill(Oval({0, y}, {.011, .012}), gold);
  decal.Fill(Box({-.1, .845}, {-.045, .9}), stripe);
  // The moon lies inside the pocket filled just before; in the other order the pocket would cover
  // it.
  decal.Fill(Crescent({-.072, .873}, .018), gold);
  Bodice(t, cloth, {.Ease = .014, .Hem = .62});
  ShirtCollar(t, cloth);
  Sleeves(t, Sleeve::Wide, cloth, stripe);
  Trousers(t, cloth, stripe, {.Hem = .1, .Ease = .012});
  Slippers(t, 0xf2945f, Cream);

  t.Piece("hair_cap");
  OnHead(t, {0, .1, -.01}, {-8, 0, 0});
  t.Loft({Level(.16, 0), Level(.155, .1), Level(.11, .178), Level(.03, .218), Level(-.01, .222)},
         cap, {20});
  t.Hoop({0, -.005, 0}, {0, 0, .212}, {.212, 0, 0}, {.028, .03}, White);
  // These points serve the strand, the rings of the cloth and the bobble, so that the tip of the
  // cap and what moves it stay together. Moving a point here moves it for all three.
  const std::vector<Vector3> tail{
      {0, .08, -.01}, {.045, .2, -.03}, {.14, .255, -.06}, {.235, .2, -.085}, {.275, .06, -.1}};
  // Hangs what follows on the new strand instead of directly on the head. Handing over t.Place()
  // keeps the place as it was, so the points of tail still count from the cap.
  t.On(t.Strand("nightcap", Head, tail, {.5, .35, .3, .02}), t.Place());
  const Shape bent{14, 1, {}, 1, [](Vector3) { return Vector3::Forward(); }};
  t.Loft({{tail[0], .165}, {tail[1], .12}, {tail[2], .08}, {tail[3], .048}, {tail[4], .026}}, cap,
         bent);
  t.Ball(tail[4] + Vector3{0, -.02, 0}, .05, White, 10);

  t.Piece("hand_pillow");
  InFist(t);
  t.Within({0, -.12, .02}, {0, 90, 8}, [&] {
    // Thirteen points make four curves: one start, then three points for each. The last point
    // repeats the first, {-.14, .12}, and so closes the outline.
    t.Cushion(Bezier({{-.14, .12},
                      {-.05, .09},
                      {.05, .09},
                      {.14, .12},
                      {.11, .03},
                      {.11, -.1},
                      {.14, -.2},
                      {.05, -.17},
                      {-.05, -.17},
                      {-.14, -.2},
                      {-.11, -.1},
                      {-.11, .03},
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
  Freckles(t, [](Decal& decal) {
    // The third value of each Vector3 is the radius of a spot, not a depth; the spots are a little
    // flat, .018 wide and .0144 high for the first. Only the first names its type, from which that
    // of the others follows.
    for (const auto& [x, y, r] :
         {Vector3{-.085, -.012, .018}, {-.06, -.02, .011}, {.094, .006, .014}, {.004, .012, .009}})
      decal.Fill(Oval({x, y}, {r, r * .8f}), White);
  });
  BareHands(t);
  Hairdo hair(t);
  hair.Fringe({.End = 66, .Sides = 104});
  hair.Back({.End = 112, .Tuck = .5});
  t.Pair([&] {
    OnHead(t, {.034, -.107, .178}, {0, 12, 16});
    t.Blob({}, {.034, .01, .011}, 0x6a3f2c, 8);
  });

  Decal& decal = Garment(t, "suit_obj", .1, 1.05);
  decal.Fill({{-.09, .965}, {.09, .965}, {.13, .78}, {-.13, .78}}, White);
  decal.Pair([&] { decal.Stroke({{.085, .955}, {.1, 1.05}}, .018, White); });
  // The painted apron ends at .4, as does the Skirt sewn over it below.
  decal.Fill(Box({-.36, .4}, {.36, .775}), White);
  decal.Fill(Heart({0, .875}, .03), crust);
  // Flour is everywhere.
  for (const float x : {.2f, -.23f, .31f, -.32f}) decal.Blush({x, .8f + x * x}, {.05, .04}, White);
  Bodice(t, shirt, {.Ease = .04, .Hem = .62});
  CrewNeck(t, 0xffd45e, .016);
  Sleeves(t, Sleeve::Short, shirt, White);
  Trousers(t, 0x6a7fb0, 0x8a9fd0, {.Hem = .12});
  Skirt(t, White, {.Hem = .4, .Flare = -.012});
  t.Pair([&] { Shoe(t, 0xa86a45, White); });

  // Only the baker needs arms, because his are the only short sleeves.
  t.Piece("arm_obj", Fabric::BodySkin);
  PaintBodySkin(t, FairSkin);
  t.Pair([&] { BareArm(t); });

  t.Piece("hair_hat");
  OnHead(t, {.0, .13, -.01}, {-6, 0, -7});
  t.Loft({Level(.09, .2), Level(.0, .212), Level(-.02, .21)}, White, {20, 0});
  // The crown starts with radius .19 at height .07, inside the band, which is .2 wide at .09. Its
  // open lower edge is hidden that way.
  t.Loft({Level(.25, 0), Level(.24, .16), Level(.19, .25), Level(.12, .235), Level(.07, .19)},
         White, {20});

  t.Piece("hand_bread");
  InFist(t);
  const Stitches loaf =
      t.Loft({Level(.39, 0), Level(.36, .028), Level(.1, .038), Level(-.18, .028), Level(-.2, 0)},
             crust, {10, 2});
  // Cuts in the crust, coloured stitch by stitch. The inverse of the place brings a stitch back to
  // the loaf's own length, where the first .035 of every .11 turns pale: .12 along repeats to .01
  // and is a cut, .05 is not.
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
  // The tie goes over the white of the shirt and so has to be filled after it.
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
  // A letter that looks out of the bag: the bag ends at .6 + .085 = .685, the letter at about .67
  // + .05 = .72.
  t.Within({-.21, .67, .02}, {0, 90, 12}, [&] {
    t.Cushion(Box({-.06, -.02}, {.05, .05}), .006, White);
  });

  t.Piece("hair_pumpkin");
  Helmet(t, pumpkin.Darker(.1), pumpkin.Lighter(.25));
  OnHead(t, {0, .012, -.01});
  // Its lobes run from the stem downwards; those in front end over the face.
  for (int yaw = 0; yaw < 360; yaw += 30) {
    const Vector3 ahead = Quaternion::FromEuler({0, float(yaw), 0}) * Vector3::Forward();
    // Z is 1 at yaw 0, .87 at 30 and 330, and .5 at 60, so three of the twelve lobes are short and
    // leave the face free.
    const float end = ahead.Z > .8f ? 44 : 142;
    Rings lobe;
    for (int i = 0; i <= 6; ++i) {
      // Seven rings spread evenly from 6 degrees to end: the middle one is at 25 degrees on a
      // short lobe and at 74 on a long one. end is a float, so the division by 6 loses nothing.
      const float polar = (6 + (end - 6) * i / 6) * Math::ToRadians;
      // No size at the first and last ring, which closes the lobe at both ends; in between it is
      // thickest where the pumpkin is widest.
      const float size = i == 0 || i == 6 ? 0 : .03f + .042f * std::sin(polar);
      lobe.push_back({ahead * (std::sin(polar) * .24f) + Vector3{0, std::cos(polar) * .222f, 0},
                      size, size * .8f});
    }
    t.Loft(lobe, pumpkin, {8, 1, {}, 1, [ahead](Vector3) { return ahead; }});
  }
  // Puts the place back on the head itself, because the lobes were moved by {0, .012, -.01}.
  OnHead(t);
  t.Loft({{{0, .24, -.02}, .04},
          {{.005, .3, -.03}, .026},
          {{.05, .35, -.05}, .03},
          {{.055, .355, -.05}, 0}},
         leaf, {8, 1, {}, 1, [](Vector3) { return Vector3::Forward(); }});

  t.Piece("hand_letter");
  InFist(t);
  t.Within({0, .04, .03}, {0, 90, 20}, [&] {
    t.Cushion(Box({-.09, -.06}, {.09, .06}), .005, White);
    // Thicker than the letter, .009 to .005, so the seal stands out from the paper.
    t.Cushion(Heart({0, 0}, .025), .009, red);
  });
}

// How they look in their sleep. The skin's hue turns towards green, what they wear only pales.
ModelData Asleep(ModelData model) {
  // Works on a copy and touches only material values, never the colours sewn into the model. Skin
  // is known by the material names "hed" and "bdy" alone; under another name it would pale like
  // cloth and keep its hue.
  for (ModelMaterial& material : model.Materials) {
    const bool isSkin = material.Name == "hed" || material.Name == "bdy";
    material.Vectors["_HsvRatio"] = isSkin ? Vector4{1, .5, .97, 0} : Vector4{1, .68, .97, 0};
    if (isSkin) material.Vectors["_HsvShift"] = {.3, 0, 0, 0};
    material.Floats["_FadeRatio"] = 1;
  }
  for (ModelNode& node : model.Nodes) {
    // A negative Mesh marks a node without one, such as a bare joint.
    if (node.Mesh >= 0) node.Extras["farDistance"] = "10";
  }
  return model;
}

// Has no data of its own; constructing one places the commission. The lambda copies name,
// description and hair, which it needs because name refers to a string that is gone once the
// constructor has returned.
struct Zombie {
  Zombie(const std::string& name, Tailor::Description description, Paint hair = Cream) {
    Commission{"zombies/" + name, [=](Work& work) {
                 work.Write("Halloween/Ingame/Zombie/" + name + ".glb",
                            WriteGlb(Asleep(Tailor::Sew(description, {hair}))));
               }};
  }
};

// The baker's hair has the paint of his moustache; the other two take Cream.
const Zombie zombies[] = {{"grandpa", Grandpa}, {"baker", Baker, 0x6a3f2c}, {"postman", Postman}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
