#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "app/text/LocalizeUtil.h"

namespace Zorvan {

// A text of a table that has only one column for it. Other languages stand among the basic texts,
// under the table's name and the row's id: "KaraokeFilter3".
inline std::string RowText(std::string_view table, std::int32_t id, std::string_view text) {
  return LocalizeUtil::GetTextByMasterData(std::string(table) + std::to_string(id), text);
}

}  // namespace Zorvan
