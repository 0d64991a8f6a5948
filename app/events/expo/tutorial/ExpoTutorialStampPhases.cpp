/*
 * Runs the part of the tour in which the visitor gets a stamp, from its announcement to the
 * farewell. The showing phase leaves the camera on the stamp, and the description phase gives it
 * back after its texts. The tap phase then waits for the stamp while a second coroutine answers
 * questions put to the doctor. The last phase reports the tour as completed.
 */
#include "app/events/expo/tutorial/ExpoTutorialStampPhases.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/core/MainSystem.h"
#include "app/economy/rewards/StampCardReceiveView.h"
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"
#include "app/npc/people/NPCController.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/physics/CapsuleCollider.h"

namespace Zorvan {

Task<> ExpoTutorialPhaseRunnerStampIntro::ExecuteAsync(Context& context, CancelToken token) {
  return context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
}

Task<> ExpoTutorialPhaseRunnerStampShow::ExecuteAsync(Context& context, CancelToken token) {
  co_await context.SetTutorialStampVisibleAsync(true, token);
  if (context.TutorialStamp) co_await context.LookAtTarget(context.TutorialStamp->Owner(), token);
}

Task<> ExpoTutorialPhaseRunnerStampShow::SkipAsync(Context& context, CancelToken token) {
  // Skipping drops only the camera move; the stamp still has to be out for the phase in which it
  // is tapped.
  return context.SetTutorialStampVisibleAsync(true, token);
}

Task<> ExpoTutorialPhaseRunnerStampCardDescription::ExecuteAsync(Context& context,
                                                                 CancelToken token) {
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  if (context.TutorialStamp) context.TurnVisitorTo(*context.TutorialStamp->Owner());
  co_await context.DeactivateCameraAsync(token);
}

Task<> ExpoTutorialPhaseRunnerTapStampCard::ExecuteAsync(Context& context, CancelToken token) {
  const Ref<NPCController> stamp = context.TutorialStamp;
  if (!stamp) co_return;
  CancelSource help = CancelSource::Linked({token});
  // The help loop has no end of its own, so it is cancelled however this phase is left, by return
  // or by exception.
  const AtEnd done([&] { help.Cancel(); });
  HandleDoctorInteractAsync(context, help.Token()).Forget();

  const auto isStamped = [](ViewClass view) {
    return view == ViewClass::Of<StampCardReceiveView>();
  };
  // Listening starts before the wait below, so the end of the view is noticed whenever it comes
  // during the wait.
  const Task<ViewClass> received =
      MainSystem::Instance()->ViewManager->AddViewFinishedObservable().First(isStamped, token);
  // The stamp rests once it has been given, also when its view could not open.
  bool wasReady = false;
  co_await WaitUntil(
      [&] {
        const bool isReady = stamp && stamp->Collider->IsEnabled();
        wasReady |= isReady;
        // The collider counts as resting only after it has been seen enabled. Polled as off, on,
        // off, it ends the wait at the third poll; without wasReady the first would end it, before
        // the stamp could be tapped. A stamp that is gone ends it too.
        return !received.IsPending() || !stamp || (wasReady && !isReady);
      },
      token);
  co_await context.WaitForFocusAsync(token);
}

Task<> ExpoTutorialPhaseRunnerTapStampCard::HandleDoctorInteractAsync(Context& context,
                                                                      CancelToken token) {
  const auto doctor = context.DoctorNPCController;
  // Who tapped him before had no question about the stamp.
  if (doctor) doctor->StopInteract();
  while (doctor) {
    co_await doctor->IsInteractingObservable().First([](bool isAsked) { return isAsked; }, token);
    if (context.TutorialStamp) co_await context.LookAtTarget(context.TutorialStamp->Owner(), token);
    co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
    // Ends this question before the loop waits again, so that the next round takes a new tap.
    doctor->StopInteract();
    co_await context.DeactivateCameraAsync(token);
  }
}

Task<> ExpoTutorialPhaseRunnerEnd::ExecuteAsync(Context& context, CancelToken token) {
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  // Sent after the last text, so whoever leaves during the farewell hasn't completed the tour.
  co_await NetworkClientExpo::Current().RequestCompleteExpoTutorial(token);
}

}  // namespace Zorvan
