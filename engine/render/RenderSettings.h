#pragma once

#include <memory>
#include <vector>

#include "engine/render/MaterialProperties.h"

namespace Zorvan {

class RenderFeature;

// How well the app's world is drawn, whatever the scene.
//   RenderSettings& settings = RenderSettings::Current();
//   settings.RenderScale = 0.5f;
//   settings.Globals.SetFloat("_ResolutionScale", 0.5f);
struct RenderSettings {
  static RenderSettings& Current();

  // The share of the screen's pixels, along each side, that the world is drawn with.
  float RenderScale = 1;
  // Light beyond white rolls off softly and blooms fully; without it, it is cut off.
  bool SupportsHdr = true;
  // Full-screen effects may ask how far away a pixel is.
  bool SupportsDepthTexture = true;
  // The window shows no more frames a second; 0 or less is as many as the display does.
  int TargetFrameRate = 60;
  // How many live lights one object takes; 8 at most.
  int LightsPerObject = 8;
  // In a throng only so many characters, the nearest, show their fine level and ink lines.
  int MostNearCharacters = 8;

  // Count for every material that does not have a property of the name.
  MaterialProperties Globals;
  // Full-screen effects, for every camera with post-processing.
  std::vector<std::shared_ptr<RenderFeature>> Features;
};

}  // namespace Zorvan
