/*
 * Runs one banner from its slide in to its destruction. SetNotifyInApp fills it, opens the panel
 * and starts a countdown that ends in OnClose. A tap doesn't wait for the slide out: it destroys
 * the owner and then runs the given action.
 */
#include "app/ui/notice/AppPushNotify.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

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

// A tap on the way meant what lies below.
void AppPushNotify::OnOpen() {
  const auto takeTaps = [this](bool takes) { _slidePanel->Group()->BlocksTouches = takes; };
  _slidePanel->Open([takeTaps] { takeTaps(false); }, [takeTaps] { takeTaps(true); });
}

// Behind the cover of a journey nobody reads it.
Task<> AppPushNotify::CloseAfterAsync(int seconds) {
  const CancelToken token = LifeToken();
  // Counted in single seconds, so that a loading window that comes up midway holds the count at
  // the next step. With 0 seconds the loop is skipped and OnClose follows directly.
  for (; seconds > 0; --seconds) {
    if (const Ref<MainSystem> mainSystem = MainSystem::Instance())
      co_await mainSystem->SceneTransition->WaitWhileLoadingWindowActive();
    co_await Delay(1, token);
  }
  OnClose();
}

void AppPushNotify::OnClose() {
  _slidePanel->Close(nullptr, [this] { Destroy(Owner()); });
}

void AppPushNotify::OnClick() {
  // Copied before Destroy, as the member belongs to the component that goes with its owner.
  const Action action = _onClickAction;
  Destroy(Owner());
  action();
}

}  // namespace Zorvan
