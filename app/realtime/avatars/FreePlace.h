#pragma once

#include "app/core/util/TransformPoint.h"

namespace Zorvan {

class NetworkAvatarModel;

// Where somebody can arrive at a place without standing inside people or things that are there
// already: the place itself, or the nearest free one around it that can be reached.
namespace FreePlace {

TransformPoint Near(const TransformPoint& place);
// Also where nobody stands between somebody else and the camera behind them, and one's own head
// hides nobody, if there is room.
TransformPoint ForNewcomer(const TransformPoint& place);
// The same in somebody's room, where one first sees oneself from ahead: past the furniture.
TransformPoint ForGuest(const TransformPoint& place);
// Those who arrive in the same second have all found the same place free: for one who has just done
// so, and knows the others by now.
void StepAside(NetworkAvatarModel& player);
// Keeps the place where the player gets their next body, after a lost connection for example, and
// the one from which they saw it. Who sits or lies is inside the furniture, so the place from which
// they used it counts.
void Remember(NetworkAvatarModel& player, Component* scene, TransformPoint& place,
              TransformPoint& view);

}  // namespace FreePlace

}  // namespace Zorvan
