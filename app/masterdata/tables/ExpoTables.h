/*
 * Holds expo settings as string pairs of Key and Value, and tutorial texts that carry a phase and
 * are shown as a window or a telop.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumExpoTutorialTextType, (WINDOW, 1), (TELOP, 2));

struct MasterExpoBasic {
  RECORD(MasterExpoBasic, (int32_t, Id), (String, Key, Required), (String, Value, Required));
};

struct MasterExpoTutorialText {
  RECORD(MasterExpoTutorialText,
         (int32_t, Id, Required), (EnumExpoTutorialTextType, Type, Required), (String, AssetId),
         (String, VoiceKey), (String, Text, Required), (String, TextEn),
         (bool, ResumeFlag, Required), (int32_t, Phase, Required));
};

}  // namespace Zorvan
