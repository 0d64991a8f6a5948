/*
 * Tap actions that need little more than one request, one dialog or one call on the context. Their
 * ids come from the row's parameters, and the shop, the vending machine and the judge end without
 * effect when one they need is missing. The state they share is ShopChecks, which AddCheck fills
 * and every tap on a shop NPC reads.
 */
#include "app/npc/actions/NPCSimpleActions.h"

#include <algorithm>

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/facade/NetworkClientShop.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/economy/rewards/ExchangeItemDialog.h"
#include "app/economy/rewards/IdCampaignUtility.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/npc/script/NPCJudge.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<std::function<bool()>>> ShopChecks;

}  // namespace

// Nothing here takes a check out again, so whatever it captures has to live as long as shops can
// be opened.
void NPCOpenShopAction::AddCheck(std::function<bool()> mayOpen) {
  ShopChecks->push_back(std::move(mayOpen));
}

Task<> NPCOpenShopAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                             CancelToken token) {
  const auto refuses = [](const auto& mayOpen) { return !mayOpen(); };
  // Stops at the first check that refuses, so the user hears one reason at most, by the order in
  // which the checks were added.
  if (!row.Param1 || std::ranges::any_of(*ShopChecks, refuses)) co_return;
  const List<Shop> shops = co_await NetworkClientShop::Current().RequestShopListItem({}, token);
  // Looked up in a list fetched for this tap; a shop that the reply leaves out does not open.
  const auto shop = std::ranges::find(shops, Whole(row.Param1), &Shop::MasterShopId);
  if (shop == shops.end()) co_return;
  // Closed only now that the shop is found, so the early ends above leave the conversation as it
  // was.
  co_await context.CloseConversationAsync(token);
  // Whoever presses once too often meanwhile would begin the talk anew, over the shop.
  co_await SharedScreen<ShopViewParam>::OpenAsync(
      {.IsPopup = true,
       .ShopId = shop->MasterShopId,
       .ResourceId = shop->ResourceId,
       .TutorialTipsTypeId = shop->TutorialTipsTypeId});
}

Task<> NPCInteractableItemDeliveryAction::BeginInteractAsync(NPCBrainContext& context,
                                                             const MasterNpcAi& row,
                                                             CancelToken token) {
  // An empty Param2 counts as 1, so a row with Param1 7 alone asks for 7 and 1.
  return context.RequestNpcReceiveItem(Whole(row.Param1), Whole(row.Param2, 1), token);
}

Task<> NPCVendingMachineAction::BeginInteractAsync(NPCBrainContext&, const MasterNpcAi& row,
                                                   CancelToken token) {
  if (!row.Param1) co_return;
  const std::int32_t exchange = Whole(row.Param1);
  const auto lineups = co_await NetworkClientNpc::Current().RequestExchangeList(exchange, token);
  co_await ExchangeItemDialog::OpenAsync({.ExchangeId = exchange, .ExchangeLineUpList = lineups},
                                         token);
}

Task<> NPCIdCampaignAction::BeginInteractAsync(NPCBrainContext&, const MasterNpcAi&,
                                               CancelToken token) {
  co_await IdCampaignUtility::OpenBrowserAndVerifyIdentityLink(token);
}

Task<> NPCInteractableSerifConversationAction::BeginInteractAsync(NPCBrainContext& context,
                                                                  const MasterNpcAi& row,
                                                                  CancelToken token) {
  // Awaited, so the line appears only once the NPC has turned round.
  co_await context.RotateToPlayerCharacterAsync(token);
  co_await context.DisplaySerifAsync(Whole(row.Param1), token);
}

Task<> NPCInteractableJudge::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                                CancelToken) {
  const std::int32_t judge = Whole(row.Param1, -1);
  const std::int32_t yes = Whole(row.Param2, -1), no = Whole(row.Param3, -1);
  // -1 stands for an empty parameter, so all three must be given, while 0 passes. With 4, 10 and
  // 20, judge 4 leads to 10 when true and to 20 when false.
  if (judge == -1 || yes == -1 || no == -1) co_return;
  const std::optional<bool> verdict = NPCJudge::Judge(judge);
  // No verdict is not the same as false: the script neither jumps nor locks the others.
  if (!verdict) co_return;
  // Locks only when the jump is certain; the ends above would otherwise leave everybody locked.
  context.LockInteraction();
  context.Jump(*verdict ? yes : no);
}

}  // namespace Zorvan
