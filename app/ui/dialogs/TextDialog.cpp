/*
 * Shows a text in a scrollable body, whose height is limited to six lines as measured in the
 * body's own style.
 */
#include "app/ui/dialogs/TextDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {
constexpr int BODY_LINE_COUNT_LIMIT = 6;
}

void TextDialog::Initialize(const Argument& argument) {
  MessageText::SetTitle(_title, argument.title);
  // How tall the text is depends on the room that it has.
  LayoutPass::Run(RectTransform::Of(Owner()));
  _body->SetText(argument.body, GetBodyTextMaxHeight());
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

float TextDialog::GetBodyTextMaxHeight() const {
  // One digit stands for a line: if it measures 40 high, the limit is 40 * 6 = 240.
  return TextLayout::Measure("1", _body->InfoText()->Style()).Y * BODY_LINE_COUNT_LIMIT;
}

}  // namespace Zorvan
