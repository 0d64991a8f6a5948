#pragma once

#include <string>
#include <vector>

#include "studio/kit/Kit.h"

// What all rooms with a riddle have: screens of the host, and things that can be looked at closely.
namespace Zorvan::Studio {

// A screen with the host's portrait, until the app shows a film on it.
struct HostScreen {
  Vector3 Middle;
  float Yaw;    // where it faces
  float Width;  // of a picture of 16 to 9
};
void BuildScreen(Kit& kit, const HostScreen& screen, Paint frame);

// Whoever stands before it looks at it from close by.
struct Clue {
  std::string Name;
  Vector3 Middle;
  float Yaw;         // towards who looks
  float Width;       // of the picture, in metres
  float Away;        // of the eye
  float Rise = .1f;  // of the eye over the middle
  // Of the zone's middle, and how deep it is.
  float Before = 1.1f;
  float Depth = .9f;
  // Of a thing that stands; others are as high as a picture that lies.
  float Height = 0;
};

// Lines of a place's Life. The host's light appears at the first screen.
std::string LifeOf(const std::vector<HostScreen>& screens, const std::vector<Clue>& clues);

}  // namespace Zorvan::Studio
