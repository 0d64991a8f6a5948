#pragma once

#include "app/core/IScreens.h"

namespace Zorvan {

class MainSystem;

// The app's views and dialogs, as the core sees them.
class AppScreens : public IScreens {
 public:
  // Puts the managers of views and dialogs with their canvases on the resident object. For
  // Startup::StartUp, which creates them afterwards.
  static void AddTo(MainSystem& mainSystem);

  bool EnterBackButton() override;
  std::optional<int> DialogLayer() const override;
  std::vector<IBackButtonHandle*> BackButtonHandles() override;
  Task<> CloseViewsAsync(CancelToken token) override;
  void CloseDialogsAndPanels(bool isToTitle) override;
  Task<> RotateAsync() override;
};

}  // namespace Zorvan
