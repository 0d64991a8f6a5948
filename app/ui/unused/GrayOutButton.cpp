/*
 * On its first frame, gives the buttons of a menu one of three treatments by list: those for
 * landscape stop reacting there, others open a coming-soon dialog, and a third group is held back
 * from users without IDaaS registration.
 */
#include "app/ui/unused/GrayOutButton.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "app/ui/widgets/RestrictedAccessHelper.h"
#include "app/user/SignedIn.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void GrayOutButton::OnFirstFrame() {
  if (Screen::Current().IsLandscape()) {
    for (const Ref<Button>& button : LandscapeGrayOutButtons) button->SetInteractable(false);
  }
  for (const Ref<Button>& button : GrayOutButtons) {
    button->OnClick.AddListener(ComingSoonTabAction);
    button->AddClickSeEvent(Se::Ok);
  }
  if (SignedIn::User().IsIDaaSRegistered()) return;
  for (const Ref<Button>& button : CheckiDaasGrayOutButtons) ReserveForAccounts(button);
}

void GrayOutButton::ComingSoonTabAction() {
  OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK,
                             .Message = Texts::ComingSoonBodyText(),
                             .OKButtonText = Texts::CloseText()})
      .Forget();
}

void GrayOutButton::ReserveForAccounts(Button* button) {
  button->TargetGraphic()->SetColor(Color(1, 1, 1, 0.5f));
  // Has to come before the new listener. A button that is also in GrayOutButtons got the
  // coming-soon action just before, and would otherwise open two dialogs.
  button->OnClick.RemoveAllListeners();
  button->OnClick.AddListener(RestrictedAccessHelper::ShowGuestRestrictedDialog);
  button->AddClickSeEvent(Se::Ok);
}

}  // namespace Zorvan
