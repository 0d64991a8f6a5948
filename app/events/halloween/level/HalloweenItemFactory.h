#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "app/core/SingletonComponent.h"
#include "app/events/halloween/level/ItemData.h"
#include "app/masterdata/tables/HalloweenTables.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/math/Random.h"

namespace Zorvan {

class HalloweenItem;

// Makes pieces of rubbish, of a kind and at a place by chance; no two lie at one place.
class HalloweenItemFactory : public SingletonComponentCurrentSceneOnly<HalloweenItemFactory> {
 public:
  using Points = std::vector<Ref<SceneObject>>;

  SceneObject* EffectRendererParent() const { return _effectRendererParent; }

  // Loads the kinds of rubbish.
  Task<> Initialize(const MasterHalloween2023PlacementRestriction& placementMaster,
                    CancelToken token);
  // A new piece, still inactive. None when there is no free place, or no kind of rubbish.
  Ref<HalloweenItem> ReSpawn();
  // The place of this piece is free again.
  void RemoveList(const SceneObject* position);

  void SetData(HalloweenItem& item) { Initialize(item, ItemType::Rubbish); }
  void SetData(const std::vector<HalloweenItem*>& list);
  void Initialize(HalloweenItem& item, ItemType itemType);
  // As many as there may be, all at once. They don't take their places, so this does not go
  // together with ReSpawn.
  std::vector<HalloweenItem*> GenerateBulk();

  // Shuffles the list itself, and gives as many of it as there may be pieces.
  template <class T>
  std::vector<T> RandomList(std::vector<T>& list) const {
    for (int i = static_cast<int>(list.size()) - 1; i > 0; --i)
      std::swap(list[i], list[Random::Range(0, i + 1)]);
    const std::size_t limit = std::max(_placementMaster.RubbishPlacementLimit, 0);
    return {list.begin(), list.begin() + std::min(limit, list.size())};
  }
  // Any index but the old one.
  static int GetRandomValue(int oldNum, int length);

 private:
  struct Placed {
    Ref<SceneObject> Point;
    // Only to tell it from the others; it may be gone.
    const SceneObject* Item;
  };

  ELEMENT(SceneObject, _parent);
  ELEMENT(HalloweenItem, _halloweenItem);
  ELEMENT(SceneObject, _spawnPointsRoot);
  ELEMENT(SceneObject, _effectRendererParent);

  Points _spawnPointList;
  Points _indexList;
  std::vector<Placed> _currentPositionList;
  MasterHalloween2023PlacementRestriction _placementMaster;
};

}  // namespace Zorvan
