#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/ui/Text.h"

namespace Zorvan {

// A text in which "<emoji>name</emoji>" stands for a picture, as high as the letters.
class CustomText : public Text {
 public:
  using IconAtlas = std::function<std::shared_ptr<const Sprite>(std::string_view name)>;

  const std::string& GetCustomText() const { return _customText; }
  void SetCustomText(std::string text);

  // Where its pictures come from, by their names.
  void SetIconAtlas(IconAtlas atlas);

  static bool IsSingleEmoji(std::string_view text);
  // As it is read, with a wide space in the place of each picture.
  std::string GetPlainText() const;

  // Where a UTF-16 position of the custom text stands in the text that is shown.
  int ShownPosition(int position) const;

 private:
  std::string _customText;
};

}  // namespace Zorvan
