/*
 * Puts a material into each slot of the neighbouring renderer whose key matches, and leaves the
 * other slots as they are.
 */
#include "app/room/shell/RoomMeshRendererController.h"

#include "engine/render/Renderer.h"

namespace Zorvan {

void RoomMeshRendererController::SetMaterial(const std::string& key,
                                             std::shared_ptr<Material> material) {
  Renderer* renderer = Get<Renderer>();
  if (!material || !renderer) return;
  Renderer::MaterialList slots = renderer->SharedMaterials();
  // The shorter list sets the limit: with 3 slots and 2 keys the third slot is left alone.
  for (std::size_t i = 0; i < std::min(slots.size(), _keyIndexes->size()); ++i) {
    if ((*_keyIndexes)[i] == key) slots[i] = material;
  }
  renderer->SetMaterials(std::move(slots));
}

}  // namespace Zorvan
