#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Zorvan {

class HalloweenItem;
class MeshRenderer;

enum class ItemType : std::int32_t { Rubbish };
enum class RubbishType : std::int32_t { A_Type = 1, B_Type, C_Type, D_Type };

// A kind of rubbish.
struct RubbishItemData {
  std::int32_t Id = 0;
  std::int32_t Type = 0;
  std::string AssetsId;
  std::int32_t Score = 0;
  std::int32_t AddPower = 0;
  std::vector<Ref<MeshRenderer>> EffectRendererList;
};

// One piece of it, known to the piece itself, to the level and to who cleans.
struct ItemData {
  Zorvan::ItemType ItemType = ItemType::Rubbish;
  std::shared_ptr<const Zorvan::RubbishItemData> RubbishData;
  // While the player stands at it.
  Ref<Zorvan::HalloweenItem> HalloweenItem;
  bool IsTrigger = false;
};

}  // namespace Zorvan
