// The fish of the aquarium, and the things that they are in the world. Their records are in
// Data/FishDataList.
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/aquarium/FishKit.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// How one swims: size for free places, and how much it bobs.
struct FishLife {
  Vector3 Size{.2f, .4f, 1};
  float LabelHeight = .45f;
  float Bobbing = .05f;
};

void WriteFish(Work& work, const std::string& name, const ModelData& model, const FishLife& life) {
  const auto text = [](Vector3 v) {
    return std::to_string(v.X) + "," + std::to_string(v.Y) + "," + std::to_string(v.Z);
  };
  work.Write("Expo/fish/" + name + ".glb", WriteGlb(model));
  work.Write("Expo/fish/" + name + ".thing",
             "root tag=Fish\nFishHigh id=" + name +
                 " animator=model animEventReceiver=model "
                 "offsetAnchor=anchor bodyCollider=. "
                 "overlapCalclator=. infoLabelTrans=label "
                 "accelelationFx=wake axelCurve=0,1;0.3,0.7;1,0 "
                 "fluctuationSpeed=6 fluctuationRange=" +
                 std::to_string(life.Bobbing) +
                 "\nOverlapCalculator effectiveRadius=0.1\n"
                 "BoxCollider trigger=true size=" +
                 text(life.Size) + "\nobject anchor\n  object model model=fish/" + name +
                 ".glb\n    Animator controller=@fish/fish\n"
                 "    FishAnimationEventReceiver\n"
                 "  object wake at=0,0,-0.5\n"
                 "    ParticleSystem picture=ring "
                 "playOnStart=false inWorldSpace=true "
                 "shape=sphere radius=0.04 emissionRate=14 "
                 "startLifetime=0.8,1.4 startSpeed=0.05 "
                 "startSize=0.02,0.05 gravity=-0.02 "
                 "startColor=#d8f8ff "
                 "colorOverLifetime=#ffffff,#ffffff00\n"
                 "object label at=0," +
                 std::to_string(life.LabelHeight) + ",0\n");
}

Commission Swimmer(FishShape shape, FishLife life) {
  const std::string name = shape.Name;
  return {"aquarium/" + name, [shape = std::move(shape), life](Work& work) {
            WriteFish(work, shape.Name, SwimmingFish(shape), life);
          }};
}

Commission School(FishShape shape, int count, const std::string& range, const std::string& speeds) {
  const std::string name = shape.Name;
  return {"aquarium/" + name, [=, shape = std::move(shape)](Work& work) {
            work.Write("Expo/fish/" + name + ".glb", WriteGlb(SmallFish(shape)));
            work.Write(
                "Expo/fish/" + name + ".thing",
                "FishSmall id=" + name + " traceTarget=target vfx=. infoLabelTrans=label " +
                    speeds + " scaleBias=1.5 spawnRange=" + range +
                    "\nFishSchoolEffect body=body target=target count=" + std::to_string(count) +
                    "\nobject target\n  object label at=0,4.5,0\n"
                    "object model model=fish/" +
                    name + ".glb\n");
          }};
}

const Commission controller("aquarium/controller", [](Work& work) {
  work.Write("Expo/fish/fish.controller", R"(trigger Acceleration
clip swim01
clip acceleration01
layer Fish
  state Swim clip=swim01 loop=true
    to Dart when=Acceleration fade=0.3
  state Dart clip=acceleration01
    to Swim exit=1 fade=0.4
)");
});

