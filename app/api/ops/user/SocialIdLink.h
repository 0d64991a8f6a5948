#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// QVID is the account of the operator's own mobile service.
TEXT_ENUM(EnumSocialIdType, (QVID, 1, "QV_ID"), (GOOGLE, 2, "GOOGLE"), (FACEBOOK, 3, "FACEBOOK"),
          (LINE, 4, "LINE"), (APPLE, 5, "APPLE"));

// A social account that the user has linked.
struct SocialIdLink {
  RECORD(SocialIdLink, (std::optional<EnumSocialIdType>, IdType));
};

}  // namespace Zorvan
