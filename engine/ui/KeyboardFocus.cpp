#include "engine/ui/KeyboardFocus.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr int AboveAll = 30000;
constexpr float FrameWidth = 6;

// Whether a finger on its middle would hit it.
bool IsOnTop(SceneObject& control) {
  const Vector2 middle = RectTransform::Of(&control)->WorldRect().Center();
  const SceneObject* top = EventSystem::Current().ObjectAt(middle);
  return top && (top == &control || top->IsBelow(&control));
}

// Lies around the control for as long as that is the selected one, unless something covers it.
class FocusFrame : public Component {
 public:
  Ref<SceneObject> Control;

 protected:
  void OnLateFrame() override {
    const bool isShown =
        Control && Control->IsActive() && EventSystem::Current().Selected() == Control.Get();
    if (!isShown) return Destroy(Owner());
    const auto* canvas = Owner()->GetInParents<Canvas>();
    const Rect area = RectTransform::Of(Control)->WorldRect();
    const float scale = canvas->ScaleFactor();
    auto* border = RectTransform::Of(Owner()->Children().front());
    border->Owner()->SetActive(IsOnTop(*Control));
    border->SetAnchors({0, 0}, {0, 0});
    border->SetPivot({0, 0});
    border->SetAnchoredPosition(Vector2(area.X, area.Y) / scale - Vector2(FrameWidth, FrameWidth));
    border->SetSize(area.Size() / scale + Vector2(FrameWidth, FrameWidth) * 2);
  }
};

SceneObject* ControlOf(SceneObject* object) {
  for (; object; object = object->Parent()) {
    if (const auto* control = object->Get<Selectable>()) {
      return control->IsActiveAndEnabled() && control->Reacts() ? object : nullptr;
    }
  }
  return nullptr;
}

}  // namespace

bool KeyboardFocus::Handle(const TypingEvent& event) {
  if (event.What != TypingEvent::Kind::Key || event.Control) return false;
  if (event.Key == Key::Tab) {
    Move(event.Shift ? -1 : 1);
    return true;
  }
  const bool presses = event.Key == Key::Enter || event.Key == Key::Space;
  const SceneObject* selected = EventSystem::Current().Selected();
  if (!presses || !_focused || selected != _focused.Get() || selected->Get<InputField>()) {
    return false;
  }
  if (IsOnTop(*_focused)) Press();
  return true;
}

void KeyboardFocus::End() {
  _focused = nullptr;
  if (_frame) Destroy(_frame.Get());
}

// In the order of their screen. What lies under something else can't be pressed, so it isn't
// reached.
std::vector<SceneObject*> KeyboardFocus::Controls() {
  std::vector<SceneObject*> controls;
  for (const CanvasItem& item : CanvasList::Current().TouchedItems()) {
    SceneObject* control = ControlOf(item.Graphic->Owner());
    if (!control || std::ranges::find(controls, control) != controls.end()) continue;
    if (IsOnTop(*control)) controls.push_back(control);
  }
  return controls;
}

void KeyboardFocus::Move(int step) {
  const std::vector<SceneObject*> controls = Controls();
  if (controls.empty()) return;
  const int count = static_cast<int>(controls.size());
  const auto now = std::ranges::find(controls, EventSystem::Current().Selected());
  const int place =
      now == controls.end() ? (step > 0 ? -1 : count) : static_cast<int>(now - controls.begin());
  _focused = controls[(place + step + count) % count];
  EventSystem::Current().SetSelected(_focused);
  ShowFrame();
}

void KeyboardFocus::Press() const {
  PointerEvent event;
  event.Position = RectTransform::Of(_focused)->WorldRect().Center();
  EventSystem::Send(_focused, &IPointerClickHandler::OnPointerClick, event);
}

// A text field shows by itself that it has the keys.
void KeyboardFocus::ShowFrame() {
  if (_frame) Destroy(_frame.Get());
  if (!_focused || _focused->Get<InputField>()) return;
  Canvas* canvas = Canvas::Create("KeyboardFocus", AboveAll);
  _frame = canvas->Owner();
  auto* border = CreateUi("border", _frame)->Add<Image>();
  border->RaycastTarget = false;
  border->SetColor(Color::Clear());
  border->SetCorners(Theme::Current().Corner);
  border->SetBorder(Theme::Current().Accent, FrameWidth);
  _frame->Add<FocusFrame>()->Control = _focused;
}

}  // namespace Zorvan
