/*
 * Holds the row types for places and for nodes, which share no key.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct MasterPlace {
  // CityId, MaplinkGroup, MaplocateId, DatePriority and CloseDate can be unset, so check them
  // before use. HasBackstage is an integer, not a bool.
  RECORD(MasterPlace,
         (int32_t, Id), (String, DisplayName), (String, Address), (String, ThumbnailAddress),
         (String, Context), (std::optional<int32_t>, CityId),
         (std::optional<int32_t>, MaplinkGroup), (int32_t, DefaultEntryAreaId),
         (int32_t, AvailableRole), (int32_t, HasBackstage), (std::optional<int32_t>, MaplocateId),
         (std::optional<int32_t>, DatePriority), (int32_t, AnimationKeyCode), (DateTime, OpenDate),
         (std::optional<DateTime>, CloseDate));
};

struct MasterNode {
  RECORD(MasterNode, (int32_t, Id), (String, FileName), (int32_t, BaseType));
};

}  // namespace Zorvan
