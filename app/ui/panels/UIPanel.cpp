/*
 * Shows and hides a panel around a motion that subclasses supply. ShowAsync activates the owner
 * before the motion and publishes after it. Both ways out go through LeaveAsync, which runs the
 * motion first and then switches the owner off unless the panel stays.
 */
#include "app/ui/panels/UIPanel.h"

#include <utility>

#include "app/ui/LostTemplates.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

Task<> UIPanel::ShowAsync(CancelToken token) {
  if (Owner()->IsActive()) co_return;
  Owner()->SetActive(true);
  try {
    co_await ShowInternalAsync(token);
  } catch (const TemplateError&) {
    if (!IsDestroyed()) Owner()->SetActive(false);
    TellOfUnreadableTemplate();
    throw;
  } catch (...) {
    // A panel that stopped half way would never come again.
    if (!IsDestroyed()) Owner()->SetActive(false);
    throw;
  }
  _isShowing.Set(true);
  _shown.Publish(this);
}

Task<> UIPanel::HideAsync(CancelToken token) {
  return LeaveAsync(&UIPanel::HideInternalAsync, false, token);
}

Task<> UIPanel::ButtonSelectHideAsync(CancelToken token) {
  return LeaveAsync(&UIPanel::ButtonSelectHideInternalAsync, IsSideMenuPanel, token);
}

Task<> UIPanel::LeaveAsync(Motion motion, bool staysShown, CancelToken token) {
  // Also under another screen, after which it would still be there.
  if (!Owner()->IsActiveSelf() || _isHiding) co_return;
  {
    _isHiding = true;
    // Clears the flag even when the motion throws, and before the actions below run.
    const AtEnd arrived([this] { _isHiding = false; });
    co_await (this->*motion)(token);
  }
  if (!staysShown) PanelHidden();
  // The list is emptied first, so an action added by one of these waits for the next hide. They
  // also run when the side menu stays shown.
  for (const auto& action : std::exchange(_oneTimeOnHidden, {})) action(this);
}

void UIPanel::PanelHidden() {
  Owner()->SetActive(false);
  _isShowing.Set(false);
  _hidden.Publish(this);
}

}  // namespace Zorvan
