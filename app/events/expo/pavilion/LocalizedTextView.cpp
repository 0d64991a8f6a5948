/*
 * Writes its words onto the note panel when opened, in the language of that moment, and hides the
 * panel when closed.
 */
#include "app/events/expo/pavilion/LocalizedTextView.h"

#include "app/masterdata/Localized.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

const std::string& LocalizedTextView::Message() const {
  return *Localized(&_japanese.Value(), &_english.Value());
}

void LocalizedTextView::OpenView() {
  PanelView::OpenView();
  _noteText->SetText(Message());
  // The panel is shared, so the button may still hold a listener that would close another view.
  _noteButton->OnClick.RemoveAllListeners();
  _noteButton->OnClick.AddListener(this, [this] {
    PlaySe(Se::Close);
    CloseView();
  });
  Show(*_notePanel);
}

void LocalizedTextView::CloseView() {
  Hide(*_notePanel);
  PanelView::CloseView();
}

}  // namespace Zorvan
