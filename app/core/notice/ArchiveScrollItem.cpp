/*
 * Fills a list row with a thumbnail and a date, and gives its button a click sound.
 */
#include "app/core/notice/ArchiveScrollItem.h"

#include "app/text/ImageExtensions.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ArchiveScrollItem::OnCreate() {
  _buttonSelfPanel->AddClickSeEvent(Se::Ok);
}

void ArchiveScrollItem::OnUpdateItemData(const ArchiveScrollData& data) {
  // Not awaited, so the date need not wait for the picture.
  ImageExtensions::SetSpriteAsync(_thumbnail, data.ThumbnailAddress, false, RowToken()).Forget();
  _createData->SetText(data.CreateDate);
}

}  // namespace Zorvan
