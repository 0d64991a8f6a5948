#include "app/avatar/unused/AvatarShopManager.h"

#include "app/avatar/AvatarTexts.h"
#include "app/avatar/unused/AvatarShopDialogs.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

auto& Coin() {
  return SignedIn::Character().Coin;
}

void Tell(std::string title, std::string message) {
  OkCancelDialog::Open({.DialogType = OkCancelDialog::OK, .Title = title, .Message = message},
                       {.DialogType = EDialogType::Leave});
}

}  // namespace

void AvatarShopManager::OnFirstFrame() {
  for (std::size_t i = 0; i < _menuIcon.size(); ++i) {
    _menuIcon[i]->SetColor(i == 0 ? Color(1, 0, 0, 1) : Color::White());
  }
  for (std::size_t i = 0; i < _menus.size(); ++i) i == 0 ? _menus[i]->Show() : _menus[i]->Hide();
  Coin().Set(500);
}

Task<> AvatarShopManager::PurchaseAsync() {
  const AvatarShopLine sample{"テストアイテム", 1, "Icon/Emote/Female_10_wave_0001.png", 100};
  const auto answer = co_await AvatarShopConfirmDialog::OpenAsync({{sample}}, LifeToken());
  if (!answer.IsDecide) co_return;
  if (answer.NotEnough) {
    co_return Tell(Texts::AvatarShopShortageText(), Texts::AvatarShopShortageNoticeText());
  }
  co_await Delay(1, LifeToken());
  Coin().Set(Coin().Value() - sample.Price);
  Tell(Texts::AvatarShopSuccessText(), Texts::AvatarShopSuccessNoticeText());
}

}  // namespace Zorvan