const Commission clownfish = Swimmer(
    {.Name = "clownfish",
     .Height = Swelling(.19f, .42f, .07f),
     .Width = Swelling(.1f, .36f, .035f),
     .Skin =
         [](SkinBrush& skin) {
           skin.Ground(0xff7a1c, 0xffa040);
           const auto ring = [&](float at, float width) {
             skin.Stroke({{at - .03f, 0}, {at + .03f, .45f}, {at - .02f, 1}}, Ink, width + .045f);
             skin.Stroke({{at - .03f, 0}, {at + .03f, .45f}, {at - .02f, 1}}, 0xfffdf4, width);
           };
           ring(.25f, .09f);
           ring(.6f, .11f);
           ring(.93f, .05f);
         },
     .Fins = 0xff8c28,
     .Tips = 0x3c2838,
     .Dorsal = .1f,
     .TailSpread = .15f,
     .Fork = 0,
     .Beats = 2.2f,
     .Bend = 1.3f},
    {.Size = {.2f, .4f, 1}, .LabelHeight = .5f});

const Commission tang =
    Swimmer({.Name = "tang",
             .Height = Swelling(.25f, .42f, .05f),
             .Width = Swelling(.08f, .36f, .025f),
             .Skin =
                 [](SkinBrush& skin) {
                   skin.Ground(0x1c58f0, 0x4c94ff);
                   const Paint dark = 0x141c50;
                   skin.Stroke({{.1f, .3f}, {.3f, .2f}, {.6f, .17f}, {1, .3f}}, dark, .09f);
                   skin.Stroke({{.38f, .24f}, {.5f, .52f}, {.72f, .56f}, {1, .45f}}, dark, .09f);
                   skin.Blot(.6f, .38f, .1f, .14f, 0x2c70ff);
                   skin.Stroke({{.95f, .5f}, {1, .5f}}, 0xffd820, .2f);
                 },
             .Fins = 0x2460f0,
             .Tips = 0xffdc28,
             .Dorsal = .08f,
             .Anal = .07f,
             .TailSpread = .17f,
             .Fork = .2f,
             .Beats = 1.8f},
            {.Size = {.2f, .5f, 1}, .LabelHeight = .55f});

const Commission butterflyfish = Swimmer(
    {.Name = "butterflyfish",
     .Height =
         [](float place) {
           const float snout = .035f * Math::SmoothStep(0, .05f, place);
           return snout + Swelling(.31f, .5f, .05f)(place) * Math::SmoothStep(.02f, .3f, place);
         },
     .Width = Swelling(.075f, .42f, .025f),
     .Skin =
         [](SkinBrush& skin) {
           skin.Ground(0xffd820, 0xfffbe8);
           for (int i = 0; i < 6; ++i) {
             const float at = .3f + i * .085f;
             skin.Stroke({{at, .12f}, {at + .12f, .5f}}, 0x484058, .012f);
             skin.Stroke({{at + .1f, .52f}, {at - .05f, .85f}}, 0x484058, .012f);
           }
           skin.Stroke({{.2f, .05f}, {.14f, .4f}, {.17f, .8f}}, Ink, .07f);
           skin.Band(.9f, 1, 0xffc410);
         },
     .Fins = 0xffd428,
     .Tips = 0xff9c1c,
     .Dorsal = .13f,
     .Anal = .12f,
     .TailSpread = .13f,
     .Fork = .1f,
     .EyePlace = .15f,
     .Beats = 1.5f},
    {.Size = {.2f, .6f, 1}, .LabelHeight = .6f});

const Commission idol =
    Swimmer({.Name = "moorish_idol",
             .Height =
                 [](float place) {
                   return .03f * Math::SmoothStep(0, .05f, place) +
                          Swelling(.34f, .48f, .05f)(place) * Math::SmoothStep(.02f, .34f, place);
                 },
             .Width = Swelling(.07f, .42f, .025f),
             .Skin =
                 [](SkinBrush& skin) {
                   skin.Ground(0xfffae0, 0xffffff);
                   skin.Band(.28f, .5f, 0x28243c);
                   skin.Band(.5f, .74f, 0xffe45c);
                   skin.Band(.74f, .92f, 0x28243c);
                   skin.Blot(.07f, .3f, .03f, .16f, 0xff9830);
                 },
             .Fins = 0xfff0b0,
             .Tips = 0xffffff,
             .Dorsal = .16f,
             .Anal = .15f,
             .TailSpread = .13f,
             .Fork = .25f,
             .Banner = .62f,
             .EyePlace = .2f,
             .Beats = 1.4f},
            {.Size = {.2f, .7f, 1}, .LabelHeight = .85f});

