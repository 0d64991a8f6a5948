/*
 * Gives all phases a common starting screen and their share of the texts. Both follow from
 * Phase(), so a runner need not choose them itself.
 */
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunner.h"

#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoTutorialTextController.h"

namespace Zorvan {

Task<> ExpoTutorialPhaseRunner::PrepareAsync(Context& context, CancelToken token) {
  context.ExpoTutorialScene.ShowControls(Context::LeftControlUIOnly);
  // Both comparisons rest on the enum's order: a start at TalkToDoctor shows the on-screen
  // controls but no stamp.
  if (Phase() >= ExpoTutorialPhase::ReachToDoctor) {
    context.ExpoTutorialScene.ShowOnScreenControls();
  }
  return context.SetTutorialStampVisibleAsync(Phase() >= ExpoTutorialPhase::StampCardDescription,
                                              token);
}

void ExpoTutorialPhaseRunner::PrepareTutorialTexts(std::int32_t resumeTextId) {
  const auto phase = static_cast<std::int32_t>(Phase());
  for (const auto* text : MasterDataManager::Current().ExpoTutorialText->GetRecordByPhase(phase)) {
    // The resume text itself is kept: from 12 on, texts 10 and 11 drop out while 12 and 13 stay.
    if (text->Id >= resumeTextId) TutorialTexts.push_back(*text);
  }
}

}  // namespace Zorvan
