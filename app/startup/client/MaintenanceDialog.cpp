#include "app/startup/client/MaintenanceDialog.h"

#include <algorithm>

#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

void MaintenanceDialog::Initialize(const Argument& argument) {
  const std::string& notice = argument.MaintenanceInfoText;
  _infoText->SetText(notice.empty() ? Texts::DefaultMaintenanceInfoText() : notice);
  LayoutPass::Run(RectTransform::Of(Owner()));
  auto* size = _scrollRect->Owner()->GetOrAdd<LayoutElement>();
  size->PreferredHeight = size->MinHeight =
      std::min(_infoText->PreferredHeight(), INFO_HEIGHT_LIMIT);
  LocalizedText::Show(_okButton->Label(), Texts::ReconnectText);
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
}

}  // namespace Zorvan
