/*
 * Lists the copies of one gift as rows with toggles and hands the user's tap to OnSelectGift, then
 * closes. A tap on the worn copy reports it as off, a tap on another reports that one as on. The
 * close button reports nothing, so the choice stays as it was.
 */
#include "app/avatar/editor/menus/GiftItemSelectDialog.h"

#include "app/avatar/editor/menus/AvatarGiftSelectScrollItem.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

void GiftItemSelectDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_giftSelectionText, Texts::GiftSelectionText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  PlaySe(Se::Popup);
  // Without this the worn copy couldn't be tapped off, which is how a gift is taken off here.
  _content->Add<ToggleGroup>()->AllowAllOff = true;
  for (const auto& copy : argument.Copies) CreateGiftPartsSelectScrollToggle(copy, argument);
}

void GiftItemSelectDialog::CreateGiftPartsSelectScrollToggle(const Box<ItemDetails>& copy,
                                                             const Argument& argument) {
  auto* row = Template::Instantiate<AvatarGiftSelectScrollItem>("Create/GiftSelectItem", _content);
  row->Owner()->SetName("copy" + std::to_string(_content->Children().size()));
  row->Intialize(copy);
  Toggle& toggle = row->GiftToggle();
  toggle.SetGroup(_content->Get<ToggleGroup>());
  // Marked before the listener is added, so that opening the dialog neither reports a choice nor
  // closes it.
  toggle.SetIsOnWithoutNotify(argument.CurrDetail && argument.CurrDetail->ItemId == copy->ItemId);
  toggle.AddClickSeEvent(Se::Ok);
  toggle.OnValueChanged.AddListener([this, copy, report = argument.OnSelectGift](bool isOn) {
    if (report) report(isOn, copy);
    Close();
  });
}

}  // namespace Zorvan
