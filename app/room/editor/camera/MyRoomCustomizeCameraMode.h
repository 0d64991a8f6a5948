/*
 * Names the two ways in which the room editor can view a room.
 */
#pragma once

namespace Zorvan {

enum class MyRoomCustomizeCameraMode { Floor = 0, Ceil = 1 };

}  // namespace Zorvan
