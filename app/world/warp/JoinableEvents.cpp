/*
 * Reads which meet-and-greets the signed-in player may join from the character's inventory and
 * matches them with master data. FollowCalendar has Reload ask the server again; Meegrees and
 * SectionIn only read what the inventory holds at that moment.
 */
#include "app/world/warp/JoinableEvents.h"

#include "app/api/client/ApiManager.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Midnight.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"

namespace Zorvan {

namespace {

void Reload() {
  // Somebody who is still registering has nothing to join.
  if (ApiManager::Settings().AccessToken.empty() || SignedIn::Character().ID.empty()) return;
  // Nobody waits for the answer, so a reader may still see the former inventory right after a
  // reload.
  NetworkClientInventory::Current()
      .RequestUpdateCharacterSpecialEventInventory(RequestLevel::Silent)
      .Forget();
}

}  // namespace

void JoinableEvents::FollowCalendar(MasterDataManager& master) {
  // Who had asked a riddle's host all questions may enter again.
  Midnight::InCity().Subscribe(Reload);
  master.OnTermsTaken().Subscribe(Reload);
}

CharacterSpecialEventDetailInventory& JoinableEvents::Inventory() {
  return SignedIn::Character().SpecialEventDetailInventory;
}

std::vector<const MasterMeegree*> JoinableEvents::Meegrees(SpecialEventStatus status) {
  std::vector<const MasterMeegree*> rows;
  for (const std::int32_t id : Inventory().GetJoinableMeegrees(status)) {
    if (const auto* row = MasterDataManager::Current().Meegree->GetRecordById(id))
      rows.push_back(row);
  }
  return rows;
}

const MasterMeegreeSection* JoinableEvents::SectionIn(std::int32_t MasterMeegree::*areaColumn,
                                                      std::int32_t areaId,
                                                      SpecialEventStatus status) {
  const MasterDataManager& master = MasterDataManager::Current();
  // Takes the first pair that passes both tests: with (3, 1) and (5, 2), if only 5 has the area,
  // the result is the section of 5 with seq 2.
  for (const auto [id, seq] : Inventory().GetJoinableMeegreeSections(status)) {
    const MasterMeegree* meegree = master.Meegree->GetRecordById(id);
    if (!meegree || meegree->*areaColumn != areaId) continue;
    // A section that the master data lacks doesn't end the search; a later pair may still fit.
    if (const auto* section = master.MeegreeSection->TryGetRecord(id, seq)) return section;
  }
  return nullptr;
}

}  // namespace Zorvan