const Commission wrasse = Swimmer(
    {.Name = "napoleon",
     .Height =
         [](float place) {
           return Swelling(.2f, .34f, .075f)(place) +
                  .035f * Math::SmoothStep(.3f, .1f, place) * Math::SmoothStep(0, .08f, place);
         },
     .Width = Swelling(.1f, .34f, .035f),
     .Skin =
         [](SkinBrush& skin) {
           skin.Ground(0x189c98, 0x6cd8b0);
           skin.Scales({Color::Rgb(0x0c5c80).WithAlpha(.55f)});
           skin.Band(0, .2f, 0x2cb4a4);
           for (int i = 0; i < 26; ++i) {
             const float at = skin.Roll()(.03f, .2f), down = skin.Roll()(.15f, .8f);
             skin.Stroke({{at, down}, {at + .04f, down + .05f}}, 0xc8f078, .007f);
           }
           skin.Stroke({{.08f, .34f}, {.24f, .3f}}, 0x103c58, .012f);
         },
     .Fins = 0x1c88a0,
     .Tips = 0xc0ec80,
     .Dorsal = .08f,
     .Anal = .08f,
     .TailSpread = .14f,
     .Fork = 0,
     .EyePlace = .14f,
     .EyeSize = .022f,
     .Beats = .8f,
     .Bend = .8f},
    {.Size = {.3f, .5f, 1}, .LabelHeight = .34f, .Bobbing = .03f});

const Commission boxfish("aquarium/boxfish", [](Work& work) {
  const auto boxy = [](float most) {
    return [=](float place) {
      return place < .8f ? most * std::pow(Sin(place / .8f * 90 + 6), .3f) *
                               Math::Lerp(1, .8f, place * place)
                         : Math::Lerp(most * .8f, .05f, (place - .8f) / .2f);
    };
  };
  work.Write("Expo/fish/boxfish.glb",
             WriteGlb(StiffFish({.Name = "boxfish",
                                 .Height = boxy(.24f),
                                 .Width = boxy(.2f),
                                 .Skin =
                                     [](SkinBrush& skin) {
                                       skin.Ground(0xffd410, 0xffe868);
                                       for (int i = 0; i < 46; ++i) {
                                         const float at = skin.Roll()(.08f, .95f);
                                         const float down = skin.Roll()(.02f, .9f);
                                         skin.Blot(at, down, .02f, .045f, Ink);
                                       }
                                     },
                                 .Fins = 0xffe070,
                                 .Tips = 0xfff4c0,
                                 .Dorsal = .09f,
                                 .Anal = .09f,
                                 .TailSpread = .12f,
                                 .Fork = -.1f,
                                 .DorsalFrom = {.72f, .95f},
                                 .AnalFrom = {.72f, .95f},
                                 .EyePlace = .16f,
                                 .EyeSize = .05f,
                                 .Iris = 0xffffff})));
  work.Write("Expo/fish/boxfish.thing", R"(root tag=Fish
FishMiddle id=boxfish offsetAnchor=anchor bodyCollider=. overlapCalclator=. infoLabelTrans=label fluctuationRange=0.16 fluctuationSpeed=16
OverlapCalculator effectiveRadius=0.1
BoxCollider trigger=true size=0.5,0.6,1
object anchor
  object model model=fish/boxfish.glb
object label at=0,0.7,0
)");
});

