#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/Color.h"

// Tags around texts, as the text on a canvas reads them.
namespace Zorvan {

namespace StringUtil {

std::string GetStringWithColor(std::string_view text, const Color& color);
// The digits of the colour, without "#".
std::string GetStringWithColor(std::string_view text, std::string_view colorCode);
// Each digit as a picture.
std::string GetNumberSpriteTags(std::string_view number);

}  // namespace StringUtil

namespace TextHelper {

enum class FontType { Regular, Medium, Bold };

std::string GetFontWeightText(FontType type, std::string_view text);

}  // namespace TextHelper

namespace HashTagUtil {

// Makes links of the hashtags; a number alone is none. The link's id is the hashtag with its "#".
std::string ConvertHashTagToHyperLink(std::string_view text);
// All hashtags, with commas between them.
std::string ExtractHashTags(std::string_view text);

}  // namespace HashTagUtil

}  // namespace Zorvan
