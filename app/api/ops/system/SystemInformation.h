#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A notice in a list. Its dates are ISO 8601 texts; it is current from the publication to before
// the end of its period.
struct SystemInformations {
  RECORD(SystemInformations,
         (int64_t, Id, Required),
         (int32_t, Tag, Required),
         (String, Title, Required),
         (bool, LandingNotificationFlag),
         (String, BannerImagePath),
         (std::optional<int32_t>, DisplayPriority),
         (String, PublicationDate, Required),
         (String, PeriodDate, Required),
         (String, CreatedAt, Required));
};

// A notice with its text.
struct SystemInformationDetail {
  RECORD(SystemInformationDetail,
         (int64_t, Id, Required),
         (int32_t, Tag, Required),
         (String, Title, Required),
         (String, Body, Required),
         (bool, LandingNotificationFlag),
         (String, BannerImagePath),
         (std::optional<int32_t>, DisplayPriority),
         (std::optional<int32_t>, SpawnPointId),  // where the notice leads to
         (String, PublicationDate, Required),
         (String, PeriodDate, Required),
         (String, CreatedAt, Required));
};

}  // namespace Zorvan
