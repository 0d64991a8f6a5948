#pragma once

// What draws and what collides is told apart by the layers of scene objects.
namespace Zorvan::ZorvanLayers {

inline constexpr int Default = 0;
inline constexpr int BackGroundObject = 6;
inline constexpr int Player = 7;
inline constexpr int NPC = 8;
inline constexpr int InteractionObject = 9;
inline constexpr int Hidden = 10;
inline constexpr int Sensor = 11;
inline constexpr int RoomFloor = 12;
inline constexpr int RoomCeiling = 13;
inline constexpr int RoomWall = 14;

constexpr int MaskOf(int layer) { return 1 << layer; }

inline constexpr int DefaultMask = MaskOf(Default);
inline constexpr int BackGroundObjectMask = MaskOf(BackGroundObject);
inline constexpr int PlayerMask = MaskOf(Player);
inline constexpr int NPCMask = MaskOf(NPC);
inline constexpr int InteractionObjectMask = MaskOf(InteractionObject);
inline constexpr int HiddenMask = MaskOf(Hidden);
inline constexpr int SensorMask = MaskOf(Sensor);
inline constexpr int RoomFloorMask = MaskOf(RoomFloor);
inline constexpr int RoomCeilingMask = MaskOf(RoomCeiling);
inline constexpr int RoomWallMask = MaskOf(RoomWall);
// What room items are placed on and collide with.
inline constexpr int RoomObjectMask = RoomFloorMask | RoomWallMask | RoomCeilingMask | DefaultMask;

}  // namespace Zorvan::ZorvanLayers
