#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Where the points of a round came from. All but the first are percentages on top.
class Halloween2023ResultDetailDialog : public BaseDialog<Halloween2023ResultDetailDialog> {
 public:
  struct Argument {
    int dustGetPoint = 0;
    int zonmbieKillPoint = 0;
    int rescurePoint = 0;
    int zombieRescurePoint = 0;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _dustLabel);
  ELEMENT(Text, _zombieLabel);
  ELEMENT(Text, _rescueLabel);
  ELEMENT(Text, _dustGetPoint);
  ELEMENT(Text, _zonmbieKillPoint);
  ELEMENT(Text, _rescurePoint);
  ELEMENT(Text, _zombieRescurePoint);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
