#pragma once

#include <memory>
#include <optional>

#include "app/avatar/data/AvatarEquipData.h"
#include "app/masterdata/tables/NpcTables.h"
#include "engine/animation/AnimatorController.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/math/Bounds.h"

namespace Zorvan {

// On the root of an NPC's thing that has no model of its own: dresses one from the items that
// everybody wears.
class NPCAvatarGenerator : public Component {
 public:
  Task<> InitializeAsync(const MasterNpc& masterNpc, CancelToken token);

 protected:
  // None where there is nothing to build from; then nothing shows.
  virtual Task<std::optional<AvatarEquipData>> GetAvatarEquipDataAsync(
      const MasterNpc& masterNpc) = 0;

 private:
  TUNED(std::shared_ptr<AnimatorController>, _animator, nullptr);
  // Beside the body that everybody has.
  TUNED(float, _height, 1);
  TUNED(float, _breadth, 1);
};

// By the NPC's row of the master data.
class NPCMasterAvatarGenerator : public NPCAvatarGenerator {
  Task<std::optional<AvatarEquipData>> GetAvatarEquipDataAsync(const MasterNpc& masterNpc) override;
};

// By chance, so that no two look alike.
class NPCRandomAvatarGenerator : public NPCAvatarGenerator {
  Task<std::optional<AvatarEquipData>> GetAvatarEquipDataAsync(const MasterNpc& masterNpc) override;
};

// Tells the size of an NPC whose model should not be measured.
class NPCAvatarBounds : public Component {
 public:
  Bounds GetBounds() const;

 private:
  TUNED(float, _center, 0);
  TUNED(Vector3, _size, Vector3::One());
};

}  // namespace Zorvan
