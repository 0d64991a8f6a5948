#pragma once

#include <memory>
#include <string>

#include "app/ui/panels/SlideInWindowPanel.h"
#include "engine/assets/Element.h"
#include "engine/core/Callback.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// A message that slides in from the top of the screen and leaves by itself, unless it is tapped.
class AppPushNotify : public Component {
 public:
  using Action = Callback<void()>;

  // For whoever closes it from outside to tell others; the banner itself never raises it.
  UiEvent<> OnClosed;

  void SetNotifyInApp(const std::string& message, std::shared_ptr<const Sprite> icon, int seconds);
  // What a tap does besides closing the message.
  void SetClickNotification(Action action) { _onClickAction = std::move(action); }
  void OnOpen();
  void OnClose();

 protected:
  void OnCreate() override;

 private:
  void OnClick();
  Task<> CloseAfterAsync(int seconds);

  ELEMENT(SlideInWindowPanel, _slidePanel);
  ELEMENT(Button, _notifyButton);
  ELEMENT(Image, _icon);
  ELEMENT(Text, _messageText);
  Action _onClickAction;
};

}  // namespace Zorvan
