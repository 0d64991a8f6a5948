/*
 * Takes the player into a session, gives them an avatar there and brings both back after a lost
 * connection or a change of mute state. EnterSessionAsync sets up the shutdown handler, joins and
 * spawns; the handler later calls back into ReconnectAndRejoinAsync, which rejoins and spawns at
 * the last known point. Every spawn goes through SpawnNetworkAvatarAsync, which also subscribes to
 * the mute state, so that a change leads to ReplaceNetworkAvatarAsync and from there to a new
 * spawn. The last points of avatar and camera are what carries the player's place from one body to
 * the next.
 */
#include "app/api/facade/NetworkClient.h"
#include "app/audio/AudioUtilities.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/emote/TextEmoteEffect.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/realtime/avatars/FreePlace.h"
#include "app/realtime/avatars/IInteractableProvider.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/session/LiveServiceReply.h"
#include "app/realtime/session/LiveSessionErrorHandler.h"
#include "app/realtime/voice/AvatarAudioSourceController.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/AreaControlSceneBase.h"
#include "app/world/builder/AreaHandler.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

// Whoever is muted comes unseen, and that may change while the body is being made.
Task<Ref<ReplicatedObject>> SpawnAsync(Ref<LiveSessionManager> sessions, TransformPoint place,
                                       CancelToken token) {
  // If the user is unmuted at the start and muted by the time the avatar is there, that avatar is
  // despawned and another one made. The loop ends with the first body whose mute state was the
  // same before and after.
  while (true) {
    const bool wasMute = SignedIn::User().IsMute.Value();
    const Ref<ReplicatedObject> avatar = co_await sessions->SpawnAvatarAsync(place, token);
    if (SignedIn::User().IsMute.Value() == wasMute) co_return avatar;
    sessions->MemberManager().DespawnLocalMembers();
  }
}

}  // namespace

void AreaControlSceneBase::FollowVoices() {
  LiveSessionManager::Instance()->Voice().OnNewSpeakerLinked().Subscribe(
      this, [this](Ref<VoiceSpeaker> speaker) {
        // A maximum distance of zero or less means that the area sets no attenuation, and the
        // speaker keeps the settings it came with. The handler is looked up on each event because
        // this subscription starts before the area is built.
        if (!_areaHandler || _areaHandler->VoiceMaxDistance() <= 0) return;
        if (auto* source = speaker->Get<AvatarAudioSourceController>()) {
          source->Setup(_areaHandler->VoiceMinDistance(), _areaHandler->VoiceMaxDistance());
        }
      });
  TextEmoteEffect::TextEmoteEffectGeneratedObservable().Subscribe(
      this, [this](Ref<TextEmoteEffect> balloon) {
        if (!_areaHandler || _areaHandler->VoiceMaxDistance() <= 0) return;
        AudioUtilities::SetupDistanceAttenuation(balloon->AudioSource(),
                                                 _areaHandler->VoiceMinDistance(),
                                                 _areaHandler->VoiceMaxDistance());
      });
}

Task<> AreaControlSceneBase::EnterSessionAsync(TransformPoint spawnPoint, CancelToken token) {
  // Made before joining, because the join passes it on to the service; both callbacks are set by
  // then, so a connection lost early finds them in place.
  ShutdownHandler = std::make_shared<LiveServiceShutdownHandler>(this);
  ShutdownHandler->OnPrepareReconnectAsync = [scene = Ref(this)](CancelToken life) {
    return scene->PrepareReconnectAndRejoinAsync(life);
  };
  ShutdownHandler->OnReconnectAsync = [scene = Ref(this)](CancelToken life) {
    return scene->ReconnectAndRejoinAsync(life);
  };
  LiveSessionManager::Instance()->Chat().ForgetLines();
  const LiveServiceReply reply = co_await JoinSessionAsync(token);
  // Canceled ends the entering here, before anything is spawned into a session that was not
  // joined.
  if (!reply.Result.IsSuccess()) throw Canceled();
  // Only a newcomer's point goes through FreePlace; a rejoin or a replaced avatar uses the
  // remembered point as it is.
  co_await SpawnNetworkAvatarAsync(reply.SessionManager, FreePlace::ForNewcomer(spawnPoint), token);
}

