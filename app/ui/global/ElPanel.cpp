/*
 * Shows the signed-in character's coins and widens the text for long numbers. Each time the panel
 * is enabled it subscribes to the balance anew and shows the add button only if a shop screen is
 * provided.
 */
#include "app/ui/global/ElPanel.h"

#include <algorithm>

#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

namespace {

constexpr int BaseWidth = 130;
constexpr int WordWidthPixel = 25;
constexpr int DefaultLength = 5;

}  // namespace

void ElPanel::OnCreate() {
  _addButton->AddClickWithAnimation([] { SharedScreen<ElShopParam>::Open(); }, Se::Ok);
}

void ElPanel::OnEnabled() {
  _addButton->SetActive(SharedScreen<ElShopParam>::IsProvided());
  CharacterData& character = SignedIn::Character();
  _balance = character.Coin.Subscribe(this, [this](std::int64_t value) { UpdateText(value); });
}

void ElPanel::UpdateText(std::int64_t value) {
  const std::string digits = std::to_string(value);
  // Seven digits are two more than DefaultLength, which makes 130 + 2 * 25 = 180. Up to five keep
  // 130.
  const int extraDigits = std::max(0, static_cast<int>(digits.size()) - DefaultLength);
  _text->SetText(digits);
  _text->Owner()->GetOrAdd<LayoutElement>()->PreferredWidth =
      static_cast<float>(BaseWidth + extraDigits * WordWidthPixel);
}

}  // namespace Zorvan
