#pragma once

#include "engine/core/Task.h"
#include "tour/Tour.h"

namespace Zorvan {

class CharacterBase;

template <class T>
T Await(Tour& tour, const Task<T>& task) {
  tour.App().Until([&] { return !task.IsPending(); }, "the plaza");
  return task.Result();
}

// The plaza by day with nobody in it but the player, who stands at (0, 0, -8) and faces north.
Ref<CharacterBase> StandInPlaza(Tour& tour);

}  // namespace Zorvan
