#pragma once

#include <memory>

#include "app/events/halloween/level/ItemData.h"
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class CharacterBase;
class Collider;

// A piece of rubbish. It lights up while the player stands at it.
class HalloweenItem : public Component {
 public:
  // Each time the player comes or goes.
  Stream<std::shared_ptr<ItemData>>& TriggerChanged() { return _triggerSubject; }
  ObservableValue<bool>& IsGet() { return _isGet; }
  SceneObject* ModelTrans() const { return _modelObject.Get(); }

  void Initialize(ItemType itemType, std::shared_ptr<ItemData> data, SceneObject* modelObject);
  void OnSubject(const std::shared_ptr<ItemData>& itemData, ItemType itemType, bool isTrigger);
  // Whether it belongs to the player of this device, and that one cleans.
  static bool IsMyPlayerCollider(const Collider& collider);
  void SetHighlight(bool val);
  // Taken: it goes, and its place is free.
  void ReSpawn();

 private:
  static constexpr float PickUpRadius = 2;
  static constexpr const char* _propIdHighliting = "_Highlighting";

  void AddZone(const std::shared_ptr<ItemData>& data);

  Ref<SceneObject> _triggerObject;
  ItemType _itemType = ItemType::Rubbish;
  Ref<SceneObject> _modelObject;
  Subject<std::shared_ptr<ItemData>> _triggerSubject;
  ObservableValue<bool> _isGet{false};
  Tween _lighting;
};

}  // namespace Zorvan
