/*
 * Builds the open-air Expo out of its separate pieces and registers it as the commission
 * "places/expo". Build puts the fixed geometry into one kit, while the strings describe what plays
 * over it: particles, films, triggers and characters. The commission joins such strings into a
 * text for day, dusk and night and hands them, with Build, to MakePlace. The beacon's beams take
 * another path: they are written as a model first, and the dusk and night texts refer to that
 * file. As the texts are simply joined, a fragment has to end its own line before another object
 * may follow.
 */
#include "studio/places/expo/Expo.h"

#include "engine/model/Glb.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Steam.h"

namespace Zorvan::Studio::Expo {
namespace {

// Build sets no frame, so the pieces place themselves in the coordinates of the whole Expo.
// BeaconBeams is left out because it goes into a model of its own, shown at dusk and night but not
// by day.
void Build(Kit& kit) {
  Sea(kit);
  Square(kit);
  Blossom(kit);
  Avenue(kit);
  SeaHall(kit);
  SkyHall(kit);
  LightGarden(kit);
  Stage(kit);
  RailwayPavilion(kit);
  FoodHarbour(kit);
  Workshop(kit);
  Bay(kit);
}

// `at` and `colours` go into the text as they are, so both must already have the form the
// description expects. std::to_string writes six decimals: 7.3f becomes 7.300000. With
// emissionRate=0 the particles come from the bursts, and the newline at the end lets the next
// object follow.
std::string Firework(const char* at, float every, const char* colours) {
  return std::string("object firework at=") + at +
         "\n  ParticleSystem picture=sparkle isAdditive=true shape=sphere radius=0.4 "
         "emissionRate=0 "
         "bursts=0.2,80,110 duration=" +
         std::to_string(every) +
         " startLifetime=1.5,2.3 startSpeed=15,19 drag=1.2 gravity=0.14 startSize=0.8,1.5 "
         "endSize=0.2 "
         "colorOverLifetime=#ffffff,#ffffff,#ffffff00 startColor=" +
         colours + "\n";
}

// Over the bay, each at its own pace.
std::string Fireworks() {
  // The durations 7.3, 9.1, 11.3 and 8.2 differ so that the bursts drift apart instead of going
  // off together.
  return Firework("34,52,100", 7.3f, "#ff80b0,#ffd0e0") +
         Firework("10,62,112", 9.1f, "#ffd060,#fff0c0") +
         Firework("62,44,80", 11.3f, "#60d8ff,#d0f4ff") +
         Firework("-66,50,92", 8.2f, "#b090ff,#e8dcff");
}

// Hangs over the avenue: centred on z=-30 and 40 deep, the box reaches from z=-50 to -10, and its
// width of 13 stays within the avenue's 16. startSpeed is 0, so wind and flutter do the moving.
constexpr const char* Confetti = R"(object confetti at=0,8,-30
  ParticleSystem picture=confetti shape=box boxSize=13,1,40 emissionRate=12 prewarm=true startLifetime=8,11 startSpeed=0 startSize=0.06,0.11 startColor=#ff7898,#ffd040,#50d0f0,#a890ff,#70e090 wind=0.25,-0.7,0.1 flutter=0.6 spin=-160,160
)";

constexpr const char* Glimmer = R"(object glimmer at=0,0.5,0
  ParticleSystem picture=glow isAdditive=true shape=box boxSize=48,3,60 emissionRate=16 prewarm=true startLifetime=5,8 startSpeed=0,0.15 startSize=0.05,0.1 startColor=#ffd890,#90e8ff,#ffa0d0 colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.4
)";

// What plays while one is there, and the gate that leads outside.
constexpr const char* Life = R"(ExhibitionManager divisions=division_1;division_2;division_3
object birds thing=street/birds.thing at=0,17,6
node division_1
  BoxCollider center=0,3,-8.2 size=17,6,15.6 trigger=true
  DivisionFendra
  object videoPlayer at=-2,3.15,-15.7 turn=-90,180,0 scale=0.8,1,0.45
    MeshRenderer shape=plane shader=Unlit shadows=off
      material shader=Unlit _MainTex=@expo/sea_hall
    AudioEmitter minDistance=5 maxDistance=17
    VideoPlayer clip=@films/expo_sea isLooping=true screen=. sound=.
    Spectacle
  object aquarium thing=aquarium/aquarium.thing at=-6.7,0,-7.6 turn=0,90,0
  object interactiveRoot active=false
    object bubbles at=0,0.2,-8
      ParticleSystem picture=ring shape=box boxSize=15,0.2,13 emissionRate=22 startLifetime=5,7 startSpeed=0.5,0.9 startSize=0.06,0.2 startColor=#a0f0ff,#ffffff flutter=0.35 colorOverLifetime=#ffffff00,#ffffff,#ffffff,#ffffff00
    object plankton at=0,3,-8
      ParticleSystem picture=glow isAdditive=true shape=box boxSize=15,4,13 emissionRate=18 startLifetime=4,6 startSpeed=0,0.1 startSize=0.08,0.16 startColor=#60e0ff,#c0a0ff flutter=0.4 colorOverLifetime=#ffffff00,#ffffff,#ffffff00