const Commission anthias = School({.Name = "anthias",
                                   .Height = Swelling(.15f, .36f, .045f),
                                   .Width = Swelling(.07f, .34f, .025f),
                                   .Skin =
                                       [](SkinBrush& skin) {
                                         skin.Ground(0xff7c30, 0xffb4a0);
                                         skin.Stroke({{.1f, .45f}, {.3f, .6f}}, 0xc070ff, .03f);
                                         skin.Blot(.12f, .4f, .035f, .1f, Ink);
                                       },
                                   .Fins = 0xff8cb0,
                                   .Tips = 0xc878ff,
                                   .Dorsal = .12f,
                                   .TailSpread = .2f,
                                   .Fork = .6f},
                                  38, "2,1.1,1.3", "minSpeed=0.12 maxSpeed=1.1");

const Commission sardine = School({.Name = "sardine",
                                   .Height = Swelling(.1f, .4f, .03f),
                                   .Width = Swelling(.055f, .38f, .018f),
                                   .Skin =
                                       [](SkinBrush& skin) {
                                         skin.Ground(0x2c68a8, 0xf4fcff);
                                         skin.Stroke({{.05f, .42f}, {1, .42f}}, 0xc8f4ff, .05f);
                                         for (float at = .25f; at < .7f; at += .09f)
                                           skin.Blot(at, .46f, .012f, .03f, 0x34406c);
                                         skin.Blot(.1f, .42f, .03f, .07f, Ink);
                                       },
                                   .Fins = 0x88b4d8,
                                   .Tips = 0xb8dcf0,
                                   .Dorsal = .07f,
                                   .TailSpread = .13f,
                                   .Fork = .65f},
                                  60, "2.6,1,1.2", "minSpeed=0.35 maxSpeed=1.8");

// --- The eagle ray flies rather than swims.

constexpr float Span = .75f;

Picture RaySkin() {
  return {"skin of the ray", 4, 4, [](Brush& brush) {
            // The back lies in the middle, the belly at both edges.
            brush.Ground(0xf4f8ff);
            brush.Box(100, -9, 200, 420, 0x24407c);
            for (int i = 0; i < 110; ++i) {
              const float x = brush.Roll(112, 288), y = brush.Roll(8, 392);
              brush.Dot(x, y, brush.Roll(2.2f, 5), 0xe8f4ff);
            }
          }};
}

ModelData EagleRay() {
  Kit kit;
  const auto fine = kit.CutTo(3);
  const auto root = kit.Part("body_bone");
  for (const float side : {-1, 1}) {
    const auto shoulder = kit.At({side * .16f, 0, 0});
    const auto wing = kit.Part(side < 0 ? "wing_L" : "wing_R");
    const auto outwards = kit.At({side * .28f, 0, 0});
    const auto tip = kit.Part(side < 0 ? "tip_L" : "tip_R");
  }
  // From the left edge over the back to the right edge, and back below the belly.
  const auto at = [](float u, float v) {
    const float round = u * 360 + 180;
    const float across = -Sin(round), along = .5f - v * .8f;
    const float wing = std::pow(std::abs(across), 1.6f);
    // The wings' tips lie behind their shoulders.
    const float half = .12f * Sin(std::min(v * 800, 90.f)) * Math::SmoothStep(1, .75f, v) +
                       Span * Math::SmoothStep(.16f, .56f, v) * Math::SmoothStep(.98f, .58f, v);
    const float thick = .085f * std::pow(Sin(v * 172 + 4), .7f) * (1 - wing * .9f);
    return Vector3{across * half, Cos(round) * thick, along - wing * .06f * half};
  };
  kit.Surface(24, 18, at, Paint(0xffffff, .25f), RaySkin());
  kit.Sweep(
      [](float t) {
        return Vector3{0, .01f + Sin(t * 160) * .03f, -.26f - t * 1.05f};
      },
      [](float t) { return .014f * (1 - t) + .002f; }, 0x24407c, 10, 5);
  for (const float side : {-1, 1}) {
    kit.Ball({side * .112f, .025f, .38f}, .022f, Ink, 6);
    const auto cloth = kit.Of(Finish::CutOut);
    kit.Triangle({side * .01f, .02f, -.24f}, {side * .07f, .02f, -.34f}, {side * .02f, .02f, -.36f},
                 0x24407c);
  }
  ModelData model = MakeModel(kit, {.BakeReach = 0, .IsPuppet = true});
  SkinAlong(model, 0, {{2, -.5f}, {1, -.2f}, {0, 0}, {3, .2f}, {4, .5f}},
            [](Vector3 place) { return place.X; });
  AddSwimming(
      model, "eagle_ray", .42f,
      [](const ModelData& of, float seconds, float beats, float strength) {
        std::vector<AnimationTrack> tracks;
        for (const float side : {-1, 1}) {
          const std::string end = side < 0 ? "_L" : "_R";
          const auto flap = [&](const std::string& bone, float degrees, float lag) {
            tracks.push_back(TurnTrack(of, bone + end, Vector3::Forward(), seconds, [=](float t) {
              return side * (strength * degrees * Sin(t * beats * 360 - lag) + 4);
            }));
          };
          flap("wing", 20, 0);
          flap("tip", 26, 60);
        }
        return tracks;
      });
  return model;
}

