/*
 * Runs the call and response of a show: a button appears, and a tap on it makes the player's
 * character cheer, sends a chat line and shows a response. InitializeAsync loads the pictures for
 * the programmes in the schedule, then follows the switch that opens and closes a call. Each
 * opening restarts _latest, whose token ends the animations of the call before. _call holds the
 * record of the current programme, and _isAnswered lets one tap through per call.
 */
#include "app/live/hall/LiveCallAndResponseController.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/live/hall/LiveEventScheduleController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterCallAndResponseController.h"
#include "app/masterdata/controllers/MasterCallAndResponseMotionGroupController.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

using Call = MasterCallAndResponseExtensions;

constexpr double ScaleSeconds = 0.1;
constexpr float Overshoot = 1.2f;
constexpr double ResponseSeconds = 2;

const MasterCallAndResponse* CallOf(const SceneObject* programme) {
  if (!programme) return nullptr;
  std::string name = programme->Name();
  // Instances carry this suffix after the name of their asset, and the master data knows only the
  // bare name: "Song(Clone)" is looked up as "Song".
  if (constexpr std::string_view suffix = "(Clone)"; name.ends_with(suffix))
    name.resize(name.size() - suffix.size());
  return MasterDataManager::Current().CallAndResponse->GetRecordByTimelineFilename(name);
}

Task<> ScaleAsync(SceneObject* group, float from, float to, CancelToken token) {
  return Animate(group, from, to, ScaleSeconds,
                 [group](float scale) { group->SetLocalScale(Vector3::One() * scale); })
      .Wait(token);
}

void SetSprite(Image* image, const String& address) {
  PictureSlot::Of(image).TakesNativeSize = true;
  PictureSlot::Show(image, PictureSource::Asset(address));
}

}  // namespace

void LiveCallAndResponseController::OnCreate() {
  _callGroup->SetActive(false);
  _responseGroup->SetActive(false);
  _callButton->AddClickSeEvent(Se::Ok);
  _callButton->OnClick.AddListener([this] { PushCallAndResponseAsync().Forget(); });
}

Task<> LiveCallAndResponseController::InitializeAsync(Ref<LiveEventScheduleController> schedule,
                                                      ObservableValue<bool>& enableLiveEmote) {
  _schedule = schedule;
  // Subscribes only after the pictures are loaded, so the observable must outlive that wait.
  co_await InitialCacheAsync();
  enableLiveEmote.Subscribe(this, [this](bool isOn) { OnCallChanged(isOn); });
}

Task<> LiveCallAndResponseController::InitialCacheAsync() {
  for (const auto& programme : _schedule->PlayableBehaviours()) {
    const MasterCallAndResponse* call = CallOf(programme->MusicalProgramObj());
    if (!call) continue;
    for (const String& address :
         {Call::LocalizedAfterTapBtnAddress(*call), Call::LocalizedAfterTapTxtAddress(*call),
          Call::LocalizedBeforeTapBtnAddress(*call), Call::LocalizedBeforeTapTxtAddress(*call)}) {
      // The answer counts without its pictures too.
      const PictureSource picture = PictureSource::Asset(address);
      if (picture.IsNone()) continue;
      // Keeps the loaded pictures referenced, while SetSprite asks for them by address. A failed
      // load leaves an empty entry and the others go on.
      _sprites.push_back(co_await OrNone(picture.LoadAsync(LifeToken()), LifeToken()));
    }
  }
}

void LiveCallAndResponseController::OnCallChanged(bool isOn) {
  if (isOn) {
    ShowCallAsync(Restart(_latest, {LifeToken()})).Forget();
  } else if (_callGroup->IsActiveSelf()) {
    // Once a call is answered its group is already off, so this branch is skipped and the response
    // keeps its shake and plays to its end.
    _callGroup->SetActive(false);
    _shake.Stop();
  }
}

Task<> LiveCallAndResponseController::ShowCallAsync(CancelToken token) {
  FindCurrentCall();
  _isAnswered = false;
  // A response cut off by this new call never reached its own last lines, so it is hidden here.
  _responseGroup->SetActive(false);
  _callGroup->SetActive(true);
  co_await ScaleAsync(_callGroup, 0, Overshoot, token);
  co_await ScaleAsync(_callGroup, Overshoot, 1, token);
  Shake(_callImage);
}

