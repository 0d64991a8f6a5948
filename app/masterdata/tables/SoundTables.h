/*
 * Holds the row types for music, ambient sound, effects and voices, and for the music tied to
 * equipment. The sound rows share the pattern of a text Key, an Address, a VolumeFactor and a
 * period. Music and ambient rows also carry a GroupId and a type, so one group can hold default
 * and limited-time entries side by side.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumBgmType, (DEFAULT, 1), (LIMITED_TIME, 2));
NUMBER_ENUM(EnumAmbientType, (DEFAULT, 1), (LIMITED_TIME, 2));

struct MasterBgm {
  // Type is optional, so a row can be neither DEFAULT nor LIMITED_TIME; code that branches on it
  // needs a case for unset.
  RECORD(MasterBgm,
         (int32_t, Id), (int32_t, GroupId), (std::optional<EnumBgmType>, Type), (String, Key),
         (String, Address), (float, VolumeFactor), (DateTime, OpenAt), (DateTime, CloseAt));
};

struct MasterAmbient {
  RECORD(MasterAmbient,
         (int32_t, Id), (int32_t, GroupId), (std::optional<EnumAmbientType>, Type), (String, Key),
         (String, Address), (float, VolumeFactor), (DateTime, OpenAt), (DateTime, CloseAt));
};

struct MasterSe {
  RECORD(MasterSe,
         (int32_t, Id), (String, Key), (String, Address), (float, VolumeFactor), (DateTime, OpenAt),
         (DateTime, CloseAt));
};

struct MasterSfx {
  RECORD(MasterSfx,
         (int32_t, Id), (String, Key), (String, Address), (float, VolumeFactor), (DateTime, OpenAt),
         (DateTime, CloseAt));
};

struct MasterVoice {
  // Unlike the other sounds, a voice can lack either end of its period and can have a separate
  // English address.
  RECORD(MasterVoice,
         (int32_t, Id, Required), (String, Key, Required), (String, Address, Required),
         (String, AddressEn), (float, VolumeFactor, Required), (std::optional<DateTime>, OpenAt),
         (std::optional<DateTime>, CloseAt));
};

// The music that a worn part brings along, for ExpirationSpan days after it was obtained.
struct MasterEquipSounds {
  // ExpirationSpan is optional, which keeps a part without a span distinct from one with a span of
  // 0 days.
  RECORD(MasterEquipSounds,
         (int32_t, Id, Required), (int32_t, BgmId, Required), (String, ReceiveNoticeText, Required),
         (String, ReceiveNoticeTextEn), (String, ExpireText, Required), (String, ExpireTextEn),
         (std::optional<int32_t>, ExpirationSpan));
};

}  // namespace Zorvan
