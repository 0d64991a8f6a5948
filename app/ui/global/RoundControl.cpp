/*
 * Passes the button's clicks to OnClickInternal, keeps the caption in the user's language and
 * shows the highlighted and disabled looks.
 */
#include "app/ui/global/RoundControl.h"

#include "app/text/UserLanguage.h"
#include "app/ui/buttons/ButtonMultiTapBlocker.h"
#include "engine/ui/TakesBack.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void RoundControl::OnCreate() {
  // Read before any highlight, because SetHighlighted(false) puts this colour back.
  _restingColor = _button->Get<Image>()->GetColor();
  _button->Owner()->Add<TakesBack>();
  _button->Owner()->Add<ButtonMultiTapBlocker>()->OnClickInternal = [this] {
    return OnClickInternal();
  };
  // The caption is kept as a function so that a language change can fetch its text again; it is
  // null until SetLook.
  UserLanguage().Subscribe(this, [this] {
    if (_caption) _captionText->SetText(_caption({}));
  });
}

void RoundControl::SetLook(std::string icon, LocalizedText::CatalogueText caption) {
  _icon->SetIcon(std::move(icon));
  _caption = caption;
  _captionText->SetText(caption({}));
}

void RoundControl::SetHighlighted(bool isHighlighted) {
  _button->Get<Image>()->SetColor(isHighlighted ? Theme::Current().Accent : _restingColor);
}

void RoundControl::SetInteractable(bool isInteractable) {
  _button->SetInteractable(isInteractable);
  _icon->SetAlpha(isInteractable ? 1 : 0.5f);
}

}  // namespace Zorvan
