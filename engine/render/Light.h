#pragma once

#include "engine/core/SceneObject.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

enum class LightType { Point, Spot, Directional };

// A live light without shadows, for rooms and stages; the sun is the Mood's and a district's lamps
// are baked. An object takes the RenderSettings' LightsPerObject strongest.
//   Light* lamp = bulb->Add<Light>();
//   lamp->Tint = Color::Rgb(0xffd9a0);
//   lamp->Range = 4;
class Light final : public Component {
 public:
  // Spots and directional lights shine along the object's z axis.
  LightType Type = LightType::Point;
  Color Tint;
  // 1 shows a surface that faces it, close by, in its own colour.
  float Intensity = 1;
  float Range = 10;
  // The whole cone, in degrees.
  float SpotAngle = 60;
  // A bit for each layer that it shines on.
  int CullingMask = -1;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
