#pragma once

#include "studio/places/expo/Expo.h"

// What the Expo's two halls have in common: in from the square, past the film, and out onto a
// terrace over the bay. From the door z runs down to HallBack, and the film hangs in the back wall.
namespace Zorvan::Studio::Expo {

inline constexpr float HallHalf = 8.6f, HallBack = -16;
inline constexpr Vector3 FilmMiddle{-2, 3.15f, HallBack + .2f};

struct HallStyle {
  // From -1 to 1 across, and from 0 in front to 1 at the back.
  std::function<float(float across, float along)> Roof;
  Paint Outside, Rim, Glow;
  Picture Front, Sign;
  Paint Floor, Ceiling;
  Picture FloorTile, CeilingTile;
  // Twice as wide as high; it goes round three walls.
  Picture Mural;

  float HeightAt(float x, float z) const;
};

void ExpoHall(Kit& kit, const HallStyle& style);
// Up one wall, along below the roof, and down the other as far as `foot`.
void Arch(Kit& kit, const HallStyle& style, float z, float radius, Paint paint, float foot = 0);
// For something to look at from all sides, with its name.
void Plinth(Kit& kit, Vector3 foot, float yaw, float height, Paint glow, const Picture& name);

}  // namespace Zorvan::Studio::Expo
