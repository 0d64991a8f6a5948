/*
 * Plays a recorded performance from its turn to its result. A turn reaches the derived class
 * through OnTurn; PlayArchiveAsync then fetches the parts, waits for the room's start, and starts
 * the karaoke machine and the sound together. From there OnUpdate reads the sound's position each
 * frame and passes it to the words and the melody. FinishPlaying ends it and frees the clip, but
 * keeps the server's response, from which ShowResultOfPlayingAsync takes the score. Most steps
 * wait on something, so they check again afterwards whether the model still has its parts.
 */
#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"

#include <cmath>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "app/audio/AudioUtilities.h"
#include "app/karaoke/engine/AudioExtensions.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "app/karaoke/rooms/RecordingFiles.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "engine/assets/AssetError.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/App.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/core/Within.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr std::int32_t ShownRanks = 10;

// Rounds to the nearest millisecond instead of cutting off: 2.0006 seconds become 2001, not 2000.
std::int64_t ToMilliseconds(double seconds) {
  return std::llrint(static_cast<float>(seconds) * 1000);
}

// None when it can't be had.
Task<std::optional<std::string>> TryLoadAsync(SongFiles::File file, CancelToken token) {
  // A failed download becomes an empty result; other exceptions go on to the caller.
  try {
    co_return co_await SongFiles::Current().LoadAsync(std::move(file), token);
  } catch (const DownloadError&) {
    co_return std::nullopt;
  }
}

Task<std::shared_ptr<AudioClip>> LoadMixAsync(SongFiles::File file, CancelToken token) {
  auto ogg = co_await TryLoadAsync(file, token);
  if (!ogg) co_return nullptr;
  try {
    co_return co_await OnWorker(
        [bytes = std::move(*ogg)] { return AudioUtilities::ConvertToAudioClip(bytes); });
  } catch (const std::runtime_error&) {
    // The sound came but could not be converted, so the stored file is given up before the error
    // goes on. The load above got a copy of file, which is why it can still be named here.
    SongFiles::Current().Forget(file);
    throw;
  }
}

}  // namespace

void KaraokeArchivePlaySongModelBase::Init(Karaoke* karaoke,
                                           std::shared_ptr<IKaraokeReservations> reservations,
                                           std::shared_ptr<KaraokeSongSetting> karaokeSongSetting) {
  // The source has to exist before OnListeningVolumeChange sets its volume, and that call in turn
  // needs the settings handed to the base Init.
  _audioSource = Platform::Current().Audio().CreateSource();
  _audioSource->SetGroup(SoundLevels::Current()[SoundKind::Recordings]);
  _audioSource->SetTrim(RateOfFullVolume);
  _reservations = std::move(reservations);
  KaraokeSongModelBase::Init(karaoke, std::move(karaokeSongSetting));
  OnListeningVolumeChange();
  _reservations->OnPlayNextKaraokeReservationStream().Subscribe(
      _turns, [this](const ReservationInfo& reservation) {
        // Live songs come through the same stream and are left to others. For a recording, OnTurn
        // runs before the listeners of _onPlayNextReservation hear of it.
        if (reservation.Type != ReservationType::Archived) return;
        OnTurn(reservation);
        _onPlayNextReservation.Publish(reservation);
      });
}

void KaraokeArchivePlaySongModelBase::BindEvents() {
  KaraokeSongModelBase::BindEvents();
  // Dropping the old subscriptions first keeps a second call from handling each change twice.
  _listening.Clear();
  SoundSettings& listening = _karaokeSongSetting->ListeningSoundSetting;
  listening.Volume.Subscribe(_listening, [this] { OnListeningVolumeChange(); });
  listening.IsOn.Subscribe(_listening, [this] { OnListeningVolumeChange(); });
}

void KaraokeArchivePlaySongModelBase::Dispose() {
  _listening.Clear();
  _turns.Clear();
  // Needs the source to take the clip off it, so it comes before the reset. The playing flag is
  // then cleared directly, without telling listeners of a change.
  DestroyAudioClip();
  _audioSource.reset();
  _isAudioPlaying = false;
  _onStartArchive.Complete();
  KaraokeSongModelBase::Dispose();
}

// --- A performance begins.

