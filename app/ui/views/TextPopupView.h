#pragma once

#include "app/ui/views/ViewBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A small pop-up with a text.
class TextPopupView : public ViewBase, public EmptyTransitionView, public LandscapeSupportedView {
 public:
  struct Params {
    std::string Text;
    // Ends when the pop-up has closed, whoever closed it.
    CompletionSource<> Closed;
  };

  // Over whatever shows, until the user closes it.
  static Task<> ShowAsync(std::string text);

  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  TemplateForm GetTemplateForm() const override { return TemplateForm::Dialog; }

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  CompletionSource<> _closed;

  ELEMENT(SceneObject, _contentRoot);
  ELEMENT(Text, _text);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
