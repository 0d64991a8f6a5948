#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/events/halloween/level/ItemData.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Thing;

// The kinds of rubbish of the current round, in the order of their table.
class HalloweenItemUtil {
 public:
  static constexpr int RUBBISH_EFFECT_COUNT = 3;
  static constexpr std::int32_t HALLOWEEN2023_PLACEMENT_ID = 1;

  static const std::vector<std::shared_ptr<const RubbishItemData>>& RubbishDataList();
  // The model of each kind.
  static const std::vector<std::shared_ptr<Thing>>& ModelList();

  static Task<> Initialize(CancelToken token);
  // What can't be loaded is left out: a kind without a model, an effect without a mesh.
  static Task<> SetItemData(CancelToken token);
  // An inactive copy that lies ready in the street; none when the asset shows nothing.
  static Task<Ref<MeshRenderer>> LoadMeshRenderer(std::string assetId, CancelToken token);
};

}  // namespace Zorvan
