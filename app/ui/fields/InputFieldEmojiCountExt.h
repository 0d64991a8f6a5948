#pragma once

#include <string>

#include "engine/core/Component.h"

namespace Zorvan {

// Beside an input field: limits its text as people count it, an accent with its letter as one.
class InputFieldEmojiCountExt : public Component {
 public:
  // 0 or less is no limit.
  int MaxLength = 0;

  // Of the field's text, within the limit.
  std::string Text() const;
  int TextLength() const;
  std::string GetClampedText(const std::string& text) const;

 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
