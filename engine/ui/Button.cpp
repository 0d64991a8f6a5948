/*
 * Runs a button's clicks and builds its parts. A click calls the listeners of OnClick; those added
 * by AddClickWithAnimation go through ActAfterBounceAsync, which disables the button, waits for
 * the bounce and then acts. Acted is shared by all buttons, so a press can tell that another one
 * took effect while it bounced. BuildParts adds a ground and a label where they are missing, and
 * SetIcon its own child.
 */
#include "engine/ui/Button.h"

#include <deque>

#include "engine/core/AppStatic.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ClickAnimation.h"
#include "engine/ui/IShowsOneOfMany.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// Presses that have taken effect.
const AppStatic<int> Acted;

// Looks at the object itself and all above it; one enabled group that does not block touches is
// enough.
bool LetsTapsThrough(const SceneObject* object) {
  for (; object; object = object->Parent()) {
    const auto* group = object->Get<CanvasGroup>();
    if (group && group->IsEnabled() && !group->BlocksTouches) return true;
  }
  return false;
}

}  // namespace

void Button::Click() {
  if (IsActiveAndEnabled() && Reacts()) OnClick.Invoke();
}

Task<> Button::WaitForClick(CancelToken token) {
  const CompletionSource<> source(token);
  const UiEvent<>::Listener listener = [source] { source.TrySetResult(); };
  OnClick.AddListener(listener);
  // Runs however the task ends, so a wait leaves no listener behind. The button may be gone by
  // then.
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
  // Goes from the button upwards, so the nearest IShowsOneOfMany wraps the action first and those
  // further up wrap the result.
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    for (Component* component : object->Components()) {
      owners.emplace_back(*component);
      if (auto* shows = dynamic_cast<IShowsOneOfMany*>(component)) action = shows->ForShown(action);
    }
  }
  const Ref<Button> button = this;
  const bool tookTaps = !LetsTapsThrough(Owner());
  const int actedBefore = *Acted;
  SetEnabled(false);
  co_await ClickAnimationAsync(Owner());
  if (button) {
    // Comes before the action, so that an action which disables the button has the last word.
    SetEnabled(true);
    // What another button did meanwhile has closed the form to taps, as while it asks a server.
    if (tookTaps && *Acted != actedBefore && LetsTapsThrough(Owner())) co_return;
    // Counted before acting: if A and B bounce together from 4, A makes it 5 and may close the
    // form; B then finds 5 instead of 4 and drops its action.
    ++*Acted;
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
  // The place is settled here; a label set later does not move the icon.
  const bool isAlone = !Label() || Label()->GetText().empty();
  const float place = isAlone ? 0.5f : 0;
  rect->Pin({place, 0.5f}, {isAlone ? 0 : Theme::Current().Space, 0}, {size, size});
}

// Keeps what the object already has and adds only the rest. The style comes last, when ground and
// label exist.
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
