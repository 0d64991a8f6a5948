/*
 * Ties windows to the life of one scene object: each is listed once, and those still alive when
 * the object is destroyed are closed immediately.
 */
#include "app/ui/dialogs/DialogDestroyTrigger.h"

#include <algorithm>

namespace Zorvan {

void DialogDestroyTrigger::AddDialog(WindowPanelBase* dialog) {
  const auto isDialog = [=](const auto& linked) { return linked.Get() == dialog; };
  if (std::ranges::none_of(_linkedDialogs, isDialog)) _linkedDialogs.push_back(dialog);
}

void DialogDestroyTrigger::OnDestroyed() {
  for (const Ref<WindowPanelBase>& dialog : _linkedDialogs) {
    if (dialog) dialog->CloseImmediately();
  }
}

}  // namespace Zorvan
