#include "tour/ItemBoxSteps.h"

#include "app/api/facade/NetworkClientItem.h"
#include "city/City.h"
#include "engine/record/Uuid.h"
#include "engine/store/Database.h"

namespace Zorvan {

void OpenItemBox(Visitor& visitor) {
  if (!visitor.Find("SideMenuItemBoxButton")) visitor.Tap("GlobalSideMenuControls/button");
  visitor.Tap("SideMenuItemBoxButton/button");
  visitor.WaitFor("itemBoxScrollController");
  visitor.Step(1.5);
}

void HandOver(City& city, Visitor& owner, std::int32_t masterItemId, int count) {
  city.Edit([&](Database& db) {
    for (int i = 0; i < count; ++i) {
      db.Run(
          "INSERT INTO items (item_id, character_id, master_item_id, created_at) "
          "VALUES (?, ?, ?, ?)",
          Uuid::Random().ToString(), owner.CharacterId, masterItemId, city.Options().Clock());
    }
  });
  owner.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
}

}  // namespace Zorvan
