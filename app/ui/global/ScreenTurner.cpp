#include "app/ui/global/ScreenTurner.h"

#include <optional>

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/AreaControlSceneParams.h"
#include "app/core/util/ScreenOrientationExtensions.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

DeviceScreen& OfDevice() {
  return *Platform::Current().Device().Screen;
}

// Whether the user wants it to lie. None as long as the window tells.
const AppStatic<std::optional<bool>> Choice;

// A wide window tells less: it may have been widened for a screen that lies.
void LetUprightWindowTell() {
  const bool isFilled = !ScreenTurner::Lies() && !Screen::Current().IsInset();
  if (isFilled && *Choice == false) Choice->reset();
}

bool IsUpToUser() {
  return !Screen::Current().IsHeld() && !UprightHold::IsAny() &&
         !MainSystem::Instance()->SceneTransition->IsChangingScene();
}

bool IsAnythingOpen() {
  const Ref<MainSystem> main = MainSystem::Instance();
  return UprightHold::IsAny() || main->SceneTransition->IsChangingScene() ||
         main->Dialog->IsOpenDialog() || main->ViewManager->IsShowing();
}

// Whether it lies as something wanted that has ended.
bool IsOutOfPlace() {
  if (Screen::Current().IsHeld()) return ScreenTurner::IsForcedToLie() && !ScreenTurner::Lies();
  return ScreenTurner::LiesForUser() != ScreenTurner::Lies();
}

}  // namespace

bool ScreenTurner::Lies() {
  return IsLandscape(Screen::Current().Orientation());
}

bool ScreenTurner::LiesForUser() {
  const bool isWindowWide = Lies() != Screen::Current().IsInset();
  return Choice->value_or(isWindowWide);
}

bool ScreenTurner::IsForcedToLie() {
  const auto area = std::dynamic_pointer_cast<const AreaControlSceneParams>(
      MainSystem::Instance()->SceneTransition->LastLoadedSceneParam());
  return area && area->IsForceLandscapeScene();
}

void ScreenTurner::OnCreate() {
  Screen::Current().OnChanged().Subscribe(this, [this] { FollowWindow(); });
  // The app begins with scenes that are only upright.
  Screen::Current().SetHeld(true);
  Orientation.Set(Screen::Current().Orientation());
}

void ScreenTurner::OnEachFrame() {
  if (!_isTurning && IsOutOfPlace() && !IsAnythingOpen()) TurnAsync().Forget();
}

// On a desktop the user also turns the screen by giving the window another shape.
void ScreenTurner::FollowWindow() {
  LetUprightWindowTell();
  if (_isTurning || Lies() == IsLandscape(Orientation.Value())) return;
  Choice->reset();
  Orientation.Set(Screen::Current().Orientation());
}

Task<> ScreenTurner::TurnAsync() {
  {
    _isTurning = true;
    const AtEnd turned([this] { _isTurning = false; });
    const bool layForUser = LiesForUser();
    const bool isChoice = IsUpToUser() && layForUser == Lies();
    co_await SwitchAsync();
    // An upright window becomes wide with its screen, and tells no more how the user had it.
    const bool widensWindow = Lies() && Screen::Current().IsInset();
    if (isChoice || widensWindow) *Choice = isChoice ? Lies() : layForUser;
    LetUprightWindowTell();
  }
  Orientation.Set(Screen::Current().Orientation());
}

Task<> ScreenTurner::SwitchAsync() {
  const bool toPortrait = !IsPortrait(Screen::Current().Orientation());
  const auto wanted = toPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
  OfDevice().ShowStatusBar(toPortrait);
  OfDevice().RequestOrientation(wanted);
  // A later request for the other way must not leave this one waiting for ever.
  co_await WaitUntil([] { return OfDevice().Orientation() == OfDevice().RequestedOrientation(); },
                     LifeToken());
  Screen::Current().Turn(OfDevice().Orientation());
}

Task<UprightHold> ScreenTurner::TurnUprightAsync() {
  UprightHold upright = UprightHold::Take();
  if (Lies()) co_await TurnAsync();
  co_return upright;
}

}  // namespace Zorvan