Task<> KaraokeArchivePlaySongModelBase::PlayArchiveAsync(ReservationInfo reservation,
                                                         CancelToken token) {
  // Holds the model while the coroutine waits, even if its owner lets go of it meanwhile.
  const auto self = shared_from_this();
  auto archive = co_await GetArchiveDataFromServerAsync(reservation.ArchiveRecordId, token);
  // Checked before storing, so that a canceled load can't replace the data of a later one.
  token.ThrowIfCanceled();
  _currentArchiveData = std::move(archive);
  if (_currentArchiveData) {
    co_await WaitForStartAsync(token);
  } else {
    _onArchiveLoadFailed.Publish();
  }
  const bool isStarted = _currentArchiveData && co_await StartArchiveAsync(reservation, token);
  token.ThrowIfCanceled();
  if (isStarted) co_return;
  // Nobody has heard it, so it has no result.
  _currentArchiveResponse.reset();
  // Reached when a part is missing, the song is not in the master data or the player did not
  // start. In the first case _onArchiveLoadFailed has been published as well.
  co_await HandleFailAsync(reservation, token);
}

Task<std::optional<KaraokeArchivePlaySongModelBase::ArchiveData>>
KaraokeArchivePlaySongModelBase::GetArchiveDataFromServerAsync(std::string archiveRecordId,
                                                               CancelToken token) {
  // Cleared before the request, so a failure can't leave the previous performance's score and
  // rating to be shown.
  _currentArchiveResponse.reset();
  const auto answer = co_await FetchArchiveResponseAsync(archiveRecordId, token);
  token.ThrowIfCanceled();
  _currentArchiveResponse = answer;
  if (!answer) co_return std::nullopt;
  const RecordingFiles files(archiveRecordId, *answer);
  const auto clip = co_await OrNone(LoadMixAsync(files.Mix, token), token);
  // A clip without frames counts as missing, since it would give a duration of 0 and never play.
  if (!clip || clip->Frames() == 0) co_return std::nullopt;
  auto pitch = co_await TryLoadAsync(files.Pitch, token);
  if (!pitch) co_return std::nullopt;
  co_return ArchiveData{clip, std::move(*pitch), answer->AvatarParts};
}

Task<bool> KaraokeArchivePlaySongModelBase::StartArchiveAsync(const ReservationInfo& reservation,
                                                              CancelToken token) {
  const MasterKaraokeSong* song = GetSongData(reservation);
  if (!song) co_return false;
  _currentArchiveSongData = {.RecordId = reservation.ArchiveRecordId,
                             .ContentInfo = CreateJSContentInfo(*_currentArchiveResponse, *song),
                             .IsRankingMode = true};
  // Copied before the player starts: FinishPlaying or Dispose may empty _currentArchiveData during
  // that wait.
  const StartArchiveInfo started{.characteriId = reservation.CharacterId,
                                 .characterName = reservation.CharacterName->Value(),
                                 .iconPath = reservation.UserIconUrl->Value(),
                                 .karaokeSongid = reservation.SongId,
                                 .karaokeArchiveRecordId = reservation.ArchiveRecordId,
                                 .isLiked = _currentArchiveResponse->IsLiked,
                                 .avatarParts = _currentArchiveData->AvatarParts};
  if (!co_await StartPlayerAsync(token)) co_return false;
  // The sound is already playing here, so the room can shift its time, and listeners hear of the
  // start after that.
  AlignTime();
  _onStartArchive.Publish(started);
  co_return true;
}

Task<bool> KaraokeArchivePlaySongModelBase::StartPlayerAsync(CancelToken token) {
  _jsRexText = nullptr;
  if (!_karaoke || !_currentArchiveSongData) co_return false;
  Karaoke::Song song = SongOf(*_currentArchiveSongData, true);
  // Recordings are sung as the song was written; the settings are those of the last song.
  song.Key = song.Tempo = 0;
  const bool isStarted = co_await _karaoke->TryStartPlayerAsync(std::move(song), token);
  // Dispose may have run while the machine was starting, so the source and the clip are checked
  // again before they are used.
  if (!isStarted || !_karaoke || !_audioSource || !_currentArchiveData) co_return false;
  _audioSource->SetClip(_currentArchiveData->AudioClip);
  _jsRexText = JSLReflection::GetRexTextInstance(_karaoke->KaraokePlayer());
  // Starts only if _currentTimeMs lies before the end of the new clip, which is why ResetTime sets
  // it back to 0 between performances.
  Play();
  co_return true;
}