void LiveCallAndResponseController::FindCurrentCall() {
  for (const auto& programme : _schedule->PlayableBehaviours()) {
    const SceneObject* object = programme->MusicalProgramObj();
    if (!object || !object->IsActive()) continue;
    // The first active programme decides. Without a record _call becomes null, and a tap then only
    // shrinks the button away.
    _call = CallOf(object);
    if (!_call) return;
    SetSprite(_callImage, Call::LocalizedBeforeTapBtnAddress(*_call));
    SetSprite(_callTextImage, Call::LocalizedBeforeTapTxtAddress(*_call));
    return;
  }
}

// Each call wants one answer; another tap while the button shrinks is none.
Task<> LiveCallAndResponseController::PushCallAndResponseAsync() {
  if (std::exchange(_isAnswered, true)) co_return;
  // Belongs to the call that was tapped: if another opens while the button shrinks, this answer
  // ends before the cheer and the chat line.
  const CancelToken token = _latest.Token();
  co_await ScaleAsync(_callGroup, 1, 0, token);
  _callGroup->SetActive(false);
  if (!_call) co_return;
  Cheer();
  SendChat();
  co_await ShowResponseAsync(token);
}

// To and fro in ever new directions, and less and less.
void LiveCallAndResponseController::Shake(Graphic* graphic) {
  // The captures keep the state between frames. The swing starts at -1, so the first frame already
  // picks a target.
  const auto move = [rect = graphic->Rect(), swing = -1.0, angle = 0.f, from = Vector2(),
                     to = Vector2()](float way) mutable {
    const double swings = way * SHAKE_DURATION * SHAKE_VIBRATO;
    if (std::floor(swings) != swing) {
      swing = std::floor(swings);
      // Turns by 90 to 270 degrees, so each swing heads back across rather than further out. Its
      // reach shrinks with time: a swing that begins halfway gets half of SHAKE_STRENGTH.
      angle += Math::ToRadians * (180 + Random::Range(-90.f, 90.f));
      from = to;
      to = Vector2{std::cos(angle), std::sin(angle)} * (SHAKE_STRENGTH * (1 - way));
    }
    // The fraction of the swing count is the way from the last target to the next: at 2.5 the
    // third swing is half done.
    rect->SetAnchoredPosition(from + (to - from) * static_cast<float>(swings - swing));
  };
  // The call and the response share one tween, so the shake of the first ends when the second
  // begins.
  _shake.Stop();
  _shake = Animate(graphic, SHAKE_DURATION, move, {.Ease = Ease::Linear});
}

Task<> LiveCallAndResponseController::ShowResponseAsync(CancelToken token) {
  SetSprite(_responseImage, Call::LocalizedAfterTapBtnAddress(*_call));
  SetSprite(_responseTextImage, Call::LocalizedAfterTapTxtAddress(*_call));
  _responseGroup->SetActive(true);
  Shake(_responseImage);
  co_await ScaleAsync(_responseGroup, 0, 1, token);
  co_await Delay(ResponseSeconds, token);
  co_await ScaleAsync(_responseGroup, 1, 0, token);
  _responseGroup->SetActive(false);
  _shake.Stop();
}

std::int32_t LiveCallAndResponseController::GetEmoteId() const {
  const auto motions = MasterDataManager::Current()
                           .CallAndResponseMotionGroup->GetRecordsByGroupId(_call->MotionGroupId)
                           .ToList();
  // One motion of the group at random; 0 stands for an empty group, and Cheer then leaves the
  // character alone.
  return motions.empty() ? 0 : motions[Random::Range(0, std::ssize(motions))]->MotionId;
}

void LiveCallAndResponseController::Cheer() const {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const std::int32_t emote = GetEmoteId();
  if (player && emote) player->EmoteExecute(emote);
}

void LiveCallAndResponseController::SendChat() const {
  const String& comment = Call::LocalizedCommentText(*_call);
  // A call without a comment text still cheers and shows its response, but sends no line.
  if (!comment.empty()) ChatLines::Send(comment);
}

}  // namespace Zorvan
