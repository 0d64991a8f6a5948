#pragma once

#include "app/economy/shop/ShopCanvasObject.h"
#include "app/ui/layout/TemplateForScreen.h"
#include "app/ui/layout/TurningForm.h"
#include "app/ui/sidemenu/SideMenuViewBase.h"

namespace Zorvan {

// The main shop, from the side menu.
//   co_await viewManager().ChangeViewAsync<ShopView>();
class ShopView : public SideMenuViewBase, public DeeplinkRejectingView {
 public:
  bool IsCachedView() const override { return true; }
  void BeginView() override { _canvas->OpenFirstTab(); }

 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);
  virtual void CreateCanvas() { AddCanvas<ShopCanvasObject>("ShopCanvas"); }
  // It has a second template for a screen that lies.
  template <class T>
  void AddCanvas(const std::string& name) {
    const auto key = [name] { return TemplateForScreen("Shop/", name); };
    T* canvas = Template::Instantiate<T>(key(), _canvasParent);
    TurningForm::Add(canvas, key);
    _canvas = canvas;
  }
  // Not in OnCreate, where nobody would learn that the canvas can't be made.
  Task<> BeginAsync(CancelToken token);
  // By default the first one of the list.
  virtual Task<> OpenShopAsync();

  Ref<ShopCanvasObject> _canvas;

 private:
  // Without the list of shops there is nothing to show: the user may ask for it again.
  Task<> LoadAsync(CancelToken token);
  Task<> OfferRetryAsync();

  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _canvasParent);
};

}  // namespace Zorvan