// The machine shows the words.
Task<> KaraokeArchivePlaySongModelBase::StartKaraokePlayerAsync() {
  const auto self = shared_from_this();
  const auto playing = PlayingArchive();
  if (!playing || !_karaoke || !_currentArchiveData) co_return;
  if (_karaoke->EnabledScore()) SetUpMelody(_currentArchiveData->MusicNoteTimingsJson);
  _onStartSongSuccess.Publish({*playing, _karaoke});
  co_await NextFrame(DisposeToken());
  // The listeners and the frame in between may have ended the song; silencing the effects now
  // would then come after FinishPlaying had lifted the silence.
  if (!_karaoke || _karaoke->DidFinishPlayer()) co_return;
  _effectsSilence = SoundSilence({SoundKind::Effects});
  ApplySettings();
}

// Without what was sung, when that can't be read.
void KaraokeArchivePlaySongModelBase::SetUpMelody(const std::string& noteTimingsJson) {
  const KaraokeExampleData& melody = _karaoke->KaraokeExample();
  try {
    _guideMelodyModel.Setup(melody, _karaoke->Key(), noteTimingsJson);
  } catch (const std::exception&) {
    // Reported but not raised: unreadable timings cost the display of what was sung, not the
    // performance.
    App::Current().ReportFailure(std::current_exception());
    _guideMelodyModel.Setup(melody, _karaoke->Key());
  }
}

// --- It plays.

void KaraokeArchivePlaySongModelBase::Play() {
  // Without a clip DurationMs is 0, so a time of 0 or more counts as over, and the source is not
  // touched after Dispose has released it.
  const bool isOver = !_karaoke || _karaoke->DidFinishPlayer() || _currentTimeMs >= DurationMs();
  if (_isAudioPlaying || isOver) return;
  _isAudioPlaying = true;
  _audioSource->Play();
  _onPlayStatusChanged.Publish(true);
}

void KaraokeArchivePlaySongModelBase::Pause() {
  StopAudio(&AudioSource::Pause);
}

void KaraokeArchivePlaySongModelBase::StopAudio(void (AudioSource::*stop)()) {
  // Pause and ResetTime share this. The exchange lets one call through per Play, so a repeated
  // stop neither reaches the source nor publishes false again.
  if (!std::exchange(_isAudioPlaying, false)) return;
  ((*_audioSource).*stop)();
  _onPlayStatusChanged.Publish(false);
}

void KaraokeArchivePlaySongModelBase::OnUpdate() {
  if (!_isAudioPlaying || !IsAudioClipReady()) return;
  UpdatePlayTime();
  // The words take seconds, the melody milliseconds: 1500 is passed as 1.5 here and as 1500 below.
  JSLReflection::SetRextTextInstancePlayTime(_jsRexText.Get(), _currentTimeMs / 1000.f);
  UpdateKaraokeTime(_currentTimeMs);
  _onUpdatedCurrentTimeMs.Publish(_currentTimeMs);
  OnPlayed();
}

// The sound is the clock. Before it moves, and when it has ended, time goes on without it.
void KaraokeArchivePlaySongModelBase::UpdatePlayTime() {
  const double position = _audioSource->Time();
  // At position 1.25 the time is 1250. At position 0 the frame's length is added instead: 1000
  // with a frame of 0.016 seconds gives 1016.
  _currentTimeMs = position > 0 ? ToMilliseconds(position)
                                : _currentTimeMs + ToMilliseconds(App::Current().Time().Delta());
  // The cap makes the time stop exactly at DurationMs. The type is spelled out because the two
  // arguments differ in width.
  _currentTimeMs = std::min<std::int64_t>(_currentTimeMs, DurationMs());
}

void KaraokeArchivePlaySongModelBase::SetTime(std::int64_t milliseconds) {
  _currentTimeMs = milliseconds;
  if (!IsAudioClipReady()) return;
  // Read before the position changes. A source that ran out while the model still counts as
  // playing must be started again, or moving back would stay silent; a paused one stays paused.
  const bool hasEnded = _isAudioPlaying && !_audioSource->IsPlaying();
  _audioSource->SetTime(milliseconds / 1000.0);
  if (hasEnded) _audioSource->Play();
}

