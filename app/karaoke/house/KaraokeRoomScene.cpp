#include "app/karaoke/house/KaraokeRoomScene.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/util/TaskUtils.h"
#include "app/karaoke/engine/Karaoke.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"

namespace Zorvan {

namespace {

constexpr int RoomFOV = 40;
// The words as they are painted; no other camera sees this far down.
constexpr Vector3 LyricPlace{0, -500, 0};
constexpr int LyricLayer = 5;
constexpr int LyricWidth = 1280, LyricHeight = 720;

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

}  // namespace

void KaraokeRoomScene::OnCreate() {
  MasterAreaControlSceneBase::OnCreate();
  _karaoke = SceneObject::Create("Karaoke", Owner())->Add<Karaoke>();
  _micTestKaraoke = SceneObject::Create("MicTestKaraoke", Owner())->Add<Karaoke>();
  _lyricRendererCamera = MakeLyricCamera(Owner());
}

GlobalUISetting KaraokeRoomScene::CreateGlobalUISetting() {
  using enum ControlType;
  GlobalUISetting setting;
  setting.EnableOnScreenControl = true;
  setting.Control = Microphone | Chat | HUD | NameSwitcher | LiverGift | Live | FPPCamera;
  setting.HeadSetting.HeadStateLandscape = true;
  setting.LayoutSetting = {.SettingLandscape = {.PaddingTop = 135,
                                                .ConstraintCount = 2,
                                                .Spacing = {40, 40},
                                                .Enable = true},
                           .SettingPortrait = {}};
  return setting;
}

Task<> KaraokeRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  SetTutorialType(Constants::TutorialType::KaraokeRoom);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  _mainView = co_await viewManager().ChangeViewAsync<KaraokeRoomMainView>(
      {.Karaoke = _karaoke,
       .TestMicKaraoke = _micTestKaraoke,
       .LyricRendererCamera = _lyricRendererCamera,
       .MasterKaraokeRoom = params->MasterKaraokeRoom,
       .PrimaryKaraokeParams = {.IsOnline = true, .IsRecorder = false}},
      {}, token);
  co_await EnterSessionAsync(params->SpawnPoint, token);
  co_await _mainView->SetupNetworkSynchronizerAsync(LiveSessionManager::Instance(), token);
  TaskUtils::Interval(RequestHeartBeatAsync, TimeSpan::FromMinutes(1), LifeToken());
  MainSystem::Instance()->CharacterCameraManager->SetThirdPersonFOV(RoomFOV);
}

void KaraokeRoomScene::OnEachFrame() {
  _karaoke->OnUpdate();
  _micTestKaraoke->OnUpdate();
  if (_mainView) _mainView->OnUpdate();
}

std::optional<GlobalUISetting> KaraokeRoomScene::GetGlobalUISetting() {
  auto setting = MasterAreaControlSceneBase::GetGlobalUISetting();
  setting->Control = Remove(setting->Control, ControlType::Landscape);
  return setting;
}

void KaraokeRoomScene::OnFormatted() {
  MasterAreaControlSceneBase::OnFormatted();
  MainSystem::Instance()->CharacterCameraManager->ResetFOV();
}

Task<LiveServiceReply> KaraokeRoomScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinPublicRoomAsync(AreaRecord(), false, ShutdownHandler, token);
}

// The handler goes on listening to the session's end.
Task<LiveServiceReply> KaraokeRoomScene::RejoinSessionAsync(CancelToken token) {
  const LiveServiceReply reply =
      co_await GetLiveService()->JoinPublicRoomAsync(AreaRecord(), true, nullptr, token);
  if (reply.Result.IsSuccess()) SetUpAfterRejoinAsync(token).Forget();
  co_return reply;
}

// Who was singing counts as back only with a body.
Task<> KaraokeRoomScene::SetUpAfterRejoinAsync(CancelToken token) {
  const Ref<LiveSessionManager> session = LiveSessionManager::Instance();
  co_await WaitUntil([session] { return !session->MemberManager().LocalMembers().empty(); }, token);
  if (_mainView) co_await _mainView->SetupNetworkSynchronizerAsync(session, token);
}

Task<> KaraokeRoomScene::RequestHeartBeatAsync(CancelToken token) {
  try {
    co_await NetworkClient::Current().KaraokeRoomHeartbeatAsync(token);
  } catch (const std::exception&) {
    token.ThrowIfCanceled();
  }
}

bool KaraokeRoomScene::TryLeaveFullSession() {
  if (!AreaRecord().IsSingleInstance) return false;
  ExitRoom();
  return true;
}

void KaraokeRoomScene::ExitRoom() {
  const auto doors = masterData().AreaPortal->GetRecordsByGroup(AreaRecord().AreaWarpGateGroupId);
  for (const MasterAreaPortal* door : doors) {
    const auto warp = WarpParamsBuilder::TryBuildWarpParam(door->SpawnPointId);
    if (warp) return warp->Go({.IsForced = true});
    break;
  }
  if (!sceneTransition().GotoPreviousScene())
    sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
}

Task<> KaraokeRoomScene::FetchRoomInfoAsync() {
  // All rooms are open to everybody: what a private one would tell changes nothing here.
  co_await NetworkClient::Current().GetKaraokeRoomInfoAsync(LifeToken());
}

bool KaraokeRoomScene::IsTurnOf(const std::string& userId) const {
  const auto* member = LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(userId);
  const auto playing =
      _mainView ? _mainView->Reservations().GetPlayingReservationInfo(ReservationType::Karaoke)
                : std::nullopt;
  return member && playing && playing->ReservationCharacterId == member->characterIdValue();
}

void KaraokeRoomScene::OnReceivedOtherUserSongResult(
    const KaraokeSongSaveResultResponseResult& songResult, float lastScore) {
  if (_mainView) _mainView->ShowResultViewOthers(songResult, lastScore);
}

}  // namespace Zorvan
