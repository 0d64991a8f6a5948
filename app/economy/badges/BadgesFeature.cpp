#include "app/economy/badges/BadgesFeature.h"

#include "app/economy/badges/BadgeView.h"
#include "app/ui/screens/SharedScreens.h"

namespace Zorvan {

void AddBadgesFeature() {
  SharedScreen<BadgeViewParam>::Provide([](BadgeViewParam) { return BadgeView::ChooseAsync(); });
}

}  // namespace Zorvan
