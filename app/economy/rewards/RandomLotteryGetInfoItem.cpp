/*
 * Draws one slip of the list and opens its details. The row holds only an id and whether the user
 * has had the slip, and the record behind it is looked up on each update and again on each press.
 */
#include "app/economy/rewards/RandomLotteryGetInfoItem.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/RandomLotteryDetailDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcOmikujiRateController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

void RandomLotteryGetInfoItem::OnCreate() {
  LocalizedText::Show(_unGetText, Texts::UnGetText);
  LocalizedText::Show(_buttonDetail->Label(), Texts::DetailText);
  _buttonDetail->OnClick.AddListener([this] { OnClickButtonDetail(); });
}

void RandomLotteryGetInfoItem::OnUpdateItemData(const RandomLotteryGetInfoRow& row) {
  const MasterNpcOmikujiRate* rate =
      MasterDataManager::Current().NpcOmikujiRate->GetRecordById(row.MasterNpcOmikujiRateId);
  // The real name needs both a slip already had and a known record; otherwise question marks stand
  // in for it.
  _name->SetText(row.IsAlreadyGet && rate ? MasterNpcOmikujiRateExtensions::LocalizedName(*rate)
                                          : "???");
  // Exactly one of the two marks is on, whatever the lookup gave.
  _alreadyGet->SetActive(row.IsAlreadyGet);
  _unGet->SetActive(!row.IsAlreadyGet);
}

void RandomLotteryGetInfoItem::OnClickButtonDetail() {
  // Covers an item without a row as well as an id without a record; in both cases the press does
  // nothing.
  const MasterNpcOmikujiRate* rate =
      Row() ? MasterDataManager::Current().NpcOmikujiRate->GetRecordById(
                  Row()->MasterNpcOmikujiRateId)
            : nullptr;
  if (!rate) return;
  RandomLotteryDetailDialog::OpenAsync(
      {.Title = MasterNpcOmikujiRateExtensions::LocalizedName(*rate),
       .Detail = MasterNpcOmikujiRateExtensions::LocalizedDescription(*rate)})
      .Forget();
}

}  // namespace Zorvan
