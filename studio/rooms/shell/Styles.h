#pragma once

// How the pictures of floor and wall styles lie on a shell.
namespace Zorvan::Studio::Styles {

// A floor's picture repeats after so many metres.
inline constexpr float FloorRepeat = 2;
// A wall's picture repeats sideways after so many metres. Its lower half covers the whole height
// of the front and back walls, its upper half that of the side walls.
inline constexpr float WallRepeat = 1.5f;

}  // namespace Zorvan::Studio::Styles
