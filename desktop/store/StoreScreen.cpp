/*
 * Fills the dialog with one product and tells OnLeave whether it was taken, leaving all else to
 * whoever set that function. OnLeave starts out empty, and calling an empty std::function throws,
 * so it has to be set before a click or Escape can reach it.
 */
#include "desktop/store/StoreScreen.h"

#include "engine/input/Input.h"

namespace Zorvan {

void StoreScreen::OnCreate() {
  _closeButton->AddClickWithAnimation([this] { OnLeave(false); });
  _buyButton->AddClickWithAnimation([this] { OnLeave(true); });
}

void StoreScreen::OnEachFrame() {
  if (Input::Current().WentDown(Key::Escape)) OnLeave(false);
}

void StoreScreen::Open(const StoreProduct& product, bool isJapanese) {
  const auto say = [&](const char* japanese, const char* english) {
    return isJapanese ? japanese : english;
  };
  _titleText->SetText(say("アプリストア", "App store"));
  _productText->SetText(product.Name);
  _priceText->SetText(product.Price);
  _noticeText->SetText(say("このストアはデスクトップ版のためのものです。お金は一切かかりません。",
                           "This store only plays one for the desktop. Nothing is charged."));
  _closeButton->SetLabel(say("やめる", "Cancel"));
  _buyButton->SetLabel(say("0円で受け取る", "Get it for free"));
}

}  // namespace Zorvan
