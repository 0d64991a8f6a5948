/*
 * Opens the panel of saved phrases on a tap, after an explanatory tip if one is due. SetPanel has
 * to come first, since both the tap and Deactivate go through _panel.
 */
#include "app/emote/text/TextEmoteButton.h"

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/emote/EmoteTexts.h"
#include "app/emote/text/TextEmotePanel.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void TextEmoteButton::OnCreate() {
  RoundControl::OnCreate();
  SetLook("speech", Texts::TextEmoteText);
}

void TextEmoteButton::SetPanel(TextEmotePanel* panel) {
  _panel = panel;
}

void TextEmoteButton::Activate(SceneMainBase*) {
  // With the feature closed this goes through Deactivate, so the panel is hidden along with the
  // button.
  TextEmoteUtil::isOpenFeature() ? SetActive(true) : Deactivate();
}

void TextEmoteButton::Deactivate() {
  SetActive(false);
  _panel->HideAsync().Forget();
}

Task<> TextEmoteButton::OnClickInternal() {
  if (MainSystem::Instance()->ViewManager->TakesWorldTaps()) co_return;
  co_await CheckTipsTextEmoteAsync();
  // Asked after the tip, because a change of scene may begin while the user is still reading it.
  if (MainSystem::Instance()->SceneTransition->IsChangingScene()) co_return;
  co_await _panel->ShowAsync();
}

Task<> TextEmoteButton::CheckTipsTextEmoteAsync() {
  const Ref<Dialoger> dialoger = MainSystem::Instance()->UIManager->Dialoger;
  // False means that no tip was created, so there is nothing to wait for.
  if (!co_await dialoger->TryCreateTutorialTipsAsync(
          static_cast<int>(Constants::TutorialType::VoiceToSerifu)))
    co_return;
  // Tips that a change of scene takes away tell nobody.
  co_await WaitUntil([dialoger] { return !dialoger || !dialoger->CheckNowOpenTips(); },
                     LifeToken());
}

}  // namespace Zorvan
