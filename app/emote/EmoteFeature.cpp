/*
 * Joins the emote features to the main system in one call. Component, timeline and network kinds
 * are registered first, then the data manager is made, then the buttons and panels are handed to
 * the global UI. GlobalUIManager and PlayerData->User must exist by then, since both are
 * dereferenced here. The last step ties the user's being forgotten to the clearing of emote data.
 */
#include "app/emote/EmoteFeature.h"

#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/emote/TextEmoteEffect.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/EmotePrefs.h"
#include "app/emote/area/AreaMotionMenuControl.h"
#include "app/emote/group/GroupEmotePanel.h"
#include "app/emote/group/NetworkGroupEmote.h"
#include "app/emote/live/LiveEmoteActivationTrack.h"
#include "app/emote/panel/EmoteButton.h"
#include "app/emote/panel/EmoteDataManager.h"
#include "app/emote/panel/EmotePanel.h"
#include "app/emote/text/TextEmoteButton.h"
#include "app/emote/text/TextEmotePanel.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/UserData.h"
#include "engine/assets/Template.h"
#include "engine/core/SceneObject.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void AddEmoteFeature(MainSystem& mainSystem) {
  ComponentKinds::Add<TextEmoteEffect>("TextEmoteEffect");
  TimelineKinds::Add<LiveEmoteActivationTrack, LiveEmoteActivationClip>("liveEmote");
  NetworkGroupEmote::RegisterTemplate();
  mainSystem.EmoteDataManager = mainSystem.Owner()->Add<EmoteDataManager>();

  GlobalUIManager& ui = *mainSystem.GlobalUIManager;
  ui.AddControl<EmoteButton>(ControlType::Motion, ControlPlace::Bottom)
      ->SetPanel(ui.AddEmotePanel<EmotePanel>("Emote/EmotePanel"));
  // Kept in a variable because both the button below and the subscription at the end need this
  // same panel.
  auto* phrases = ui.AddEmotePanel<TextEmotePanel>("Emote/TextEmotePanel");
  ui.AddControl<TextEmoteButton>(ControlType::TextEmote, ControlPlace::Bottom)->SetPanel(phrases);
  AreaMotionMenuControl::AddTo(ui);

  SceneObject* controls = ui.ControlCanvas()->Owner();
  SceneObject* gauges = CreateUi("GroupEmotePanel", controls);
  // First among its siblings, so that the controls on the same canvas are drawn over it.
  gauges->SetSiblingIndex(0);
  gauges->Add<GroupEmotePanel>();
  ui.SequentialEmoteController =
      Template::Instantiate<SequentialEmoteController>("Emote/StepButton", controls);
  // Starts inactive; it is only put in place here, and whoever runs a sequence has to activate it.
  ui.SequentialEmoteController->SetActive(false);

  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(phrases, [phrases] {
    // The stored list and what the panel holds are separate, so both have to be cleared for
    // nothing to carry over to the next user.
    Prefs::RecentUsedEmoteId.Delete();
    phrases->Forget();
  });
}

}  // namespace Zorvan
