/*
 * Lets the user set size and alignment of the message while a preview shows the outcome. Toggles
 * and size buttons lead to UpdateDisplay, which builds a new GiftMessageInfo and hands it to the
 * preview. The size lives in the shared Last from the moment it changes, whereas the alignments
 * live in the toggles and reach Last on closing. The toggles must be set up before the info is
 * first built, as it reads them.
 */
#include "app/live/flowerstand/FlowerStandMessageLayoutDialog.h"

#include <algorithm>

#include "app/live/LiveTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/gestures/RepeatButtonTapper.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AppStatic.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan::UI {

namespace {

struct Choice {
  int TextSize = 0;  // none yet
  EnumTextAlign Align = EnumTextAlign::CENTER;
  EnumTextVerticalAlign VerticalAlign = EnumTextVerticalAlign::TOP;
};
// Outlives the dialogs, so a later one starts with what an earlier one left.
const AppStatic<Choice> Last;

int Setting(const char* name, int standard) {
  return MasterDataManager::Current().Basic->GetValueInt(name, standard);
}
int TextSizeMin() { return Setting("FLOWERSTAND_TEXT_SIZE_MIN", 15); }
int TextSizeMax() { return Setting("FLOWERSTAND_TEXT_SIZE_MAX", 300); }

}  // namespace

void FlowerStandMessageLayoutDialog::Initialize(const Argument& argument) {
  _message = argument.message;
  // 0 means that no size has been kept yet; an earlier choice is not overwritten by the default.
  if (Last->TextSize == 0) Last->TextSize = Setting("FLOWERSTAND_TEXT_SIZE_DEFAULT", 50);
  LocalizedText::Show(_titleText, Texts::FlowerStandLayoutText);
  LocalizedText::Show(_textSizeLabel, Texts::FlowerStandTextSizeText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  LocalizedText::Show(_decideButton->Label(), Texts::ToTheNextText);

  for (const auto& [button, step] : {std::pair{_minusButton.Get(), -1}, {_plusButton.Get(), 1}}) {
    button->AddClickSeEvent(Se::Ok);
    button->OnClick.AddListener([this, step] { UpdateTextSize(step); });
    button->Owner()->GetOrAdd<RepeatButtonTapper>();
  }
  SetUpToggles();
  _decideButton->AddClickWithAnimation(
      [this] { CloseWith({.selectDecide = true, .giftMessageInfo = GetGiftMessageInfo()}); },
      Se::Ok);
  _backButton->AddClickWithAnimation([this] { CloseWith({.selectBack = true}); }, Se::Close);
  _preview->InitAsync(argument.masterItemId, GetGiftMessageInfo());
  // A step of 0 adds nothing, but brings a kept size within the limits and sets the buttons and
  // the number.
  UpdateTextSize(0);
  PlaySe(Se::Popup);
}

void FlowerStandMessageLayoutDialog::SetUpToggles() {
  _alignLeftToggle->SetCaption(Texts::AlignLeftText);
  _alignCenterToggle->SetCaption(Texts::AlignCenterText);
  _alignRightToggle->SetCaption(Texts::AlignRightText);
  _alignTopToggle->SetCaption(Texts::AlignTopText);
  _alignMiddleToggle->SetCaption(Texts::AlignMiddleText);
  _alignBottomToggle->SetCaption(Texts::AlignBottomText);
  const auto group = [this](std::vector<Toggle*> toggles, int chosen) {
    auto* group = toggles[0]->Owner()->Parent()->GetOrAdd<ToggleGroup>();
    // Set before the group and the listeners are in place, so the starting choice triggers no
    // redraw.
    toggles.at(chosen)->SetIsOnWithoutNotify(true);
    for (Toggle* toggle : toggles) {
      toggle->SetGroup(group);
      toggle->AddClickSeEvent(Se::Ok);
      toggle->OnValueChanged.AddListener([this](bool isOn) {
        // A new choice turns one toggle off and another on; reacting to the latter alone draws the
        // board once.
        if (isOn) UpdateDisplay();
      });
    }
  };
  // The toggles stand in the order of the enum, whose values are taken to start at 1: a 2 picks
  // index 1. A value outside 1 to 3 makes at() throw.
  group({_alignLeftToggle, _alignCenterToggle, _alignRightToggle},
        static_cast<int>(Last->Align) - 1);
  group({_alignTopToggle, _alignMiddleToggle, _alignBottomToggle},
        static_cast<int>(Last->VerticalAlign) - 1);
}

// With no toggle on, the answer is CENTER, the same as the start value in Choice.
EnumTextAlign FlowerStandMessageLayoutDialog::HorizontalAlign() const {
  if (_alignRightToggle->IsOn()) return EnumTextAlign::RIGHT;
  if (_alignCenterToggle->IsOn()) return EnumTextAlign::CENTER;
  return _alignLeftToggle->IsOn() ? EnumTextAlign::LEFT : EnumTextAlign::CENTER;
}

EnumTextVerticalAlign FlowerStandMessageLayoutDialog::VerticalAlign() const {
  if (_alignTopToggle->IsOn()) return EnumTextVerticalAlign::TOP;
  if (_alignMiddleToggle->IsOn()) return EnumTextVerticalAlign::CENTER;
  return _alignBottomToggle->IsOn() ? EnumTextVerticalAlign::BOTTOM : EnumTextVerticalAlign::TOP;
}

GiftMessageInfo FlowerStandMessageLayoutDialog::GetGiftMessageInfo() const {
  return {.Text = _message,
          .FontSize = Last->TextSize,
          .Direction = EnumTextDirection::VERTICAL,
          .Align = HorizontalAlign(),
          .VerticalAlign = VerticalAlign()};
}

void FlowerStandMessageLayoutDialog::UpdateTextSize(int add) {
  // std::clamp needs its lower bound not to exceed the upper, so a maximum below the minimum is
  // raised to it. With 15 and 10 both become 15, and neither button can be used.
  const int least = TextSizeMin(), most = std::max(least, TextSizeMax());
  Last->TextSize = std::clamp(Last->TextSize + add, least, most);
  _plusButton->SetInteractable(Last->TextSize < most);
  _minusButton->SetInteractable(least < Last->TextSize);
  UpdateDisplay();
}

void FlowerStandMessageLayoutDialog::UpdateDisplay() {
  _preview->UpdatePreview(GetGiftMessageInfo());
  _textSizeText->SetText(std::to_string(Last->TextSize));
}

// The next dialog opens before this one has gone.
void FlowerStandMessageLayoutDialog::OnClose() {
  // Kept on going back as well as on deciding.
  Last->Align = HorizontalAlign();
  Last->VerticalAlign = VerticalAlign();
  _preview->StopPreview();
  BaseDialog::OnClose();
}

}  // namespace Zorvan::UI
