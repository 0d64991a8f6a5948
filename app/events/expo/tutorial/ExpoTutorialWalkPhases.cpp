/*
 * Leads the visitor from the first words of the doctor to the talk in which they get the binder.
 * The phases hand over through the doctor's state: his bubble marks where to go, and the
 * interaction that ends the walk stays open until the talk is over. Where there is no doctor, the
 * steps that need him are left out.
 */
#include "app/events/expo/tutorial/ExpoTutorialWalkPhases.h"

#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

Task<> UntilTrue(ObservableValue<bool>& state, CancelToken token) {
  co_await state.First([](bool isTrue) { return isTrue; }, token);
}

}  // namespace

Task<> ExpoTutorialPhaseRunnerStart::ExecuteAsync(Context& context, CancelToken token) {
  co_await Delay(0.5, token);
  const auto doctor = context.DoctorNPCController;
  if (doctor) co_await context.LookAtTarget(doctor->Owner(), token);
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  co_await context.DeactivateCameraAsync(token);
}

Task<> ExpoTutorialPhaseRunnerShowMoveControl::ExecuteAsync(Context& context, CancelToken token) {
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  if (context.DoctorNPCController) context.DoctorNPCController->SetHeadBubbleVisible(true);
  context.ExpoTutorialScene.ShowOnScreenControls();
}

Task<> ExpoTutorialPhaseRunnerReachToDoctor::PrepareAsync(Context& context, CancelToken token) {
  // Set here too, since a visitor who resumes at this phase may not have come through
  // ShowMoveControl.
  if (context.DoctorNPCController) context.DoctorNPCController->SetHeadBubbleVisible(true);
  return ExpoTutorialPhaseRunner::PrepareAsync(context, token);
}

Task<> ExpoTutorialPhaseRunnerReachToDoctor::ExecuteAsync(Context& context, CancelToken token) {
  const auto doctor = context.DoctorNPCController;
  // Without him neither of the waits below could ever be met.
  if (!doctor) co_return;
  // There are two waits: first until he can be spoken to, which brings the text, then until the
  // visitor does so.
  co_await UntilTrue(doctor->IsInteractableObservable(), token);
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  co_await UntilTrue(doctor->IsInteractingObservable(), token);
  // A caption stays until it is taken down, and would otherwise hang over the talk.
  co_await context.HideTelopTextAsync(token);
}

Task<> ExpoTutorialPhaseRunnerTalkToDoctor::PrepareAsync(Context& context, CancelToken token) {
  if (context.DoctorNPCController) context.DoctorNPCController->LookPlayerCharacter();
  return ExpoTutorialPhaseRunner::PrepareAsync(context, token);
}

Task<> ExpoTutorialPhaseRunnerTalkToDoctor::ExecuteAsync(Context& context, CancelToken token) {
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  // Ends the interaction begun in ReachToDoctor, before the binder is shown.
  if (context.DoctorNPCController) context.DoctorNPCController->StopInteract();
  co_await context.ShowGetBinderItemAsync(token);
}

Task<> ExpoTutorialPhaseRunnerTalkToDoctor::SkipAsync(Context& context, CancelToken) {
  if (context.DoctorNPCController) context.DoctorNPCController->LookPlayerCharacter();
  co_return;
}

}  // namespace Zorvan
