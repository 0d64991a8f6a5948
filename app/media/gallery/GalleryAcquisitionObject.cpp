/*
 * Fills an entry with an item's picture and localized name; for an id without a record the picture
 * is still asked for, and the text becomes empty.
 */
#include "app/media/gallery/GalleryAcquisitionObject.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void GalleryAcquisitionObject::SetData(std::int32_t itemId) {
  PictureSlot::Show(_image, PictureSource::Item(itemId));
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(itemId);
  _text->SetText(item ? MasterItemExtensions::LocalizedName(*item) : "");
}

}  // namespace Zorvan
