/*
 * Runs a wheel of talk themes for the one who spins it and for those who watch.
 * InteractInternalAsync splits the two: the spinner's client turns the wheel, reads the slot at
 * the pointer, sends it through NetworkRouletteModel and sets it as State, while the other clients
 * let that model turn their wheel and wait for its result. State is the index of the chosen slot,
 * and ShowState brings wheel and words back to it after a spin, whether that ended well or was
 * cancelled. Requests and responses between members pass on the exact angle, which State alone
 * does not tell.
 */
#include "app/events/roulette/InteractableRoulette.h"

#include <algorithm>
#include <numeric>
#include <random>

#include "app/audio/SoundManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/EventsTexts.h"
#include "app/events/roulette/NetworkRouletteModel.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Needed.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Radians a second.
constexpr float FullSpeed = 10;
// A hundred frames of a phone that keeps up. Slower ones must not make everybody wait.
constexpr float SlowingSeconds = 100 / 60.f;
// Bounds in seconds for the part at full speed. The slowing comes on top, so a spin takes about
// 2.2 to 3.7 seconds without the pauses.
constexpr float ShortestSpin = 0.5f, LongestSpin = 2;
constexpr double PauseSeconds = 0.5;
// Whether other themes are due.
constexpr double SecondsBetweenLooks = 1;
constexpr const char* RotateSound = "se/0025_SE_Roulette_Accelerate.wav";
constexpr float RotateVolume = 0.5f;
constexpr float DegreesPerSound = 45;
constexpr float DegreesPerRadian = 57.29578f;
// In a large place somebody always spins.
constexpr float Earshot = 15;

}  // namespace

void InteractableRoulette::AddKind() {
  InteractableObject::AddKind<InteractableRoulette>("InteractableRoulette")
      .Field("talkThemeTextList", &InteractableRoulette::_talkThemeTextList);
}

// The row is kept as a pointer and read again at each change of theme or language, so it must
// outlive the roulette. It has to be set before FollowThemesAsync starts, which reads it at once.
void InteractableRoulette::Initialize(const MasterTalkTheme& masterTalkTheme) {
  _row = &masterTalkTheme;
  UserLanguage().Subscribe(this, [this] { WriteTexts(); });
  FollowThemesAsync().Forget();
  MainSystem::Instance()->CharacterCameraManager->RegisterCustomCamera(
      _interactableRouletteCameraController.Get());
}

// Whoever stays for hours reads the same themes as who comes later.
Task<> InteractableRoulette::FollowThemesAsync() {
  const MasterTalkThemeGroup* shown = MasterTalkThemeExtensions::TalkThemeGroups(*_row);
  while (true) {
    co_await Delay(SecondsBetweenLooks, LifeToken());
    const MasterTalkThemeGroup* due = MasterTalkThemeExtensions::TalkThemeGroups(*_row);
    // The exchange hands back the group shown so far, so the texts are written only in the round
    // in which the group changes.
    if (std::exchange(shown, due) != due) WriteTexts();
  }
}

void InteractableRoulette::WriteTexts() {
  _confirmMessage = RowText("TalkTheme", _row->Id, _row->StartText);
  const std::vector<std::string> themes = MasterTalkThemeExtensions::TalkThemeTexts(*_row);
  // Themes beyond the slots are left out, and slots beyond the themes keep the text they had.
  for (std::size_t i = 0; i < std::min(themes.size(), _talkThemeTextList.size()); ++i)
    _talkThemeTextList[i]->SetText(themes[i]);
  // Comes last because it copies the text of a slot, which must be in the new language or group by
  // then.
  WriteTheme();
}

// Unlike JudgeTalkTheme this plays no star, so it also suits a change of language or a state that
// nobody here saw being spun. A state that is no slot leaves the text alone.
void InteractableRoulette::WriteTheme() {
  if (IsSlot(State.Value()))
    _judgedTalkTheme->SetText(_talkThemeTextList[State.Value()]->GetText());
}

void InteractableRoulette::OnInitialized() {
  InitializeSync(LiveSessionManager::Instance()->MemberManager());
}

