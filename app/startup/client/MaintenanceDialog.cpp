#include "app/startup/client/MaintenanceDialog.h"

#include "app/startup/StartupTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

void MaintenanceDialog::Initialize(const Argument& argument) {
  const std::string& notice = argument.MaintenanceInfoText;
  // How tall the text is depends on the room that it has.
  LayoutPass::Run(RectTransform::Of(Owner()));
  _notice->SetText(notice.empty() ? Texts::DefaultMaintenanceInfoText() : notice,
                   INFO_HEIGHT_LIMIT);
  LocalizedText::Show(_okButton->Label(), Texts::ReconnectText);
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
}

}  // namespace Zorvan
