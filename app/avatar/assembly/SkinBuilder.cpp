/*
 * Collects the materials that show skin on the visible body, face and costume meshes, and loads
 * the pictures of one tone for them. Body and head materials share one picture for each code,
 * while a face material's key depends on the picture it has now. BuildAsync prepares the swaps
 * first and returns them as one task; each swap fills its materials once its texture has loaded.
 */
#include "app/avatar/assembly/SkinBuilder.h"

#include <algorithm>

#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/assembly/SkinTextures.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

using Materials = Renderer::MaterialList;

bool ShowsSkin(const std::shared_ptr<Material>& material) {
  const auto shows = [&](std::string_view code) { return SkinTextures::Shows(*material, code); };
  return material && (std::ranges::any_of(SkinTextures::BasePartCodes, shows) ||
                      std::ranges::any_of(SkinTextures::FacePartCodes, shows));
}

// Clothes without any skin go on sharing their materials with everybody who wears them.
Materials OwnSkinMaterials(const std::vector<Renderer*>& renderers) {
  Materials materials;
  for (Renderer* renderer : renderers) {
    // Checked on the shared materials first, as OwnMaterials would end the sharing.
    if (std::ranges::none_of(renderer->SharedMaterials(), ShowsSkin)) continue;
    // ShowsSkin also drops empty entries, so Showing can dereference each material.
    std::ranges::copy_if(renderer->OwnMaterials(), std::back_inserter(materials), ShowsSkin);
  }
  return materials;
}

Materials Showing(Materials materials, std::string_view code) {
  std::erase_if(materials, [&](const auto& one) { return !SkinTextures::Shows(*one, code); });
  return materials;
}

Task<> ReplaceTextureAsync(Ref<SceneObject> holder, Materials materials, std::string key,
                           CancelToken token) {
  const auto texture = co_await LoadForAsync<Texture>(holder, key, token);
  for (const auto& material : materials) SkinTextures::ApplyTexture(*material, texture);
}

}  // namespace

// Not a coroutine: equip ends with the return, so skin may only be used to build keys in here.
// Each swap takes its holder, materials and key by value and can outlive the call.
Task<> SkinBuilder::BuildAsync(Equip equip, Structure structure, CancelToken token) const {
  const std::string_view skin = equip.Part.AssetId;
  const Materials materials = OwnSkinMaterials(GetTargetRenderers(*structure));
  std::vector<Task<>> swaps;
  for (const std::string_view code : SkinTextures::BasePartCodes) {
    swaps.push_back(ReplaceTextureAsync(structure->Body, Showing(materials, code),
                                        SkinTextures::BasePartKey(skin, code), token));
  }
  for (const std::string_view code : SkinTextures::FacePartCodes) {
    for (const auto& material : Showing(materials, code)) {
      const auto key = SkinTextures::FacePartKey(skin, *material);
      // A material without a picture has no key and is left as it is.
      if (key) swaps.push_back(ReplaceTextureAsync(structure->Body, {material}, *key, token));
    }
  }
  return WhenAll(std::move(swaps));
}

std::vector<Renderer*> SkinBuilder::GetTargetRenderers(const AvatarStructure& structure) {
  std::vector<Renderer*> targets(structure.BodyPartRenderers.begin(),
                                 structure.BodyPartRenderers.end());
  for (const auto& [category, renderers] : structure.ItemRenderers) {
    if (!BitMask::Contain(CostumeCategoryMask, category)) continue;
    targets.insert(targets.end(), renderers.begin(), renderers.end());
  }
  // Asks only for the object's own switch, not for those of its parents, so a model built below a
  // hidden parent still gets its skin.
  std::erase_if(targets, [](Renderer* one) { return !one->Owner()->IsActiveSelf(); });
  return targets;
}

}  // namespace Zorvan
