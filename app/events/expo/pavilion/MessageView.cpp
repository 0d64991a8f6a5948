#include "app/events/expo/pavilion/MessageView.h"

#include "app/masterdata/Localized.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void MessageView::OpenView(const std::string& message) {
  PanelView::OpenView();
  _text->SetText(message);
  _closeButton->SetLabel(*Localized(&_buttonTextJp, &_buttonTextEn));
  _closeButton->OnClick.RemoveAllListeners();
  _closeButton->OnClick.AddListener({this, &MessageView::OpenNextView});
  Show(*Owner());
}

void MessageView::CloseView() {
  if (IsOpen() && !_closeSe->empty()) PlaySe(_closeSe);
  // Hidden first: whoever has waited for it may open it again at once.
  Hide(*Owner());
  _closeButton->OnClick.RemoveAllListeners();
  PanelView::CloseView();
}

}  // namespace Zorvan
