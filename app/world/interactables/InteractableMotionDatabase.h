#pragma once

#include <optional>
#include <vector>

#include "app/avatar/motion/InteractableType.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

// Which avatar motion goes with a kind of object in a state.
struct InteractableMotionDatabase : DataAsset<InteractableMotionDatabase> {
  struct Record {
    InteractableType Type = InteractableType::None;
    std::int32_t State = 0;
    std::int32_t MotionId = 0;
  };

  static Fields<InteractableMotionDatabase> FieldList();
  // The first of several.
  std::optional<std::int32_t> TryGetRecord(InteractableType type, std::int32_t state) const;

  std::vector<Record> Records;
};

}  // namespace Zorvan
