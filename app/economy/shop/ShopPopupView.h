#pragma once

#include "app/economy/shop/ShopView.h"
#include "app/ui/screens/SharedScreens.h"

namespace Zorvan {

// One particular shop over the world, such as that of somebody who sells things there.
class ShopPopupView : public ShopView {
 public:
  using Params = ShopViewParam;

  void Format() override;
  Task<> BackButtonActionAsync() override { return UIViewBase::BackButtonActionAsync(); }

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);
  void CreateCanvas() override;
  Task<> OpenShopAsync() override;

 private:
  ShopViewParam _param;
};

}  // namespace Zorvan
