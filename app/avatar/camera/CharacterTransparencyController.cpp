/*
 * Makes a character see-through by giving its materials a dither shader and a faint colour, and
 * restores both later. The materials and the objects to hide are collected at the first change,
 * before it alters them, so the saved shaders and colours are the ones to return to.
 */
#include "app/avatar/camera/CharacterTransparencyController.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

constexpr const char* DitherShader = "DitherNearCamera";
constexpr Color TransparentColor{1, 1, 1, 0.2f};

}  // namespace

Task<> CharacterTransparencyController::StartAsync(CancelToken cancellation) {
  cancellation.ThrowIfCanceled();
  co_return;
}

void CharacterTransparencyController::MakeTransparent() {
  SetTransparent(true);
}
void CharacterTransparencyController::RevertTransparent() {
  SetTransparent(false);
}

void CharacterTransparencyController::SetTransparent(bool isTransparent) {
  // A repeated call for the same state ends here.
  if (std::exchange(_isTransparent, isTransparent) == isTransparent) return;
  // Has to come before the loops, which work on these lists; later changes use them again.
  if (_savedMaterials.empty()) GetCharacterRenderers();
  for (const Ref<SceneObject>& object : _switchedOff) {
    if (object) object->SetActive(!isTransparent);
  }
  // A material keeps its tags, keywords and queue through a change of shaders.
  for (const SavedMaterial& saved : _savedMaterials) {
    saved.Of->SetShader(isTransparent ? DitherShader : saved.Shader);
    saved.Of->SetMainColor(isTransparent ? TransparentColor : saved.MainColor);
  }
}

void CharacterTransparencyController::GetCharacterRenderers() {
  const std::vector<SceneObject*> shown = Owner()->Descendants();
  for (const std::string_view name : {"head_GP", "leg_obj"}) {
    // Takes the first object of exactly this name; a character without one is simply left with
    // fewer objects to hide.
    const auto found = std::ranges::find(shown, name, &SceneObject::Name);
    if (found != shown.end()) _switchedOff.push_back(*found);
  }
  const auto save = [this](Renderer* renderer) {
    // OwnMaterials keeps the change to this character, as others may share the same materials.
    for (const std::shared_ptr<Material>& material : renderer->OwnMaterials()) {
      if (material)
        _savedMaterials.push_back({material, material->Shader(), material->MainColor()});
    }
  };
  std::ranges::for_each(Owner()->AllInChildren<MeshRenderer>(), save);
  std::ranges::for_each(Owner()->AllInChildren<SkinnedMeshRenderer>(), save);
}

}  // namespace Zorvan
