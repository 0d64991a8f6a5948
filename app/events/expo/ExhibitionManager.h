#pragma once

#include "app/events/expo/ExhibitionDivisionBase.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// An exhibition hall: only the division that the player has entered last plays.
class ExhibitionManager : public Component {
 public:
  virtual void EnterDivision(const ExhibitionDivisionBase& target);

 protected:
  void OnFirstFrame() override;

 private:
  ELEMENT_LIST(ExhibitionDivisionBase, _divisions, 1);
};

}  // namespace Zorvan
