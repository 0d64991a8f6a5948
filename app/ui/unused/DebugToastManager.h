/*
 * Creates a toast from a template under the manager's own object for each message; the toast
 * removes itself, so none are tracked here.
 */
#pragma once

#include <string>

#include "app/core/SingletonComponent.h"
#include "app/ui/unused/DebugToast.h"
#include "engine/assets/Template.h"

namespace Zorvan {

class DebugToastManager : public SingletonComponent<DebugToastManager> {
 public:
  // Users never see these toasts.
  static constexpr bool isDebug = false;

  static void Show(const std::string& message) {
    // While the constant is false, nothing is shown and the instance is not even looked up.
    if (isDebug && Instance()) Instance()->ShowInner(message);
  }

  void ShowInner(std::string message) {
    auto* toast = Template::Instantiate<DebugToast>("GlobalUI/DebugToast", Owner());
    toast->SetMessage(std::move(message));
    toast->StartAnimation(1);
  }
};

}  // namespace Zorvan
