/*
 * Selects shop lotteries by term and category and gives their localized texts and thumbnails. The
 * extensions turn one row into a term or a text, and the controller uses them for its filters and
 * asset keys. The search for the single open lottery starts from the open records and narrows them
 * by category.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

struct MasterLotteryControllerExtensions {
  // The opening date goes first and the closing date second, the order in which Term takes them.
  static Term OpenTerm(const MasterShopLottery& lottery) {
    return {lottery.OpenDate, lottery.CloseDate};
  }
  static const String& LocalizedVerificationText(const MasterShopLottery& lottery) {
    return Localized(lottery.VerificationText, lottery.VerificationTextEn);
  }
  static const String& LocalizedThumbnailAddress(const MasterShopLottery& lottery) {
    return Localized(lottery.ThumbnailAddress, lottery.ThumbnailAddressEn);
  }
  static const String& LocalizedCompleteTextItemName(const MasterShopLottery& lottery) {
    return Localized(lottery.CompleteTextItemName, lottery.CompleteTextItemNameEn);
  }
  static const String& LocalizedTermText(const MasterShopLottery& lottery) {
    return Localized(lottery.TermText, lottery.TermTextEn);
  }
};

class MasterShopLotteryController : public MasterController<MasterShopLottery> {
 public:
  using MasterController::MasterController;

  // Considers every category; the method below narrows it.
  Rows<const MasterShopLottery*> GetOpenRecords() const {
    return Data().Where([](const MasterShopLottery* lottery) {
      return MasterLotteryControllerExtensions::OpenTerm(*lottery).IsOpen();
    });
  }
  // The one campaign with a form that is open now; none if there are several.
  const MasterShopLottery* TryGetSingleOpenLottery() const {
    // The value is wrapped in an optional to compare with the column, so a row without a category
    // does not match.
    const auto found = GetOpenRecords()
                           .Where(&MasterShopLottery::Category,
                                  std::optional(EnumShopLotteryCategory::APPLY_WITH_PRESENT))
                           .ToList();
    // With two matches the result is null, just as with none, so null does not prove that nothing
    // is open.
    return found.size() == 1 ? found.front() : nullptr;
  }
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  // Includes lotteries that are not open, since the terms play no part here.
  Rows<String> GetAllAssetKeys() const override {
    return Data().Select([](const MasterShopLottery* lottery) {
      // The lambda returns a String by value, although the extension gives a reference.
      return MasterLotteryControllerExtensions::LocalizedThumbnailAddress(*lottery);
    });
  }
};

}  // namespace Zorvan
