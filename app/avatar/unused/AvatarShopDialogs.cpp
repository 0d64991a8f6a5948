#include "app/avatar/unused/AvatarShopDialogs.h"

#include <algorithm>

#include "app/avatar/AvatarTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void AvatarShopConfirmDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::AvatarShopText());
  _totalText->SetText(Texts::AvatarShopTotalText());
  for (const BuyItem& line : argument.BuyItems) {
    AvatarShopItem* row = AvatarShopItem::Create(line, _contents);
    row->SetCancelButtonEvent([this, row] {
      Destroy(row->Owner());
      UpdateItemList();
    });
  }
  _baseColor = _havePrice->GetColor();
  UpdateItemList();

  for (Button* button : {_cancelButton.Get(), _decideButton.Get()}) {
    const bool decides = button == _decideButton.Get();
    button->SetLabel(decides ? Texts::AvatarShopBuyText() : Texts::CancelText());
    button->AddClickWithAnimation(
        [this, decides] {
          _answer.IsDecide = decides;
          CloseWith(_answer);
        },
        decides ? Se::Ok : Se::Cancel);
  }
}

void AvatarShopConfirmDialog::UpdateItemList() {
  const std::vector<AvatarShopItem*> rows = _contents->AllInChildren<AvatarShopItem>(true);
  std::int64_t total = 0;
  _answer = {};
  for (AvatarShopItem* row : rows) {
    total += row->GetPrice();
    row->SetButtonActive(rows.size() > 1);
    _answer.Items.push_back(row->GetItem());
  }
  const std::int64_t held = SignedIn::Character().Coin.Value();
  _answer.NotEnough = total > held;
  _answer.NotEnoughPrice = std::max<std::int64_t>(total - held, 0);
  _totalPrice->SetText(std::to_string(total));
  _havePrice->SetText(Texts::AvatarShopHeldText({std::to_string(held)}));
  _havePrice->SetColor(_answer.NotEnough ? Color(1, 0, 0, 1) : _baseColor);
}

void AvatarShopNFTDialog::Initialize() {
  _messageText->SetText(Texts::AvatarShopNftText());
  _inputField->OnValueChanged.AddListener(
      [this](const std::string& text) { _inputText->SetPlainText(text); });
  _cancelButton->SetLabel(Texts::CancelText());
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _decideButton->SetLabel(Texts::DecisionText());
  _decideButton->AddClickWithAnimation([this] { CloseWith({.IsDecide = true}); }, Se::Ok);
}

void AvatarShopOkDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::AvatarShopSuccessText());
  for (const AvatarShopLine& line : argument.BuyItems) AvatarShopItem::Create(line, _contents);
  _okButton->SetLabel(Texts::OKText());
  _okButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
}

}  // namespace Zorvan
