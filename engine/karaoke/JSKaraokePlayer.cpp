/*
 * Loads a song, plays it and marks the singer as it goes. StartPlayer clears the song before, then
 * fetches the words, the grader's data if wanted and the accompaniment, and Play sets it going.
 * The microphone's samples are merely gathered as they come; OnEndOfUpdate turns them into
 * pitches, scores them, reports to the listener and notices the end. FinishPlayer may come during
 * a download or from within a listener's call, so the code after either must expect the song to be
 * gone.
 */
#include "engine/karaoke/JSKaraokePlayer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/audio/AudioCodec.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Tasks.h"
#include "engine/json/Json.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/karaoke/SongFiles.h"
#include "engine/karaoke/SongPlayer.h"
#include "engine/karaoke/SongPlayerGuide.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// SingerPitch tells each pitch this late, in milliseconds.
constexpr double PitchLate = 20;
// With the usual settings a song and its guide then stay below what a loudspeaker can play.
constexpr float MusicLevel = 0.8f;
// The guide is there to lean on, not to be listened to.
constexpr float GuideLevel = 0.5f;

// Either token ends the download: that of the song or that of the player. The arguments are taken
// by value because the coroutine outlives the call.
Task<std::string> Download(std::string url, CancelToken token, CancelToken playerLife) {
  const CancelSource life = CancelSource::Linked({token, playerLife});
  std::string bytes = co_await SongFiles::Current().LoadAsync({.Url = url}, life.Token());
  // A cancel may come just as the bytes arrive. Throwing here keeps the caller from filling in a
  // song that was already cleared.
  life.Token().ThrowIfCanceled();
  co_return bytes;
}

// Where somebody has to sign in to a network first, a page of theirs may have come in its place.
template <class F>
auto ReadOrForget(const std::string& url, F read) {
  try {
    return read();
  } catch (const std::runtime_error&) {
    SongFiles::Current().Forget({.Url = url});
    throw;
  }
}

}  // namespace

void JSKaraokePlayer::NameMembers(NamedMembers<JSKaraokePlayer>& members) {
  members.Add("contentInfo", &JSKaraokePlayer::contentInfo);
  members.Add("enableScore", &JSKaraokePlayer::enableScore);
  members.Add("ObjectStarted", &JSKaraokePlayer::ObjectStarted);
  members.Add("RexText", &JSKaraokePlayer::RexText);
  members.Add("sharePlayData", &JSKaraokePlayer::sharePlayData);
  members.Add("InitTelop", &JSKaraokePlayer::InitTelop);
  members.Add("InitGrader", &JSKaraokePlayer::InitGrader);
}

Task<bool> JSKaraokePlayer::StartPlayer(JSContentInfo content, bool withScore, int initialKey,
                                        int initialTempo, float initialGuideVolumeRate) {
  // Also cancels a load still under way, before the new song's data takes the place of the old.
  FinishPlayer();
  contentInfo = std::move(content);
  enableScore = withScore;
  SetKey(initialKey);
  SetTempo(initialTempo);
  SetGuideVolumeRate(initialGuideVolumeRate);

  _songLife = std::make_unique<CancelSource>();
  // Copied, as FinishPlayer takes _songLife away while this coroutine waits.
  const CancelToken life = _songLife->Token();
  const std::string telop = co_await InitTelop(life);
  if (enableScore) co_await InitGrader(telop, life);
  co_await LoadAccompaniment(life);
  if (KaraokePlayerListener) KaraokePlayerListener->OnStartKaraokePlayer(_sheet.Length);
  co_return true;
}

Task<std::string> JSKaraokePlayer::InitTelop(CancelToken token) {
  // There while the song loads: without it the song counts as finished.
  if (_telopObject) Destroy(_telopObject.Get());
  _telopObject = SceneObject::Create("Telop", Owner());
  std::string telop = co_await Download(contentInfo.TelopUrl, token, LifeToken());
  // The words' object can be destroyed during the download, and that counts as a cancel.
  if (!_telopObject) throw Canceled();
  _sheet = ReadOrForget(contentInfo.TelopUrl, [&] { return FromJson<SongSheet>(telop); });
  RexText = _telopObject->Add<JSRexText>();
  RexText->Show(_sheet, this);
  co_return telop;
}

