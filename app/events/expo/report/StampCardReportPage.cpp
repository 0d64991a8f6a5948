/*
 * Fills in the report's page, whose picture places can't be tapped.
 */
#include "app/events/expo/report/StampCardReportPage.h"

#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/CampaignTables.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void StampCardReportPage::OnCreate() {
  for (const auto& place : _userImages) place->SetInteractable(false);
}

Task<bool> StampCardReportPage::PrintAsync(const MasterShareCard& card) {
  _dateTimeText->SetText(ServerDateTime::Now().Format("yyyy.MM.dd"));
  PictureSlot& paper = PictureSlot::Of(_backgroundImage);
  co_await paper.ShowAsync(PictureSource::Asset(card.BackgroundAssetId));
  // Loading reports its outcome through the slot's state, so that is read after the wait.
  co_return paper.State() == PictureState::Shown;
}

void StampCardReportPage::SetMessage(const std::string& message) {
  // Kept beside the text element so that Message() gives back exactly what was set.
  _message = message;
  _userMessageText->SetPlainText(message);
}

}  // namespace Zorvan
