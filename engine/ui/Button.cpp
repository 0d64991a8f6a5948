#include "engine/ui/Button.h"

#include <deque>

#include "engine/ui/ClickAnimation.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void Button::Click() {
  if (IsActiveAndEnabled() && Reacts()) OnClick.Invoke();
}

Task<> Button::WaitForClick(CancelToken token) {
  const CompletionSource<> source(token);
  const UiEvent<>::Listener listener = [source] { source.TrySetResult(); };
  OnClick.AddListener(listener);
  source.GetTask().OnEnd([button = Ref<Button>(this), listener] {
    if (button) button->OnClick.RemoveListener(listener);
  });
  return source.GetTask();
}

void Button::AddClickWithAnimation(UiEvent<>::Listener action, const std::string& sound) {
  if (!sound.empty()) AddClickSeEvent(sound);
  OnClick.AddListener([this, action = std::move(action)] { ActAfterBounceAsync(action).Forget(); });
}

void Button::AddClickSeEvent(const std::string& sound, float volume) {
  OnClick.AddListener([sound, volume] { ControlSound::Play(sound, volume); });
}

Task<> Button::ActAfterBounceAsync(UiEvent<>::Listener action) {
  // Most actions belong to a component above the button, which may be gone with it after the bounce.
  std::deque<KeepAlive> owners;
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    for (const Component* component : object->Components()) owners.emplace_back(*component);
  }
  const Ref<Button> button = this;
  SetEnabled(false);
  co_await ClickAnimationAsync(Owner());
  if (button) {
    SetEnabled(true);
    action();
    co_return;
  }
  try {
    action();
  } catch (const MissingObjectError&) {
    // What it would have worked on is gone as well.
  }
}

Text* Button::Label() const {
  return GetInChildren<Text>(true);
}

void Button::SetLabel(std::string text) {
  if (Text* label = Label()) label->SetText(std::move(text));
}

void Button::SetIcon(std::string name) {
  SceneObject* object = Owner()->FindChild("Icon");
  if (!object) {
    object = CreateUi("Icon", Owner());
    auto* icon = object->Add<Image>();
    icon->RaycastTarget = false;
    icon->SetColor(Label() ? Label()->GetColor() : Theme::Current().Ink);
  }
  object->Get<Image>()->SetIcon(std::move(name));
  auto* rect = RectTransform::Of(object);
  const float size = Theme::Current().IconSize;
  const bool isAlone = !Label() || Label()->GetText().empty();
  const float place = isAlone ? 0.5f : 0;
  rect->Pin({place, 0.5f}, {isAlone ? 0 : Theme::Current().Space, 0}, {size, size});
}

void Button::BuildParts() {
  auto* rect = RectTransform::Of(Owner());
  const Theme& theme = Theme::Current();
  if (!rect->HasGivenSize()) rect->SetSize({480, theme.ControlHeight});
  if (!Get<LayoutElement>()) Owner()->Add<LayoutElement>()->MinWidth = theme.ControlHeight;
  if (!Get<Graphic>()) Owner()->Add<Image>();
  if (!Label()) {
    SceneObject* label = CreateUi("Label", Owner());
    RectTransform::Of(label)->Stretch(theme.Space, theme.SpaceSmall, theme.Space, theme.SpaceSmall);
    label->Add<Text>()->RaycastTarget = false;
  }
  Theme::Style(this, ButtonStyle::Primary);
}

}  // namespace Zorvan
