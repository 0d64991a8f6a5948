/*
 * Shows an item's picture until the close button hides the object; it is not destroyed, so SetData
 * can fill it and show it again for another item.
 */
#include "app/media/gallery/GalleryPreviewObject.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void GalleryPreviewObject::OnCreate() {
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { SetActive(false); }, Se::Cancel);
}

void GalleryPreviewObject::SetData(std::int32_t itemId) {
  PictureSlot::Show(_image, PictureSource::Item(itemId));
  SetActive(true);
}

}  // namespace Zorvan
