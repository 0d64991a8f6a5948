/*
 * Shows one given shop under its banner, with the loading and retrying of ShopView, and hides the
 * control canvas until Format brings it back.
 */
#include "app/economy/shop/ShopPopupView.h"

#include "app/economy/shop/ShopCanvasPopupObject.h"
#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

Task<> ShopPopupView::InitAsync(const Params& params, CancelToken token) {
  GlobalUIManager::Current().SetControlCanvasVisible(false);
  // Must be kept before BeginAsync, which leads to OpenShopAsync, where it is read.
  _param = params;
  return BeginAsync(token);
}

void ShopPopupView::CreateCanvas() { AddCanvas<ShopCanvasPopupObject>("ShopCanvasPopup"); }

Task<> ShopPopupView::OpenShopAsync() {
  // The cast holds because CreateCanvas, which BeginAsync calls first, makes this very type.
  static_cast<ShopCanvasPopupObject&>(*_canvas).SetShopBannerImage(_param.ResourceId);
  _canvas->SetHelpButton(_param.TutorialTipsTypeId);
  co_await _canvas->UpdateShopDataListAsync(_param.ShopId);
}

void ShopPopupView::Format() { GlobalUIManager::Current().SetControlCanvasVisible(true); }

}  // namespace Zorvan
