/*
 * Runs the karaoke turns of a room for singer and listeners alike. A reservation from the queue
 * goes to the executor chosen by its owner, and the clock's play call then leads through
 * OnPlayNextReservationAsync to that executor and back into StartSongAsync. The singer's player
 * drives the clock in UpdateKaraokeTime, while listeners read it in OnUpdate to move their lyrics.
 * Init must come before SetupNetworkSynchronizer, because binding the events clears all earlier
 * subscriptions. Waits can outlast the player, the clock and the managers, so these are checked
 * again afterwards.
 */
#include "app/karaoke/sing/KaraokeSongModel.h"

#include <cmath>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/karaoke/engine/AudioExtensions.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "app/karaoke/sing/KaraokeListenerModelExecutor.h"
#include "app/karaoke/sing/KaraokeSingerModelExecutor.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/core/Within.h"
#include "engine/json/Json.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/record/Number.h"

namespace Zorvan {

// The shared pointer keeps the model alive while an executor's coroutine is suspended. It requires
// that the model is itself owned by a shared_ptr.
std::shared_ptr<KaraokeSongModel> KaraokeSongModel::ModelExecutor::Model() const {
  return std::static_pointer_cast<KaraokeSongModel>(_model.shared_from_this());
}

NetworkKaraokeLyricTimeSynchronizer*
KaraokeSongModel::ModelExecutor::NetworkLyricTimeSynchronizer() const {
  return _model.Clock();
}

KaraokeSongModel::KaraokeSongModel()
    : _singerModelExecutor(std::make_unique<KaraokeSingerModelExecutor>(*this)),
      _listenerModelExecutor(std::make_unique<KaraokeListenerModelExecutor>(*this)) {}

KaraokeSongModel::~KaraokeSongModel() = default;

KaraokeSongModel::ModelExecutor& KaraokeSongModel::ExecutorOf(
    const ReservationInfo& reservation) const {
  return IsMyReservation(reservation) ? *_singerModelExecutor : *_listenerModelExecutor;
}

void KaraokeSongModel::Init(Karaoke* karaoke,
                            std::shared_ptr<KaraokeSingerReconnectHandler> singerReconnectHandler,
                            std::shared_ptr<KaraokeReservationManager> reservationManager,
                            std::shared_ptr<KaraokeSongSetting> karaokeSongSetting) {
  // The base and the managers are set first, because BindSongEvents subscribes to the settings and
  // to the reservation manager at once.
  KaraokeSongModelBase::Init(karaoke, std::move(karaokeSongSetting));
  _reservationManager = std::move(reservationManager);
  _karaokeSingerReconnectHandler = std::move(singerReconnectHandler);
  BindSongEvents();
}

void KaraokeSongModel::BindSongEvents() {
  // Without this, a second Init would handle each event twice.
  _songEvents.Clear();
  SoundSettings& listening = _karaokeSongSetting->ListeningSoundSetting;
  const auto applyVolume = [&listening] {
    const auto session = LiveSessionManager::Instance();
    if (session) session->Voice().LiverSpeakerVolume.Set(GetVolumeWithMuteStatus(listening));
  };
  listening.Volume.Subscribe(_songEvents, applyVolume);
  listening.IsOn.Subscribe(_songEvents, applyVolume);
  _karaokeSongSetting->LyricSyncSetting.NumberObservable().Subscribe(
      _songEvents, [this](float value) { _lyricSyncValue = value; });

  _reservationManager->OnPlayNextKaraokeReservationStream().Subscribe(
      _songEvents, [this](const ReservationInfo& reservation) {
        if (reservation.Type != ReservationType::Karaoke) return;
        // Restart gives this turn a token of its own that also ends on Dispose. The task is kept
        // so that OnReservationListUpdated can tell that a turn is still being prepared.
        _beginning = ExecutorOf(reservation)
                         .OnReceiveNextSongReservationAsync(reservation,
                                                            Restart(_turn, {DisposeToken()}));
        PlayNextReservation(reservation);
      });
  _reservationManager->OnReservationListUpdatedStream().Subscribe(_songEvents, [this] {
    if (_karaoke && _karaoke->KaraokeListener().get() == this) OnReservationListUpdated();
  });
}

void KaraokeSongModel::PlayNextReservation(const ReservationInfo& reservation) {
  // In another's turn a test of the microphone may go on, with its own key and tempo.
  if (IsMyReservation(reservation)) {
    _karaokeSongSetting->Key = reservation.Settings->Key;
    _karaokeSongSetting->Tempo = reservation.Settings->Speed;
  }
  _onPlayNextReservation.Publish(reservation);
}

void KaraokeSongModel::OnReservationListUpdated() {
  const std::int32_t playing = _reservationManager->PlayingKaraokeReservationId();
  // The room has gone on without the user, whose line was lost.
  const bool isOwnOver = _ownReservationId != 0 && _ownReservationId != playing;
  // A turn may be ended before it has begun, and somebody else's song while it loads here.
  const bool isLoading = _beginning.IsPending() || (_playNextReservationCts && !IsSinger());
  const bool hasBegun = isLoading || (_karaoke && !_karaoke->DidFinishPlayer());
  // With own id 7 and 9 playing, the own song is over and is finished here although the room plays
  // on. With own id 0 and nothing playing, it is finished only if something was loading or
  // playing; if another song is playing, nothing happens.
  if (!isOwnOver && (playing != 0 || !hasBegun)) return;
  _ownReservationId = 0;
  // The listener's way of finishing is used even for an own song, because it neither stops the
  // room's clock nor saves a result.
  _listenerModelExecutor->FinishSongAsync(false, 0, false).Forget();
}

void KaraokeSongModel::SetupNetworkSynchronizer(
    NetworkKaraokeLyricTimeSynchronizer* lyricTimeSynchronizer) {
  _networkKaraokeLyricTimeSynchronizer = lyricTimeSynchronizer;
  lyricTimeSynchronizer->OnRPCPlayStream().Subscribe(_songEvents, [this](std::int32_t reservation) {
    OnPlayNextReservationAsync(reservation, RestartPlayNext()).Forget();
  });
  lyricTimeSynchronizer->OnRPCSongLoadFailedStream().Subscribe(
      _songEvents, [this] { _onSongLoadFailedSubject.Publish(true); });
  // Leftovers of an earlier song go first; finishing them after JoinSong would cancel the song
  // just joined.
  OnReservationListUpdated();
  JoinSong();
}

CancelToken KaraokeSongModel::RestartPlayNext() {
  // At most one play call is active: a newer one cancels the one before it, even if that is still
  // loading.
  CancelPlayNextReservation();
  _playNextReservationCts =
      std::make_unique<CancelSource>(CancelSource::Linked({DisposeToken()}));
  return _playNextReservationCts->Token();
}

void KaraokeSongModel::CancelPlayNextReservation() {
  // Moved out before canceling, so that code which runs on the cancellation already finds the
  // member empty and a repeated call does nothing.
  const auto started = std::move(_playNextReservationCts);
  if (started) started->Cancel();
}

Task<> KaraokeSongModel::OnPlayNextReservationAsync(std::int32_t songReservationId,
                                                    CancelToken token) {
  const auto self = shared_from_this();
  const ReservationInfo reservation =
      co_await _reservationManager->GetReservationInfoAsync(songReservationId, token);
  // Kept for SendAndShowResultAsync, which decides by it whether the song is rated.
  _isRankingMode = reservation.Settings->IsRankingMode;
  co_await ExecutorOf(reservation).PlayNextSongAsync(reservation, token);
}

// Whoever comes while somebody sings hears the rest; whoever comes in their own turn begins it.
void KaraokeSongModel::JoinSong() {
  const auto playing = _reservationManager->GetPlayingReservationInfo(ReservationType::Karaoke);
  if (!playing || _reservationManager->IsOver(playing->Id)) return;
  // The queue and the clock may name different songs. If the queue plays 12 and the clock still
  // holds 11, another's song is just announced here, and starts with the clock's play call.
  const bool isOnClock = playing->Id == Clock()->ReservationId();
  if (isOnClock && !Clock()->IsPlaying()) return;
  // Who has been elsewhere meanwhile has nothing left of a song that they had begun.
  const bool isBegun = isOnClock && _ownReservationId == playing->Id;
  // A fresh model has own id 0, so a user who returns during their own turn gets the turn again
  // from its beginning instead of joining midway.
  if (!isBegun && IsMyReservation(*playing)) return _reservationManager->RepeatTurn(*playing);
  PlayNextReservation(*playing);
  if (isOnClock) StartCurrentPlayingSongWhenJoinedAsync().Forget();
}

Task<> KaraokeSongModel::StartCurrentPlayingSongWhenJoinedAsync() {
  const auto self = shared_from_this();
  const CancelToken token = DisposeToken();
  co_await NextFrame(token);
  const bool isWaiting = _karaokeSingerReconnectHandler->IsWaitingSingerReconnect();
  const bool isThere =
      isWaiting ? co_await _karaokeSingerReconnectHandler->WaitSingerReconnectionAsync(token)
                : Clock() && Clock()->IsSingerExist();
  // The clock can vanish during the wait for the singer, and its reservation is read only now so
  // that the current song is started.
  if (isThere && Clock())
    co_await OnPlayNextReservationAsync(Clock()->ReservationId(), RestartPlayNext());
}

Task<bool> KaraokeSongModel::StartSongAsync(JSContentInfo contentInfo, SongSettings settings,
                                            CancelToken token) {
  // Cleared before loading, so that OnUpdate does not move the text of the previous song.
  _jsRexText = nullptr;
  const bool isSinger = IsSinger();
  Karaoke::Song song = SongOf(
      {.ContentInfo = std::move(contentInfo), .IsRankingMode = settings.IsRankingMode}, !isSinger);
  // A test of the microphone changes the room's own.
  song.Key = settings.Key;
  song.Tempo = settings.Speed;
  // PlayNextSongAsync of the listener already repeats failed starts at the user's request.
  if (!isSinger) song.MaxRetryCount = 1;
  const bool isStarted = _karaoke && co_await _karaoke->TryStartPlayerAsync(std::move(song), token);
  co_await NextFrame(token);
  if (!isStarted || !_karaoke) co_return false;
  _jsRexText = JSLReflection::GetRexTextInstance(_karaoke->KaraokePlayer());
  // A listener's player is loaded but stopped, since OnUpdate sets the position of its lyrics from
  // the clock.
  isSinger ? _karaoke->Play() : _karaoke->Stop();
  co_return true;
}

Task<> KaraokeSongModel::StartKaraokePlayerAsync() {
  const auto self = shared_from_this();
  if (!_reservationManager) co_return;
  const auto playing = _reservationManager->GetPlayingReservationInfo(ReservationType::Karaoke);
  if (!playing) co_return;
  // Uses the key of the reservation rather than the settings, which a listener may be changing in
  // a microphone test.
  _guideMelodyModel.Setup(_karaoke->KaraokeExample(), playing->Settings->Key);
  co_await NextFrame(DisposeToken());
  if (!_karaoke || _karaoke->DidFinishPlayer()) co_return;
  _onStartSongSuccess.Publish({*playing, _karaoke});
  ApplySettings();
}

bool KaraokeSongModel::IsLoading() const {
  const auto playing =
      _reservationManager ? _reservationManager->GetPlayingReservationInfo(ReservationType::Karaoke)
                          : std::nullopt;
  if (!playing || !Clock()) return false;
  // A reservation that the clock does not hold yet also counts as loading: with 8 playing in the
  // queue and 5 on the clock, this is true.
  return playing->Id != Clock()->ReservationId() || Clock()->IsLoading();
}

void KaraokeSongModel::UpdateKaraokeTime(std::int64_t currentTime) {
  if (!IsSinger()) return;
  if (_reservationManager) _reservationManager->SetHeard(_ownReservationId);
  // Each step of tempo changes the speed by 5 percent: tempo 2 gives 1.1 and tempo -4 gives 0.8.
  const auto speed = static_cast<float>(1 + _karaoke->Tempo() * 0.05);
  Clock()->SetDrawTime(currentTime, speed);
  KaraokeSongModelBase::UpdateKaraokeTime(currentTime);
}

void KaraokeSongModel::OnUpdate() {
  if (!IsPlaying() || IsSinger()) return;
  // The singer's delay is taken off and the listener's own adjustment added, both in milliseconds.
  // A draw time of 61000 with a latency of 120 and an adjustment of 50 gives 60930, so the lyrics
  // are set to 60.93 seconds while the guide melody gets the milliseconds.
  const std::int64_t sung = Clock()->DrawTime() - Clock()->SingerMicLatencyMs();
  const float time = _lyricSyncValue + static_cast<float>(sung);
  JSLReflection::SetRextTextInstancePlayTime(_jsRexText.Get(), time / 1000);
  if (_karaoke && _karaoke->EnabledScore() && _guideMelodyModel.IsReady())
    _guideMelodyModel.UpdatePlay(time);
}

Task<> KaraokeSongModel::SetupAudioAsync() {
  const auto self = shared_from_this();
  if (!_karaoke) co_return;
  const bool isSinger = IsSinger();
  if (isSinger) {
    // Held in a member so that the silence lasts beyond this call; both executors release it when
    // the song finishes.
    _effectsSilence = SoundSilence({SoundKind::Effects});
    const float latency = _karaokeSongSetting->MicTimingSetting.Number() / 1000.f;
    co_await _karaoke->SetVoiceAndBgmMixSourceAsync(latency);
  } else {
    co_await _karaoke->SetVoiceOnlySourceAsync();
  }
  _onAudioSourceSetup.Publish(isSinger);
}

Task<> KaraokeSongModel::FinishSongAsync(bool isResigned, float lastScore, bool enableRating) {
  return _singerModelExecutor->FinishSongAsync(isResigned, lastScore, enableRating);
}

Task<> KaraokeSongModel::SkipToNextReservationAsync() {
  if (_karaoke) _karaoke->Stop();
  // Counts as resigned, so no score is sent and no result is shown.
  return _singerModelExecutor->FinishSongAsync(true, 0, false);
}

Task<> KaraokeSongModel::SendAndShowResultAsync(std::string singingRecordId, bool isResigned,
                                                float lastScore, bool enableRating) {
  // Rounds to three decimals, so 87.65432 becomes 87.654 for the server, the room and the screen
  // alike.
  lastScore = std::nearbyint(lastScore * 1000) / 1000;
  // Taken before the first wait, because the next song may change the ranking mode. Without
  // `enableRating` the result is still saved and may be shown, but no score goes with it.
  const bool isRated = _isRankingMode && !isResigned;
  // Captures by copy, so the same request can be sent a second time without depending on this
  // coroutine.
  const auto save = [=](CancelToken token, RequestLevel level) {
    return NetworkClientKaraoke::Current().SaveKaraokeSongResultAsync(
        singingRecordId, isResigned, enableRating,
        enableRating && isRated ? std::optional(lastScore) : std::nullopt, token, level);
  };
  const CancelToken patience = Within(LongestAnswer, DisposeToken());
  KaraokeSongSaveResultResponse answer;
  try {
    answer = co_await save(patience, RequestLevel::Block);
  } catch (const Canceled&) {
    // It is saved beside the next song.
    if (patience.IsCanceled()) save({}, RequestLevel::Silent).Forget();
    throw;
  }
  if (!isRated || !answer.Result) co_return;
  SendCommandProcessor::Send(CommandCodes::KaraokeSongResultShare,
                             std::string(CommandCodes::Everybody),
                             {ToJson(*answer.Result), ShortestText(lastScore)});
  // Cleared before publishing, so that what is found afterwards was set by a screen answering this
  // event. If none did, there is nothing to wait for.
  ShowResultComplete.reset();
  _onShowResultView.Publish({lastScore, ToKaraokeResultData(&*answer.Result)});
  if (!ShowResultComplete) co_return;
  // A copy of the task, since Dispose resets the member during the wait.
  const Task<> seen = ShowResultComplete->GetTask();
  co_await WaitUntil([seen] { return !seen.IsPending(); }, DisposeToken());
}

void KaraokeSongModel::ShowResultViewFromSinger(float score,
                                                const KaraokeSongSaveResultResponseResult& result) {
  _onShowResultView.Publish({score, ToKaraokeResultData(&result)});
}

Task<> KaraokeSongModel::ForceEndReservationWhenSingerReconnectTimeoutAsync() {
  const auto self = shared_from_this();
  if (_karaoke) _karaoke->Stop();
  if (IsPlaying()) co_await Clock()->StopAsync();
  // The model may have been disposed while the clock was stopping.
  if (!_reservationManager) co_return;
  const std::int32_t id = _reservationManager->PlayingKaraokeReservationId();
  if (id > 0) _reservationManager->EndAbandoned(id);
}

void KaraokeSongModel::Dispose() {
  // Pending starts and events end before the managers are released, so that no handler runs on a
  // half-cleared model. The null pointers left behind are what resumed coroutines check.
  CancelPlayNextReservation();
  _songEvents.Clear();
  if (_reservationManager) _reservationManager->Dispose();
  _reservationManager = nullptr;
  if (_karaokeSingerReconnectHandler) _karaokeSingerReconnectHandler->Dispose();
  _karaokeSingerReconnectHandler = nullptr;
  ShowResultComplete.reset();
  KaraokeSongModelBase::Dispose();
}

}  // namespace Zorvan
