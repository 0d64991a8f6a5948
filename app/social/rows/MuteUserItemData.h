/*
 * Holds the row data of one muted user, taken from the server's entry and compared member by
 * member.
 */
#pragma once

#include <string>

#include "app/api/ops/liver/LiverFanRecords.h"
#include "app/ui/pictures/PictureSource.h"

namespace Zorvan {

// Somebody whom a performer has muted.
struct MuteUserItemData {
  // Not explicit, so a server entry converts to a row wherever one is expected. The icon's path is
  // turned into a PictureSource here.
  MuteUserItemData(const LiverMuteListResponseMuteUsers& entry)
      : UserId(entry.UserId),
        CharacterId(entry.CharacterId),
        CharacterName(entry.CharacterName),
        RegisteredAt(entry.RegisteredAt),
        Icon(PictureSource::UserIcon(entry.IconPath)) {}

  std::string UserId;
  std::string CharacterId;
  std::string CharacterName;
  DateTime RegisteredAt;
  PictureSource Icon;

  bool operator==(const MuteUserItemData&) const = default;
};

}  // namespace Zorvan