Task<LiveServiceReply> AreaControlSceneBase::JoinSessionAsync(CancelToken) {
  co_return LiveServiceReply();
}

// Joins in the same way as the first time, unless a scene overrides this.
Task<LiveServiceReply> AreaControlSceneBase::RejoinSessionAsync(CancelToken token) {
  return JoinSessionAsync(token);
}

Task<> AreaControlSceneBase::PrepareReconnectAndRejoinAsync(CancelToken) {
  co_return;
}

Task<TaskCompletionStatus> AreaControlSceneBase::ReconnectAndRejoinAsync(CancelToken token) {
  const LiveServiceReply reply = co_await RejoinSessionAsync(token);
  if (reply.Result.IsSuccess()) {
    // The point where the avatar was last, not the one where the player entered the area.
    co_await SpawnNetworkAvatarAsync(reply.SessionManager, _networkAvatarLastPoint, token);
  } else if (reply.Result.ShutdownReason == SessionShutdownReason::GameIsFull &&
             TryLeaveFullSession()) {
    // The rejoin failed, but the scene is already taking the player elsewhere, so success is
    // reported to keep the failure from being handled a second time.
    co_return TaskCompletionStatus::Succeed;
  }
  co_return reply.Status();
}

bool AreaControlSceneBase::IsSessionReconnecting() const {
  return ShutdownHandler && ShutdownHandler->IsServiceReconnecting;
}

Task<> AreaControlSceneBase::SpawnNetworkAvatarAsync(Ref<LiveSessionManager> sessionManager,
                                                     TransformPoint spawnPoint, CancelToken token,
                                                     CharacterCameraOptions cameraOptions) {
  // Set before the first wait, so that a spawn which fails or is cancelled still leaves a point
  // for the next attempt.
  _networkAvatarLastPoint = spawnPoint;
  const Ref<ReplicatedObject> avatar = co_await SpawnAsync(sessionManager, spawnPoint, token);
  const Ref<NetworkAvatarModel> model = avatar->Get<NetworkAvatarModel>();
  InitializeNetworkAvatar(*model->Character(), *model->AvatarController(), cameraOptions);

  // Is given both last points to write to; ReplaceNetworkAvatarAsync and the rejoin read them
  // later.
  FreePlace::Remember(*model, this, _networkAvatarLastPoint, _cameraLastPoint);
  if (auto* things = Get<IInteractableProvider>()) model->SetInteractableProvider(*things);
  // Bound to this avatar's own object, since each new body passes through here and subscribes
  // anew. A subscription bound to the scene would add one replacement per earlier body.
  SignedIn::User().IsMute.SubscribeChanges(model->Owner(), [scene = Ref(this)] {
    if (scene) scene->ReplaceNetworkAvatarAsync().Forget();
  });
}

void AreaControlSceneBase::InitializeNetworkAvatar(LiveCharacter& liveCharacter,
                                                   NetworkAvatarController& avatarController,
                                                   CharacterCameraOptions cameraOptions) {
  avatarController.SetAllowRun(true);
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(&liveCharacter, cameraOptions);
}

Task<> AreaControlSceneBase::ReplaceNetworkAvatarAsync() {
  const Ref<LiveSessionManager> sessions = LiveSessionManager::Instance();
  // The old body goes first, so that its place and camera are known when the new one is made. The
  // lambda below reads both points only when it runs.
  sessions->MemberManager().DespawnLocalMembers();
  bool hasBody = false;
  {
    // Whoever gets none comes back for one, as after a lost connection, and is told so there.
    LiveSessionErrorHandler::SetTriesAgain(true);
    // Resets the flag on every way out of the block, also when the wait is cancelled, and before
    // the disconnect below.
    const AtEnd tried([] { LiveSessionErrorHandler::SetTriesAgain(false); });
    const Task<> spawn = networkClient().ExecuteClearAsync([this, sessions] {
      return SpawnNetworkAvatarAsync(sessions, _networkAvatarLastPoint, LifeToken(),
                                     CharacterCameraOptions::Custom(_cameraLastPoint));
    });
    // A failed spawn becomes false here instead of an exception, so that the disconnect below is
    // reached.
    hasBody = co_await OrFalse(spawn, LifeToken());
  }
  if (!hasBody) co_await sessions->DisconnectAsync(SessionShutdownReason::Error);
}

}  // namespace Zorvan
