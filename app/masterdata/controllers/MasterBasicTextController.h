#pragma once

#include <optional>
#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

// Named texts; some hold dates and settings.
class MasterBasicTextController : public MasterController<MasterBasicText> {
 public:
  using MasterController::MasterController;

  // The text under a name in the user's language; none where the table lacks it.
  std::optional<std::string> TryGetValue(const String& key) const;
  std::string GetText(const String& key, const std::string& defaultText) const {
    return TryGetValue(key).value_or(defaultText);
  }
  // The default counts in whole seconds.
  DateTime GetDateTime(const String& key, DateTime defaultValue) const;
  // A term that never opens and never closes, unless both ends are there.
  Term GetTerm(const String& openKey, const String& closeKey) const;
  // The column of the user's language as it is, even where it is empty.
  Rows<String> GetRecordsByPrefix(const std::string& prefix) const;

  std::string KaraokeSingleRoomMoveText() const;
};

}  // namespace Zorvan
