#pragma once

// The lanterns beside the stage, and the frames of the pictures that light them.
namespace Zorvan::Studio::LanternWall {

inline constexpr int Columns = 10, Rows = 6;

// Loops of as many frames each; a frame is a dot for each lantern.
enum Pattern { Glimmer, Rise, Ripple, Chequer, PatternCount };
inline constexpr int FramesOfAPattern = 8, Frames = FramesOfAPattern * PatternCount;

}  // namespace Zorvan::Studio::LanternWall
