/*
 * Opens the item box from wherever the menu is, and gives somebody items without a purchase.
 */
#include "tour/ItemBoxSteps.h"

#include "app/api/facade/NetworkClientItem.h"
#include "tour/CityOperator.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

void OpenItemBox(Visitor& visitor) {
  // A tap on the menu button while the menu is open could close it.
  if (!visitor.Find("SideMenuItemBoxButton")) visitor.Tap(MenuButton);
  visitor.Tap("SideMenuItemBoxButton/button");
  visitor.WaitUntilReady("ItemBoxView(Clone)/backButton");
}

void HandOver(City& city, Visitor& owner, std::int32_t masterItemId, int count) {
  for (int i = 0; i < count; ++i) CityOperator(city).Give(owner, masterItemId);
  // Asks once after all copies, so the app knows them on return.
  owner.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
}

}  // namespace Zorvan
