/*
 * Brings a user into a forum and keeps the film, the moderator's power, the microphone button and
 * the walkable ground in step with the scheduled event. _eventDetail is the shared state: it is
 * loaded before the session is joined, because the join takes its event id and moderators from it,
 * and silent reloads on a timer, on arrivals and at the event's end may replace it. A new event
 * starts a life time, whose task waits for the opening and the closing by server time. Changes of
 * the user's authority come back through OnNewPower.
 */
#include "app/live/forum/ForumScene.h"

#include <algorithm>

#include "app/api/facade/NetworkClientEvent.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/core/util/TaskUtils.h"
#include "app/live/LiveTexts.h"
#include "app/live/forum/ForumMainView.h"
#include "app/live/forum/ForumStage.h"
#include "app/live/forum/ForumVideoController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/CharacterController.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr double MinutesOfPowerBefore = 10;
constexpr const char* NoEvent = "0";

bool IsAreaManager(SystemAuthority authorities) {
  return SystemAuthorityExtensions::Intersect(authorities, SystemAuthority::AreaManager);
}

int CalcNavMeshAgentAreaMask(bool isAreaManager) {
  // Area managers, and scenes whose mesh has no such area, get all areas. Otherwise one bit is
  // cleared: area 3 gives ~(1 << 3), all but the bit of value 8. The test for a negative index
  // also keeps it out of the shift.
  const int stage = isAreaManager ? -1 : NavMesh::GetAreaFromName(ForumStage::Area);
  return stage < 0 ? NavMesh::AllAreas : ~(1 << stage);
}

ForumService::UserIds ModeratorsOf(const Box<ForumEventDetail>& event) {
  ForumService::UserIds ids;
  if (!event) return ids;
  for (const ForumEventDetailModerators& moderator : event->Moderators)
    ids.push_back(moderator.UserId.Str());
  return ids;
}

bool IsModerator(const Box<ForumEventDetail>& event) {
  return std::ranges::count(ModeratorsOf(event), SignedIn::User().ID()) > 0;
}

}  // namespace

Task<> ForumScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  _video = App::Current().Scenes().FindFirst<ForumVideoController>(true);
  co_await UpdateEventDetailAsync(token);
  co_await viewManager().ChangeViewAsync<ForumMainView>({}, {}, token);
  // Subscribed before the session is entered, so that the user's own avatar is not missed when it
  // joins.
  LiveSessionManager::Instance()->MemberManager().MemberJoinedObservable().Subscribe(
      this, [this](const Ref<NetworkAvatarModel>& member) { OnMemberJoined(*member); });
  Owner()->Add<ForumStage>();
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
  SignedIn::Character().AuthoritiesObservable().Subscribe(this, [this] { OnNewPower(); });
  TaskUtils::Loop(
      [scene = Ref(this)](CancelToken life) { return scene->ReloadEventDetailAsync(life); },
      TimeSpan::FromSeconds(30), LifeToken());
  // SetUpEventLifeTime reads the event's times without a test, so it must not run without an
  // event.
  if (_eventDetail) SetUpEventLifeTime();
}

Task<> ForumScene::UpdateEventDetailAsync(CancelToken token) {
  const auto events = co_await NetworkClientEvent::Current().RequestForumEventGetSchedule(
      AreaId(), 1, RequestLevel::Block, token);
  _eventDetail = events.empty() ? Box<ForumEventDetail>() : Box<ForumEventDetail>(events[0]);
}

Task<LiveServiceReply> ForumScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinAsync(AreaRecord(),
                                     _eventDetail ? _eventDetail->ForumEventId.Str() : NoEvent,
                                     ModeratorsOf(_eventDetail), false, ShutdownHandler, token);
}

// There may be another event by now.
Task<LiveServiceReply> ForumScene::RejoinSessionAsync(CancelToken token) {
  co_await UpdateEventDetailAsync(token);
  const LiveServiceReply reply = co_await JoinSessionAsync(token);
  if (reply.Result.IsSuccess() && _eventDetail) {
    SetUpEventLifeTime();
    SendEventSession();
  }
  co_return reply;
}

void ForumScene::OnInitialized() {
  MasterAreaControlSceneBase::OnInitialized();
  if (!IsAreaManager(SignedIn::Character().Authorities())) TellOfMicrophones();
}

void ForumScene::TellOfMicrophones() {
  OkCancelDialog::Open(
      {.Message = Texts::ForumAreaMicNotice(), .OKButtonText = Texts::CloseText()});
}

