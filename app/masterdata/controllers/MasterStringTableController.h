#pragma once

#include <optional>
#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

// Texts by code name, for keys that the basic texts lack.
class MasterStringTableController : public MasterController<MasterStringTable> {
 public:
  using MasterController::MasterController;

  // The text under a code name in the user's language; none where the table lacks it.
  std::optional<std::string> TryGetValue(const String& codeName) const;
  // A basic text of the same name comes first. Empty where this table lacks the code name.
  std::string GetTextByCodeName(const String& codeName) const;
  // Japanese, whatever the user's language.
  std::string GetTextById(std::int32_t id) const;
};

}  // namespace Zorvan
