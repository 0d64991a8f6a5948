// Those who always come, up on the balconies. Nobody gets close to them, so they are plain.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {
namespace {

struct Regular {
  const char* Name;
  Paint Shirt, Hair, Light;
};
constexpr Regular Regulars[] = {{"fan_pink", 0xf0a0c0, 0x5a3c50, 0xff6cb8},
                                {"fan_blue", 0x78a8f0, 0x3c3458, 0x58e8ff},
                                {"fan_gold", 0xf0c878, 0x6c4838, 0xffc840}};

// 1.5 m high around its middle; both arms and a light stick are up.
void Build(Kit& kit, const Regular& one) {
  const auto part = kit.Part("fan");
  const auto feet = kit.At({0, -.75f, 0});
  kit.Lathe({}, {{.15, 0}, {.2, .5}, {.13, .95}}, one.Shirt, 6);
  kit.Ball({0, 1.14, .02}, .18f, 0xffdcc4, 6);
  kit.Egg({0, 1.19, -.03}, {.205, .2, .2}, one.Hair, 6);
  for (const float side : {-1, 1})
    kit.Rod({side * .12f, .88, 0}, {side * .27f, 1.2f, .1}, .04f, 0xffdcc4, 3);
  kit.Rod({.28, 1.2, .1}, {.33, 1.62, .12}, .035f, one.Light.Glowing(1), 4);
}

const Commission audience("shows/audience", [](Work& work) {
  for (const Regular& one : Regulars) {
    Kit kit(work.Roll);
    Build(kit, one);
    work.Write(std::string("LanternNight/show/") + one.Name + ".glb",
               WriteGlb(MakeModel(kit, {.BakeReach = 0})));
  }
});

}  // namespace
}  // namespace Zorvan::Studio
