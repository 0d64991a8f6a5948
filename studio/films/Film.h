#pragma once

// The city's films: its own places and people before the project's renderer, cut to its own music.
//
//   const Commission trailer = MakeFilm("trailer", {
//       {.Place = Plaza("dusk"), .Seconds = 4, .Eyes = {{0, 2, 28}, {0, 8, 24}}, .Targets = {…}},
//       …}, Music);

#include <functional>
#include <source_location>
#include <string>
#include <vector>

#include "studio/kit/Paint.h"
#include "studio/motions/kit/Take.h"
#include "studio/news/Extra.h"
#include "studio/sounds/Track.h"

namespace Zorvan {
class SceneObject;
}

namespace Zorvan::Studio {

struct Location {
  std::string Bundle, Name, Hour;
};

// Somebody in a film: walks along a way, or does something at its first point.
struct Role {
  Outfit Wears;
  std::vector<Vector3> Way;
  std::string Motion = "walk";
  float Yaw = 0;
  // How far into the motion the scene begins.
  float From = 0;
  std::string Prop = {};
  // In place of a motion of the city's: one that only the film needs.
  std::function<Acting::Take()> Act = {};
};

struct Caption {
  std::string Large, Small;
  float From = .3f;    // of the scene
  float Height = .5f;  // of the picture, from below
  // How dark the picture becomes behind it.
  float Shade = .3f;
};

struct Scene {
  Location Place;
  float Seconds;
  // The camera goes along the eyes at an even speed, and looks along the targets in the same time.
  std::vector<Vector3> Eyes, Targets;
  float FieldOfView = 44, LastFieldOfView = 0;
  std::vector<Role> Roles = {};
  Caption Words = {};
  // Seconds in which the picture comes out of the scene before.
  float Dissolve = 0;
  // Seconds in which it comes out of the dark, and goes back into it; or into another colour.
  float FadeIn = 0, FadeOut = 0;
  Paint Dark = 0x000000;
  // Things that only the film shows, and what moves in them.
  std::function<void(const std::string& folder, SceneObject& set)> Dress = {};
  std::function<void(SceneObject& set, float seconds)> Move = {};
};

// Writes "films/<name>.webm" into a bundle of its own, and for its makers ".films/<name>.png" with
// a picture of each second. The works of `after` come first, besides the places and the people.
Commission MakeFilm(const std::string& name, std::vector<Scene> scenes,
                    std::function<Track(Dice&)> music, std::vector<std::string> after = {},
                    std::string sourceFile = std::source_location::current().file_name());

}  // namespace Zorvan::Studio
