/*
 * Lends one input bar to whoever wants a text edited. OnCreate builds the bar hidden and passes
 * the field's events on to the current _user. Open puts in a new user, shows the bar and activates
 * the field; the end of an edit closes it and then tells that user. Close empties the field, so a
 * starting text has to be set again before each Open.
 */
#include "app/ui/fields/GlobalInputField.h"

#include "app/core/MainSystem.h"
#include "app/ui/fields/SoftwareKeyboardEvasion.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

GlobalInputField& GlobalInputField::Current() { return *MainSystem::Instance()->GlobalInput; }

void GlobalInputField::OnCreate() {
  const Theme& theme = Theme::Current();
  Canvas* canvas = Canvas::Create("GlobalInput", UiLayers::SceneFade - 1, Owner());
  _bar = CreateUi("GlobalInputBar", canvas->Owner());
  _bar->SetActive(false);
  RectTransform::Of(_bar)->SetSizeDelta({0, theme.ControlHeight + 2 * theme.Space});
  auto* ground = _bar->Add<Image>();
  ground->SetColor(theme.Surface);
  ground->SetShadow({theme.Shadow, 32, {0, 8}});
  auto* row = _bar->Add<HorizontalLayoutGroup>();
  row->Padding = Padding(theme.Space);
  row->ExpandWidth = true;
  _bar->Add<SoftwareKeyboardEvasion>();

  _field = CreateWidget<InputField>("globalInputField", _bar);
  _field->OnValueChanged.AddListener([this](const std::string& text) {
    if (_user.Owner) _user.OnChanged(text);
  });
  _field->OnBeginEdit.AddListener([this](BeginEditReason reason) {
    if (_user.Owner) _user.OnBegin(reason);
  });
  _field->OnEndEdit.AddListener([this](const std::string& text, EndEditReason reason) {
    // What ends here may open the field for somebody else.
    const User user = std::exchange(_user, {});
    // Copied because Close empties the field, and text may refer to the field's own string.
    const std::string entered = text;
    Close();
    if (user.Owner) user.OnEnd(entered, reason);
  });
  // Open doesn't set _isOpen; it turns true here once the field is selected.
  _field->OnSelectionChanged.AddListener([this](bool isSelected) { _isOpen = isSelected; });
}

void GlobalInputField::Open(ContentType type, User user) {
  _user = std::move(user);
  _bar->SetActive(true);
  _field->Content = type;
  _field->Activate(BeginEditReason::UserSelect);
}

void GlobalInputField::Close() {
  // Goes first: should hiding the bar end the edit, nobody is told.
  _user = {};
  _bar->SetActive(false);
  _field->SetTextWithoutNotify("");
  _isOpen = false;
}

}  // namespace Zorvan
