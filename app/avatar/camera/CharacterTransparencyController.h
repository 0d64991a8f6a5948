#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

class Material;

// On the player's own model: lets the camera see through it when it comes too close.
class CharacterTransparencyController : public Component {
 public:
  // Both shaders are the engine's own, so there is nothing to wait for.
  Task<> StartAsync(CancelToken cancellation = {});
  void MakeTransparent();
  void RevertTransparent();

 private:
  struct SavedMaterial {
    std::shared_ptr<Material> Of;
    std::string Shader;
    Color MainColor;
  };

  void GetCharacterRenderers();
  void SetTransparent(bool isTransparent);

  // Seen from within, these would show their insides.
  std::vector<Ref<SceneObject>> _switchedOff;
  std::vector<SavedMaterial> _savedMaterials;
  bool _isTransparent = false;
};

}  // namespace Zorvan
