/*
 * Ties a member's character to its networked model, in one way for its owner and in another for
 * everybody else. The owner's executors turn emotes and the ends of loops into calls on the model.
 * The remote one goes the other way: it places the body by the synced poses and plays what the
 * model reports. What arrives while the body is still walking is queued by OnceThere() and run by
 * FollowWalk(), which Place() calls with every pose. For() chooses the executor, Begin() follows
 * the first body, and End() drops the subscriptions.
 */
#include "app/realtime/avatars/ViewExecutors.h"

#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/data/AvatarDetailsProvider.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/MotionController.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/tables/MotionTables.h"
#include "app/realtime/avatars/IInteractableProvider.h"
#include "app/realtime/avatars/LiveCharacterTapController.h"
#include "app/realtime/avatars/MemberParts.h"
#include "app/realtime/avatars/ModelExecutors.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioListener.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Whether the character is in this state, on its feet or in a seat.
bool IsIn(const LiveCharacter& character, AnimatorName state) {
  const Ref<CharacterAvatar> body = character.CharacterAvatar;
  return body && (body->Animator->CurrentState(0).Name == state ||
                  body->Animator->CurrentState(1).Name == state);
}

// For the member whom the user plays on this peer. The character is registered and gifts are
// followed from the constructor on, so End() has work to do even when no body was ever finished
// and Begin() never ran.
class LocalViewExecutor : public ViewExecutor {
 public:
  explicit LocalViewExecutor(NetworkAvatarView& view) : ViewExecutor(view) {
    view.Owner()->GetOrAdd<AudioListener>();
    view.Owner()->GetOrAdd<LiveCharacterTapController>();
    _controller->IsLocal = true;
    PlayerDataManager::Current().Register(_character);
    _character->SetIsLocal(true);
    NetworkClientPresent::Current().OnGiftSent().Subscribe(
        _subscriptions, [this](const GiftSentEventArgs& gift) { OnGiftSent(gift); });
  }

  void Begin() override {
    SendEmotes();
    _subscriptions.Add(
        _character->ExecuteTextEmote.SubscribeChanges(_model, [this](const std::string& text) {
          _model->RPC_PlayTextEmote(text, _model->characterIdValue());
        }));
    _character->SetUserControlCharacter(true);
    MemberParts::AttachTo(*_model, MemberKind::Player);
  }

  void End() override {
    ViewExecutor::End();
    // When the character is gone or the app is ending, clearing the subscriptions is all that is
    // done.
    if (!_character || !MainSystem::IsInstance()) return;
    PlayerDataManager::Current().Unregister(_character);
    _character->SetUserControlCharacter(false);
  }

 private:
  void OnGiftSent(const GiftSentEventArgs& gift) {
    const std::int32_t itemId = gift.ItemDetails.MasterItemId;
    const NetworkAvatarModel* receiver =
        LiveSessionManager::Instance()->MemberManager().TryGetMember(gift.CharacterId.Str());
    // A gift goes out only if its receiver is a member of this session and its item has a record
    // in the LiverGift table; otherwise it is passed over without notice.
    if (!receiver || !MasterDataManager::Current().LiverGift->TryGetRecordByItemId(itemId)) return;
    _model->RPC_GiftSent(receiver->userIdValue(), itemId, gift.UserGiftId);
  }
};

class BotViewExecutor : public ViewExecutor {
 public:
  explicit BotViewExecutor(NetworkAvatarView& view) : ViewExecutor(view) {}

  void Begin() override {
    SendEmotes();
    _controller->IsLocal = true;
    // A bot is local like the user's own character, but its controller takes no move input.
    _controller->CanUpdateMoveInput = false;
    MemberParts::AttachTo(*_model, MemberKind::Bot);
  }
};

class RemoteViewExecutor : public ViewExecutor {
 public:
  explicit RemoteViewExecutor(NetworkAvatarView& view) : ViewExecutor(view) {
    _controller->IsLocal = false;
  }