void InteractableRoulette::InitializeSync(LiveSessionMemberManager& memberManager) {
  memberManager.MemberJoinedObservable().Subscribe(
      this, [this](const LiveSessionMemberManager::Member& member) {
        // Members of other clients join through here too; only the one this client has authority
        // over can ask in its own name.
        if (!member->HasStateAuthority()) return;
        _localAvatarModel = member;
        AskForState();
      });
  LiveCustomEvent::RouletteStateRequestEventObservable().Subscribe(
      this, [this](const RouletteStateRequestEventArgs& asked) { OnStateRequest(asked); });
  LiveCustomEvent::RouletteStateResponseEventObservable().Subscribe(
      this, [this](const RouletteStateResponseEventArgs& answer) { OnStateResponse(answer); });
  // The last master may never have read the request.
  LiveSessionManager::Instance()->SessionEvent().MasterClientChange().Subscribe(this, [this] {
    if (_isAskingForState) AskForState();
  });
}

// Before the own avatar has joined there is nobody to ask, so the client counts as master.
// AskForState relies on this: when it goes on to send, the avatar is set.
bool InteractableRoulette::IsMasterClient() const {
  return !_localAvatarModel || _localAvatarModel->IsMasterClient();
}

// The flag stays up until an answer comes, so that a change of master repeats the question. A
// client that has become master itself lowers it and sends nothing.
void InteractableRoulette::AskForState() {
  _isAskingForState = !IsMasterClient();
  if (_isAskingForState)
    LiveCustomEvent::InvokeRouletteStateRequestEvent(_localAvatarModel->Id(), InteractableId);
}

void InteractableRoulette::OnStateRequest(const RouletteStateRequestEventArgs& eventArgs) {
  if (eventArgs.InteractionId != InteractableId || !IsMasterClient()) return;
  // The asker's id goes back with the answer, so that the other members can tell it is not for
  // them.
  LiveCustomEvent::InvokeRouletteStateResponseEvent(eventArgs.NetworkId, InteractableId,
                                                    GetSelectedTalkThemeIndex(),
                                                    _rotatableObject->Rotation());
}

void InteractableRoulette::OnStateResponse(const RouletteStateResponseEventArgs& eventArgs) {
  if (eventArgs.InteractionId != InteractableId || !_localAvatarModel ||
      eventArgs.NetworkId != _localAvatarModel->Id())
    return;
  // Lowered even if the rotation is then refused: the question is answered, and the wheel stays as
  // State has put it.
  _isAskingForState = false;
  // A master who is just back, or whose wheel turns, may show another theme than the city's.
  if (eventArgs.SelectedIndex == State.Value()) _rotatableObject->SetRotation(eventArgs.Rotation);
}

// Compares places in the world, so the result follows the wheel as it is turned now. Squared
// lengths give the same order as lengths, and of two slots equally near the first wins.
std::int32_t InteractableRoulette::GetSelectedTalkThemeIndex() const {
  if (_talkThemeTextList.empty()) return -1;
  const Vector3 pointer = _pointerObject->Position();
  const auto nearest =
      std::ranges::min_element(_talkThemeTextList, {}, [&](const Ref<WorldText>& slot) {
        return (slot->Owner()->Position() - pointer).SqrLength();
      });
  return static_cast<std::int32_t>(nearest - _talkThemeTextList.begin());
}

// Each slot is one state and its index is the id: eight slots give 0 to 7.
std::vector<std::int32_t> InteractableRoulette::GetAllStateIds() const {
  std::vector<std::int32_t> slots(_talkThemeTextList.size());
  std::iota(slots.begin(), slots.end(), 0);
  return slots;
}

// Wheel and words follow the state, whatever a spin has come to here. Whoever has watched it has
// both already.
void InteractableRoulette::ShowState() {
  if (IsDestroyed() || !IsSlot(State.Value())) return;
  // A wheel that already has the right slot at the pointer keeps its exact angle, since TurnTo
  // would shift it to the middle of the slot.
  if (GetSelectedTalkThemeIndex() != State.Value()) TurnTo(State.Value());
  WriteTheme();
}

// Measures the angle from slot to pointer as seen along the wheel's axis and turns the wheel by
// it: a slot 90 degrees short of the pointer moves on by 90. Without the projection, a pointer
// standing in front of the wheel would distort the angle. The index must be a slot, which
// ShowState checks first.
void InteractableRoulette::TurnTo(std::int32_t index) {
  const Vector3 middle = _rotatableObject->Position(), axis = Owner()->Forward();
  const auto direction = [&](const Vector3& place) {
    return Vector3::ProjectOnPlane(place - middle, axis);
  };
  const float degrees =
      Vector3::SignedAngle(direction(_talkThemeTextList[index]->Owner()->Position()),
                           direction(_pointerObject->Position()), axis);
  // The new turn stands on the left because the axis is given in world space, not in that of the
  // turned wheel.
  _rotatableObject->SetRotation(Quaternion::FromAxisAngle(axis, degrees) *
                                _rotatableObject->Rotation());
}

