#pragma once

#include <functional>
#include <string>

#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// A button for one action, with a sound of its own. It takes no taps until the action has run.
class CustomButtonBase : public Button {
 public:
  // Replaces what it did before. An empty text leaves the label.
  void Init(std::function<void()> clickedEvent, const std::string& buttonText = {});

 protected:
  virtual void ClickSE() = 0;
  virtual Task<> ClickAnimationAsync();

 private:
  Task<> ActAsync();

  std::function<void()> _thisEvent;
};

class OkButton : public CustomButtonBase {
 protected:
  void ClickSE() override { PlaySe(Se::Ok); }
};

class CancelButton : public CustomButtonBase {
 protected:
  void ClickSE() override { PlaySe(Se::Cancel); }
};

}  // namespace Zorvan
