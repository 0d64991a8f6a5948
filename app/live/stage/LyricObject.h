#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

namespace Zorvan {

// A lyric as places in a table of glyphs.
struct LyricObject : DataAsset<LyricObject> {
  static Fields<LyricObject> FieldList();

  // Characters that the table lacks are left out.
  void CalcLyricIndex();
  // Reads the lyric back from the table, so that an author sees what is missing.
  void CheckPointerText();

  std::string LyricText;
  // Every character that there is, in the order of the table.
  std::string ReferenceText;
  std::vector<std::int32_t> PointerList;
  std::string CheckText;
};

}  // namespace Zorvan
