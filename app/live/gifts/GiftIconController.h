#pragma once

#include <memory>
#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/graphics/Texture.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// The picture of a gift over its giver's head.
class GiftIconController : public Component {
 public:
  // Puts the thumbnail on it and lets it pop up.
  Task<> InitAsync(std::string iconPath, CancelToken token);

 protected:
  // It faces whoever looks.
  void OnLateFrame() override;

 private:
  ELEMENT(MeshRenderer, _iconMesh);
  ELEMENT(MeshRenderer, _bgMesh);
  TUNED(std::shared_ptr<Texture>, _bgMeshTexture, nullptr);
};

}  // namespace Zorvan
