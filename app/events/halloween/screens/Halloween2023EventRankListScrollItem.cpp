/*
 * Draws one row of the title list, with its look decided by comparing the row's title with the one
 * the player holds.
 */
#include "app/events/halloween/screens/Halloween2023EventRankListScrollItem.h"

#include "app/events/halloween/screens/HalloweenTitles.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void Halloween2023EventRankListScrollItem::OnUpdateItemData(const Halloween2023TitleRow& row) {
  const MasterHalloween2023Title& title = *row.MasterTitle;
  const MasterHalloween2023Title* held = row.CurrentTitle;
  _selectBg->SetActive(held && held->Id == title.Id);
  // Strictly less, so the held title keeps its own colour. A player without a title has passed
  // none, and no row is dimmed.
  const bool isPassed = held && title.RequiredEventPoint < held->RequiredEventPoint;
  _titleNameText->SetColor(isPassed ? *_disableColor : RankTextColor(title.Id));
  _pointText->SetColor(isPassed ? *_disableColor : *_whiteColor);
  _titleNameText->SetText(HalloweenTitles::NameOf(&title));
  _pointText->SetText(std::to_string(title.RequiredEventPoint));
  PictureSlot::Of(_titleImage).TakesNativeSize = true;
  PictureSlot::Show(_titleImage, PictureSource::Asset(title.ListThumbnailAssetId.Str()));
}

const Color& Halloween2023EventRankListScrollItem::RankTextColor(std::int32_t id) const {
  // Relies on ids that rise with the titles: 3 is still white, 4 to 6 are yellow, 7 is red.
  if (id <= 3) return *_whiteColor;
  return id <= 6 ? *_yellowColor : *_redColor;
}

}  // namespace Zorvan
