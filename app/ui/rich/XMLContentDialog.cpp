/*
 * Sets up the close button with its label, sound and action, then gives the argument's markup to
 * the panel, which lays it out.
 */
#include "app/ui/rich/XMLContentDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void XMLContentDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickSeEvent(Se::Close);
  _closeButton->OnClick.AddListener([this] { Close(); });
  _xmlPanel->SetXMLString(argument.XmlContent);
}

}  // namespace Zorvan
