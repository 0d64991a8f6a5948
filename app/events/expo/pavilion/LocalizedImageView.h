/*
 * Declares a view that shows one of two textures by language; as it is no PanelView, it neither
 * holds the player nor takes the back key.
 */
#pragma once

#include <memory>

#include "app/events/expo/pavilion/InteractableView.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// A picture that has words on it.
class LocalizedImageView : public InteractableView {
 public:
  // Refers to a member of this view, so copy the pointer to keep the texture longer.
  const std::shared_ptr<Texture>& Sprite() const;
  void OpenView() override;
  void CloseView() override;

 private:
  TUNED(std::shared_ptr<Texture>, _japanese, nullptr);
  TUNED(std::shared_ptr<Texture>, _english, nullptr);
  ELEMENT(RawImage, _image);
};

}  // namespace Zorvan
