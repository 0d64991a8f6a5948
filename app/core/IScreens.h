#pragma once

#include <optional>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

class IBackButtonHandle;

// What the core asks of the app's screens: views, dialogs and the global UI.
class IScreens {
 public:
  virtual ~IScreens() = default;

  // Runs the back action of the top main view, if there is a view to go back to.
  virtual bool EnterBackButton() = 0;
  // The canvas order of the topmost dialog.
  virtual std::optional<int> DialogLayer() const = 0;
  // Dialogs, global UI, views: who gets the back key in the end, in this order.
  virtual std::vector<IBackButtonHandle*> BackButtonHandles() = 0;

  virtual Task<> CloseViewsAsync(CancelToken token) = 0;
  // Dialogs, side menu and shared panels; the left shared buttons go back to their place. Questions to
  // the user stay, but for the way to the title, where there is nothing left to be answered.
  virtual void CloseDialogsAndPanels(bool isToTitle) = 0;
  // From portrait to landscape or back.
  virtual Task<> RotateAsync() = 0;
};

}  // namespace Zorvan