const Commission ray("aquarium/eagle_ray", [](Work& work) {
  WriteFish(work, "eagle_ray", EagleRay(),
            {.Size = {1.4f, .3f, 1}, .LabelHeight = .3f, .Bobbing = .04f});
});

// --- The seahorse turns on its stand.

const Commission seahorse("aquarium/seahorse", [](Work& work) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  const Paint skin{0xffb838, .35f}, ridge{0xff8c3c, .4f};
  const auto spine = [](float t) {
    if (t < .6f) {
      const float s = t / .6f;
      return Vector3{0, .86f - s * .52f, Sin(s * 180) * .09f - s * .04f};
    }
    const float s = (t - .6f) / .4f, turn = s * 520, radius = .13f * (1 - s * .72f);
    return Vector3{0, .2f + Cos(turn) * radius + .01f,
                   .09f - Cos(turn) * 0 + Sin(turn - 0) * radius - .13f * (1 - s)};
  };
  const auto girth = [](float t) {
    return t < .6f ? .045f + .065f * std::pow(Sin(t / .6f * 150 + 10), 1.3f)
                   : .05f * (1 - (t - .6f) / .44f);
  };
  kit.Sweep(spine, girth, skin, 40, 10);
  for (float t = .1f; t < .75f; t += .042f) {
    const Vector3 at = spine(t);
    const auto ring = kit.At(at);
    const float radius = girth(t) * 1.04f;
    kit.Sweep(
        [=](float s) {
          return Vector3{Sin(s * 360) * radius, 0, Cos(s * 360) * radius};
        },
        .009f, ridge, 12, 4);
  }
  kit.Egg({0, .93f, .03f}, {.065f, .075f, .085f}, skin, 12);
  kit.Rod({0, .92f, .09f}, {0, .885f, .23f}, .021f, skin, 8);
  kit.Ball({0, .883f, .235f}, .028f, skin, 8);
  for (int i = 0; i < 5; ++i) {
    const float turn = -50 + i * 25;
    kit.Rod({0, .99f, .01f}, {Sin(turn) * .06f, 1.06f, -.01f}, .011f, ridge, 5);
  }
  for (const float side : {-1, 1}) {
    kit.Egg({side * .058f, .945f, .06f}, {.012f, .026f, .026f}, White.Glowing(.6f), 8);
    kit.Egg({side * .068f, .945f, .063f}, {.008f, .016f, .016f}, Ink, 8);
  }
  const auto cloth = kit.Of(Finish::CutOut);
  kit.Surface(5, 1,
              [&](float u, float v) {
                const float t = .24f + u * .18f;
                return spine(t) + Vector3{0, 0, -girth(t) * .9f - v * .1f * Sin(20 + u * 140)};
              },
              {0xfff0b8, .4f});
  work.Write("Expo/fish/seahorse.glb", WriteGlb(MakeModel(kit)));
});

}  // namespace
}  // namespace Zorvan::Studio
