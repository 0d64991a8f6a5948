/*
 * Takes one realtime session from join to shutdown, together with its chat, voice and members. A
 * join ends the last session and waits for its chat to close, takes or makes a runner, starts it,
 * connects the chat, joins voice and chat, and starts the session components. Results other than
 * success meet in FailAsync, which can wait for the dialog before it disconnects. Cleaning up
 * hangs on the runner's shutdown notice and not on the call that asked for it, so a lost
 * connection and a wanted end take the same way through OnShutdown.
 */
#include "app/realtime/session/LiveSessionManager.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/audio/SoundManager.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/realtime/avatars/AvatarSpawner.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/AvatarFocusManager.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/AuthenticationExtensions.h"
#include "app/realtime/session/LiveServices.h"
#include "app/realtime/session/LiveSessionErrorHandler.h"
#include "app/realtime/session/LiveTaskExtensions.h"
#include "app/realtime/session/SessionComponent.h"
#include "app/realtime/voice/VoiceSessionManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/RealtimeSettings.h"

namespace Zorvan {

namespace {

using Reason = SessionShutdownReason;
using Status = TaskCompletionStatus;

// Looked at only between tries: one that begins at 59 seconds still runs to its end, and one that
// finds the game full at 61 is the last.
constexpr double RandomJoinSeconds = 60;

// How a join ends that has succeeded, and whose session was over before anybody listened for that.
SessionJoinResult ResultOfEarlyEnd(Reason reason) {
  switch (reason) {
    // This class itself shuts down with CloudTimeout when the server or the chat is lost, so that
    // is told as a timeout.
    case Reason::CloudTimeout:
      return {Status::Timeout, Reason::ConnectionTimeout};
    case Reason::AlreadyRunning:
    case Reason::CustomAuthenticationFailed:
    case Reason::DisconnectedByPluginLogic:
    case Reason::GameClosed:
      return {Status::Fault, reason};
    default:
      // Ok lands here too. It is the value StartAsync begins with, and a session that is gone must
      // not be reported with it.
      return {Status::Fault, Reason::Error};
  }
}

// Whoever is led elsewhere on their way in has given it up, and needs no notice of that.
bool IsLedElsewhere(const CancelToken& token) {
  // A cancelled token is not enough: without a change of scene the error handler is still called.
  return token.IsCanceled() && MainSystem::IsInstance() &&
         MainSystem::Instance()->SceneTransition->IsChangingScene();
}

}  // namespace

LiveSessionManager::LiveSessionManager()
    : _chatSessionMng(std::make_unique<ChatSessionManager>()),
      _voiceSessionMng(std::make_unique<VoiceSessionManager>()),
      _memberManager(std::make_unique<LiveSessionMemberManager>()) {
  // The order in this list is the order in which components are initialized, started and shut
  // down.
  _sessionComponents.push_back(std::make_unique<AvatarFocusManager>());
}

// Stands here because the header only declares the classes behind the unique_ptrs, and deleting
// them needs their full definitions.
LiveSessionManager::~LiveSessionManager() = default;

IVoiceSessionManager& LiveSessionManager::Voice() {
  return *_voiceSessionMng;
}

void LiveSessionManager::OnCreate() {
  if (!CheckInstance()) return;
  RealtimeSettings::Current().AppVersion = Platform::Current().Device().Info.AppVersion;
  RealtimeSettings::Current().CityUrl = ZorvanServiceSettings::Current().APIUrl;
  // Before the services can subscribe: whoever joins again must find everything shut down.
  _sessionEvent.DisconnectedFromServer().Subscribe(
      this, [this] { DisconnectAsync(Reason::CloudTimeout).Forget(); });
  // The runners of all sessions report to the same _sessionEvent, so these subscriptions are made
  // once and not for each join.
  _sessionEvent.Shutdown().Subscribe(this, [this](Reason reason) { OnShutdown(reason); });
  _sessionEvent.PlayerCountChange().Subscribe(this, [this](int count) { _playerCount = count; });
  Chat().OnDisconnect().Subscribe(this,
                                  [this](ChatDisconnectReason why) { OnChatDisconnected(why); });
  LiveServices::Initialize(*this);
  for (const auto& component : _sessionComponents) component->Initialize(*this);
}

void LiveSessionManager::OnFirstFrame() {
  StartUpAsync().Forget();
}

Task<> LiveSessionManager::StartUpAsync() {
  // The app ids and the region come from master data, so nothing below may run before it is
  // loaded.
  co_await WaitUntil(
      [] {
        return MasterDataManager::HasCurrent() && MasterDataManager::Current().IsInitialized();
      },
      LifeToken());
  const MasterBasicTextController& texts = *MasterDataManager::Current().BasicText;
  RealtimeSettings& settings = RealtimeSettings::Current();
  settings.SessionAppId = texts.GetText("REALTIME_SESSION_APPID", "");
  settings.ChatAppId = texts.GetText("REALTIME_CHAT_APPID", "");
  settings.VoiceAppId = texts.GetText("REALTIME_VOICE_APPID", "");
  settings.FixedRegion = texts.GetText("REALTIME_REGION", "");
  _voiceSessionMng->Init(SoundManager::Current().VoiceSettings);
}

// Runs between sessions too, not only while one is joined.
void LiveSessionManager::OnEachFrame() {
  Chat().Update();
}

void LiveSessionManager::OnAppQuitting() {
  LiveServices::CleanUp();
}

// The streams are completed last, after the member manager is disposed of.
void LiveSessionManager::OnDestroyed() {
  _memberManager->Dispose();
  _sessionEvent.Dispose();
}

Task<SessionJoinResult> LiveSessionManager::EnterLobbyAsync(std::string lobbyName,
                                                            AuthParam authParam,
                                                            bool isHandleErrorAsync,
                                                            CancelToken token) {
  // Stays as it is if Canceled is thrown while waiting for the last session or while entering the
  // lobby.
  SessionJoinResult result{Status::Cancelled};
  try {
    co_await EndLastSessionAsync(token);
    EnsureRunner();
    result.ShutdownReason = co_await _runner->JoinSessionLobbyAsync(
        lobbyName, AuthenticationExtensions::ToGameAuthValues(authParam), token);
    result.Status = result.ShutdownReason == Reason::Ok ? Status::Succeed : Status::Fault;
  } catch (const Canceled&) {
  }
  if (result.IsSuccess()) co_return result;
  // An empty Task<> means that there is no dialog. isHandleErrorAsync only decides whether the
  // shutdown and the result wait for the dialog, not whether there is one.
  co_await FailAsync(IsLedElsewhere(token)
                         ? Task<>()
                         : LiveSessionErrorHandler::HandleLobbyAsync(lobbyName, authParam, result),
                     isHandleErrorAsync, result.ShutdownReason);
  co_return result;
}

Task<SessionJoinResult> LiveSessionManager::JoinSessionAsync(SessionParam param,
                                                             bool isHandleErrorAsync,
                                                             CancelToken token) {
  // Only a random join that met a full game is tried again. Each try is a whole StartAsync, which
  // ends what the last one left behind and builds its arguments anew. Any other failure leaves the
  // loop at once, and so does a full game when the join is not random.
  const double deadline = App::Current().Time().RealTime() + RandomJoinSeconds;
  SessionJoinResult result;
  do {
    result = co_await StartAsync(param, token);
  } while (param.IsRandomJoin && result.ShutdownReason == Reason::GameIsFull &&
           App::Current().Time().RealTime() < deadline);
  if (result.IsSuccess()) co_return result;
  co_await FailAsync(
      IsLedElsewhere(token) ? Task<>() : LiveSessionErrorHandler::HandleAsync(param, result),
      isHandleErrorAsync, result.ShutdownReason);
  co_return result;
}

Task<> LiveSessionManager::DisconnectAsync(Reason reason, CancelToken) {
  // With nothing to end this does nothing, so the failure path, a lost server and a lost chat may
  // all call it for the same session.
  if (!_runner || _runner->IsShutdown()) co_return;
  _isShuttingDown = true;
  // Resets the flag on an exception too. Left set, it would hold the next join in
  // EndLastSessionAsync until its token is cancelled.
  const AtEnd done([this] { _isShuttingDown = false; });
  _runner->Shutdown(reason);
}

Task<bool> LiveSessionManager::CheckAdmissionAsync(AuthParam authParam, CancelToken token) {
  // Asks with the same kind of credentials as EnterLobbyAsync, but without the runner, so a
  // session that is running is left alone. Only the two refusals below count as a no; any other
  // reason gives true.
  const RelayTicket ticket = co_await RelayTicket::RequestAsync(
      RealtimeSettings::Current().SessionAppId,
      AuthenticationExtensions::ToGameAuthValues(authParam), token);
  // Whoever can't ask now finds out on the way in.
  co_return ticket.Refusal != Reason::CustomAuthenticationFailed &&
      ticket.Refusal != Reason::DisconnectedByPluginLogic;
}

std::string LiveSessionManager::SessionName() const {
  return IsAlreadyJoinedSession() ? _runner->Session().Name : std::string();
}

float LiveSessionManager::PlayerRTT() const {
  return IsAlreadyJoinedSession() ? static_cast<float>(_runner->RoundTripTime()) : 0;
}

Task<Ref<ReplicatedObject>> LiveSessionManager::SpawnAvatarAsync(TransformPoint spawnPoint,
                                                                 CancelToken token) {
  // JoinedRunner is called before the spawn begins, so without a session this ends in Canceled
  // right here, with no notice.
  const Ref<ReplicatedObject> avatar =
      co_await OrNone(AvatarSpawner::SpawnAsync(&JoinedRunner(), spawnPoint, token), token);
  if (avatar) co_return avatar;
  // A lost session has a notice of its own.
  if (IsAlreadyJoinedSession()) LiveSessionErrorHandler::HandleNoBodyAsync().Forget();
  // The caller gets an avatar or Canceled, never an empty reference. The notice above runs on by
  // itself and does not hold this up.
  throw Canceled();
}

Task<Ref<ReplicatedObject>> LiveSessionManager::SpawnAsync(std::string templateKey,
                                                           CancelToken token) {
  co_return co_await RunnerExtensions::SpawnAsync(JoinedRunner(), templateKey, token);
}

Task<Ref<ReplicatedObject>> LiveSessionManager::SpawnAsync(std::string templateKey,
                                                           Vector3 position, Quaternion rotation,
                                                           CancelToken token) {
  co_return co_await RunnerExtensions::SpawnAsync(JoinedRunner(), templateKey, position, rotation,
                                                  token);
}

// Not a task: without a session Canceled is thrown straight at the caller.
void LiveSessionManager::Despawn(ReplicatedObject* object, bool allowPredicted) {
  JoinedRunner().Despawn(object, allowPredicted);
}

Task<SessionJoinResult> LiveSessionManager::StartAsync(SessionParam param, CancelToken token) {
  co_await EndLastSessionAsync(token);
  EnsureRunner();
  // Set before voice and members are touched, so that a start given up halfway is also undone by
  // the next EndLastSessionAsync.
  _hasStarted = true;
  _voiceSessionMng->SetAuth(*_runner, param.AuthParam);
  StartGameArgs args;
  try {
    args = co_await param.BuildStartGameArgsAsync(_sessionPatternProvider, token);
  } catch (const Canceled&) {
    co_return SessionJoinResult{Status::Cancelled};
  }
  co_await _memberManager->StartSessionAsync(param, token);
  Reason end = Reason::Ok;
  SubscriptionBag listening;
  // Listens before the runner starts, so that an end during any later step is noticed. The bag is
  // declared after the variable the callback writes to, and so is gone before it.
  _sessionEvent.Shutdown().Subscribe(listening, [&end](Reason reason) { end = reason; });
  const SessionJoinResult started = co_await StartRunnerAsync(std::move(args), token);
  if (!started.IsSuccess()) co_return started;

  // Chat connects before the components join, because chat is itself one of them when text chat is
  // allowed. The first status other than Succeed skips all that follows.
  Status status = co_await ConnectChatAsync(param, token);
  if (status == Status::Succeed) status = co_await JoinComponentsAsync(param, token);
  for (std::size_t i = 0; i < _sessionComponents.size() && status == Status::Succeed; ++i) {
    co_await _sessionComponents[i]->StartSessionAsync(token);
  }
  // Asked before the status, as the reason for the shutdown says more than the failed step. If the
  // game is closed while voice joins, the result is Fault with GameClosed; the line below would
  // make it Fault with Error.
  if (!IsAlreadyJoinedSession()) co_return ResultOfEarlyEnd(end);
  if (status != Status::Succeed) co_return SessionJoinResult{status, Reason::Error};
  co_return SessionJoinResult::Succeed();
}

// The last chat's notice of its end would otherwise shut the next runner down.
Task<> LiveSessionManager::EndLastSessionAsync(CancelToken token) {
  // Entering a lobby does not set _hasStarted, so a runner that has only been in a lobby is not
  // shut down here, and EnsureRunner hands it on to the join.
  if (_hasStarted) co_await DisconnectAsync(Reason::Ok);
  while (!Chat().IsClosed() || _isShuttingDown) co_await NextFrame(token);
}

void LiveSessionManager::EnsureRunner() {
  // A runner that was shut down is replaced and not started again.
  if (_runner && !_runner->IsShutdown()) return;
  _runner = SessionRunner::Create(Owner());
  _runner->SetCallbacks(&_sessionEvent);
  _runner->Owner()->Add<LiveCustomEvent>();
}

Task<SessionJoinResult> LiveSessionManager::StartRunnerAsync(StartGameArgs args,
                                                             CancelToken token) {
  // The session may have been ended while the arguments were built or the members started, since
  // both are awaited.
  if (!_runner || _runner->IsShutdown()) co_return SessionJoinResult{Status::Cancelled};
  const Task<Reason> start = _runner->StartGameAsync(std::move(args), token);
  // A timeout ends only the waiting, not the start itself. The shutdown in FailAsync has to do
  // that.
  const Status status = co_await LiveTaskExtensions::WaitWithTimeout(
      start.State(), Constants::REALTIME_CONNECT_TIMEOUT, token);
  if (status == Status::Timeout) co_return SessionJoinResult{status, Reason::ConnectionTimeout};
  if (status != Status::Succeed) co_return SessionJoinResult{Status::Cancelled};
  // Succeed above means only that the start came to an end; whether the session was entered is in
  // its reason. GameIsFull, for example, becomes Fault with GameIsFull, which lets a random join
  // try again.
  const Reason reason = start.Result();
  if (reason == Reason::Ok) co_return SessionJoinResult::Succeed();
  co_return SessionJoinResult{reason == Reason::ConnectionTimeout ? Status::Timeout : Status::Fault,
                              reason};
}

Task<Status> LiveSessionManager::ConnectChatAsync(SessionParam param, CancelToken token) {
  // Set even when no connection follows, so that the value of an earlier session does not stay.
  Chat().ChatAllowed.Set(param.TextChatAllowed);
  // With GmAllowed alone the chat is connected, but JoinComponentsAsync leaves it out.
  if (!param.TextChatAllowed && !param.GmAllowed) co_return Status::Succeed;
  try {
    co_return co_await Chat().ConnectAsync(param, token);
  } catch (const ChatDisconnectedError&) {
    co_return Status::Fault;
  }
}

Task<Status> LiveSessionManager::JoinComponentsAsync(SessionParam param, CancelToken token) {
  // Borrowed pointers; the manager goes on owning both. Voice joins first.
  std::vector<ILiveComponent*> liveComponents{_voiceSessionMng.get()};
  if (param.TextChatAllowed) liveComponents.push_back(&Chat());
  for (ILiveComponent* component : liveComponents) {
    // Asked before each component, because the session may have ended while the one before it was
    // joining.
    if (!IsAlreadyJoinedSession()) co_return Status::Fault;
    const Status status = co_await component->JoinSessionAsync(_runner, param, token);
    if (status != Status::Succeed) co_return status;
  }
  co_return Status::Succeed;
}

// Without a dialog nobody is told. Only the runner that failed is shut down: another may have started
// behind the dialog.
Task<> LiveSessionManager::FailAsync(Task<> dialog, bool waitsForDialog, Reason reason) {
  const Ref<SessionRunner> failed = _runner;
  if (waitsForDialog && dialog.IsValid()) co_await dialog;
  if (failed) co_await DisconnectAsync(reason);
}

void LiveSessionManager::OnShutdown(Reason reason) {
  // From here on the next join need not disconnect first, but it still waits until the chat is
  // closed.
  _hasStarted = false;
  for (const auto& component : _sessionComponents) component->Shutdown();
  _voiceSessionMng->OnShutdown(reason);
  Chat().OnShutdown(reason);
  _memberManager->ShutdownSession();
}

// A session does not go on without its chat. A refused login keeps its own reason, which
// ResultOfEarlyEnd passes on; any other loss becomes CloudTimeout, which a join still under way
// reports as a connection timeout.
void LiveSessionManager::OnChatDisconnected(ChatDisconnectReason reason) {
  const bool wasRefused = reason == ChatDisconnectReason::CustomAuthenticationFailed;
  DisconnectAsync(wasRefused ? Reason::CustomAuthenticationFailed : Reason::CloudTimeout).Forget();
}

// Spawning and despawning get their runner here, so they never work on one that is missing or not
// joined.
SessionRunner& LiveSessionManager::JoinedRunner() const {
  if (!IsAlreadyJoinedSession()) throw Canceled();
  return *_runner;
}

}  // namespace Zorvan