Task<> JSKaraokePlayer::InitGrader(std::string telop, CancelToken token) {
  std::string example = co_await Download(contentInfo.ExampleUrl, token, LifeToken());
  _exampleData = std::move(example);
  _score.emplace(FromJson<SongSheet>(telop).Notes);
  // From here on SetMicInputPCMData has a use for samples; without _pitch it drops them.
  _pitch.emplace(AudioMixer::Rate);
}

Task<> JSKaraokePlayer::LoadAccompaniment(CancelToken token) {
  std::string music = co_await Download(contentInfo.MusicUrl, token, LifeToken());
  const auto clip = ReadOrForget(contentInfo.MusicUrl,
                                 [&] { return OpenAudio(std::move(music), "accompaniment"); });
  sharePlayData = clip;
  _song = std::make_shared<SongPlayer>(clip);
  // Key and tempo may have changed during the download, when there was no song to pass them to.
  _song->SetKey(_key);
  _song->SetTempo(_tempo);
  AudioSource& source = Owner()->GetOrAdd<AudioEmitter>()->Source();
  source.SetSpatialBlend(0);
  source.SetStream(_song);
  _guide = Platform::Current().Audio().CreateSource();
  _guide->SetStream(std::make_shared<SongPlayerGuide>(_song, _sheet));
  // ApplyVolumes takes _guide for granted once _song is set. So both are made without a co_await
  // between them, and the volumes follow last.
  ApplyVolumes();
}

// Before the accompaniment is loaded this does nothing, and the wish is not remembered.
void JSKaraokePlayer::Play() {
  if (!_song) return;
  _status = KARAOKE_PLAYER_STATUS::KPS_PLAYING;
  _isPaused = false;
  _song->Play();
}

// The status stays KPS_PLAYING. It is _isPaused that keeps OnEndOfUpdate from taking the silent
// song for a finished one.
void JSKaraokePlayer::Pause() {
  _isPaused = true;
  if (_song) _song->Pause();
}

void JSKaraokePlayer::FinishPlayer() {
  // The move empties _songLife before the cancel, so a call that comes back here meanwhile finds
  // nothing left to cancel.
  if (const auto loading = std::move(_songLife)) loading->Cancel();
  _status = KARAOKE_PLAYER_STATUS::KPS_STOP;
  if (_song) _song->Pause();
  if (AudioEmitter* emitter = _song && !IsDestroyed() ? Get<AudioEmitter>() : nullptr)
    emitter->Source().SetStream(nullptr);
  _song = nullptr;
  _guide = nullptr;
  if (_telopObject) Destroy(_telopObject.Get());
  _telopObject = nullptr;
  _exampleData.clear();
  _sheet = {};
  _pitch.reset();
  _score.reset();
  _heard.clear();
  _heardFrames = 0;
  _pitches.clear();
  _section = 0;
  _sectionScores.clear();
}

void JSKaraokePlayer::SetMicInputPCMData(std::span<const float> pcm) {
  if (_pitch && _status == KARAOKE_PLAYER_STATUS::KPS_PLAYING && !_isPaused)
    _heard.insert(_heard.end(), pcm.begin(), pcm.end());
}

void JSKaraokePlayer::SetKey(int key) {
  _key = key;
  if (_song) _song->SetKey(key);
}

void JSKaraokePlayer::SetTempo(int tempo) {
  _tempo = tempo;
  if (_song) _song->SetTempo(tempo);
}

void JSKaraokePlayer::SetGuideVolumeRate(float rate) {
  _guideVolumeRate = rate;
  ApplyVolumes();
}

void JSKaraokePlayer::SetBansoVolumeRate(float rate) {
  _bansoVolumeRate = rate;
  ApplyVolumes();
}

void JSKaraokePlayer::SetMute(bool mute) {
  _mute = mute;
  ApplyVolumes();
}

