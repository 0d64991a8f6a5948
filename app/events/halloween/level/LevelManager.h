#pragma once

#include <memory>
#include <vector>

#include "app/events/halloween/level/ItemData.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class ZombieController;
class ZombieSpawnPoint;

// Puts rubbish and zombies onto the street, of this player alone.
class LevelManager : public Component {
 public:
  // After each change.
  Stream<int>& RubbishCountObservable() { return _rubbishCount; }
  Stream<RubbishItemData>& PickUpRubbishAsObservable() { return _pickUpRubbish; }
  Stream<Unit>& ZombieVanishedObservable() { return _zombieVanishedSubject; }
  // Of the piece that the player came to last.
  const std::shared_ptr<ItemData>& CurrentItemData() const { return _currentItemData; }

  // Begins to fill the street.
  void Initialize();
  // Takes the current piece, if the player still stands at it.
  void GetItem();
  void OnItemZone(const std::shared_ptr<ItemData>& itemData) { _currentItemData = itemData; }

 protected:
  void OnDestroyed() override;

 private:
  struct PlacedZombie {
    Ref<ZombieSpawnPoint> Point;
    Ref<ZombieController> Zombie;
  };

  Task<> InitializeEnemy(CancelToken token);
  Task<> ZombieSpawnCycleAsync(CancelToken token);
  Task<> SpawnZombieToEmptyPointsAsync(CancelToken token);
  Task<> SpawnZombieAsync(Ref<ZombieSpawnPoint> point, CancelToken token);
  void RemoveZombie(const ZombieController* zombie);

  Task<> InitializeItem(CancelToken token);
  void SpawnItemUntilLimit(int limit);
  Task<> ItemSpawnCycleAsync(int limit, int interval, CancelToken token);
  bool SpawnItem();
  void RemoveItem(HalloweenItem& item);

  TUNED(bool, _isZombieRespawn, false);
  TUNED(std::int64_t, _zombieSpawnTerm, 5000);  // milliseconds
  TUNED(bool, _isItemRespawn, false);
  OPTIONAL_ELEMENT(SceneObject, _zombieSpawnPointRoot);

  std::vector<Ref<ZombieSpawnPoint>> _zombieSpawnPoints;
  std::vector<PlacedZombie> _currentZombies;
  std::vector<Ref<HalloweenItem>> _itemList;
  Subject<int> _rubbishCount;
  Subject<RubbishItemData> _pickUpRubbish;
  Subject<Unit> _zombieVanishedSubject;
  std::shared_ptr<ItemData> _currentItemData;
};

}  // namespace Zorvan