GlobalUISetting ForumScene::CreateGlobalUISetting() {
  const bool maySpeak = IsAreaManager(SignedIn::Character().Authorities());
  return WithControls(maySpeak ? SharedControls : Remove(SharedControls, ControlType::Microphone));
}

// --- The event.

void ForumScene::SetUpEventLifeTime() {
  const CancelToken token = Restart(_eventLifeTime, {LifeToken()});
  // The film gets its event before either life time starts, since an event that is already open
  // may call Play at once.
  if (_video) _video->Init(_eventDetail);
  const Term openTerm(_eventDetail->StartAt, _eventDetail->EndAt);
  if (!IsModerator(_eventDetail)) return EventLifeTimeAsync(openTerm, token).Forget();
  EventLifeTimeWithAuthorityAsync(openTerm, openTerm.OpenAt.AddMinutes(-MinutesOfPowerBefore),
                                  token)
      .Forget();
}

Task<> ForumScene::EventLifeTimeWithAuthorityAsync(Term openTerm, DateTime assignTime,
                                                   CancelToken token) {
  // Set up at 19:40 for an event at 20:00, this waits until 19:50 and then asks the city again.
  // Set up at 19:55, it skips both and assigns the power at once.
  if (ServerDateTime::Now() < assignTime) {
    co_await WaitUntil([=] { return ServerDateTime::Now() >= assignTime; }, token);
    ClaimPowerAsync(token).Forget();
  }
  SignedIn::Character().AssignAuthority(SystemAuthority::AreaModerator);
  co_await EventLifeTimeAsync(openTerm, token);
}

// The city looks at who moderates whenever somebody asks for the schedule. Its clock may be a
// little behind.
Task<> ForumScene::ClaimPowerAsync(CancelToken token) {
  co_await Delay(2, token);
  // The reload may restart _eventLifeTime, to which the passed token belongs, so it runs on the
  // scene's own token instead.
  co_await ReloadEventDetailAsync(LifeToken());
}

// Who came before it was her turn was a guest like all others, and may sit in a room beside. Her
// audience waits where the stage is.
Task<> ForumScene::JoinOwnEventAsync() {
  // One join at a time: the scene may still be on its way in, or back after a lost connection.
  while (sceneTransition().IsChangingScene() || IsSessionReconnecting())
    co_await NextFrame(LifeToken());
  // Without this, a moderator already seated at the stage would go through a needless rejoin
  // whenever her event is set up anew.
  if (GetLiveService()->IsInMainRoom()) co_return;
  ShutdownHandler->IsServiceReconnecting = true;
  const auto joined = co_await OrNone(ReconnectAndRejoinAsync(LifeToken()), LifeToken());
  LifeToken().ThrowIfCanceled();
  ShutdownHandler->IsServiceReconnecting = false;
  // An outcome other than success is passed on as a shutdown by error, after the reconnecting flag
  // has been taken back.
  if (joined != TaskCompletionStatus::Succeed)
    ShutdownHandler->OnServiceShutdown(SessionShutdownReason::Error);
}

void ForumScene::OnNewPower() {
  for (const auto& member : LiveSessionManager::Instance()->MemberManager().LocalMembers())
    LimitWalk(*member);
  // On arrival the scene's own setting says it.
  if (sceneTransition().IsChangingScene()) return;
  GlobalUIManager& ui = GlobalUIManager::Current();
  const ControlType others = Remove(ui.CurrentControlType(), ControlType::Microphone);
  const bool maySpeak = IsAreaManager(SignedIn::Character().Authorities());
  if (!maySpeak) {
    // Without its button nobody could close it.
    LiveSessionManager::Instance()->Voice().SetMute(true);
    ForumStage::LeadPlayerOff();
  }
  const ControlType wanted = maySpeak ? others | ControlType::Microphone : others;
  // An unrelated change of authority ends here, so the notice opens only when the button really
  // goes away.
  if (wanted == ui.CurrentControlType()) return;
  ui.SetShareControlType(this, wanted);
  if (!maySpeak) TellOfMicrophones();
}

Task<> ForumScene::EventLifeTimeAsync(Term openTerm, CancelToken token) {
  co_await WaitUntil([=] { return openTerm.IsOpen(); }, token);
  // A reload that finds no events empties _eventDetail without cancelling this wait, and
  // SendEventSession reads the event untested.
  if (!_eventDetail) co_return;
  SendEventSession();
  if (_video) _video->Play();
  co_await WaitUntil([=] { return openTerm.IsClose(); }, token);
  if (_video) _video->Stop();
  // What comes next may begin at once.
  ReloadEventDetailAsync(LifeToken()).Forget();
}

