#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumAreaPromoScheduleType, (CONSTANT, 1), (LIMITED, 2));

// AssetId is a row of the billboards, videos or floating objects, by Type 1, 2 or 3.
struct MasterAreaPromo {
  RECORD(MasterAreaPromo,
         (int32_t, Id), (int32_t, AreaId), (int32_t, PromotionPointId), (int32_t, Type),
         (std::optional<int32_t>, AssetId),
         (std::optional<EnumAreaPromoScheduleType>, ScheduleType), (DateTime, StartAt),
         (DateTime, EndAt));
};

struct MasterAreaPromoBillboard {
  RECORD(MasterAreaPromoBillboard,
         (int32_t, Id), (String, AssetAddress), (std::optional<float>, HorizontalResolution),
         (std::optional<float>, VerticalResolution), (int32_t, AspectRatio));
};

// The sound fades out over SoundFadeoutTime seconds and reaches SoundMaxDistance whole units.
struct MasterAreaPromoVideo {
  RECORD(MasterAreaPromoVideo,
         (int32_t, Id), (String, AssetAddress), (std::optional<int32_t>, BillboardId),
         (float, HorizontalResolution), (float, VerticalResolution), (int32_t, AspectRatio),
         (float, SoundFadeoutTime), (int32_t, SoundMaxDistance));
};

struct MasterAreaPromoFloatObject {
  RECORD(MasterAreaPromoFloatObject, (int32_t, Id), (String, AssetAddress));
};

struct MasterDisplayVideo {
  RECORD(MasterDisplayVideo,
         (int32_t, Id), (String, FileName), (String, Address), (DateTime, PublishAt),
         (DateTime, CloseAt));
};

struct MasterEffect {
  RECORD(MasterEffect, (int32_t, Id), (String, Name));
};

}  // namespace Zorvan
