/*
 * Keeps one row of the performer list as its own copy and answers from it, without changing it
 * after construction.
 */
#pragma once

#include <memory>
#include <string>

#include "app/api/ops/liver/LiverListRecords.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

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
  // The reference points into this session, so copy the row if it has to last longer.
  const LiverListRow& Raw() const { return _response; }

  Task<std::shared_ptr<Texture>> GetIconAsync(CancelToken token) const;

 private:
  LiverListRow _response;
};

}  // namespace Zorvan
