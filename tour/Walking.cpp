/*
 * Plays one chapter of the tour: a visitor arrives at the plaza, runs, walks, cheers, looks around
 * in first person and waves from a bench, with pictures taken on the way. The steps build on one
 * another, since the place, the run setting and the camera that one leaves behind are where the
 * next begins.
 */
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/input/Input.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Cheer = 7, SeatedWave = 101;

// The key stays down while the picture is taken, so the avatar is caught moving. The frame after
// the release lets the app see the key up before the next step feeds another one.
void ShowWhileHolding(Tour& tour, Key key, std::string_view picture) {
  Input::Current().FeedKey(key, true);
  tour.Show(picture);
  Input::Current().FeedKey(key, false);
  tour.App().Frames(1);
}

// The id must be in the loaded emote table, because the row found is dereferenced at once.
Task<> Emote(CharacterBase& player, std::int32_t id) {
  return player.MotionController()->PlayEmoteAsync(
      *MasterDataManager::Current().Emote->GetEmoteById(id), nullptr, {}, false, true);
}

}  // namespace

void Walking(Tour& tour) {
  Visitor& visitor = tour.Arrive(Plaza, Mio);
  visitor.StandAt({0, 0, -8});
  const Ref<CharacterBase> player = visitor.Player();
  const Ref<CharacterCameraManager> cameras = MainSystem::Instance()->CharacterCameraManager;
  tour.Show("standing");
  ShowWhileHolding(tour, Key::W, "running-ahead");
  ShowWhileHolding(tour, Key::A, "running-across");
  // Nothing in this chapter allows running again, so the steps below happen with it off.
  player->AvatarController()->SetAllowRun(false);
  ShowWhileHolding(tour, Key::D, "walking");

  player->AvatarController()->FaceCamera();
  // The task is kept instead of awaited here, so that the picture shows the emote while it plays.
  const Task<> cheering = Emote(*player, Cheer);
  tour.Show("cheering");
  // The loop is told to end before the wait. The other way round, the wait could be for a loop
  // that nobody ends.
  player->MotionController()->TriggerLoopEnd();
  tour.Await(cheering);

  tour.App().WalkTo(player->Owner(), {0, 0, -2});
  tour.App().WalkTo(player->Owner(), {0, 0, 2});
  cameras->ChangeToFirstPersonView();
  tour.Await(cameras->WaitForCameraChanged());
  tour.App().LookTowards({-29, 0, 10});
  tour.Show("first-person");
  cameras->ChangeToThirdPersonView();

  Use(visitor, Nearest<InteractableSeat>(visitor, {6.6f, 0, 18.5f}));
  // Sitting down takes some frames, and the seated wave must not start before it is done.
  tour.App().Until([&] { return player->MotionController()->IsSit(); }, "the avatar to sit");
  Emote(*player, SeatedWave).Forget();
  tour.Show("waving-from-a-bench");
}

}  // namespace Zorvan
