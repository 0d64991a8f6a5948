/*
 * Fills a sliding panel with the first few tips of the master data and asks for confirmation when
 * one is tapped. The rows are built once, in OnCreate, and each carries a callback that leads back
 * to this panel.
 */
#include "app/live/unused/PresentPanel.h"

#include "app/live/LiveTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterSocialTipController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void PresentPanel::OnCreate() {
  for (Button* button : {_addCoinButton.Get(), _createPresentButton.Get(), _openButton.Get()}) {
    button->AddClickSeEvent(Se::Ok);
  }
  _openButton->OnClick.AddListener([this] { _slidePanel->Open(); });

  const MasterDataManager& master = MasterDataManager::Current();
  std::vector<PresentScrollData> rows;
  for (const MasterSocialTip* tip : master.SocialTip->Data()) {
    // The order of the table decides which tips get a row.
    if (rows.size() == MostPresents) break;
    // A tip whose item has no record still gets a row, with an empty name.
    const MasterItem* item = master.Item->GetRecord(tip->ItemId);
    rows.push_back({.Id = tip->Id,
                    .Cost = static_cast<std::uint32_t>(tip->Cost),
                    .ItemName = item ? MasterItemExtensions::LocalizedName(*item) : "",
                    .ThumbnailAddress = tip->ThumbnailAddress,
                    .OnSelected = {this, &PresentPanel::OnSelectPresentScrollItem}});
  }
  _presentScroll->Columns = PresentsInRow;
  _presentScroll->Refill(std::move(rows));
}

void PresentPanel::OnSelectPresentScrollItem(const PresentScrollData& data) {
  if (!_slidePanel->IsOpen()) return;
  // Kept before the dialog opens, so SelectData already gives this tip while the question stands.
  _selectData = data;
  OkCancelDialog::Open(
      {.DialogType = OkCancelDialog::OK_Cancel, .Message = Texts::SendTipText()});
}

}  // namespace Zorvan