bool InteractableRoulette::IsSlot(std::int32_t index) const {
  return index >= 0 && index < std::ssize(_talkThemeTextList);
}

void InteractableRoulette::JudgeTalkTheme(const std::string& talkTheme) {
  _judgedTalkTheme->SetText(talkTheme);
  _fxRouletteStar->Play();
}

void InteractableRoulette::ChangeTalkThemeTextSortingOrder(int sortingOrder) {
  _judgedTalkTheme->SortingOrder = sortingOrder;
}

void InteractableRoulette::SetTalkThemeTextEnabled(bool isEnable) {
  _judgedTalkTheme->Owner()->SetActive(isEnable);
}

void InteractableRoulette::SetRenderOrder(int order) {
  ChangeTalkThemeTextSortingOrder(order);
  SetOutlineRenderOrder(order + 1);
}

Task<> InteractableRoulette::InteractInternalAsync(Ref<CharacterBase> character,
                                                   CancelToken token) {
  // Nobody can start another use here while this one runs. AtEnd switches the collider on again
  // after a cancelled use too, unless it is gone by then.
  Needed(*this, _interactCollider->Get<Collider>()).SetEnabled(false);
  const AtEnd done([this] {
    if (_interactCollider) Needed(*this, _interactCollider->Get<Collider>()).SetEnabled(true);
  });
  const Ref<NetworkRouletteModel> rouletteModel = character->Get<NetworkRouletteModel>();
  // The same use runs on each client, but only the one that has authority over the character's
  // model may decide the result.
  if (rouletteModel->HasStateAuthority()) {
    co_await LocalInteractAsync(rouletteModel, character, token);
  } else {
    co_await RemoteInteractAsync(rouletteModel, token);
  }
}

Task<> InteractableRoulette::LocalInteractAsync(Ref<NetworkRouletteModel> rouletteModel,
                                                Ref<CharacterBase> player, CancelToken token) {
  // The player still reads when the roulette is free again, and the next use ends `token`.
  CancelSource visit = CancelSource::Linked({LifeToken(), player->LifeToken()});
  // Declared after `visit`, so the subscriptions that point to it are dropped before it is
  // destroyed.
  SubscriptionBag ends;
  LiveSessionManager::Instance()->SessionEvent().Shutdown().Subscribe(ends,
                                                                      [&visit] { visit.Cancel(); });
  MainSystem::Instance()->SceneTransition->OnSceneChangeStarted.Subscribe(
      ends, [&visit] { visit.Cancel(); });
  // Runs on each way out. If the spin was cancelled before Switch, State still holds the earlier
  // slot and ShowState turns the wheel back to it.
  const AtEnd done([this, player] {
    if (IsDestroyed()) return;
    ShowState();
    TryFinish(player);
    _interactableRouletteCameraController->StopInteract();
  });
  // The spin ends with the use or with the visit, whichever is first. The dialog afterwards
  // listens to the visit alone.
  const CancelToken spin = CancelSource::Linked({token, visit.Token()}).Token();

  co_await _interactableRouletteCameraController->DoInteractAsync(spin);
  co_await Delay(PauseSeconds, spin);
  const CompletionSource<std::int32_t> choice(spin);
  // Tracking starts before the wheel moves and goes on through the pause after it, until the
  // choice is set. Cancelling `spin` cancels the choice too, and then no result is sent.
  rouletteModel->StartTracking(_rotatableObject.Get(), choice);
  co_await RotateRouletteAsync(spin);
  co_await Delay(PauseSeconds, spin);

  // No slot is drawn beforehand: chance sets only how long the wheel turns, and the result is read
  // from where it stands.
  const std::int32_t index = GetSelectedTalkThemeIndex();
  // The result leaves inside this call, and so before the word that the use has ended: with that
  // the others stop listening.
  choice.TrySetResult(index);
  Switch(player, index);
  OnInteractFinish();
  // Without slots the index is -1 and no dialog opens.
  if (IsSlot(index)) co_await ShowResultAsync(index, visit.Token());
}

