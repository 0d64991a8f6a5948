/*
 * Tells whether an emote is the first or the last step of a sequential group, and localizes the
 * play parameters of a step. Both checks share one helper and differ only in the order they hand
 * to it.
 */
#include "app/masterdata/controllers/MasterSequentialEmoteController.h"

#include "app/masterdata/Localized.h"

namespace Zorvan {

namespace {

// Of equal ones the earliest in the table.
template <class TOrder>
std::int32_t LeadingEmoteId(const Rows<const MasterSequentialEmote*>& group, TOrder order) {
  const std::vector<const MasterSequentialEmote*> steps = group.ToList();
  // The minimum of an empty range is undefined, so this check must come before it.
  if (steps.empty()) throw std::logic_error("a sequential emote without steps");
  // Compares SequenceId under the given order: for steps 3, 1 and 2, less picks 1 and greater
  // picks 3.
  return std::ranges::min(steps, order, &MasterSequentialEmote::SequenceId)->EmoteId;
}

}  // namespace

Rows<const MasterSequentialEmote*> MasterSequentialEmoteController::GetRecordsByGroupId(
    std::int32_t groupId) const {
  return Data().Where(&MasterSequentialEmote::GroupId, groupId);
}

bool MasterSequentialEmoteController::IsFirstSequentialEmote(std::int32_t sequentialGroupId,
                                                             std::int32_t emoteId) const {
  // Compares emote ids, not steps, so an emote that opens the group and returns later still counts
  // as first.
  return LeadingEmoteId(GetRecordsByGroupId(sequentialGroupId), std::less()) == emoteId;
}

bool MasterSequentialEmoteController::IsLastSequentialEmote(std::int32_t sequentialGroupId,
                                                            std::int32_t emoteId) const {
  // In a group with one step, that emote is both first and last.
  return LeadingEmoteId(GetRecordsByGroupId(sequentialGroupId), std::greater()) == emoteId;
}

namespace MasterSequentialEmoteExtensions {

std::string LocalizedPlayTypeParam1(const MasterSequentialEmote& step) {
  return Localized(step.PlayTypeParam1, step.PlayTypeParam1En).Str();
}

std::string LocalizedPlayTypeParam2(const MasterSequentialEmote& step) {
  return Localized(step.PlayTypeParam2, step.PlayTypeParam2En).Str();
}

}  // namespace MasterSequentialEmoteExtensions

}  // namespace Zorvan