  void Begin() override {
    // The cast relies on the model having a RemoteExecutor wherever For() picks this class, which
    // is where state authority is lacking.
    auto& poses = static_cast<RemoteExecutor*>(_model->Executor())->OnSyncAvatarTransform;
    poses.Subscribe(_subscriptions, [this](const NetworkTransform& pose) { Place(pose); });
    _model->EmoteIdObservable().Subscribe(_subscriptions, [this](std::int32_t id) {
      // A looped emote may still be going on after a standstill, so it is played even when it
      // comes late. A late one without a loop only ends what is playing.
      if (IsOldNews() && !IsLooped(id)) return EndEmote();
      OnceThere([this, id] { PlayEmote(id); });
    });
    _model->TextEmoteObservable().Subscribe(_subscriptions, [this](const std::string& text) {
      if (IsOldNews()) return EndEmote();
      OnceThere([this, text] {
        // Asked when the deed runs and not when it is queued, because a mute may come in between.
        if (IsSeen(*_view)) _character->TextEmoteExecute(text);
      });
    });
    if (!_view->IsStealth()) _character->CreateCameraTrigger();
    _model->InteractingObservable().Subscribe(_subscriptions, [this](std::int32_t id) {
      // The catching up reads the object's id from the model, and could otherwise use the same
      // object a second time.
      _catchingUp.Cancel();
      OnceThere([this, id] { Use(_character, id); });
    });
    // The task is static and gets the view by Ref instead of capturing this, so it needs no member
    // of an executor that may be gone when it resumes.
    CatchUpAsync(_view, poses.First(nullptr, _catchingUp.Token()), _catchingUp.Token()).Forget();
    _model->OnMotionLoopEnd().Subscribe(_subscriptions, [this] {
      if (IsOldNews() && IsEmoting(*_character)) return EndEmote();
      OnceThere([this] { EndLoopAsync(_character, Restart(_endingLoop)).Forget(); });
    });
    MemberParts::AttachTo(*_model, MemberKind::Remote);
  }

  void End() override {
    ViewExecutor::End();
    _catchingUp.Cancel();
    _endingLoop.Cancel();
    // Deeds still waiting are dropped and not run, as the view cleans up the character right after
    // this.
    _deeds.clear();
  }

 private:
  // While a web page lies over the app it stands still, and then hears all at once what was done
  // meanwhile. Waves and words are over by then.
  bool IsOldNews() const { return App::Current().Time().RealTime() - _lastFrame > LongestFrame; }

  static bool IsLooped(std::int32_t emoteId) {
    const MasterAvatarEmoteRecord* emote = PlaybackEmote::GetEmoteRecord(emoteId);
    const MasterAvatarMotion* motion = emote ? emote->GetAvatarMotion() : nullptr;
    return motion && !motion->LoopAnimAddress.IsEmpty();
  }

  // What is shown of a walk lies further in the past than what is heard. Whoever stops to do
  // something gets there first.
  void OnceThere(std::function<void()> deed) {
    // A deed runs at once only if the body stands and nothing is queued. Behind a queued one it
    // has to wait as well, so that deeds keep the order in which they came.
    if (_deeds.empty() && !_isWalking) return deed();
    // Only the first deed sets the wait, and later ones do not prolong it. If one comes at 0 s and
    // another at 0.5 s, both run after about 0.8 s of walking at the latest.
    if (_deeds.empty()) _patience = MostBehind;
    _deeds.push_back(std::move(deed));
  }

  void FollowWalk(bool isWalking) {
    _isWalking = isWalking;
    if (_deeds.empty()) return;
    // One frame's time is taken off for each pose, so the wait is right only while a pose comes
    // with every frame.
    _patience -= App::Current().Time().Delta();
    if (_isWalking && _patience > 0) return;
    // The queue is emptied before the deeds run, so one that leads to a new deed does not change
    // the list being walked.
    for (const auto& deed : std::exchange(_deeds, {})) deed();
  }

