/*
 * Maps an object's kind and state to an avatar motion; FieldList describes how records are read,
 * and TryGetRecord searches them in stored order.
 */
#include "app/world/interactables/InteractableMotionDatabase.h"

namespace Zorvan {

Fields<InteractableMotionDatabase> InteractableMotionDatabase::FieldList() {
  return Fields<InteractableMotionDatabase>().Group(
      "record", &InteractableMotionDatabase::Records,
      Fields<Record>()
          .With<int>("type", [](Record& record, int type) { record.Type = InteractableType{type}; })
          .Field("state", &Record::State)
          .Field("motionId", &Record::MotionId));
}

std::optional<std::int32_t> InteractableMotionDatabase::TryGetRecord(InteractableType type,
                                                                     std::int32_t state) const {
  for (const Record& record : Records) {
    if (record.Type == type && record.State == state) return record.MotionId;
  }
  // Empty rather than 0, which a record could hold as its id. InteractableObject puts
  // MotionEmptyId in its place.
  return std::nullopt;
}

}  // namespace Zorvan
