/*
 * Holds the row types for avatar motions, for objects tied to motions, and for the motions that
 * equipment brings. An equipped item leads to a motion in two steps, with EquipMotionType as the
 * shared key.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// StateChange other than 0 is the motion state that the avatar is left in.
struct MasterAvatarMotion {
  // Blend times and speeds are optional for each of the three phases, which keeps an unset value
  // distinct from an explicit 0.
  RECORD(MasterAvatarMotion,
         (int32_t, Id, Required), (int32_t, LocationType, Required), (String, Avatar),
         (String, MotionName, Required), (String, MotionNameEn), (int32_t, State, Required),
         (int32_t, StateChange, Required), (String, StartAnimAddress),
         (std::optional<int32_t>, StartAnimBlendTime), (std::optional<float>, StartAnimSpeed),
         (String, LoopAnimAddress), (std::optional<int32_t>, LoopAnimBlendTime),
         (std::optional<float>, LoopAnimSpeed), (String, EndAnimAddress),
         (std::optional<int32_t>, EndAnimBlendTime), (std::optional<float>, EndAnimSpeed));
};

struct MasterMotionObject {
  // AvatarMotionIdList is text, so its ids must be parsed before they can be compared with a
  // numeric id.
  RECORD(MasterMotionObject,
         (int32_t, Id), (String, ObjectName), (int32_t, Category), (String, AvatarMotionIdList),
         (bool, IsEquip), (String, ObjectFileName), (String, StartAnimAddress),
         (String, LoopAnimAddress), (String, EndAnimAddress));
};

struct MasterEquipMotion {
  RECORD(MasterEquipMotion,
         (int32_t, Id), (int32_t, EquipMotionType), (int32_t, EquipCategory), (int32_t, MotionId));
};

struct MasterEquipItemMotionType {
  // Item 40 with type 3 here finds its MotionId in the MasterEquipMotion rows whose
  // EquipMotionType is 3.
  RECORD(MasterEquipItemMotionType,
         (int32_t, Id), (int32_t, EquipItemId), (int32_t, EquipMotionType));
};

}  // namespace Zorvan