node division_2
  BoxCollider center=0,3,-8.2 size=17,6,15.6 trigger=true
  DivisionFendra
  object videoPlayer at=-2,3.15,-15.7 turn=-90,180,0 scale=0.8,1,0.45
    MeshRenderer shape=plane shader=Unlit shadows=off
      material shader=Unlit _MainTex=@expo/sky_hall
    AudioEmitter minDistance=5 maxDistance=17
    VideoPlayer clip=@films/expo_sky isLooping=true screen=. sound=.
    Spectacle
  object interactiveRoot active=false
    object feathers at=0,5.4,-8
      ParticleSystem picture=petal shape=box boxSize=15,0.4,13 emissionRate=14 startLifetime=6,8 startSpeed=0 startSize=0.09,0.17 startColor=#ffffff,#ffe8c0 wind=0.2,-0.6,0.1 flutter=0.7 spin=-70,70
    object stars at=0,3,-8
      ParticleSystem picture=star isAdditive=true shape=box boxSize=15,4,13 emissionRate=12 startLifetime=2,4 startSpeed=0 startSize=0.1,0.2 startColor=#ffd070,#ffb0c8 colorOverLifetime=#ffffff00,#ffffff,#ffffff00
node division_3
  BoxCollider center=0,3,-7.6 size=17,6,14.6 trigger=true
  DivisionFendra
  # No film here, nor the next hall's.
  object videoPlayer
  object interactiveRoot active=false
    object lights at=0,0.3,-7
      ParticleSystem picture=glow isAdditive=true shape=box boxSize=15,0.3,13 emissionRate=26 startLifetime=4,6 startSpeed=0.4,0.8 startSize=0.1,0.22 startColor=#ffe08c,#ff9cc8,#8ce4ff,#b8a0ff flutter=0.4 colorOverLifetime=#ffffff00,#ffffff,#ffffff00
node doctor_1 own-layer=Npc
  CapsuleCollider center=0,0.75,0 radius=0.35 height=1.5
  ExpoDoctorNPCController
  object professor thing=NPC/zenmai.thing
  object npcHeadBubble thing=NPC/NPCHeadFukidashi.thing at=0,1.42,0
  object interactTriggerObject own-layer=Sensor
    SphereCollider center=0,0.8,0 radius=2.6 trigger=true
node warpGate_1
  BoxCollider center=0,0.8,0 size=3.4,3.6,0.7 trigger=true
  ExpoWarpGateController
)";

const Commission expo("places/expo", [](Work& work) {
  // Starts with a space and ends with a newline: it continues the Environment line, then closes
  // it. Without the newline, Confetti or the beams would run into that line.
  const std::string air = " shadowCenter=0,0,-4 shadowReach=62 fogDensity=0.0022\n";
  const std::string lights = "object beaconBeams model=area/expo/beams.glb\n";
  Kit beams(work.Roll);
  BeaconBeams(beams);
  // The kit is given away here, so nothing may be drawn into it afterwards. The path below Expo/
  // is the one the beaconBeams object names; change both together.
  work.Write("Expo/area/expo/beams.glb", WriteGlb(MakeModel(std::move(beams), {.BakeReach = 0})));
  MakePlace(work, {.Bundle = "Expo",
                   .Name = "expo",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = "Environment mood=day toSun=-0.5,0.72,-0.48" + air + Confetti,
                   .Dusk = "Environment mood=dusk" + air + lights + Glimmer,
                   .Night = "Environment mood=night" + air + lights + Glimmer + Fireworks(),
                   .Effects = Steam(1),
                   .Life = Life,
                   .Sounds = {{"field/fountain.ogg", {0, 1, 0}, 5, 18}},
                   .Turns = Place::Turning{"blossom", Vector3::Up(), 90}});
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
