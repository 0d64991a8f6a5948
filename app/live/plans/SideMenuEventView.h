#pragma once

#include <string>

#include "app/live/plans/SideMenuEventController.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// Plans an event for a forum, or changes one. Whoever leaves it unsaved is asked first.
class SideMenuEventView : public UIViewBase {
 public:
  struct Params {
    // Empty for a new one.
    std::string EventId;
  };

  // The plan waits under what a notice leads to.
  bool IsCachedView() const override { return true; }
  Task<> BackButtonActionAsync() override;

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<bool> AskToDiscardAsync();
  void Leave() { UIViewBase::BackButtonActionAsync().Forget(); }

  bool _isCreate = false;

  ELEMENT(Text, _titleText);
  ELEMENT(SideMenuEventController, _sideMenuEventController);
};

}  // namespace Zorvan
