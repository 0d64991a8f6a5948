/*
 * Fills in a performer's picture, name and live mark from whichever record the caller has. The
 * overloads end in Redraw, but the one for a list row skips SetLive, so an icon reused for
 * somebody else keeps its mark until SetLive is called.
 */
#include "app/world/livers/SignageLiverIcon.h"

#include "app/api/ops/building/BuildingRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void SignageLiverIcon::SetData(const LiverListRow& row) {
  Redraw(row.CharacterName, row.IconPath);
}

void SignageLiverIcon::SetData(const BuildingRecommendListResponseRecommends& recommendLiverData) {
  SetData(recommendLiverData.CharacterName, recommendLiverData.IconPath,
          recommendLiverData.IsStreaming);
}

void SignageLiverIcon::SetData(const std::string& characterName, const std::string& iconPath,
                               bool isLive) {
  SetLive(isLive);
  Redraw(characterName, iconPath);
}

void SignageLiverIcon::SetLive(bool isLive) {
  // Without a mark in the template the state is dropped, not kept for later.
  if (_liveMark) _liveMark->SetActive(isLive);
}

void SignageLiverIcon::Redraw(const std::string& characterName, const std::string& iconPath) {
  if (_liverNameText) _liverNameText->SetPlainText(characterName);
  PictureSlot::Show(_liverIconImage, PictureSource::UserIcon(iconPath));
}

}  // namespace Zorvan
