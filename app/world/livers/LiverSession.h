/*
 * Holds one row of the streaming list by value, so that a session can be copied and kept after the
 * list is replaced, and offers its place, name and icon.
 */
#pragma once

#include <string>

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/ui/pictures/PictureSource.h"

namespace Zorvan {

// A performer who streams, and where.
class LiverSession {
 public:
  explicit LiverSession(LiverListRow response) : _response(std::move(response)) {}

  std::int32_t MasterAreaId() const { return _response.MasterAreaId; }
  // Both are 0 outside buildings.
  std::int64_t BuildingAreaId() const;
  std::int64_t MasterBuildingId() const;
  bool IsStreaming() const { return _response.IsStreaming; }
  std::string CharacterName() const { return _response.CharacterName.Str(); }
  // The reference lasts only as long as this session.
  const LiverListRow& Raw() const { return _response; }

  PictureSource Icon() const { return PictureSource::UserIcon(_response.IconPath); }

 private:
  LiverListRow _response;
};

}  // namespace Zorvan
