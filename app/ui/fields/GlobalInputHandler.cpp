#include "app/ui/fields/GlobalInputHandler.h"

#include "app/ui/fields/GlobalInputField.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void GlobalInputHandler::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] { Edit(); });
  SetText(Text());
}

// The placeholder stands where there is no text.
void GlobalInputHandler::SetText(std::string text) {
  _textField->Owner()->SetActive(!text.empty());
  _placeHolder->Owner()->SetActive(text.empty());
  _textField->SetText(std::move(text));
}

void GlobalInputHandler::Edit() {
  GlobalInputField& field = GlobalInputField::Current();
  field.SetText(Text());
  field.SetPlaceHolderText(PlaceHolder());
  const Ref<GlobalInputHandler> self = this;
  field.Open(Content, {.OnBegin = [self](BeginEditReason reason) {
                         if (self) self->OnBeginInput.Invoke(reason);
                       },
                       .OnEnd = [self](const std::string& text, EndEditReason reason) {
                         if (self) self->OnEndInput.Invoke(text, reason);
                       },
                       .OnChanged = [self](const std::string& text) {
                         if (self) self->SetText(text);
                       }});
}

}  // namespace Zorvan