// With both rates at 1 the accompaniment plays at 0.8 and the guide at 0.5. Without a song the
// rates are just kept, and LoadAccompaniment applies them.
void JSKaraokePlayer::ApplyVolumes() {
  if (!_song) return;
  AudioSource& source = Get<AudioEmitter>()->Source();
  source.SetVolume(_bansoVolumeRate * MusicLevel);
  source.SetMute(_mute);
  _guide->SetVolume(_guideVolumeRate * GuideLevel);
  _guide->SetMute(_mute);
}

std::int64_t JSKaraokePlayer::DrawTime() const {
  return _song ? std::llround(_song->Time() * 1000) : 0;
}

// Hearing comes first, so that a section's score includes what was sung up to this frame. The
// status is asked again after the listener's calls, since FinishPlayer drops _score and _song.
void JSKaraokePlayer::OnEndOfUpdate() {
  if (_status != KARAOKE_PLAYER_STATUS::KPS_PLAYING) return;
  HearSinger();
  if (_song->IsPlaying() && KaraokePlayerListener)
    KaraokePlayerListener->OnCurrentTime(DrawTime());
  // A listener may have ended the song.
  if (_status == KARAOKE_PLAYER_STATUS::KPS_PLAYING) TellPitches();
  if (_status == KARAOKE_PLAYER_STATUS::KPS_PLAYING) EndSection();
  if (_song && !_song->IsPlaying() && !_isPaused) EndSong();
}

void JSKaraokePlayer::HearSinger() {
  if (_heard.empty()) return;
  const std::span<const float> pitches = _pitch->Hear(_heard);
  _heardFrames += static_cast<std::int64_t>(_heard.size());
  _heard.clear();
  // The last one was sung just before now.
  const double step = 1000.0 / SingerPitch::PerSecond;
  // If the step were 10 ms, three pitches would lie 40, 30 and 20 ms back.
  for (std::size_t i = 0; i < pitches.size(); ++i) {
    const double ago = PitchLate + step * static_cast<double>(pitches.size() - 1 - i);
    // The lateness is in real time and the score counts in song time: at a speed of 1.5, 20 ms
    // back is 30 ms of the song.
    const std::int64_t at = DrawTime() - std::llround(ago * _song->Speed());
    _score->Hear(static_cast<std::int32_t>(at), pitches[i], _key);
    _pitches.push_back({at, pitches[i]});
  }
}

// A pitch sung at 5000 with a delay of 150 is told from 5050 on. Those due leave the queue even
// without a listener, so it does not grow.
void JSKaraokePlayer::TellPitches() {
  if (!_score) return;
  std::vector<float> due;
  // The singer sees each one below the note for which it was meant.
  const std::int64_t delay = _score->Delay();
  while (!_pitches.empty() &&
         _pitches.front().At - delay + JSKaraokePlayerListener::PitchDelay <= DrawTime()) {
    due.push_back(_pitches.front().Hertz);
    _pitches.pop_front();
  }
  if (due.empty() || !KaraokePlayerListener) return;
  KaraokePlayerListener->OnMicInputFreq(_heardFrames, due);
  // The listener may have ended the song in the call before.
  if (_score) KaraokePlayerListener->OnRealTimeScore(_score->Points());
}

void JSKaraokePlayer::EndSection() {
  if (!_score || _section + 1 >= _sheet.Sections.size()) return;
  // A section ends where the next begins: with starts at 0, 30000 and 60000, scores are noted at
  // 30000 and 60000.
  if (DrawTime() < _sheet.Sections[_section + 1].At) return;
  ++_section;
  _sectionScores.push_back(_score->Points());
}

void JSKaraokePlayer::EndSong() {
  _status = KARAOKE_PLAYER_STATUS::KPS_STOP;
  if (_score) _score->Hear(_sheet.Length, 0, _key);
  const float points = _score ? _score->Points() : 0;
  // A copy, because the listener gets a view of it and may call FinishPlayer, which clears the
  // member.
  const std::vector<float> sections = _sectionScores;
  if (KaraokePlayerListener)
    KaraokePlayerListener->OnFinishKaraokePlayer(points, sections, _score && _score->HasSung());
}

void JSKaraokePlayer::OnDestroyed() {
  // Cleared first, so that nothing the cancel sets off can still reach the listener.
  KaraokePlayerListener = nullptr;
  FinishPlayer();
}

}  // namespace Zorvan
