#pragma once

#include "engine/graphics/Color.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

enum class SelectionState { Normal, Highlighted, Pressed, Selected, Disabled };

// Multiplied with the target graphic's own colour.
struct StateColors {
  Color Normal = Color::White();
  Color Highlighted = Color::Rgb(0xf7f7fa);
  Color Pressed = Color::Rgb(0xdcdce4);
  Color Selected = Color::White();
  Color Disabled = Color(0.82f, 0.82f, 0.86f, 0.55f);
  float FadeSeconds = 0.1f;

  const Color& Of(SelectionState state) const;
};

// What can be pressed. Shows its state by a tint and by giving way under the finger.
class Selectable : public Widget, public IPointerDownHandler {
 public:
  StateColors Colors;
  // Shrinks a little while it is pressed.
  bool GivesWay = true;

  // The control's own flag; whether it reacts also depends on the canvas groups above.
  bool IsInteractable() const { return _interactable; }
  void SetInteractable(bool interactable) { _interactable = interactable; }
  bool Reacts() const;

  // The graphic that shows the state; by default that of the control's own object.
  Graphic* TargetGraphic() const;
  void SetTargetGraphic(Graphic* graphic) { _target = graphic; }

  SelectionState State() const { return _state; }
  // Makes it the app-wide selection.
  void Select();

  void OnPointerDown(PointerEvent& event) override;

  // Called once a frame while it shows.
  void UpdateLook();

 protected:
  virtual void OnStateChanged(SelectionState state, bool atOnce);

 private:
  SelectionState FindState() const;

  Ref<Graphic> _target;
  SelectionState _state = SelectionState::Normal;
  bool _interactable = true;
  bool _hasLook = false;
  Tween _giving;
};

}  // namespace Zorvan
