/*
 * Adds the editor's view of furniture to an existing interior: identity and master data are read
 * from the base controller, while placement rules are given through the overrides that the editor
 * shares between kinds of items.
 */
#pragma once

#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "app/room/items/InteriorController.h"

namespace Zorvan {

// Declared only, since this header uses it just by pointer.
struct MasterItem;

// Furniture in the editor. Ornaments are children of what they stand on.
class CustomizeInteriorController final : public CustomizeRoomItemControllerOf<InteriorController> {
 public:
  // On the interior's object, and ready.
  static CustomizeInteriorController* AddTo(const InteriorController& interior);

  std::int32_t MasterItemId() const { return BaseController()->MasterItemId; }
  const std::string& ItemId() const { return BaseController()->ItemId; }
  // Dereferences the base controller's pointer, so the master data must be set before any
  // placement question is asked.
  const Zorvan::MasterInterior& MasterInterior() const { return *BaseController()->MasterInterior; }
  const Zorvan::MasterItem* MasterItem() const;

  std::vector<Ref<CustomizeInteriorController>> ChildInteriors() const;
  CustomizeInteriorController* ParentInterior() const;

  RoomPlacementType PlacementType() const override;
  bool IsAllowCollision() const override;
  bool IsLockPosition() const override;
  bool IsOrnament() const override;
  // Whether its children's costs still leave room for an ornament.
  bool IsParentOrnament() const override;
  // Null for furniture that has no such area.
  Zorvan::OrnamentPlacementArea* OrnamentPlacementArea() const override {
    return _ornamentPlacementArea.Get();
  }
  bool HasChild(const CustomizeRoomItemController& item) const override;
  ColliderList GetHierarchyColliders() const override;

  const InteriorItemData& SaveToInteriorData(const SceneObject& roomRoot);

 private:
  void InitializeInternal() override;

  // Looked up once during initialization.
  Ref<Zorvan::OrnamentPlacementArea> _ornamentPlacementArea;
};

}  // namespace Zorvan