  void PlayEmote(std::int32_t id) {
    // An end still waiting for the previous loop would otherwise end this emote.
    _endingLoop.Cancel();
    // Breaking off works for a muted or stealthy member too; only starting an emote asks whether
    // the member is seen.
    if (id == LiveCharacter::NoEmote) return _character->BreakOffEmote();
    if (id >= 0 && IsSeen(*_view)) _character->EmoteExecute(id);
  }

  void EndEmote() {
    if (IsEmoting(*_character)) PlayEmote(LiveCharacter::NoEmote);
  }

  static bool IsSeen(NetworkAvatarView& view) {
    return !view.Model()->IsMute() && !view.IsStealth();
  }

  // Its owner has kept it on the ground already, and who stands still must cost nothing.
  void Place(const NetworkTransform& pose) {
    // Noted before the early return below, so a pose that is held back still counts against
    // IsOldNews().
    _lastFrame = App::Current().Time().RealTime();
    FollowWalk(pose.Speed > 0);
    SceneObject& body = *_view->Owner();
    // Until the poses have caught up with the seat, position, rotation and speed are all left as
    // they are.
    if (IsAheadOf(pose)) return;
    if (body.LocalPosition() != pose.Position) body.SetPosition(pose.Position);
    // The first test finds a new pose, the second a body that something else has turned since. The
    // rotation is compared with what the body itself reported after the last write, so that
    // rounding in the conversion does not cause a write every time.
    if (_degrees != pose.Rotation || body.LocalRotation() != _rotation) {
      body.SetRotation(Quaternion::FromEuler(pose.Rotation));
      _degrees = pose.Rotation;
      _rotation = body.LocalRotation();
    }
    _controller->SetSpeedNetworkParam(pose.Speed);
  }

  // A seat takes the body, and puts it back before it, a moment before the poses tell of it.
  bool IsAheadOf(const NetworkTransform& pose) {
    const bool isUsing = _character->IsObjectInteracting();
    // Beginning and ending a use both count as a change, and each starts a new wait from the place
    // where the poses are now.
    if (std::exchange(_isUsing, isUsing) != isUsing) {
      _timeAhead = MostBehind;
      _placeBefore = pose.Position;
    }
    if (_timeAhead <= 0) return false;
    const auto isAt = [&](Vector3 place) { return Vector3::Distance(pose.Position, place) < 0.05f; };
    // From there the poses take a tick to the new place, which is left again at once by who runs off.
    if (!isAt(_placeBefore)) _timeAhead = std::min(_timeAhead, 0.05f);
    // Poses within 0.05 of the body end the wait at once. Otherwise a frame of 0.02 s leaves 0.78
    // of 0.8 s while they are still at the old place, but only 0.03 s once they have left it,
    // because of the cap above.
    _timeAhead = isAt(_view->Owner()->Position()) ? 0 : _timeAhead - App::Current().Time().Delta();
    return _timeAhead > 0;
  }

  // For one who sat or danced before the player came; a call that comes meanwhile is newer.
  static Task<> CatchUpAsync(Ref<NetworkAvatarView> view, Task<NetworkTransform> firstPose,
                             CancelToken token) {
    // The first pose puts the body in its place, so a seat or a dance starts from there.
    co_await firstPose;
    co_await NextPhysicsStep(token);
    // Read after both waits, so that it takes up what holds now and not what held at Begin().
    const NetworkAvatarModel& model = *view->Model();
    const Ref<LiveCharacter> character = model.Character();
    if (const std::int32_t id = model.GetInteractingObjectId()) Use(character, id);
    const std::int32_t emote = model.GetLoopedEmoteId();
    const bool isNewer = character->ExecuteEmoteId.Value() != LiveCharacter::NoEmote;
    if (emote != LiveCharacter::NoEmote && !isNewer && IsSeen(*view))
      character->EmoteExecute(emote);
  }

