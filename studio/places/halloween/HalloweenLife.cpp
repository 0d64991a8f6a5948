/*
 * Writes the place's game objects as indented text, where deeper lines belong to the object above
 * them. Life streams a fixed block of managers and factories first, then walks three tables to add
 * rubbish spawn points, zombie spawn points and the zombies' routes. Positions in the tables are
 * flat (x, z) pairs, and Place puts them on the ground. Order matters in the tables as well as in
 * the text, since ids and point names are counted from it.
 */
#include <sstream>

#include "studio/places/halloween/Halloween.h"

namespace Zorvan::Studio::Halloween {

namespace {

// Where rubbish may lie, as (x, z). One never stands at two pieces at once, nor at a piece and the
// vending machine.
constexpr Vector2 Rubbish[] = {
    // The street.
    {-2.5f, -26.5f},
    {1, -23.5f},
    {2, -19},
    {-1.5f, -16},
    {3, -14.5f},
    {-.5f, -11.5f},
    {-3.5f, -8},
    {1, -7},
    {-2.5f, -3.5f},
    {2, -2.5f},
    // The lanes.
    {-6, -17.5f},
    {-10.5f, -18.5f},
    {-14, -15.5f},
    {-13.5f, -10.5f},
    {-12.5f, -6},
    {-13.5f, -1.5f},
    {5, -10},
    {9.5f, -11},
    {14, -9},
    {12.5f, -4.5f},
    // The square.
    {-1.5f, 1},
    {3, 2},
    {11, .5f},
    {-10.5f, 2.5f},
    {-5.5f, 3.5f},
    {7.5f, 3.5f},
    {-9, 7},
    {8.5f, 8},
    {-13, 10.5f},
    {13, 9.5f},
    {9.5f, 12.5f},
    {10.5f, 17},
    {-10.5f, 17.5f},
    {-1, 18},
    {6, 18},
    // The patch and the garden.
    {-17.5f, 9.5f},
    {-20.5f, 6},
    {-24, 14},
    {-28, 11.5f},
    {17.5f, 8.5f},
    {21.5f, 3.5f},
    {26, 5},
    {24.5f, 14}};

// The name is also the stem of other names: "patch" becomes the object patchRoute with the points
// patch1 to patch4.
struct Route {
  const char* Name;
  bool IsLoop;
  std::vector<Vector2> Points;
};

const Route Routes[] = {
    {"street", false, {{-1.6f, -25}, {1.8f, -19}, {-1.6f, -12}, {1.4f, -5}, {0, .6f}}},
    {"westLane",
     true,
     {{-2, -18.6f},
      {-7, -18.6f},
      {-12.6f, -18.6f},
      {-13.3f, -11},
      {-13.4f, -3},
      {-9, .4f},
      {-2, -.6f}}},
    {"eastLane",
     true,
     {{2.2f, -10.6f}, {7, -10.6f}, {12.6f, -10.6f}, {13.4f, -3}, {9, .4f}, {2.2f, -.6f}}},
    {"square",
     true,
     {{-8.4f, 4.6f}, {0, 2.4f}, {8.4f, 4.6f}, {11, 11}, {8, 18}, {0, 20}, {-8, 18}, {-11, 11}}},
    {"patch", true, {{-16, 10}, {-20, 6.4f}, {-26, 9}, {-23, 14}}},
    {"graveyard", true, {{16, 10}, {20, 4.4f}, {26, 8}, {23, 14}}}};

// The farther from the gate, the livelier.
struct Sleeper {
  int Kind;
  Vector2 At;
  float Yaw;
};
// Kind is written out as the spawn point's id, so ids repeat here, unlike those of the rubbish.
constexpr Sleeper Zombies[] = {{1, {-13.4f, -12}, 180}, {1, {13.4f, -7}, 180}, {2, {-24, 9}, 90},
                               {2, {8, 19}, 200},       {3, {24, 9}, 270},     {3, {-8, 19}, 160}};

// Leaves the line open, so that the caller can add a turn or end it. Y of the flat pair becomes z.
void Place(std::ostream& lines, std::string_view name, Vector2 at) {
  lines << "object " << name << " at=" << at.X << ",0," << at.Y;
}

}  // namespace

std::string Life() {
  std::ostringstream lines;
  // spawnPointsRoot must stay the last line, because the rubbish written next is indented to lie
  // beneath it.
  lines << R"(object rubbishGame
  RubbishGame
  object timeManager
    TimeManager
  object scoreManager
    ScoreManager
  object levelManager
    LevelManager isZombieRespawn=true isItemRespawn=true
object places
  EventLocalGenerate
object items
  HalloweenItemFactory
  object parent
  object effectRendererParent
  object halloweenItem active=false
    HalloweenItem
    BlobShadow radius=0.42 opacity=0.6
    object glint at=0,0.75,0
      ParticleSystem picture=sparkle isAdditive=true shape=sphere radius=0.22 emissionRate=1.6 startLifetime=0.7,1 startSpeed=0 startSize=0.35,0.6 startColor=#fff2a8,#ffd0ff colorOverLifetime=#ffffff00,#ffffff,#ffffff00 spin=-50,50
object zombies
  ZombieFactory
object spawnPointsRoot
)";
  int id = 0;
  for (const Vector2 at : Rubbish) {
    Place(lines << "  ", "rubbish", at);
    // Operands of << are evaluated from left to right since C++17, so the turn still sees the old
    // id: the first piece gets turn 0 and id 1, the fourth 411 % 360 = 51 and id 4. A piece put
    // into the middle of the table shifts the ids after it.
    lines << " turn=0," << id * 137 % 360 << ",0\n    ItemSpawnPoint id=" << ++id << "\n";
  }
  lines << "object zombieSpawnPointRoot\n";
  for (const Sleeper& zombie : Zombies) {
    Place(lines << "  ", "zombie", zombie.At);
    lines << " turn=0," << zombie.Yaw << ",0\n    ZombieSpawnPoint id=" << zombie.Kind << "\n";
  }
  for (const Route& route : Routes) {
    lines << "object " << route.Name
          << "Route\n  ZombieRoute isLoop=" << (route.IsLoop ? "true" : "false")
          << " positionList=";
    // Gives "street1;street2;…", with no separator before the first. The loop below must build the
    // same names, counted from 1.
    for (std::size_t i = 0; i < route.Points.size(); ++i)
      lines << (i ? ";" : "") << route.Name << i + 1;
    lines << "\n";
    for (std::size_t i = 0; i < route.Points.size(); ++i) {
      Place(lines << "  ", route.Name + std::to_string(i + 1), route.Points[i]);
      lines << "\n";
    }
  }
  return lines.str();
}

}  // namespace Zorvan::Studio::Halloween
