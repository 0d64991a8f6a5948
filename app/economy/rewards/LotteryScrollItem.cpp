/*
 * Draws one lottery in the list from its id and state. The row carries only these and a callback;
 * name, term and pictures are read from the master data on each update. A press hands the id back
 * through the callback, and the list's owner decides what opens.
 */
#include "app/economy/rewards/LotteryScrollItem.h"

#include "app/core/util/StringExtensions.h"
#include "app/economy/EconomyTexts.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

// By the user's clock, with the day of the week.
static std::string WriteTime(DateTime utc) {
  // Converted first, so that the weekday belongs to the local date: 23:00 UTC on a Monday is 08:00
  // on Tuesday at UTC+9.
  const DateTime time = utc.ToLocal();
  const std::string day = Localized(DateTimeExtensions::GetWeekTextJa(time),
                                    DateTimeExtensions::GetWeekTextEn(time));
  // D2 pads to two digits, so 9 hours and 5 minutes end as 09:05.
  return StringExtensions::Format(
      "{0}/({1}) {2:D2}:{3:D2}",
      {DateTimeExtensions::ToLocalizedDateOnly(time), day, time.Hour(), time.Minute()});
}

void LotteryScrollItem::OnCreate() {
  LocalizedText::Show(_alreadyAppliedText, Texts::AlreadyAppliedText);
  _thumbnail->SetPreserveAspect(true);
  PictureSlot::Of(_applyImage).TakesNativeSize = true;
  // Asks for the row at the time of the press, so the handler made once here serves whichever row
  // the item shows then.
  _button->AddClickWithAnimation([this] { Row()->OnSelected(Row()->Id); }, Se::Ok);
}

void LotteryScrollItem::OnUpdateItemData(const LotteryScrollData& data) {
  // Sold and Applied look alike here: both disable the button and show the badge.
  const bool isOpen = data.CurrentState == LotteryScrollData::State::None;
  _button->SetInteractable(isOpen);
  _alreadyAppliedImage->SetActive(!isOpen);
  const MasterShopLottery* lottery =
      MasterDataManager::Current().ShopLottery->GetRecordById(data.Id);
  if (!lottery) return;
  using Localize = MasterLotteryControllerExtensions;
  _nameText->SetText(Localize::LocalizedCompleteTextItemName(*lottery));
  // A lottery without an end hides the whole period, so the close date written below is not seen.
  _periodText->SetActive(Localize::OpenTerm(*lottery).HasEnd());
  _periodText->SetText(Texts::LotteryApplicationPeriodText(
      {WriteTime(lottery->OpenDate), WriteTime(lottery->CloseDate)}));
  PictureSlot::Show(_thumbnail,
                    PictureSource::Asset(Localize::LocalizedThumbnailAddress(*lottery).Str()));
  // The mark changes with the state, and an empty asset id gives an empty source instead of an
  // asset request.
  const String& mark = isOpen ? lottery->MarkBeforeAssetId : lottery->MarkAfterAssetId;
  PictureSlot::Show(_applyImage, mark.empty() ? PictureSource() : PictureSource::Asset(mark.Str()));
}

}  // namespace Zorvan
