#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

NUMBER_ENUM(EnumWebViewDisplayLinkType, (WEBVIEW, 1), (BROWSER, 2));
NUMBER_ENUM(EnumSignageType, (LIVER_LIST, 0));

// The thumbnail, text and page come from the asset group; the row's own columns for them and
// ClosesAt are not read.
struct MasterWebviewDisplay {
  RECORD(MasterWebviewDisplay,
         (int32_t, Id), (int32_t, AreaId), (String, DisplayAssetId), (String, ThumbnailAssetId),
         (String, InteractText), (String, WebviewUrl), (int32_t, X), (int32_t, Y), (int32_t, Z),
         (int32_t, RotationX), (int32_t, RotationY), (int32_t, RotationZ), (DateTime, OpenAt),
         (std::optional<DateTime>, ClosesAt), (DateTime, CloseAt), (int32_t, DisplayAssetGroupId),
         (std::optional<EnumWebViewDisplayLinkType>, LinkType));
};

struct MasterWebviewDisplayAsset {
  RECORD(MasterWebviewDisplayAsset,
         (int32_t, Id, Required), (int32_t, GroupId, Required),
         (String, ThumbnailAssetId, Required), (String, InteractText, Required),
         (String, WebviewUrl, Required), (String, ThumbnailAssetIdEn), (String, InteractTextEn),
         (String, WebviewUrlEn), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

struct MasterRecommendDisplay {
  RECORD(MasterRecommendDisplay,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (String, AssetId, Required),
         (String, DefaultAssetId, Required), (String, DefaultAssetIdEn), (int32_t, X, Required),
         (int32_t, Y, Required), (int32_t, Z, Required), (int32_t, RotationX, Required),
         (int32_t, RotationY, Required), (int32_t, RotationZ, Required),
         (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

struct MasterSignage {
  RECORD(MasterSignage,
         (int32_t, Id), (std::optional<EnumSignageType>, SignageType), (String, AssetId),
         (int32_t, AreaId), (float, X), (float, Y), (float, Z), (float, RotationX),
         (float, RotationY), (float, RotationZ), (DateTime, StartAt), (DateTime, CloseAt));
};

// Type 0 is a picture, 1 a video.
struct MasterEventRoomDisplaySetting {
  RECORD(MasterEventRoomDisplaySetting,
         (int32_t, Id), (int32_t, GroupId), (String, Name), (int32_t, Type), (String, AssetId),
         (DateTime, CloseAt));
};

}  // namespace Zorvan
