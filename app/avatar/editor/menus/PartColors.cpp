/*
 * Reads colour and style out of an item's data path, by looking up the word after the last
 * underscore in a fixed table. The place in that table is the number that the palette and the
 * menus pass around.
 */
#include "app/avatar/editor/menus/PartColors.h"

#include "app/core/util/StringExtensions.h"

namespace Zorvan {

namespace PartColors {

namespace {

struct Swatch {
  std::string_view Word;
  std::uint32_t Rgb;
};
// The places stand in the avatar's file: new colours go last.
constexpr Swatch Swatches[] = {{"brown", 0x8a5238},  {"black", 0x3f3142}, {"blond", 0xf3cf85},
                               {"ginger", 0xe8793a}, {"pink", 0xf99ab8},  {"navy", 0x39436b},
                               {"lilac", 0xc3b4f0},  {"blue", 0x38a8e8},  {"green", 0x3fb27a},
                               {"violet", 0x9a6bd8}, {"amber", 0xe8a83a}, {"rose", 0xf0628f}};

std::string_view WithoutSuffix(std::string_view key) {
  // Without a dot, rfind gives npos and the whole key is kept.
  return key.substr(0, key.rfind('.'));
}

}  // namespace

std::optional<int> IndexOf(std::string_view dataPath) {
  const std::string_view key = WithoutSuffix(dataPath);
  // Without an underscore, npos + 1 wraps to 0 and the whole key is the word.
  const std::string_view word = key.substr(key.rfind('_') + 1);
  for (int i = 0; i < std::ssize(Swatches); ++i) {
    if (Swatches[i].Word == word) return i;
  }
  return std::nullopt;
}

Color ColorAt(int index) {
  // The index has to be one that IndexOf gave, 0 to 11.
  return Color::Rgb(Swatches[index].Rgb);
}

std::string StyleOf(std::string_view dataPath, std::string_view bodyPrefix) {
  std::string_view key = WithoutSuffix(dataPath);
  // With the prefix "f", "avatar/hair/f_bob_pink.asset" loses its suffix, then "_pink", and then
  // "/f_" becomes "/", which leaves "avatar/hair/bob". A last word that is no colour stays part of
  // the style.
  if (IndexOf(dataPath)) key = key.substr(0, key.rfind('_'));
  return StringExtensions::ReplaceAll(std::string(key), "/" + std::string(bodyPrefix) + "_", "/");
}

}  // namespace PartColors

}  // namespace Zorvan
