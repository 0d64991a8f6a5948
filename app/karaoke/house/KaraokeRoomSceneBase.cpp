/*
 * Holds what karaoke rooms have in common: two karaoke engines, the camera that paints the lyrics,
 * the heartbeat and the ways out. OnCreate makes the engines and the camera, ViewParam hands them
 * to the view, and OnEachFrame drives the engines. A derived scene calls OpenRoom when it is
 * ready, which starts the heartbeat and narrows the camera until OnFormatted resets it.
 */
#include "app/karaoke/house/KaraokeRoomSceneBase.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/util/TaskUtils.h"
#include "app/karaoke/engine/Karaoke.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"

namespace Zorvan {

namespace {

constexpr int RoomFOV = 40;
constexpr double SecondsToJoinAgain = 15;
// The words as they are painted; no other camera sees this far down.
constexpr Vector3 LyricPlace{0, -500, 0};
constexpr int LyricLayer = 5;
constexpr int LyricWidth = 1280, LyricHeight = 720;

// Draws into its own texture instead of the screen. The mask is 1 << 5, or 32, so only objects on
// the lyric layer are painted; words put on another layer would be missing.
Camera* MakeLyricCamera(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("LyricRendererCamera", parent);
  object->SetLocalPosition(LyricPlace);
  object->Layer = LyricLayer;
  auto* camera = object->Add<Camera>();
  camera->CullingMask = 1 << object->Layer;
  camera->Clear = CameraClear::Color;
  camera->Background = Color::Clear();
  camera->PostProcessing = false;
  camera->Target = RenderTexture::Create(LyricWidth, LyricHeight);
  return camera;
}

// Drops the call's answer, so that both tries of the heartbeat deal with a plain task and differ
// only in their error policy.
Task<> BeatAsync(CancelToken token, CodePolicy onError) {
  co_await NetworkClientKaraoke::Current().KaraokeRoomHeartbeatAsync(token, onError);
}

}  // namespace

void KaraokeRoomSceneBase::OnCreate() {
  MasterAreaControlSceneBase::OnCreate();
  _karaoke = SceneObject::Create("Karaoke", Owner())->Add<Karaoke>();
  _micTestKaraoke = SceneObject::Create("MicTestKaraoke", Owner())->Add<Karaoke>();
  _lyricRendererCamera = MakeLyricCamera(Owner());
}

GlobalUISetting KaraokeRoomSceneBase::CreateGlobalUISetting() {
  using enum ControlType;
  GlobalUISetting setting;
  setting.EnableOnScreenControl = true;
  // Controls() is the derived scene's share; the rest is the same for all rooms.
  setting.Control = HUD | NameSwitcher | FPPCamera | Controls();
  setting.HeadSetting.HeadStateLandscape = true;
  setting.LayoutSetting = {.SettingLandscape = {.PaddingTop = 135,
                                                .ConstraintCount = 2,
                                                .Spacing = {40, 40},
                                                .Enable = true},
                           .SettingPortrait = {}};
  return setting;
}

// These are the same engines that OnEachFrame updates, so the view need not drive them itself.
KaraokeRoomMainViewBase::BaseParam KaraokeRoomSceneBase::ViewParam(
    const MasterKaraokeRoom* room, KaraokeRoomMainViewBase::KaraokeParams machine) const {
  return {.Karaoke = _karaoke,
          .TestMicKaraoke = _micTestKaraoke,
          .LyricRendererCamera = _lyricRendererCamera,
          .MasterKaraokeRoom = room,
          .PrimaryKaraokeParams = machine};
}

void KaraokeRoomSceneBase::OpenRoom(bool isHeardAtOnce) {
  // Loop makes the first beat at once, Interval after a minute; both end with the scene's
  // LifeToken.
  const auto repeat = isHeardAtOnce ? TaskUtils::Loop : TaskUtils::Interval;
  repeat(RequestHeartBeatAsync, TimeSpan::FromMinutes(1), LifeToken());
  MainSystem::Instance()->CharacterCameraManager->SetThirdPersonFOV(RoomFOV);
}

void KaraokeRoomSceneBase::OnEachFrame() {
  _karaoke->OnUpdate();
  _micTestKaraoke->OnUpdate();
}

std::optional<GlobalUISetting> KaraokeRoomSceneBase::GetGlobalUISetting() {
  auto setting = MasterAreaControlSceneBase::GetGlobalUISetting();
  // Taken out of the finished setting, so it is gone even if the base class put it in.
  setting->Control = Remove(setting->Control, ControlType::Landscape);
  return setting;
}

void KaraokeRoomSceneBase::OnFormatted() {
  MasterAreaControlSceneBase::OnFormatted();
  MainSystem::Instance()->CharacterCameraManager->ResetFOV();
}

Task<> KaraokeRoomSceneBase::RequestHeartBeatAsync(CancelToken token) {
  // The first try fails quietly and only the second shows its error: a beat refused at 0 seconds
  // is repeated about 15 seconds later, and the user hears of it only if that fails too.
  if (co_await OrFalse(BeatAsync(token, CodePolicy::Cancel), token)) co_return;
  // Whoever was just joining again is back by now.
  co_await Delay(SecondsToJoinAgain, token);
  co_await OrNone(BeatAsync(token, CodePolicy::Show), token);
}

// False leaves the full session to the caller; true means the way out has already begun.
bool KaraokeRoomSceneBase::TryLeaveFullSession() {
  if (!AreaRecord().IsSingleInstance) return false;
  ExitRoom();
  return true;
}

void KaraokeRoomSceneBase::ExitRoom() {
  const auto doors =
      MasterDataManager::Current().AreaPortal->GetRecordsByGroup(AreaRecord().AreaWarpGateGroupId);
  // Only the group's first door is tried. If no warp can be built for it, or the group has no
  // doors, the scene history below decides.
  for (const MasterAreaPortal* door : doors) {
    const auto warp = WarpParamsBuilder::TryBuildWarpParam(door->SpawnPointId);
    if (warp) return GoThereOrHome(*warp, {.IsForced = true}, LifeToken());
    break;
  }
  // Without a previous scene the title is the last resort, so the player is not left in the room.
  if (!sceneTransition().GotoPreviousScene())
    sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
}

}  // namespace Zorvan
