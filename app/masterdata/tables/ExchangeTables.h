/*
 * Describes what can be exchanged and at what cost, together with shop lotteries and badges. An
 * exchange leads to its lineup rows through ExchangeLineupGroupId, and each lineup row leads to
 * its cost rows through ExchangeCostGroupId.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumShopLotteryCategory, (APPLY_WITH_LOTTERY, 1), (APPLY_WITH_PRESENT, 2));

struct MasterExchange {
  RECORD(MasterExchange,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (int32_t, ExchangeLineupGroupId, Required));
};

// Stocks and UserLimit 0 mean without limit.
struct MasterExchangeLineup {
  // Test both limits for 0 before comparing: Stocks 0 is unlimited and must not be taken for sold
  // out. An empty CloseAt gives the offer no end.
  RECORD(MasterExchangeLineup,
         (int32_t, Id), (int32_t, GroupId), (int32_t, ItemId), (int32_t, Stocks),
         (int32_t, UserLimit), (DateTime, OpenAt), (std::optional<DateTime>, CloseAt),
         (int32_t, ExchangeCostGroupId), (int32_t, Priority));
};

// Costs are per item, so a price in two kinds of item takes two rows with the same GroupId, each
// with its own Count.
struct MasterExchangeCost {
  RECORD(MasterExchangeCost,
         (int32_t, Id), (int32_t, GroupId), (int32_t, ItemId), (int32_t, Count),
         (int32_t, Priority));
};

// DisplayTab is the shop's tab that lists the lottery.
struct MasterShopLottery {
  // Category and ApplyCampaignId can be empty independently, so a set Category does not guarantee
  // a campaign to look up.
  RECORD(MasterShopLottery,
         (int32_t, Id, Required), (String, VerificationText, Required),
         (String, VerificationTextEn), (int32_t, DisplayTab, Required),
         (String, ThumbnailAddress, Required), (String, ThumbnailAddressEn),
         (DateTime, OpenDate, Required), (DateTime, CloseDate, Required),
         (DateTime, LotteryAnnouncementDate, Required), (String, CompleteTextItemName, Required),
         (String, CompleteTextItemNameEn), (bool, Term, Required), (String, TermText),
         (String, TermTextEn), (std::optional<EnumShopLotteryCategory>, Category),
         (std::optional<int32_t>, ApplyCampaignId), (String, MarkBeforeAssetId),
         (String, MarkAfterAssetId), (String, SideMenuMarkAssetId));
};

struct MasterBadge {
  RECORD(MasterBadge,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (int32_t, Priority, Required), (int32_t, ItemId, Required), (String, AssetId, Required),
         (String, AssetIdEn), (bool, IsSecret, Required), (String, Detail, Required),
         (String, DetailEn), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

}  // namespace Zorvan
