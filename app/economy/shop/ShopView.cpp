/*
 * Opens the main shop in steps: canvas, list of shops, then the packages of the first shop.
 * CreateCanvas and OpenShopAsync are virtual, so that a derived view can show another shop by the
 * same path. The canvas has to be made before LoadAsync, which fills it.
 */
#include "app/economy/shop/ShopView.h"

#include "app/api/facade/NetworkClientShop.h"
#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/RetryQuestion.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void ShopView::OnCreate() {
  SideMenuViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::ShopText);
}

Task<> ShopView::InitAsync(CancelToken token) { return BeginAsync(token); }

Task<> ShopView::BeginAsync(CancelToken token) {
  CreateCanvas();
  return LoadAsync(token);
}

// What failed has asked the user what to do; the shop opens empty meanwhile.
Task<> ShopView::LoadAsync(CancelToken token) {
  co_await WithoutCancel(StartTask([this]() -> Task<> {
    co_await NetworkClientShop::Current().RequestShopListItem(
        [view = Ref(this)](ShopGetListResponseCode) { view->OfferRetryAsync().Forget(); },
        LifeToken());
    co_await OpenShopAsync();
  }));
  // The requests above run on LifeToken(), not on this token, so a canceled opening is noticed
  // only here.
  token.ThrowIfCanceled();
}

Task<> ShopView::OpenShopAsync() {
  const List<Shop> shops = NetworkClientShop::Current().ShopList();
  if (shops.empty()) co_return;
  _canvas->SetHelpButton(shops[0].TutorialTipsTypeId);
  co_await _canvas->UpdateShopDataListAsync(shops[0].MasterShopId);
}

Task<> ShopView::OfferRetryAsync() {
  co_await RetryQuestion::AskAsync(Texts::ConfirmationTitleText(), Texts::FailedToGetShopListText(),
                                   {.DialogType = EDialogType::Leave}, LifeToken());
  co_await LoadAsync(LifeToken());
  // The tab chosen while the lists were empty was the fallback; now the first one with packages
  // can be found.
  _canvas->OpenFirstTab();
}

}  // namespace Zorvan
