#pragma once

#include <array>
#include <chrono>
#include <cstddef>

namespace Zorvan {

// How large the world is drawn without a graphics card, where every pixel takes time: in full
// before a camera that stands still, and while it moves as large as this machine has the time for.
//   const float share = scale.Next(isMoving);
//   …  // a frame with a picture of that share
//   scale.Took(timeOfTheFrame);
class WorldScale {
 public:
  using Seconds = std::chrono::duration<float>;

  WorldScale();

  // For the next picture: the share of its sides.
  float Next(bool isMoving);
  // The whole frame, with all that is not the picture.
  void Took(Seconds time);

 private:
  // While a camera moves, from one walk to the next.
  float _share;
  // What would have been right for each of the last pictures.
  std::array<float, 5> _fitting;
  std::size_t _count = 0;
  bool _isMoving = false;
  bool _isChanging = false;
};

}  // namespace Zorvan
