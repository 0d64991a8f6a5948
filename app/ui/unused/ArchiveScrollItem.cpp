/*
 * Fills a row from its record: the thumbnail is given as an asset address, and the button itself
 * adds just a click sound.
 */
#include "app/ui/unused/ArchiveScrollItem.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ArchiveScrollItem::OnCreate() {
  _buttonSelfPanel->AddClickSeEvent(Se::Ok);
}

void ArchiveScrollItem::OnUpdateItemData(const ArchiveScrollData& data) {
  PictureSlot::Show(_thumbnail, PictureSource::Asset(data.ThumbnailAddress));
  _createData->SetText(data.CreateDate);
}

}  // namespace Zorvan
