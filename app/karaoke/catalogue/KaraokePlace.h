#pragma once

#include <optional>
#include <string>

namespace Zorvan {

class Image;
class Text;

// How rankings show a place and a score.
struct KaraokePlace {
  // The first three have a crown, the others a number.
  static void Show(int rank, Image* crown, Text* number);
  // "---" without one.
  static std::string ScoreText(std::optional<float> score, const std::string& format = "{0}");
};

}  // namespace Zorvan
