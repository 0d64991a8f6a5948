/*
 * Connects a round button with the emote panel: a click opens the panel, and switching the button
 * off closes it. It also reports played emotes to analytics and updates the badge for new ones.
 * SetPanel has to come before a click, Deactivate or SetInteractable(false), since these use the
 * panel without testing it.
 */
#include "app/emote/panel/EmoteButton.h"

#include "app/core/MainSystem.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/emote/panel/EmotePanel.h"
#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void EmoteButton::OnCreate() {
  RoundControl::OnCreate();
  SetLook("smile", Texts::EmoteText);
}

void EmoteButton::SetPanel(EmotePanel* panel) {
  _panel = panel;
  panel->OnPlayEmote.Subscribe(this, [this](const MasterAvatarEmoteRecord& emote) {
    // Emotes whose item has no master record are not reported. The area name is read when the
    // emote plays, not when the panel is set.
    if (MasterDataManager::Current().Item->HasRecord(emote.item_id)) {
      AnalyticsEventSender::SendEmoteHistory(emote.item_id, areaName);
    }
  });
}

void EmoteButton::Activate(SceneMainBase*) {
  SetActive(true);
  UpdateNotificationState();
}

void EmoteButton::Deactivate() {
  SetActive(false);
  if (IsOpenEmotePanel()) _panel->PanelHidden();
}

Task<> EmoteButton::OnClickInternal() {
  // While the view manager takes world taps, a click does nothing.
  if (MainSystem::Instance()->ViewManager->TakesWorldTaps()) co_return;
  co_await _panel->ShowAsync();
}

void EmoteButton::SetInteractable(bool isInteractable) {
  RoundControl::SetInteractable(isInteractable);
  // The hiding is started but not awaited, whereas Deactivate calls PanelHidden directly and only
  // for an open panel.
  if (!isInteractable) _panel->HideAsync().Forget();
}

bool EmoteButton::IsOpenEmotePanel() const {
  return _panel->Owner()->IsActiveSelf();
}

void EmoteButton::UpdateNotificationState() {
  _noticeBadge->SetMark(SignedIn::User().CheckNewEmoteNewState());
}

}  // namespace Zorvan
