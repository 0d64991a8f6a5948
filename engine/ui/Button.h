#pragma once

#include <string>

#include "engine/core/Task.h"
#include "engine/ui/ControlSound.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Text;

class Button : public Selectable, public IPointerClickHandler {
 public:
  UiEvent<> OnClick;

  // As if tapped: nothing happens while the button is hidden, disabled or not interactable.
  void Click();
  // The next click from now on.
  Task<> WaitForClick(CancelToken token = {});

  // The way to give a button something to do: it sounds at once, bounces and then acts. Taps during
  // the bounce are lost. The action also runs when the button is gone by then.
  void AddClickWithAnimation(UiEvent<>::Listener action, const std::string& sound = {});
  // Only the sound; a volume takes the place of the one that the user has set.
  void AddClickSeEvent(const std::string& sound, float volume = ControlSound::UserVolume);

  // The first text on the button, or none.
  Text* Label() const;
  void SetLabel(std::string text);
  // A built-in icon in the middle, or before the label.
  void SetIcon(std::string name);

  void OnPointerClick(PointerEvent& event) override { Click(); }
  void BuildParts() override;

 private:
  Task<> ActAfterBounceAsync(UiEvent<>::Listener action);
};

}  // namespace Zorvan
