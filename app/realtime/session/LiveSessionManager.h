#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/core/SingletonComponent.h"
#include "app/core/util/TransformPoint.h"
#include "app/realtime/session/ILiveService.h"
#include "app/realtime/session/LiveSessionPatternProvider.h"
#include "app/realtime/session/RunnerExtensions.h"
#include "app/realtime/session/SessionEvent.h"
#include "app/realtime/session/SessionJoinResult.h"
#include "app/realtime/session/SessionParam.h"

namespace Zorvan {

class IVoiceSessionManager;
class ChatSessionManager;
class ILiveComponent;
class LiveSessionMemberManager;
class SessionComponent;
class VoiceSessionManager;
enum class ChatDisconnectReason;

// The owner of the app's one realtime session, with its chat and its voices. Every failed join ends
// in one dialog and a session that is shut down.
//   LiveSessionManager::Instance()->Chat().Send(payload, true);
class LiveSessionManager : public SingletonComponent<LiveSessionManager> {
 public:
  LiveSessionManager();
  ~LiveSessionManager() override;

  ChatSessionManager& Chat() { return *_chatSessionMng; }
  LiveSessionMemberManager& MemberManager() { return *_memberManager; }
  IVoiceSessionManager& Voice();
  Zorvan::SessionEvent& SessionEvent() { return _sessionEvent; }
  ISessionPatternProvider& SessionPatternProvider() { return _sessionPatternProvider; }

  // One at a time. With isHandleErrorAsync a failure comes back only when its dialog is closed.
  Task<SessionJoinResult> EnterLobbyAsync(std::string lobbyName, AuthParam authParam,
                                          bool isHandleErrorAsync, CancelToken token);
  Task<SessionJoinResult> JoinSessionAsync(SessionParam param, bool isHandleErrorAsync,
                                           CancelToken token);
  Task<> DisconnectAsync(SessionShutdownReason reason, CancelToken token = {});
  // Whether the city would let the user in; shows nothing. A room's password that is right makes
  // the user its guest, who may then load its furniture before joining.
  Task<bool> CheckAdmissionAsync(AuthParam authParam, CancelToken token);

  bool IsAlreadyJoinedSession() const { return _runner && _runner->IsJoined(); }
  // None between sessions.
  SessionRunner* Runner() const { return _runner; }
  // Empty and 0 between sessions; the round trip is in seconds.
  std::string SessionName() const;
  float PlayerRTT() const;
  // As last told; it stays after a shutdown.
  int PlayerCount() const { return _playerCount; }

  // Without a session all of these are cancelled.
  // The player's own member; it comes back with its body.
  Task<Ref<ReplicatedObject>> SpawnAvatarAsync(TransformPoint spawnPoint, CancelToken token);
  Task<Ref<ReplicatedObject>> SpawnAsync(std::string templateKey, CancelToken token);
  Task<Ref<ReplicatedObject>> SpawnAsync(std::string templateKey, Vector3 position,
                                         Quaternion rotation, CancelToken token);
  template <class T>
  Task<Ref<T>> SpawnIfNotExistAsync(std::string templateKey, CancelToken token) {
    co_return co_await RunnerExtensions::SpawnIfNotExistAsync<T>(&JoinedRunner(), templateKey,
                                                                 token);
  }
  void Despawn(ReplicatedObject* object, bool allowPredicted);

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnEachFrame() override;
  void OnAppQuitting() override;
  void OnDestroyed() override;

 private:
  Task<> StartUpAsync();
  Task<SessionJoinResult> StartAsync(SessionParam param, CancelToken token);
  Task<> EndLastSessionAsync(CancelToken token);
  void EnsureRunner();
  Task<SessionJoinResult> StartRunnerAsync(StartGameArgs args, CancelToken token);
  Task<TaskCompletionStatus> ConnectChatAsync(SessionParam param, CancelToken token);
  Task<TaskCompletionStatus> JoinComponentsAsync(SessionParam param, CancelToken token);
  Task<> FailAsync(Task<> dialog, bool waitsForDialog, SessionShutdownReason reason);
  void OnShutdown(SessionShutdownReason reason);
  void OnChatDisconnected(ChatDisconnectReason reason);
  SessionRunner& JoinedRunner() const;

  LiveSessionPatternProvider _sessionPatternProvider;
  std::unique_ptr<ChatSessionManager> _chatSessionMng;
  std::unique_ptr<VoiceSessionManager> _voiceSessionMng;
  std::unique_ptr<LiveSessionMemberManager> _memberManager;
  Zorvan::SessionEvent _sessionEvent;
  std::vector<std::unique_ptr<SessionComponent>> _sessionComponents;
  Ref<SessionRunner> _runner;
  int _playerCount = 0;
  bool _isShuttingDown = false;
  // From a start's first step that needs undoing to the shutdown.
  bool _hasStarted = false;
};

}  // namespace Zorvan