  // A dance may begin later here than where it is danced, and would then miss its end.
  static Task<> EndLoopAsync(Ref<LiveCharacter> character, CancelToken token) {
    if (IsBeginningEmote(*character)) {
      co_await WaitUntil([character] { return !character || !IsBeginningEmote(*character); },
                         token);
      // The wait also ends when the emote was broken off or went elsewhere, and then there is no
      // loop left to end.
      if (!character || !IsIn(*character, ZorvanMotion::EmoteLoopStayState)) co_return;
    }
    if (const auto motions = character->MotionController()) motions->TriggerLoopEnd();
  }

  static bool IsEmoting(const LiveCharacter& character) {
    const Ref<PlaybackEmote> emotes = character.EmoteController();
    return emotes && emotes->IsPlaying();
  }

  static bool IsBeginningEmote(const LiveCharacter& character) {
    // The default state counts as a beginning too, since an emote may be playing before the
    // animator has left that state.
    return IsEmoting(character) &&
           (character.MotionController()->IsDefaultState() ||
            IsIn(character, ZorvanMotion::EmoteLoopInState));
  }

  static void Use(Ref<CharacterBase> character, std::int32_t objectId) {
    auto* things = App::Current().Scenes().FindFirst<IInteractableProvider>();
    if (!things) return;
    // An id of 0 says that no object is in use, so whatever the character was using is finished.
    objectId != 0 ? things->Execute(character, objectId) : things->TryFinish(character);
  }

  // By which the poses lag behind the calls, on a bad line.
  static constexpr float MostBehind = 0.8f;
  // In seconds since the last pose: a call after 3.5 is old news, one after exactly 3 is not.
  static constexpr double LongestFrame = 3;

  CancelSource _catchingUp;
  CancelSource _endingLoop;
  std::vector<std::function<void()>> _deeds;
  double _lastFrame = App::Current().Time().RealTime();
  float _patience = 0;
  float _timeAhead = 0;
  // Means something only while _timeAhead is above 0.
  Vector3 _placeBefore;
  bool _isWalking = false;
  bool _isUsing = false;
  // Empty until the first pose, which is therefore written whatever its angles are.
  std::optional<Vector3> _degrees;
  Quaternion _rotation;
};

}  // namespace

std::unique_ptr<ViewExecutor> ViewExecutor::For(NetworkAvatarView& view) {
  // Authority is asked first, so a bot that another peer runs is shown here like any remote
  // member.
  if (!view.Model()->HasStateAuthority()) return std::make_unique<RemoteViewExecutor>(view);
  if (view.Model()->IsBot()) return std::make_unique<BotViewExecutor>(view);
  return std::make_unique<LocalViewExecutor>(view);
}

// Members are set in the order of their declaration, so _model has to stay declared before
// _character and _controller, which are read from it.
ViewExecutor::ViewExecutor(NetworkAvatarView& view)
    : _view(&view),
      _model(view.Model()),
      _character(_model->Character()),
      _controller(_model->AvatarController()) {}

Task<Box<Avatar>> ViewExecutor::PrepareAvatarDataAsync(CancelToken token) {
  if (_model->IsBot()) return AvatarDetailsProvider::RequestRandomAsync(token);
  return AvatarDetailsProvider::RequestAvatarDetailAsync(_model->characterIdValue(), token);
}

void ViewExecutor::SendEmotes() {
  _subscriptions.Add(_character->ExecuteEmoteId.SubscribeChanges(
      _model, [this](std::int32_t id) { _model->RPC_PlayEmote(id); }));
  SendLoopEnds();
  // A new body brings a motion controller of its own.
  _character->AvatarSetUpObservable().Subscribe(_subscriptions, [this] { SendLoopEnds(); });
}

void ViewExecutor::SendLoopEnds() {
  // Taken afresh at each call, because the subscription belongs to the controller of the present
  // body. Without one nothing is sent until the next body is set up.
  const Ref<MotionController> motions = _character->MotionController();
  if (!motions) return;
  motions->OnTriggerLoopEnd.Subscribe(_subscriptions, [this] {
    if (_model) _model->RPC_MotionLoopEnd();
  });
}

}  // namespace Zorvan
