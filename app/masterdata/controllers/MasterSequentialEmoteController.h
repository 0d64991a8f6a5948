/*
 * Gives the steps of a sequential emote group and answers whether an emote begins or ends it. The
 * text parameters of a step are localized by free functions.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterSequentialEmoteController : public MasterController<MasterSequentialEmote> {
 public:
  using MasterController::MasterController;

  // Makes no sort by SequenceId, and gives an empty result for an unknown group.
  Rows<const MasterSequentialEmote*> GetRecordsByGroupId(std::int32_t groupId) const;
  // Both throw std::logic_error for a group without steps.
  bool IsFirstSequentialEmote(std::int32_t sequentialGroupId, std::int32_t emoteId) const;
  bool IsLastSequentialEmote(std::int32_t sequentialGroupId, std::int32_t emoteId) const;
};

namespace MasterSequentialEmoteExtensions {

// Returns a string of its own, which does not depend on the step's lifetime.
std::string LocalizedPlayTypeParam1(const MasterSequentialEmote& step);
std::string LocalizedPlayTypeParam2(const MasterSequentialEmote& step);

}  // namespace MasterSequentialEmoteExtensions

}  // namespace Zorvan
