/*
 * Shows a text that is edited elsewhere. A click calls Edit, which hands the text, the placeholder
 * and a set of callbacks to the GlobalInputField. Changes there come back through SetText, while
 * the begin and the end go out as this widget's own events.
 */
#include "app/ui/fields/GlobalInputHandler.h"

#include "app/ui/fields/GlobalInputField.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void GlobalInputHandler::BuildParts() {
  // An object that already has children keeps them; parts are only made for an empty one.
  if (!Owner()->Children().empty()) return;
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({640, theme.ControlHeight});
  auto* button = CreateWidget<Button>("button", Owner());
  Theme::Style(button, ButtonStyle::Secondary);
  RectTransform::Of(button->Owner())->Stretch();
  for (const char* name : {"textField", "placeHolder"}) {
    auto* text = CreateUi(name, Owner())->Add<Zorvan::Text>();
    text->Rect()->Stretch(theme.Space * 2, 0, theme.Space * 2, 0);
    text->SetAlignment(HorizontalAlignment::Left);
    // The texts lie over the button and must let the tap through to it.
    text->RaycastTarget = false;
    // Compares the characters; two plain char pointers would compare addresses.
    if (name == std::string_view("placeHolder")) text->SetColor(theme.InkSoft);
  }
}

void GlobalInputHandler::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] { Edit(); });
  SetText(Text());
}

// The placeholder stands where there is no text.
void GlobalInputHandler::SetText(std::string text) {
  // Both checks come before the move below, after which text can't be relied on.
  _textField->SetActive(!text.empty());
  _placeHolder->SetActive(text.empty());
  _textField->SetText(std::move(text));
}

void GlobalInputHandler::Edit() {
  GlobalInputField& field = GlobalInputField::Current();
  field.SetText(Text());
  field.SetPlaceHolderText(PlaceHolder());
  field.Open(Content, {.Owner = this,
                       .OnBegin = [this](BeginEditReason reason) { OnBeginInput.Invoke(reason); },
                       .OnEnd = [this](const std::string& text,
                                       EndEditReason reason) { OnEndInput.Invoke(text, reason); },
                       .OnChanged = [this](const std::string& text) { SetText(text); }});
}

}  // namespace Zorvan
