#pragma once

#include <cstddef>
#include <string>

#include "engine/core/Component.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The number on a tab; it hides at none.
class FriendViewBadge : public Component {
 public:
  Text* text() const { return GetInChildren<Text>(true); }

  void SetCount(std::size_t count) {
    SetActive(count > 0);
    text()->SetText(std::to_string(count));
  }
};

}  // namespace Zorvan
