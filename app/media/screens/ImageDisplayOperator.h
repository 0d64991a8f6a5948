/*
 * Shows a picture by setting its texture and a white colour on the renderer's material, and takes
 * both back on a stop.
 */
#pragma once

#include "app/media/screens/DisplayOperator.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// Shows a picture; the board is black without one.
class ImageDisplayOperator : public DisplayOperator {
 public:
  explicit ImageDisplayOperator(Renderer& renderer) : _material(renderer.OwnMaterial()) {}

  MasterEventRoomDisplaySettingController::Type Target() const override {
    return MasterEventRoomDisplaySettingController::Type::Image;
  }

 protected:
  Task<> DisplayInternalAsync(CancelToken token) override {
    // Display has stopped the item before, so the board stays black for as long as this load
    // takes.
    _material->SetMainTexture(co_await LoadAsync<Texture>(token));
    _material->SetMainColor(Color::White());
  }
  void OnStop() override {
    _material->SetMainTexture(nullptr);
    _material->SetMainColor(Color::Black());
  }

 private:
  const std::shared_ptr<Material> _material;
};

}  // namespace Zorvan
