/*
 * Opens the main shop, and counts for its badge what is unseen in the first shop of the list.
 * NoticeIconControl gets the shops, starts one request per tab, and compares all answers with the
 * seen ids of the main shop's tabs; the marks of popup shops play no part.
 */
#include "app/economy/shop/SideMenuShopButton.h"

#include <algorithm>

#include "app/api/facade/NetworkClientShop.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/economy/shop/ShopView.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/ui/global/SceneNames.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr EnumShopTab AllTabs[] = {EnumShopTab::AVATAR, EnumShopTab::MYROOM, EnumShopTab::SPECIAL};

}  // namespace

void SideMenuShopButton::OnInitialize() {
  // A host can't be left standing while a guest shops.
  EnableButton(!IsScene(SceneBase, SceneNames::UserRoom));
}

Task<> SideMenuShopButton::OpenAsync() { return OpenViewAsync<ShopView>(); }

Task<> SideMenuShopButton::NoticeIconControl() {
  // Taken before the first wait and used for all requests, so that they end with the button.
  const CancelToken token = LifeToken();
  const List<Shop> shops = co_await NetworkClientShop::Current().RequestShopListItem(
      nullptr, token, RequestLevel::Silent);
  const std::int32_t shopId = shops.empty() ? 0 : shops[0].MasterShopId;
  std::vector<Task<ShopGetPackagesResponse>> requests;
  std::vector<std::int32_t> seen;
  for (const EnumShopTab tab : AllTabs) {
    // Only started here; WhenAll below waits for the three together.
    requests.push_back(NetworkClientShop::Current().RequestShopPackage(
        shopId, tab, 0, 300, false, token, RequestLevel::Silent));
    // One list for all tabs is enough, as packages are compared by id alone. With ids 1, 2, 3 on
    // offer and 2 seen, the badge gets 2.
    std::ranges::copy(ShopExtensions::ToPrefsKey(tab).Get(), std::back_inserter(seen));
  }
  std::size_t count = 0;
  for (const ShopGetPackagesResponse& response : co_await WhenAll(std::move(requests))) {
    count += std::ranges::count_if(response.ShopPackages, [&](const ShopPackage& package) {
      // The shop leaves out what has no name.
      return !package.Name.IsEmpty() &&
             std::ranges::find(seen, package.MasterShopPackageId) == seen.end();
    });
  }
  _noticeBadge->SetCount(count);
}

}  // namespace Zorvan
