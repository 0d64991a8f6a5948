#pragma once

#include <memory>

#include "app/events/halloween/level/ItemData.h"
#include "engine/core/Stream.h"

namespace Zorvan {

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

 private:
  Subject<int> _rubbishCount;
  Subject<RubbishItemData> _pickUpRubbish;
  Subject<Unit> _zombieVanishedSubject;
  std::shared_ptr<ItemData> _currentItemData;
};

}  // namespace Zorvan
