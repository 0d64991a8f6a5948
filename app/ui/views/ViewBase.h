#pragma once

#include "app/ui/MainServices.h"
#include "app/ui/views/ViewClass.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// A screen that the view manager shows. What it is opened with is its Params, if it has any:
//   struct Params { std::int32_t ShopId = 0; };
//   Task<> InitAsync(const Params& params, CancelToken token);
// A view without Params may have an InitAsync(CancelToken). It runs again with the same params when
// the view was thrown away under another one and is needed again.
class ViewBase : public Component, public ITemplateForm, protected MainServices {
 public:
  // What the back key does while the view is on top of another one.
  UiEvent<> EnterBackButtonAction;

  // A cached view stays alive under another one; others are thrown away and built again.
  virtual bool IsCachedView() const { return false; }
  // Once a build, after InitAsync.
  virtual void BeginView() {}
  // Before the view is thrown away.
  virtual Task<> EndViewAsync(CancelToken token);
  // After that, and after an InitAsync that was cancelled.
  virtual void Format() {}
  virtual bool CanCloseView() const { return true; }
  // Taps on the world belong to this view, such as a camera's: people, benches and emote buttons
  // leave them alone.
  virtual bool TakesWorldTaps() const { return false; }
  // `covering` is the view that is about to cover this one, when that is known.
  virtual Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering);

  // If it lets itself be closed. What has come over it meanwhile stays.
  Task<> CloseViewAsync();
  // The same for a button that is pressed only once: it waits for a change that is under way.
  Task<> CloseWhenFreeAsync();

  TemplateForm GetTemplateForm() const override { return TemplateForm::Screen; }
};

}  // namespace Zorvan
