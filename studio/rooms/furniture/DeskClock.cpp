/*
 * Models a small digital clock whose digits are not geometry: Digits writes one WorldText object
 * as scene text per call, and the three results are joined into .Effects.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Box({0, .01, 0}, {.3, .13, .09}, Oak, .025f);
  for (const float x : {-.1f, .1f}) kit.Drum({x, 0, 0}, .02f, .015f, Walnut);
  kit.Box({0, .03, .042}, {.26, .09, .01}, Navy, .005f);
  for (const float y : {.063f, .087f}) kit.Ball({.035, y, .047}, .004f, {0xffd890, .9f}, 5);
}

// Each block ends in a newline, so calls can be chained with + without running into each other.
std::string Digits(const std::string& name, const std::string& shown, Vector3 at, float size) {
  return "object " + name + " at=" + Written(at) + " turn=0,180,0\n  WorldText text=" + shown +
         " fontSize=" + Written(size) + " color=#ffe0a0\n";
}

// Hour, minute and second go from positive to negative x, because +x is on the viewer's left.
const Furniture clock({.Name = "desk_clock",
                       .Build = Build,
                       .Effects = Digits("hourText", "10", {.08, .075, .049}, .06f) +
                                  Digits("minuteText", "08", {-.012, .075, .049}, .06f) +
                                  Digits("secondText", "42", {-.088, .067, .049}, .036f),
                       .Life = "InteriorClockDigital\n"});

}  // namespace
}  // namespace Zorvan::Studio
