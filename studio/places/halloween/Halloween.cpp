/*
 * Puts a night street together as one place and hands it to MakePlace. The record carries the
 * function that builds the scenery, two texts in the scene format for air and particles, the text
 * from Life, and the sounds with their positions. Scenery and effects meet only there, so
 * positions in the texts have to be kept in step with the layout by hand.
 */
#include "studio/places/halloween/Halloween.h"

#include "studio/places/Place.h"

namespace Zorvan::Studio::Halloween {
namespace {

// No frame is opened here, so all six parts share the same origin and place themselves by the
// layout's common coordinates.
void Build(Kit& kit) {
  Street(kit);
  Square(kit);
  PumpkinPatch(kit);
  SleepersGarden(kit);
  Houses(kit);
  Beyond(kit);
}

// Warm haze over a violet night, with the moon above the Great Pumpkin.
constexpr const char* Air =
    "Environment mood=night shadowCenter=0,0,0 shadowReach=40 fogColor=#6c4c9c fogDensity=0.011 "
    "skyZenith=#1c1450 skyHigh=#3c2480 skyLow=#8c4498 skyHorizon=#f08858 skyCloudColor=#c878b0 "
    "skyCloudShade=#5c3c90 skyClouds=0.5 skyMoonDirection=0.16,0.42,1 skyLight=0.12,0.1,0.27 "
    "groundLight=0.12,0.07,0.14\n";

// Each `object` line places an emitter, and the indented line sets it up. The colors over lifetime
// start and end transparent, so nothing pops in or out. Rate times lifetime gives the number in
// the air: 4 a second for 11 to 15 seconds keeps 44 to 60 patches of fog.
constexpr const char* Effects = R"(object fog at=0,1.9,-2
  ParticleSystem picture=glow shape=box boxSize=34,1.2,60 emissionRate=4 prewarm=true startLifetime=11,15 startSpeed=0 startSize=3.6,5.4 startColor=#b898e84c,#e8b0a040,#a0b0f04c colorOverLifetime=#ffffff00,#ffffff,#ffffff00 wind=0.22,0,0.06 flutter=0.12
object embers at=0,1.4,4
  ParticleSystem picture=glow isAdditive=true shape=box boxSize=30,3,44 emissionRate=9 prewarm=true startLifetime=5,8 startSpeed=0.05,0.2 startSize=0.06,0.12 startColor=#ffb050,#ff8850,#c0a0ff colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.4
object leaves at=0,7,4
  ParticleSystem picture=petal shape=box boxSize=30,1,44 emissionRate=7 prewarm=true startLifetime=8,10 startSpeed=0 startSize=0.1,0.16 startColor=#ff9040,#e85c38,#ffc850 wind=0.35,-0.75,0.1 flutter=0.6 spin=-120,120
)";

const Commission street("places/halloween", [](Work& work) {
  // The fields must stay in the order in which the record declares them, as C++ demands of named
  // initializers. The second sound lies at x = 21.4, between the square's edge at 15.2 and the
  // garden's end at 29.
  MakePlace(work, {.Bundle = "Halloween",
                   .Name = "halloween",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = Air,
                   .Effects = Effects,
                   .Life = Life(),
                   .Sounds = {{"field/cauldron.ogg", {9.6f, 1, 20.9f}, 2.5f, 10},
                              {"field/sleepers.ogg", {21.4f, 1.5f, 11.4f}, 3, 13}},
                   .Turns = Place::Turning{"bats", Vector3::Up(), 26},
                   .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio::Halloween
