/*
 * Shows or hides one image, with the Japanese or the English texture picked at each opening.
 * Listeners hear of it before the image itself changes.
 */
#include "app/events/expo/pavilion/LocalizedImageView.h"

#include "app/masterdata/Localized.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

const std::shared_ptr<Texture>& LocalizedImageView::Sprite() const {
  return *Localized(&_japanese.Value(), &_english.Value());
}

void LocalizedImageView::OpenView() {
  InteractableView::OpenView();
  _image->SetTexture(Sprite());
  SetActive(true);
}

void LocalizedImageView::CloseView() {
  InteractableView::CloseView();
  SetActive(false);
}

}  // namespace Zorvan
