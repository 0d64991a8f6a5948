#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Layer 1 is the map itself, higher layers lie on it. ClosesAt is no longer open.
struct MasterWorldMap {
  RECORD(MasterWorldMap,
         (int32_t, Id, Required), (int32_t, WorldId, Required), (String, Name, Required),
         (String, NameEn), (String, AssetId, Required), (String, AssetIdEn),
         (int32_t, Layer, Required), (DateTime, OpenAt, Required), (DateTime, ClosesAt, Required));
};

struct MasterMiniMap {
  RECORD(MasterMiniMap,
         (int32_t, Id), (int32_t, WorldId), (String, AssetId), (DateTime, OpenAt),
         (DateTime, ClosesAt));
};

// A spot on a world's maps; CityId is the world. Once UnpublisheAt has passed, the spot's details
// hide the description.
struct MasterMiniMapObject {
  RECORD(MasterMiniMapObject,
         (int32_t, Id, Required), (int32_t, CityId, Required), (String, Type, Required),
         (String, Name), (String, NameEn), (int32_t, X, Required), (int32_t, Y, Required),
         (int32_t, Z, Required), (String, IconAddress, Required), (std::optional<DateTime>, OpenAt),
         (DateTime, ClosesAt, Required), (bool, DetailViewAllowed, Required), (String, Description),
         (String, DescriptionEn), (String, AssetId), (std::optional<DateTime>, UnpublisheAt),
         (std::optional<int32_t>, SpawnPointId));
};

}  // namespace Zorvan
