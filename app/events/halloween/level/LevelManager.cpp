/*
 * Fills the level with zombies and rubbish and clears them away. Initialize starts one task for
 * each, and each task either fills the places once or goes on until its token is canceled. A
 * zombie reports its end through IsDead and a piece through IsGet; the handlers here take it off
 * its list, destroy it and publish the change. What may still be made is judged by these lists, so
 * an entry has to go together with its object.
 */
#include "app/events/halloween/level/LevelManager.h"

#include <algorithm>
#include <ranges>

#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/level/HalloweenItemFactory.h"
#include "app/events/halloween/level/HalloweenItemUtil.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieFactory.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023PlacementRestrictionController.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void LevelManager::Initialize() {
  if (_zombieSpawnPointRoot) {
    for (ZombieSpawnPoint* point : _zombieSpawnPointRoot->AllInChildren<ZombieSpawnPoint>())
      _zombieSpawnPoints.push_back(point);
  }
  // Neither task is awaited, so Initialize may return before anything has been spawned.
  InitializeEnemy(LifeToken()).Forget();
  InitializeItem(LifeToken()).Forget();
}

Task<> LevelManager::InitializeEnemy(CancelToken token) {
  if (_isZombieRespawn) {
    ZombieSpawnCycleAsync(token).Forget();
  } else {
    co_await SpawnZombieToEmptyPointsAsync(token);
  }
}

Task<> LevelManager::ZombieSpawnCycleAsync(CancelToken token) {
  while (!token.IsCanceled()) {
    // Milliseconds become seconds: a term of 5000 waits 5. The wait comes first, so in this mode
    // the level begins without zombies.
    co_await Delay(_zombieSpawnTerm / 1000., token);
    co_await SpawnZombieToEmptyPointsAsync(token);
  }
}

Task<> LevelManager::SpawnZombieToEmptyPointsAsync(CancelToken token) {
  // A copy, so the full list remains for the next time. A point freed while the loop below is
  // waiting is not filled until then.
  std::vector<Ref<ZombieSpawnPoint>> empty = _zombieSpawnPoints;
  std::erase_if(empty, [this](const Ref<ZombieSpawnPoint>& point) {
    return std::ranges::find(_currentZombies, point, &PlacedZombie::Point) != _currentZombies.end();
  });
  // One that can't be made leaves its place empty until the next time.
  for (const Ref<ZombieSpawnPoint>& point : empty)
    co_await OrNone(SpawnZombieAsync(point, token), token);
}

Task<> LevelManager::SpawnZombieAsync(Ref<ZombieSpawnPoint> point, CancelToken token) {
  const Ref<ZombieController> zombie =
      co_await ZombieFactory::Instance()->GenerateAsync(point, token);
  if (!zombie) co_return;
  // RemoveZombie finds a zombie through this entry, so it is added before the death handler.
  _currentZombies.push_back({point, zombie});
  // Inactive while the handler is attached, so it does not act before its death is watched.
  zombie->SetActive(false);
  zombie->IsDead.Subscribe(this, [this, dead = zombie.Get()](bool isDead) {
    if (isDead) RemoveZombie(dead);
  });
  zombie->SetActive(true);
}

void LevelManager::RemoveZombie(const ZombieController* zombie) {
  const auto placed = std::ranges::find(_currentZombies, zombie,
                                        [](const PlacedZombie& each) { return each.Zombie.Get(); });
  // A zombie no longer listed is ignored, so a repeated report publishes nothing.
  if (placed == _currentZombies.end()) return;
  // Read before the erase, which makes the iterator invalid.
  SceneObject* object = placed->Zombie->Owner();
  _currentZombies.erase(placed);
  Destroy(object);
  _zombieVanishedSubject.Publish();
}

Task<> LevelManager::InitializeItem(CancelToken token) {
  const auto* row =
      MasterDataManager::Current().Halloween2023PlacementRestriction->TryGetRecordById(
          HalloweenItemUtil::HALLOWEEN2023_PLACEMENT_ID);
  if (!row) throw std::runtime_error("no row says how much rubbish there may be");
  co_await HalloweenItemFactory::Instance()->Initialize(*row, token);
  // The level may have been left during the load, and then no rubbish may appear.
  token.ThrowIfCanceled();
  if (_isItemRespawn) {
    ItemSpawnCycleAsync(row->RubbishPlacementLimit, row->RubbishSpawnInterval, token).Forget();
  } else {
    SpawnItemUntilLimit(row->RubbishPlacementLimit);
  }
}

void LevelManager::SpawnItemUntilLimit(int limit) {
  // A failed spawn ends the loop too: with a limit of 10 and 6 points, the seventh try returns
  // false. Without that check the loop would never end.
  while (std::ssize(_itemList) < limit && SpawnItem()) {
  }
}

// Quickly until the street has been full once, then at the slow pace of those who litter.
Task<> LevelManager::ItemSpawnCycleAsync(int limit, int interval, CancelToken token) {
  // One piece at most per pass: a limit of 5 is reached after about half a second. The pause then
  // becomes the interval and does not go back when pieces are taken.
  double pause = 0.1;
  while (!token.IsCanceled()) {
    co_await Delay(pause, token);
    if (std::ssize(_itemList) < limit) SpawnItem();
    if (std::ssize(_itemList) == limit) pause = interval;
  }
}

bool LevelManager::SpawnItem() {
  const Ref<HalloweenItem> item = HalloweenItemFactory::Instance()->ReSpawn();
  if (!item) return false;
  _itemList.push_back(item);
  _rubbishCount.Publish(static_cast<int>(_itemList.size()));
  // Only arrivals are passed on. Leaving turns IsTrigger off in the same shared data, which
  // GetItem checks.
  item->TriggerChanged().Subscribe(this, [this](const std::shared_ptr<ItemData>& data) {
    if (data->ItemType == ItemType::Rubbish && data->IsTrigger) OnItemZone(data);
  });
  item->IsGet().Subscribe(this, [this, taken = item.Get()](bool isGet) {
    if (isGet) RemoveItem(*taken);
  });
  // Activated last, so both handlers are in place before the player can reach it.
  item->SetActive(true);
  return true;
}

void LevelManager::RemoveItem(HalloweenItem& item) {
  // The kind goes out before the new count, so whoever hears of a count of 0 has already been told
  // of the last piece.
  if (_currentItemData) _pickUpRubbish.Publish(*_currentItemData->RubbishData);
  std::erase(_itemList, &item);
  _rubbishCount.Publish(static_cast<int>(_itemList.size()));
  Destroy(item.Owner());
}

void LevelManager::GetItem() {
  // The player may have walked off before the effect finished; then IsTrigger is false and the
  // piece stays.
  if (!_currentItemData || !_currentItemData->IsTrigger) return;
  if (const Ref<HalloweenItem> item = _currentItemData->HalloweenItem) item->ReSpawn();
}

// An emptied street ends the round, but not when it is left.
void LevelManager::OnDestroyed() {
  _rubbishCount.Complete();
  _pickUpRubbish.Complete();
  _zombieVanishedSubject.Complete();
  // The member is emptied before anything is destroyed, so a late death report finds no entry and
  // RemoveZombie returns early.
  for (const PlacedZombie& placed : std::views::reverse(std::exchange(_currentZombies, {}))) {
    if (placed.Zombie) Destroy(placed.Zombie->Owner());
  }
  for (const Ref<HalloweenItem>& item : std::views::reverse(std::exchange(_itemList, {}))) {
    if (item) Destroy(item->Owner());
  }
}

}  // namespace Zorvan
