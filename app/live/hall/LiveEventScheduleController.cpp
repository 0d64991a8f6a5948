#include "app/live/hall/LiveEventScheduleController.h"

#include <cmath>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/live/hall/LiveAnnouncer.h"
#include "app/live/stage/PlayableExtension.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "engine/core/Guard.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Between the clocks of server and timeline. More means that one of them was set, or that the
// device has slept without telling.
constexpr double MostSecondsOff = 0.5;

}  // namespace

Task<> LiveEventScheduleController::InitializeAsync(const MasterLive& live, CancelToken token) {
  const Term term = MasterLiveExtensions::PlayTerm(live);
  _startTime = term.OpenAt;
  _endTime = term.CloseAt;
  co_await LoadCommandHolderAsync(live.TimelineAsset, token);
  _timeline->Loops = live.Type == EnumSpecialEventLiveType::PRERECORDLOOP;
  Owner()->GetOrAdd<LiveAnnouncer>()->SetUpAnnounce(live, _startTime).Forget();

  _playableBehaviours =
      PlayableExtension::GetBehaviours<MusicalProgramPlayableBehaviour>(_timeline->Graph());
  // One that can't be put on leaves a gap in the show.
  for (const Programme& programme : _playableBehaviours)
    RunGuarded([&] { programme->Initialize(); });
  _isInitialized = true;
}

Task<> LiveEventScheduleController::LoadCommandHolderAsync(std::string assetName,
                                                           CancelToken token) {
  const Ref<SceneObject> show =
      co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(assetName, Owner(), token);
  _timeline = show->Get<TimelinePlayer>();
  _timeline->PlaysOnStart = false;
  _timeline->OnPlayed.AddListener(this, [this] { OnPlay(); });
  _timeline->OnStopped.AddListener(this, [this] { OnStop(); });
}

bool LiveEventScheduleController::IsEnd() const {
  return _isInitialized && ServerDateTime::Now() >= _endTime;
}

Task<> LiveEventScheduleController::StartAsync(CancelToken token) {
  co_await NextFrame(token);
  while (true) {
    if (SecondsSinceStart() < 0) {
      _timeline->Pause();
      _timeline->SetTime(0);
      co_await WaitUntil([this] { return SecondsSinceStart() >= 0; }, token);
    }
    PlayFromNow();
    // A frame that took long has not moved the timeline on when it begins.
    do co_await EndOfFrame(token);
    while (IsInStep());
    co_await NextFrame(token);
  }
}

void LiveEventScheduleController::PlayFromNow() {
  _timeline->Pause();
  _timeline->SetTime(SecondsSinceStart());
  _timeline->Evaluate();
  _timeline->Play();
  _startLive.Publish();
}

double LiveEventScheduleController::SecondsSinceStart() const {
  // Else the audience abroad would see another part of it for half the year.
  return (ServerDateTime::Now().ToUtc() - _startTime.ToUtc()).TotalSeconds();
}

// One that has ended is.
bool LiveEventScheduleController::IsInStep() const {
  if (!_timeline->IsPlaying()) return true;
  const double off = SecondsSinceStart() - _timeline->Time();
  const double length = _timeline->Length();
  return std::abs(_timeline->Loops ? std::remainder(off, length) : off) < MostSecondsOff;
}

void LiveEventScheduleController::OnPlay() {
  if (!_pause) {
    _pause = std::make_unique<MusicPause>(
        MusicPause::Options{.FadeIn = TRANSITION_TIME, .HasAmbience = true});
  }
  Get<LiveAnnouncer>()->BeSilent();
}

void LiveEventScheduleController::OnStop() {
  _pause.reset();
  Get<LiveAnnouncer>()->EndAnnounceAsync().Forget();
}

}  // namespace Zorvan
