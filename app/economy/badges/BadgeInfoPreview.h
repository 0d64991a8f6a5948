#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterBadge;

// What a badge is won for.
class BadgeInfoPreview : public BaseDialog<BadgeInfoPreview> {
 public:
  struct Argument {
    const MasterBadge* Badge = nullptr;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Image, _badgePicture);
  ELEMENT(Text, _badgeTitle);
  ELEMENT(Text, _acquisitionConditionsText);
  ELEMENT(Text, _badgeGetInfo);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
