/*
 * Moves its object along a sine around the local position it had on the first frame, and turns it
 * about y by elapsed time.
 */
#include "app/media/screens/Afloat.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/math/Math.h"

namespace Zorvan {

void Afloat::OnFirstFrame() {
  _place = Owner()->LocalPosition();
}

void Afloat::OnEachFrame() {
  const Clock& time = App::Current().Time();
  // With 6 seconds, a game time of 7.5 leaves 0.25, the top of the wave.
  const auto phase = static_cast<float>(std::fmod(time.GameTime() / _seconds, 1.0));
  Owner()->SetLocalPosition(_place + Vector3{0, std::sin(phase * 2 * Math::Pi) * _height, 0});
  Owner()->Rotate({0, 360 / _turnSeconds * static_cast<float>(time.Delta()), 0});
}

}  // namespace Zorvan
