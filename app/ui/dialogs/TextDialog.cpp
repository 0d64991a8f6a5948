#include "app/ui/dialogs/TextDialog.h"

#include <algorithm>

#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

void TextDialog::Initialize(const Argument& argument) {
  MessageText::SetTitle(_title, argument.title);
  _body->SetText(argument.body);
  FitBody();
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

void TextDialog::FitBody() {
  LayoutPass::Run(RectTransform::Of(Owner()));
  auto* size = _bodyScroll->Owner()->GetOrAdd<LayoutElement>();
  const float visible = GetBodyTextMaxHeight();
  const float wanted = _body->PreferredHeight();
  size->PreferredHeight = size->MinHeight = std::min(wanted, visible);
  _bodyScroll->Vertical = wanted > visible;
}

float TextDialog::GetBodyTextMaxHeight() {
  const TextLayout layout(_body->GetText(), _body->Style(), _body->Rect()->Width());
  const std::size_t lines = layout.Lines().size();
  return lines == 0 ? 0 : layout.PreferredHeight() / static_cast<float>(lines) * BODY_LINE_COUNT_LIMIT;
}

}  // namespace Zorvan
