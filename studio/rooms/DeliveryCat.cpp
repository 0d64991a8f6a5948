// The cat that waits on the balcony with the parcels, sways its tail and beckons.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/rooms/kit/Joinery.h"
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

// Builds a cat and a parcel from simple solids, gives the cat an idle clip and writes both models,
// with a text that sets them up as objects. Cat opens the parts trunk, head, paw and tail;
// CatModel makes the model and then adds tracks that turn three of these by name. The notice at
// the end reuses Cat without the clip, so a change to the shape shows in both.
constexpr Paint Fur{0xffc078, .2f}, Bib{0xfff8ec, .2f}, Uniform{0x4c90d8, .2f};
constexpr float Seconds = 4;

void Head(Kit& kit) {
  // The frame moves to the neck before the part opens, so that the head turns about the neck and
  // not about the floor. Paw and tail keep the same order.
  const auto neck = kit.At({0, .42, 0});
  const auto part = kit.Part("head");
  kit.Egg({0, .15, 0}, {.23, .18, .19}, Fur, 18);
  kit.Egg({0, .095, .135}, {.1, .065, .065}, Bib, 12);
  kit.Egg({0, .13, .195}, {.018, .012, .01}, 0xf07890);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .095f, .175, .163}, {.024, .034, .014}, Navy, 10);
    kit.Ball({side * .088f, .188, .175}, .008f, {0xffffff, .9f}, 5);
    kit.Egg({side * .15f, .11, .128}, {.03, .02, .015}, 0xffa0a0);
    for (const float y : {.085f, .125f})
      kit.Rod({side * .16f, .105, .14}, {side * .29f, y, .13}, .003f, Walnut, 3);
    const auto ear = kit.At({side * .145f, .25, 0}, 0, 0, side * -28);
    kit.Lathe({}, {{.075, 0}, {.045, .08}, {0, .14}}, Fur, 8);
    kit.Lathe({0, .01, .03}, {{.045, 0}, {0, .1}}, Rose, 6);
  }
  kit.Lathe({0, .295, .02}, {{.095, 0}, {.11, .07}, {0, .095}}, Uniform, 14);
  kit.Egg({0, .305, .11}, {.09, .012, .07}, Navy, 10);
  kit.Ball({0, .345, .122}, .018f, Brass);
}

void Cat(Kit& kit) {
  const auto body = kit.Part("trunk");
  kit.Egg({0, .23, 0}, {.18, .24, .16}, Fur, 16);
  kit.Egg({0, .2, .075}, {.12, .16, .1}, Bib, 12);
  kit.Lathe({0, .38, 0}, {{.13, 0}, {.145, .025}, {.12, .05}}, Uniform, 14);
  kit.Ball({0, .37, .145}, .03f, Brass);
  kit.Box({.19, .1, .02}, {.07, .15, .17}, 0xe86860, .025f);
  kit.Egg({.15, .29, .1}, {.045, .09, .05}, Fur);
  for (const float x : {-.09f, .09f}) kit.Egg({x, .035, .11}, {.06, .04, .08}, Bib);
  Head(kit);
  {
    // The braces end this frame and the paw part; otherwise the tail would be measured from the
    // shoulder and belong to the paw.
    const auto shoulder = kit.At({-.15, .33, .06});
    const auto part = kit.Part("paw");
    kit.Rod({}, {-.1, .1, .07}, .045f, Fur, 8);
    kit.Ball({-.105, .11, .075}, .055f, Bib);
  }
  const auto root = kit.At({0, .08, -.13});
  const auto part = kit.Part("tail");
  const auto curl = [](float t) {
    // Starts at 0, the tail's joint, and ends near (.19, .36, -.1): at t = 1 the sine of 200
    // degrees takes about .03 off the .22.
    return Vector3{t * .22f + Sin(t * 200) * .09f, t * t * .36f, -.1f * t};
  };
  kit.Sweep(curl, .035f, Fur, 8, 8);
  kit.Ball(curl(1), .04f, Bib);
}

ModelData CatModel() {
  Kit kit;
  Cat(kit);
  ModelData model = MakeModel(kit, {.BakeReach = .15f, .IsPuppet = true});
  const auto swing = [](float degrees, float times) {
    // A whole number of times brings the sine back to 0 at t = 1, so the looped clip does not
    // jump. swing(24, 4) first reaches 24 degrees at t = 1/16.
    return [=](float t) { return degrees * Sin(t * 360 * times); };
  };
  // The part names must match those given to Part, and Idle the clip named in the room text.
  model.Animations.push_back({"Idle",
                              {TurnTrack(model, "head", Vector3::Forward(), Seconds, swing(7, 1)),
                               TurnTrack(model, "paw", Vector3::Right(), Seconds, swing(24, 4)),
                               TurnTrack(model, "tail", Vector3::Forward(), Seconds, swing(16, 2))},
                              {}});
  return model;
}

ModelData ParcelModel() {
  Kit kit;
  kit.Box({}, {.36, .25, .3}, {0xe4b884, .2f}, .012f);
  // Both bands are slightly larger than the box, and one is .253 high against .252, so no two top
  // faces coincide where they cross.
  kit.Box({}, {.06, .253, .305}, {0xf07890, .2f});
  kit.Box({}, {.365, .252, .06}, {0xf07890, .2f});
  kit.Panel({-.1, .06, .152}, {.1, .07}, Bib);
  return MakeModel(kit, {.BakeReach = 0});
}

const Commission cat("rooms/cat", [](Work& work) {
  work.Write("Room/room/cat.glb", WriteGlb(CatModel()));
  work.Write("Room/room/parcel.glb", WriteGlb(ParcelModel()));
  // The last line of the text refers to objects by the names given above it, so rename both
  // together.
  work.Write("Room/Models/Rooms/RoomCommon/DeliveryCat.thing",
             R"(SphereCollider center=0,0.5,0 radius=1.8 trigger=true
object cat model=room/cat.glb
  ClipPlayer clip=@room/cat.glb#Idle loop=true
object deliveryBox model=room/parcel.glb at=-0.5,0,-0.15 turn=0,12,0 active=false
object DeliveryCatCollider
  BoxCollider center=-0.15,0.45,0 size=0.95,0.9,0.5 trigger=true
object transitionTop at=0,1.5,0
object transitionBottom at=0,-0.05,0
DeliveryCatController catCollider=DeliveryCatCollider catRenderers=cat/body boxRenderers=deliveryBox/body
)");
});

// For the notice that it will come.
const Treasure notice("shop/presentNeko@2x", [](Kit& kit) {
  {
    const auto aside = kit.At({.12f, 0, 0});
    Cat(kit);
  }
  // Comes after the braces close, so -.3 counts from the middle and not from the shifted cat.
  Trinkets::Present(kit, {-.3f, 0, .12f}, .3f, Trinkets::Pink, Trinkets::Milk);
});

}  // namespace
}  // namespace Zorvan::Studio
