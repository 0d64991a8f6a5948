/*
 * Takes an entry from the click to the screen it opens. OnClickAsync passes a lock that all
 * entries share and calls OnPressedAsync, which by default leads to SelectAsync. There OnSelected
 * sends the menu away, OpenAsync runs meanwhile, and OnShowed tells the panel that it can close.
 */
#include "app/ui/sidemenu/SideMenuButtonBase.h"

#include "app/core/SceneMainBase.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr double LockSeconds = 0.5;

const AppStatic<bool> IsLocked;

}  // namespace

void SideMenuButtonBase::OnCreate() {
  _button->AddClickWithAnimation([this] { OnClickAsync().Forget(); });
}

void SideMenuButtonBase::SetLook(std::string icon, LocalizedText::CatalogueText caption) {
  _icon->SetIcon(std::move(icon));
  LocalizedText::Show(_captionText, caption);
}

void SideMenuButtonBase::Initialize(SceneMainBase* sceneBase) {
  SceneBase = sceneBase;
  OnInitialize();
}

void SideMenuButtonBase::EnableButton(bool isEnable) {
  _button->SetInteractable(isEnable);
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = isEnable ? 1 : 0.5f;
}

Task<> SideMenuButtonBase::OnClickAsync() {
  // The exchange returns the old value, so the first click finds false and goes on, while another
  // within the half second finds true and ends. The timer frees the lock, however long the opening
  // takes.
  if (std::exchange(*IsLocked, true)) co_return;
  Delay(LockSeconds).OnEnd([] { *IsLocked = false; });
  co_await OnPressedAsync();
}

Task<> SideMenuButtonBase::SelectAfterLoginBonusAsync() {
  const auto giveWay = [entry = Ref(this)] {
    entry->BroadcastSelected();
    return entry->SlideOutAsync();
  };
  // Taken before the wait, since the entry may be destroyed during it; the check then stops the
  // method before SelectAsync uses the entry.
  const CancelToken token = LifeToken();
  const bool isBonusDue = co_await SharedScreen<LoginBonusParam>::OpenAsync({giveWay});
  token.ThrowIfCanceled();
  if (!isBonusDue) co_await SelectAsync();
}

Task<> SideMenuButtonBase::SlideOutAsync() {
  co_await Delay(LockSeconds, LifeToken());
  OnShowed.Invoke();
}

Task<> SideMenuButtonBase::SelectAsync() {
  // A copy, because Initialize may give the entry another scene while this waits.
  const Ref<SceneMainBase> scene = SceneBase;
  BroadcastSelected();
  Task<> slide = Delay(LockSeconds, LifeToken());
  Task<> opening = StartTask([this] { return OpenAsync(); });
  // A view has to finish opening before the menu closes; anything else holds the menu for the
  // length of the slide only.
  if (_isOpenView) co_await WhenAny({opening});
  co_await slide;

  OnShowed.Invoke();
  GlobalUIManager::Current().MenuButtonInteractState(true);
  try {
    co_await opening;
  } catch (...) {
    // A view change that was refused arrives here too, as Canceled from OpenViewAsync.
    if (scene && !IsDestroyed()) GlobalUIManager::Current().ReturnToSideMenu();
    throw;
  }
}

}  // namespace Zorvan
