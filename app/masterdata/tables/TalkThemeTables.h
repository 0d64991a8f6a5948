#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

struct MasterTalkTheme {
  RECORD(MasterTalkTheme,
         (int32_t, Id), (int32_t, Type), (int32_t, AreaId), (String, AssetId), (String, TalkTheme),
         (int32_t, X), (int32_t, Y), (int32_t, Z), (int32_t, RotationX), (int32_t, RotationY),
         (int32_t, RotationZ), (DateTime, OpenAt), (DateTime, CloseAt), (String, StartText),
         (int32_t, ThemeGroupId));
};

// The themes of a roulette, joined by commas.
struct MasterTalkThemeGroup {
  RECORD(MasterTalkThemeGroup,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (String, TalkTheme, Required),
         (String, TalkThemeEn), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

}  // namespace Zorvan
