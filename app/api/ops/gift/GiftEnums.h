#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

TEXT_ENUM(EnumGiftSendType, (LIVER, 1),
          (KARAOKEARCHIVEUPLOADER, 2, "KARAOKE_ARCHIVE_UPLOADER"));
TEXT_ENUM(EnumGiftSendableListType, (LIVERGIFT, 1, "LIVER_GIFT"),
          (KARAOKEARCHIVEGIFT, 2, "KARAOKE_ARCHIVE_GIFT"));

}  // namespace Zorvan
