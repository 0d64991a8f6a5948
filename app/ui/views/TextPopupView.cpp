/*
 * Shows a text in a pop-up and lets the caller wait for its end. ShowAsync passes a completion
 * source in the params, InitAsync keeps it, and EndViewAsync completes it.
 */
#include "app/ui/views/TextPopupView.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> TextPopupView::ShowAsync(std::string text) {
  const Params params{.Text = std::move(text)};
  co_await viewManager().AddViewAsync<TextPopupView>(params, true);
  // The wait above is for the opening; this one lasts until EndViewAsync.
  co_await params.Closed.GetTask();
}

void TextPopupView::OnCreate() {
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation(
      [this] {
        // Closing may have to wait for another view change, and a second tap meanwhile would start
        // a second close.
        _closeButton->SetInteractable(false);
        CloseWhenFreeAsync().Forget();
      },
      Se::Close);
}

Task<> TextPopupView::InitAsync(const Params& params, CancelToken token) {
  _closed = params.Closed;
  _text->SetText(params.Text);
  co_return;
}

void TextPopupView::BeginView() { UiAnimation::DialogPopUpAnimation(_contentRoot); }

Task<> TextPopupView::EndViewAsync(CancelToken token) {
  _closed.TrySetResult();
  co_return;
}

}  // namespace Zorvan
