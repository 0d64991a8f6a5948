#pragma once

#include <cstddef>

#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A red mark that says that there is something new, or how many; it shows nothing at first.
class NoticeBadge : public Component {
 public:
  void SetMark(bool isShown) { Show(isShown, ""); }
  // A sign in place of a number, such as "!".
  void SetSign(std::string sign) { Show(true, std::move(sign)); }
  // None hides it; from 100 on it reads "99+".
  void SetCount(std::size_t count) { Show(count > 0, count > 99 ? "99+" : std::to_string(count)); }

 private:
  void Show(bool isShown, std::string text) {
    _badge->SetActive(isShown);
    // At its full size an empty one would look as if its number were missing.
    _badge->SetLocalScale(Vector3::One() * (text.empty() ? 0.65f : 1.f));
    _badgeText->SetText(std::move(text));
  }

  ELEMENT(SceneObject, _badge);
  ELEMENT(Text, _badgeText);
};

}  // namespace Zorvan