Task<> InteractableRoulette::ShowResultAsync(std::int32_t index, CancelToken token) {
  // Copied before the dialog opens, because the slot may get another theme or language while the
  // player reads.
  const std::string theme = _talkThemeTextList[index]->GetText();
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::TalkThemeText(), .Message = theme, .OKButtonText = Texts::CloseText()},
      token);
  token.ThrowIfCanceled();
  // Somebody else may have spun meanwhile.
  if (index == State.Value()) JudgeTalkTheme(theme);
}

// Turns at full speed for a random time and then slows evenly to a stop. At 10 radians, or 573
// degrees, a second the first part covers about 286 to 1146 degrees. The slowing adds roughly 477.
// The random part thus varies by more than two turns, so the wheel can stop anywhere.
Task<> InteractableRoulette::RotateRouletteAsync(CancelToken token) {
  CancelSource sounds = CancelSource::Linked({token});
  // PlayRotateSEAsync has no end of its own; without this it would go on watching the wheel after
  // the spin.
  const AtEnd stopped([&sounds] { sounds.Cancel(); });
  PlayRotateSEAsync(sounds.Token()).Forget();

  const auto turn = [this](float speed) {
    // Scaled by the frame's time, so the speed does not depend on the frame rate: at 60 frames a
    // second a full-speed step is about 9.5 degrees.
    const float degrees = speed * DegreesPerRadian * App::Current().Time().Delta();
    _rotatableObject->SetRotation(Quaternion::FromAxisAngle(Owner()->Forward(), degrees) *
                                  _rotatableObject->Rotation());
  };
  float secondsLeft =
      std::uniform_real_distribution(ShortestSpin, LongestSpin)(App::Current().Random());
  for (; secondsLeft > 0; secondsLeft -= App::Current().Time().Delta()) {
    turn(FullSpeed);
    co_await NextFrame(token);
  }
  for (secondsLeft = SlowingSeconds; secondsLeft > 0;
       secondsLeft -= App::Current().Time().Delta()) {
    // The share of time left is the share of speed left: halfway through the slowing it is 5
    // radians a second.
    turn(FullSpeed * secondsLeft / SlowingSeconds);
    co_await NextFrame(token);
  }
}

Task<> InteractableRoulette::PlayRotateSEAsync(CancelToken token) {
  for (Quaternion last = _rotatableObject->Rotation();; co_await NextFrame(token)) {
    const Quaternion now = _rotatableObject->Rotation();
    // The angle is measured from the last sound, not from the last frame. With steps of 9.5
    // degrees the fifth frame reaches 47.7 and sounds. `continue` still waits for the next frame,
    // as the wait is the loop's own step.
    if (Quaternion::Angle(now, last) < DegreesPerSound) continue;
    last = now;
    const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
    if (player && (player->Owner()->Position() - Owner()->Position()).Length() < Earshot)
      SoundManager::Current().PlaySe(RotateSound, RotateVolume);
  }
}

Task<> InteractableRoulette::RemoteInteractAsync(Ref<NetworkRouletteModel> rouletteModel,
                                                 CancelToken token) {
  // If the spinner left or the spin was cancelled, the wheel may stand anywhere; once the use ends
  // this sets it to the slot that State names.
  const AtEnd done([this] { ShowState(); });
  co_await FollowSpinAsync(rouletteModel, token);
  // What the city says of it comes before the use ends, or never.
  const CompletionSource<> ended(token);
  // Nothing ever sets this source, so the wait ends only when the token is cancelled.
  co_await ended.GetTask();
}

Task<> InteractableRoulette::FollowSpinAsync(Ref<NetworkRouletteModel> rouletteModel,
                                             CancelToken token) {
  CancelSource sounds = CancelSource::Linked({token});
  rouletteModel->SetTarget(_rotatableObject.Get());
  // The model belongs to the avatar and stays after the spin; left with a target, it would turn
  // this wheel at the spinner's next one. It may also be gone already if the spinner has left.
  const AtEnd done([rouletteModel, &sounds] {
    if (rouletteModel) rouletteModel->SetTarget(nullptr);
    sounds.Cancel();
  });
  PlayRotateSEAsync(sounds.Token()).Forget();

  const auto result = co_await rouletteModel->RotateResultObservable().First(nullptr, token);
  // Sets the exact final angle, as the turning seen here lags behind the spinner's.
  _rotatableObject->SetRotation(result.Rotation);
  if (IsSlot(result.SelectedIndex))
    JudgeTalkTheme(_talkThemeTextList[result.SelectedIndex]->GetText());
}

}  // namespace Zorvan
