#pragma once

#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct MasterAreaMotion;

// One motion of an area, and whether it is spent.
class AreaMotionController : public std::enable_shared_from_this<AreaMotionController> {
 public:
  AreaMotionController(const MasterAreaMotion* record, AreaMotionPlayValidator validator)
      : Record(record), _validator(std::move(validator)) {}

  bool IsPlayable = true;
  const MasterAreaMotion* const Record;

  // One that can be played only once asks first.
  Task<> PlayAsync();

 private:
  AreaMotionPlayValidator _validator;
};

}  // namespace Zorvan
