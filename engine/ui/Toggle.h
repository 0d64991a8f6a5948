#pragma once

#include <string>

#include "engine/ui/Selectable.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class ToggleGroup;

// On or off. Listeners hear real changes only, whoever made them, also while it is inactive.
class Toggle : public Selectable, public IPointerClickHandler {
 public:
  UiEvent<bool> OnValueChanged;

  bool IsOn() const { return _isOn; }
  void SetIsOn(bool isOn) { Set(isOn, true); }
  // Tells nobody, and neither do the toggles that the group turns off for it.
  void SetIsOnWithoutNotify(bool isOn) { Set(isOn, false); }

  void SetLabel(std::string text);
  // Sounds when it turns on, so that in a group only the new choice is heard.
  void AddClickSeEvent(const std::string& sound);
  // Sounds either way.
  void AddClickSeEventForNonGroup(const std::string& sound);

  ToggleGroup* Group() const { return _group; }
  // Leaves its old group. Of two toggles that are on the one that joins gives in.
  void SetGroup(ToggleGroup* group);

  // Shows only while the toggle is on.
  Graphic* Mark() const { return _mark; }
  void SetMark(Graphic* mark);

  void OnPointerClick(PointerEvent& event) override;
  void BuildParts() override;

 protected:
  // The toggle shows its new value, before anybody is told.
  virtual void ShowValue();

 private:
  friend class ToggleGroup;
  void Set(bool isOn, bool notify);

  Ref<ToggleGroup> _group;
  Ref<Graphic> _mark;
  bool _isOn = false;
};

}  // namespace Zorvan
