/*
 * Labels the dialog and wires its buttons once, when it is created. The automatic choice goes
 * straight to registration, while the two kinds of place open the style dialog with their room
 * type.
 */
#include "app/live/areas/LiveAreaCategorySelectDialog.h"

#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveAreaStyleSelectDialog.h"
#include "app/live/areas/LiveRoomRegisterFlow.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/buttons/RepeatButtonTapGuard.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiveAreaCategorySelectDialog::OnCreate() {
  LocalizedText::Show(_titleText, Texts::LiveAreaSelectText);
  LocalizedText::Show(_autoSelectButton->Label(), Texts::AutoSelectText);
  LocalizedText::Show(_liverRoomButton->Label(), Texts::LiverRoomText);
  LocalizedText::Show(_zidezBuildingButton->Label(), Texts::ZidezBuildingText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  // Checked only here, so the button keeps this state while the dialog is open. The building
  // button has no such condition.
  _liverRoomButton->SetInteractable(MasterDataManager::Current().LiveRoom->HasOpen());

  _autoSelectButton->AddClickWithAnimation(
      [this] {
        // The guard also stores the time of the tap, so ask it just once for each tap. A refused
        // tap does nothing.
        if (RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt())
          LiveRoomRegisterFlow::AutoSelectRegister(LifeToken()).Forget();
      },
      Se::Ok);
  _liverRoomButton->AddClickWithAnimation(
      [this] { OpenStyles(EnumStreamRoomSettingRoomType::OTHERS); }, Se::Ok);
  _zidezBuildingButton->AddClickWithAnimation(
      [this] { OpenStyles(EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING); }, Se::Ok);
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
}

// Takes the same guard as the automatic choice, so a quick tap on one button also counts against
// the others.
void LiveAreaCategorySelectDialog::OpenStyles(EnumStreamRoomSettingRoomType roomType) {
  if (RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt())
    LiveAreaStyleSelectDialog::Open({roomType});
}

}  // namespace Zorvan
