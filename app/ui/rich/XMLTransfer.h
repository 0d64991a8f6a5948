#pragma once

#include <string>
#include <vector>

#include "app/ui/rich/XMLItemParam.h"

namespace Zorvan {

// Reads the markup that news and event texts are written in: paragraphs, lists, images, gaps and
// link blocks, one row each. XMLTransfer.cpp shows their attributes.
class XMLTransfer {
 public:
  static constexpr int DEFAULT_FONT_SIZE = 30;

  // Never throws: a row that can't be read ends the text there, and what is no markup has no rows.
  static std::vector<XMLItemParam> ToRichText(const std::string& source,
                                              int defaultFontSize = DEFAULT_FONT_SIZE);
  // Without the tags of size, material and quads that have numbers for values.
  static std::string EscapeCanvasGUIRichTextTag(std::string_view richText);
};

}  // namespace Zorvan