void ForumScene::SendEventSession() {
  const std::string session = LiveSessionManager::Instance()->SessionName();
  // The cast keeps the checksum's 32 bits, so values from 2147483648 up are sent as negative
  // numbers: 4294967295 becomes -1.
  AnalyticsEventSender::SendForumEventSession(_eventDetail->ForumEventId.Str(),
                                              static_cast<std::int32_t>(Crc32(session)));
}

// One at a time, and until the user has read that there is a new film.
Task<> ForumScene::ReloadEventDetailAsync(CancelToken token) {
  // A call that comes while another runs returns at once and does nothing, so arrivals during a
  // request add no further ones, and the timer opens no second dialog over the first.
  if (std::exchange(_isReloading, true)) co_return;
  // Lowers the flag on each way out, also when the request or the dialog throws; otherwise no
  // reload would ever run again.
  const AtEnd reloaded([this] { _isReloading = false; });
  List<ForumEventDetail> events;
  try {
    events = co_await NetworkClientEvent::Current().RequestForumEventGetSchedule(AreaId(), 1,
                                                                   RequestLevel::Silent, token);
  } catch (const Canceled&) {
    co_return;
  }
  if (events.empty()) {
    _eventDetail = {};
    if (_video) _video->Init({});
    co_return GiveBackPower();
  }
  const ForumEventDetail& next = events[0];
  // Only a change of film against a known event is announced. The first event after none matches
  // neither branch and is taken over silently.
  if (_eventDetail && next.VideoResourceUrl != _eventDetail->VideoResourceUrl) {
    co_await OkCancelDialog::OpenAsync(
        {.Title = Texts::VideoUpdateTitleText(),
         .Message = Texts::VideoUpdateText(),
         .OKButtonText = Texts::UpdateText()},
        token);
    token.ThrowIfCanceled();
  } else if (_eventDetail && _eventDetail->CompareEvent(next) &&
             IsModerator(_eventDetail) == IsModerator(next)) {
    // The same event with the same role for the user leaves the running life time alone; otherwise
    // each pass of the 30-second loop would start it anew.
    co_return;
  }
  _eventDetail = next;
  SetUpEventLifeTime();
  GiveBackPower();
  if (IsModerator(_eventDetail)) JoinOwnEventAsync().Forget();
}

// --- The people.

void ForumScene::OnMemberJoined(NetworkAvatarModel& member) {
  // Somebody else's avatar only prompts a new look at the schedule; the walk limit and the marks
  // concern the user's own body.
  if (!member.HasStateAuthority()) return ReloadEventDetailAsync(LifeToken()).Forget();
  LimitWalk(member);
  FollowMarksAsync(&member).Forget();
}

// A new body, as after a lost connection, can't be led off the stage before its first frame.
Task<> ForumScene::FollowMarksAsync(Ref<NetworkAvatarModel> self) {
  co_await NextFrame(LifeToken());
  if (self) self->AuthoritiesObservable().Subscribe(this, [this] { GiveBackPower(); });
}

// The city lets a moderator speak on until the next event begins, if that is somebody else's.
void ForumScene::GiveBackPower() {
  // The moderator of the current event keeps her power. For others it is dropped only once their
  // own networked avatar no longer carries the mark; with no local avatar nothing changes.
  if (IsModerator(_eventDetail)) return;
  for (const auto& self : LiveSessionManager::Instance()->MemberManager().LocalMembers()) {
    if (!SystemAuthorityExtensions::Contains(self->Authorities(), SystemAuthority::AreaModerator))
      SignedIn::Character().RemoveAuthority(SystemAuthority::AreaModerator);
  }
}

// The stage is for those who look after the event.
void ForumScene::LimitWalk(NetworkAvatarModel& member) {
  // The walk begins later, and takes it over.
  auto* agent = member.Character()->Capsule()->Owner()->GetOrAdd<NavMeshAgent>();
  // The mask comes from the signed-in user's authorities and not from the member's, so this may be
  // called for local avatars only.
  agent->AreaMask = CalcNavMeshAgentAreaMask(IsAreaManager(SignedIn::Character().Authorities()));
}

// --- Leaving.

Task<> ForumScene::FormatAsync(CancelToken token) {
  // Cancelled first, so that a life time still waiting cannot assign the power again after it has
  // been removed.
  _eventLifeTime.Cancel();
  SignedIn::Character().RemoveAuthority(SystemAuthority::AreaModerator);
  return MasterAreaControlSceneBase::FormatAsync(token);
}

}  // namespace Zorvan
