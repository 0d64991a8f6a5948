#pragma once

#include <functional>
#include <limits>
#include <optional>

#include "engine/camera/CameraStage.h"

namespace Zorvan {

// Turns a camera past what hides somebody who stands still: a post between them and the camera, or
// whatever is so near at their back, as a lantern, that the camera would touch their head.
//
// It turns when they have stood for half a second, to the nearest side with a free view, and stays
// there. A step of theirs or a turn of their own ends it at once. A post may make it turn again at
// the same place, what is at their back only after a step. Where no side is free, the camera comes
// before the post, as before a wall, until that is out of the way.
class LookAside {
 public:
  // The nearest thing on the way from them to the camera.
  struct Obstacle {
    // Slim enough to look past.
    bool IsPost = false;
    float Metres = std::numeric_limits<float>::infinity();
  };
  // The smallest turn of at most so many degrees after which the view is free, if there is one.
  using FindTurn = std::function<std::optional<float>(float most)>;

  // How many degrees to turn in this frame, by what the last picture showed.
  float Turn(const CameraShot& shot, const Obstacle& obstacle, const FindTurn& findTurn);
  // No side was free.
  bool IsBeforePost() const { return _isBeforePost; }
  // They have turned the view themselves.
  void Settle() { Rest(View::Settled); }
  // The view is a new one.
  void Restart() { Rest(View::Open); }

 private:
  enum class View {
    Open,     // as it was when they stopped
    Turning,  // past the obstacle
    Settled   // turned by themselves or past an obstacle
  };

  void Rest(View view);
  void Begin(std::optional<float> turn);

  View _view = View::Open;
  bool _isBeforePost = false;
  Vector3 _place;
  // Since they stopped or the view was turned.
  float _seconds = 0;
  float _degreesLeft = 0;
};

}  // namespace Zorvan
