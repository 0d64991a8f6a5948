#pragma once

#include <initializer_list>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/tables/NpcTables.h"
#include "engine/core/Task.h"

namespace Zorvan {

class NPCBrainContext;

// What one kind of row in an NPC's script does. There is one object of each class for everybody, so
// what lasts from one row to the next belongs into the context. A feature adds its own:
//   NPCActionDict::Add<NPCKaraokeFrontAction>();
class NPCAction {
 public:
  virtual ~NPCAction() = default;

  // The action types that it carries out.
  virtual std::int32_t TargetMask() const = 0;
  // Ends with the row. One that ends as cancelled makes the script start over. Context and row
  // outlive the call.
  virtual Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                              CancelToken token) = 0;

 protected:
  static std::int32_t MaskOf(std::initializer_list<NPCActionType> types) {
    return BitMask::GetMask(types);
  }
  // A parameter as a whole number.
  static std::int32_t Whole(const std::optional<double>& parameter, std::int32_t standard = 0) {
    return parameter ? static_cast<std::int32_t>(*parameter) : standard;
  }
};

}  // namespace Zorvan
