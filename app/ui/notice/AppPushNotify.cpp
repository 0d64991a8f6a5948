#include "app/ui/notice/AppPushNotify.h"

#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void AppPushNotify::OnCreate() {
  _slidePanel->EntryPoint = _slidePanel->ExitPoint = SlideInWindowPanel::OuterPointType::Up;
  _notifyButton->AddClickSeEvent(Se::Ok);
  _notifyButton->OnClick.AddListener([this] { OnClick(); });
}

void AppPushNotify::SetNotifyInApp(const std::string& message, std::shared_ptr<const Sprite> icon,
                                   int seconds) {
  _messageText->SetText(message);
  _icon->SetSprite(std::move(icon));
  OnOpen();
  CloseAfterAsync(seconds).Forget();
}

Task<> AppPushNotify::CloseAfterAsync(int seconds) {
  co_await Delay(seconds, LifeToken());
  OnClose();
}

void AppPushNotify::OnClose() {
  _slidePanel->Close(nullptr, [this] { Destroy(Owner()); });
}

void AppPushNotify::OnClick() {
  const Action action = _onClickAction;
  Destroy(Owner());
  action();
}

}  // namespace Zorvan
