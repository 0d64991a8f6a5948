/*
 * Makes pieces of rubbish from a template and remembers which point each one holds. Initialize has
 * to finish first, as it collects the points and loads the kinds. ReSpawn then makes one piece,
 * notes its place and gives it a random kind; RemoveList gives the place back. Changes in a
 * piece's data are passed on to the current player.
 */
#include "app/events/halloween/level/HalloweenItemFactory.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/halloween/level/EventLocalGenerate.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/level/HalloweenItemUtil.h"
#include "app/events/halloween/level/ItemSpawnPoint.h"
#include "app/events/halloween/player/HalloweenPlayer.h"

namespace Zorvan {

Task<> HalloweenItemFactory::Initialize(
    const MasterHalloween2023PlacementRestriction& placementMaster, CancelToken token) {
  _placementMaster = placementMaster;
  // Without this a second call would list the points twice.
  _spawnPointList.clear();
  for (ItemSpawnPoint* point : _spawnPointsRoot->AllInChildren<ItemSpawnPoint>())
    _spawnPointList.push_back(point->Owner());
  co_await HalloweenItemUtil::Initialize(token);
}

Ref<HalloweenItem> HalloweenItemFactory::ReSpawn() {
  // With no kinds there would be no index to draw in Initialize.
  if (HalloweenItemUtil::RubbishDataList().empty()) return nullptr;
  const Ref<EventLocalGenerate> places = EventLocalGenerate::Instance();
  HalloweenItem* item = places->PointGenerate(_parent.Get(), *_halloweenItem);
  item->SetActive(false);
  Points taken;
  for (const Placed& placed : _currentPositionList) taken.push_back(placed.Point);
  // The copy is made before a place is sought, because the search moves it at once. If no point is
  // free, it is destroyed again.
  const Ref<SceneObject> point = places->ReSpawn(*item->Owner(), _spawnPointList, taken);
  if (!point) {
    Destroy(item->Owner());
    return nullptr;
  }
  _currentPositionList.push_back({point, item->Owner()});
  SetData(*item);
  return item;
}

void HalloweenItemFactory::RemoveList(const SceneObject* position) {
  // Compares addresses without following them, so the piece may already be gone.
  std::erase_if(_currentPositionList,
                [&](const Placed& placed) { return placed.Item == position; });
}

void HalloweenItemFactory::SetData(const std::vector<HalloweenItem*>& list) {
  for (HalloweenItem* item : list) SetData(*item);
}

void HalloweenItemFactory::Initialize(HalloweenItem& item, ItemType itemType) {
  const auto& kinds = HalloweenItemUtil::RubbishDataList();
  const int kind = Random::Range(0, static_cast<int>(kinds.size()));
  // One index serves both lists, which works only while HalloweenItemUtil fills them in step.
  SceneObject* model = HalloweenItemUtil::ModelList()[kind]->Instantiate(item.Owner());
  // Each piece has its own ItemData, while pieces of one kind share its RubbishItemData.
  const auto data = std::make_shared<ItemData>(ItemData{itemType, kinds[kind]});
  item.Initialize(ItemType::Rubbish, data, model);
  item.TriggerChanged().Subscribe(&item, [&item](const std::shared_ptr<ItemData>& changed) {
    const auto character = PlayerDataManager::Current().PlayerCharacter;
    auto* player = character ? character->Get<HalloweenPlayer>() : nullptr;
    if (player) player->TriggerItem(&item, changed);
  });
}

std::vector<HalloweenItem*> HalloweenItemFactory::GenerateBulk() {
  // With 10 points and a limit of 4 this gives 4 points, and so 4 pieces.
  _indexList = RandomList(_spawnPointList);
  const auto copies = EventLocalGenerate::Instance()->MultipleGenerate(
      _parent.Get(), *_halloweenItem, _indexList, _indexList.size());
  SetData(copies);
  _halloweenItem->SetActive(false);
  return copies;
}

int HalloweenItemFactory::GetRandomValue(int oldNum, int length) {
  const int any = Random::Range(0, length);
  if (any != oldNum) return any;
  // A step of 1 to length - 1 can't lead back to oldNum: from 3 with length 5, a step of 4 gives 7
  // % 5 = 2. The length must be at least 2.
  return (oldNum + Random::Range(1, length)) % length;
}

}  // namespace Zorvan
