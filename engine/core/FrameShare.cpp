/*
 * Grants 0.05 seconds of real time a frame, counted from the first IsLeft call in it, not from the
 * frame's start.
 */
#include "engine/core/FrameShare.h"

#include <utility>

#include "engine/core/App.h"

namespace Zorvan {

namespace {

constexpr double Seconds = 0.05;

}  // namespace

bool FrameShare::IsLeft() {
  const Clock& clock = App::Current().Time();
  const bool isNew = std::exchange(_frame, clock.FrameNumber()) != clock.FrameNumber();
  if (isNew) _begin = clock.RealTime();
  return clock.RealTime() < _begin + Seconds;
}

}  // namespace Zorvan