bool KaraokeArchivePlaySongModelBase::IsRankingMode() const {
  return _currentArchiveSongData && _currentArchiveSongData->IsRankingMode;
}

bool KaraokeArchivePlaySongModelBase::IsAudioClipReady() const {
  return _audioSource && _audioSource->Clip();
}

std::int32_t KaraokeArchivePlaySongModelBase::DurationMs() const {
  return IsAudioClipReady()
             ? static_cast<std::int32_t>(ToMilliseconds(_audioSource->Clip()->Seconds()))
             : 0;
}

std::optional<ReservationInfo> KaraokeArchivePlaySongModelBase::PlayingArchive() const {
  return _reservations ? _reservations->GetPlayingReservationInfo(ReservationType::Archived)
                       : std::nullopt;
}

void KaraokeArchivePlaySongModelBase::OnListeningVolumeChange() {
  const auto& listening = _karaokeSongSetting->ListeningSoundSetting;
  if (_audioSource) _audioSource->SetVolume(GetVolumeWithMuteStatus(listening));
}

Task<> KaraokeArchivePlaySongModelBase::SetupAudioAsync() {
  const auto self = shared_from_this();
  if (_karaoke) co_await _karaoke->SetupArchiveAudioAsync();
}

// --- It ends.

void KaraokeArchivePlaySongModelBase::ResetTime() {
  // Stops while the clip is still on the source. _currentArchiveData keeps the clip, unlike in
  // DestroyAudioClip.
  StopAudio(&AudioSource::Stop);
  _currentTimeMs = 0;
  if (_audioSource) _audioSource->SetClip(nullptr);
}

void KaraokeArchivePlaySongModelBase::DestroyAudioClip() {
  if (_audioSource) _audioSource->SetClip(nullptr);
  _currentArchiveData.reset();
}

void KaraokeArchivePlaySongModelBase::FinishPlaying() {
  ResetTime();
  // Lets the sound effects be heard again, which StartKaraokePlayerAsync had silenced.
  _effectsSilence = {};
  if (_karaoke) _karaoke->FinishPlayer();
  _onFinishSong.Publish();
  DestroyAudioClip();
}

Task<> KaraokeArchivePlaySongModelBase::ShowResultOfPlayingAsync() {
  const auto playing = PlayingArchive();
  // Needs the recording to be the playing reservation still, so the result must be shown before
  // the turn passes on.
  if (!playing || !_currentArchiveResponse || !_currentArchiveResponse->ShowRating) co_return;
  const std::optional<float> score = _currentArchiveResponse->Score;
  // Without a score the rating is switched off and 0 is published below; with 87.5, that value
  // serves as both the score and the previous high score.
  KaraokeResultData result{.Type = KaraokeResultType::Archive,
                           .EnableRating = score.has_value(),
                           .PreviousHighScore = score};
  // The ranking is an extra: if its time limit cancels the request, the result is shown without
  // the rows. A cancel through Dispose is caught by the next line.
  co_await WithoutCancel(AddRankingAsync(result, playing->SongId));
  if (DisposeToken().IsCanceled()) co_return;
  // Emptied first, so that a value found after publishing must come from a listener that is
  // showing this result. If none set it during the call, there is nothing to wait for.
  ShowResultComplete.reset();
  _onShowResultView.Publish({score.value_or(0), result});
  if (!ShowResultComplete) co_return;
  const Task<> seen = ShowResultComplete->GetTask();
  co_await WithoutCancel(WaitUntil([seen] { return !seen.IsPending(); }, DisposeToken()));
}

Task<> KaraokeArchivePlaySongModelBase::AddRankingAsync(KaraokeResultData& result,
                                                        std::int32_t songId) {
  const auto* ranking = MasterDataManager::Current().KaraokeRanking->TryGetOpeningRanking();
  // No ranking is open, so the result keeps no ranking id and no rows.
  if (!ranking) co_return;
  result.MasterKaraokeRankingId = ranking->Id;
  const auto answer = co_await NetworkClientKaraoke::Current().GetKaraokeRankingAsync(
      ranking->Id, songId, ShownRanks, Within(LongestAnswer, DisposeToken()));
  for (const auto& row : answer.Ranking)
    result.RankingAround.push_back(ToKaraokeResultRankingAroundData(row));
}

}  // namespace Zorvan
