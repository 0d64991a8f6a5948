#pragma once

#include "studio/places/Place.h"

// The rooms of the Song House. Each has a stage in the north with the words above it, two screens
// with the queue, seats for its guests, and a world of its own.
namespace Zorvan::Studio {

struct SongRoom {
  std::string Name;
  void (*Build)(Kit&);
  const char* Ambient;
  // That of the screen over the stage.
  const char* ScreenWidth;
  std::optional<Place::Turning> Turns = {};
  std::string Effects = {};
};
void MakeSongRoom(Work& work, const SongRoom& room);

struct StageLook {
  float Radius;
  Paint Boards;
  Paint Rim;
  Paint Frame;
};
constexpr float StageRise = .18f;
// Against the north wall, which is at z = 0. The screen is 16 by 9.
void SongStage(Kit& kit, const StageLook& look, float screenWidth, float screenFoot);
// On both sides of the room, turned to those who sit.
void QueueScreens(Kit& kit, Vector3 size, float z, Paint frame);
void WayBack(Kit& kit, Vector3 size, Paint frame);

}  // namespace Zorvan::Studio
