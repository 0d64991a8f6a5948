/*
 * Pops up over the calendar with the name and picture of one item and returns once OK is clicked.
 * ShowAsync fills the card and starts the sun and icon animation beside its own wait, so the two
 * run at the same time on the same token.
 */
#include "app/economy/rewards/LoginBonusGetItemDialog.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/SunRays.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double SunGrowSeconds = 0.2, IconDelay = 0.1;
constexpr float SmallSun = 0.3f;

}  // namespace

void LoginBonusGetItemDialog::OnCreate() {
  LocalizedText::Show(_messageText, Texts::LoginBonusGetItemMessageText);
  LocalizedText::Show(_okButton->Label(), Texts::OKText);
  _okButton->AddClickSeEvent(Se::Ok);
  _itemIcon->SetPreserveAspect(true);
  Owner()->Add<YesKey>();
}

Task<> LoginBonusGetItemDialog::ShowAsync(const MasterItem& item, CancelToken token) {
  SetActive(true);
  _getItemText->SetText(MasterItemExtensions::LocalizedName(item));
  PictureSlot::Show(_itemIcon, PictureSource::Item(item.Id));
  UiAnimation::DialogPopUpAnimation(_card);
  // Not awaited, so that OK works before the icon has appeared.
  BonusGetItemIconAnimaAsync(token).Forget();
  co_await _okButton->WaitForClick(token);
  SetActive(false);
}

Task<> LoginBonusGetItemDialog::BonusGetItemIconAnimaAsync(CancelToken token) {
  SceneObject* icon = _itemIcon->Owner();
  // The icon is hidden anew for each showing and comes 0.3 seconds later: 0.2 for the sun to grow
  // from 0.3 to full size, then 0.1 of pause.
  icon->SetActive(false);
  TurnRays(_sunflash);
  co_await Animate(this, SmallSun, 1.f, SunGrowSeconds, [this](float scale) {
    _sunflash->SetLocalScale({scale, scale, 1});
  }).Wait(token);
  co_await Delay(IconDelay, token);
  icon->SetActive(true);
}

}  // namespace Zorvan
