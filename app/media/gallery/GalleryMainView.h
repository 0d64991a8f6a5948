#pragma once

#include "app/economy/shop/ShopCanvasObject.h"
#include "app/economy/shop/buying/ShopItemAcquisition.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The main view of the gallery. While a work is looked at it has the screen for itself, with a
// button that leads back.
class GalleryMainView : public SceneViewBase {
 public:
  std::function<void()> OnExitPOV;

  void OnPOVActivated(bool active);
  void OnExitPOVButton();

  // The gallery has one piece to offer, whichever id is asked for.
  void CreateGalleryItemBuyPopup(std::int32_t id, std::int32_t price);
  // After that was closed, however it ended.
  void SetCloseEvent(std::function<void()> action) { _closeEvent = std::move(action); }
  void HideShopItemAcquisition();
  bool IsItemAcquisitionActiveState() const { return _shopItemAcquisition.Get() != nullptr; }
  void CreatePopup(ShopCanvasObject::ESHOP_POPUP_TYPE type);
  void OpenElShop();

 protected:
  void OnCreate() override;
  void OnDestroyed() override { OnPOVActivated(false); }

 private:
  Task<> BuyAsync(std::int32_t price);

  // None while nothing is offered.
  Ref<ShopItemAcquisition> _shopItemAcquisition;
  std::function<void()> _closeEvent;

  ELEMENT(Button, _exitPOVButton);
  ELEMENT(Text, _exitText);
};

}  // namespace Zorvan
