/*
 * Asks for a yes or no over a list of slips. Both buttons close the dialog with a result, and the
 * list is filled from the server's items.
 */
#include "app/economy/rewards/RandomLotteryGetInfoDialog.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcOmikujiRateController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void RandomLotteryGetInfoDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_title, Texts::NpcRandomLotteryConfirmText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_okButton->Label(), Texts::OKText);
  // An empty result leaves IsSelect false, so cancelling reads as a no.
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Close);
  _okButton->AddClickWithAnimation([this] { CloseWith({.IsSelect = true}); }, Se::Ok);

  std::vector<RandomLotteryGetInfoRow> rows;
  for (const NpcOmikujiGetInfoResponseItems& item : argument.Items) {
    // Slips that the local master data does not know are left out, so three items with one unknown
    // give two rows.
    if (MasterDataManager::Current().NpcOmikujiRate->HasRecord(item.MasterNpcOmikujiRateId))
      rows.push_back({item.MasterNpcOmikujiRateId, item.IsAlreadyGet});
  }
  _itemList->Refill(std::move(rows));
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
