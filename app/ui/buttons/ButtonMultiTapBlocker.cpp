#include "app/ui/buttons/ButtonMultiTapBlocker.h"

#include "app/ui/animation/UiAnimation.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/Button.h"

namespace Zorvan {

namespace {
const AppStatic<bool> isInProgress;
}

void ButtonMultiTapBlocker::OnFirstFrame() {
  auto* button = Get<Button>();
  button->OnClick.RemoveAllListeners();
  button->AddClickWithAnimation([this] { OnClickAsync().Forget(); }, Sound);
}

Task<> ButtonMultiTapBlocker::OnClickAsync() {
  // The control may have gone while its button moved, and what it works on with it.
  if (IsDestroyed() || std::exchange(*isInProgress, true)) co_return;
  // Whatever becomes of the action, the controls must not stay blocked.
  const AtEnd release([] { *isInProgress = false; });
  if (OnClickInternal) co_await WithoutCancel(OnClickInternal());
  co_await Delay(UiAnimation::ClickAnimationTime);
}

}  // namespace Zorvan
