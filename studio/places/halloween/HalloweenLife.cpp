#include <sstream>

#include "studio/places/halloween/Halloween.h"

namespace Zorvan::Studio::Halloween {

namespace {

// Where rubbish may lie, as (x, z): at most two steps from each other.
constexpr Vector2 Rubbish[] = {
    // The street.
    {-2.9f, -26.5f}, {2.8f, -24}, {-.6f, -21.5f}, {3.1f, -18.6f}, {-3, -16.2f}, {.8f, -14},
    {-2.6f, -10.6f}, {3, -7.6f}, {-.4f, -5}, {-3.2f, -2.4f}, {3.2f, -2},
    // The lanes.
    {-7.6f, -18.6f}, {-12, -18.4f}, {-13.8f, -14}, {-12.8f, -9.6f}, {-13.7f, -5},
    {7.8f, -10.6f}, {12.4f, -10.4f}, {13.6f, -5.6f},
    // The square.
    {-9.4f, 1}, {-5, 2.6f}, {5.2f, 2.4f}, {9.8f, .8f}, {-12.4f, 6}, {12.2f, 5.6f}, {-10.6f, 11},
    {10.4f, 11.4f}, {-12.6f, 16}, {12.6f, 16.2f}, {-8, 18.6f}, {-2.6f, 20.6f}, {3, 20.4f},
    {8.4f, 18.8f}, {0, 3.6f},
    // The patch and the graveyard.
    {-18, 7}, {-18.6f, 10.6f}, {-25.6f, 7}, {-26, 13}, {-19.4f, 13.6f},
    {18.4f, 5}, {22, 9}, {26, 5.4f}, {26, 13}, {19.6f, 13.4f}};

struct Route {
  const char* Name;
  bool IsLoop;
  std::vector<Vector2> Points;
};

const Route Routes[] = {
    {"street", false, {{-1.6f, -25}, {1.8f, -19}, {-1.6f, -12}, {1.4f, -5}, {0, .6f}}},
    {"westLane", true, {{-2, -18.6f}, {-12.6f, -18.6f}, {-13.4f, -3}, {-9, 0}, {-2, -.6f}}},
    {"eastLane", true, {{2.2f, -10.6f}, {12.6f, -10.6f}, {13.4f, -3}, {9, 0}, {2.2f, -.6f}}},
    {"square", true,
     {{-8.4f, 4.6f}, {0, 2.4f}, {8.4f, 4.6f}, {11, 11}, {8, 18}, {0, 20}, {-8, 18}, {-11, 11}}},
    {"patch", true, {{-16, 10}, {-20, 6.4f}, {-26, 9}, {-23, 14}}},
    {"graveyard", true, {{16, 10}, {20, 4.4f}, {26, 8}, {23, 14}}}};

// The farther from the gate, the livelier.
struct Sleeper {
  int Kind;
  Vector2 At;
  float Yaw;
};
constexpr Sleeper Zombies[] = {{1, {-13.4f, -12}, 180}, {1, {13.4f, -7}, 180}, {2, {-24, 9}, 90},
                               {2, {8, 19}, 200},       {3, {24, 9}, 270},     {3, {-8, 19}, 160}};

void Place(std::ostream& lines, std::string_view name, Vector2 at) {
  lines << "object " << name << " at=" << at.X << ",0," << at.Y;
}

}  // namespace

std::string Life() {
  std::ostringstream lines;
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
object zombies
  ZombieFactory
object spawnPointsRoot
)";
  int id = 0;
  for (const Vector2 at : Rubbish) {
    Place(lines << "  ", "rubbish", at);
    lines << " turn=0," << id * 137 % 360 << ",0\n    ItemSpawnPoint id=" << ++id << "\n";
  }
  lines << "object zombieSpawnPointRoot\n";
  for (const Sleeper& zombie : Zombies) {
    Place(lines << "  ", "zombie", zombie.At);
    lines << " turn=0," << zombie.Yaw << ",0\n    ZombieSpawnPoint id=" << zombie.Kind << "\n";
  }
  for (const Route& route : Routes) {
    lines << "object " << route.Name << "Route\n  ZombieRoute isLoop="
          << (route.IsLoop ? "true" : "false") << " positionList=";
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
