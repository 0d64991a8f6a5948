/*
 * Speaks the announcements of a hall before and after a show, at times taken from the server
 * clock. SetUpAnnounce has to run first, as it finds the row, makes the source and loads both
 * clips that EndAnnounceAsync relies on. Both go through AnnounceAsync, which silences whatever
 * was speaking or waiting to speak.
 */
#include "app/live/hall/LiveAnnouncer.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterLiveAnnounceController.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// A missing id and a failed load both give null, which AnnounceAsync takes as nothing to say.
Task<std::shared_ptr<AudioClip>> LoadClipAsync(std::string assetId, CancelToken token) {
  if (assetId.empty()) co_return nullptr;
  co_return co_await OrNone(
      MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AudioClip>(assetId, token), token);
}

}  // namespace

Task<> LiveAnnouncer::SetUpAnnounce(const MasterLive& live, DateTime showStartsAt) {
  _row = MasterDataManager::Current().LiveAnnounce->GetRecordById(live.LiveAnnounceId);
  if (!_row) co_return;
  // Copied before the first co_await, as the show is only a reference and may be gone after it.
  const DateTime opensAt = live.OpensAt;
  _source = Platform::Current().Audio().CreateSource();
  _source->SetGroup(SoundLevels::Current()[SoundKind::Shows]);
  _source->SetVolume(VolumeAdjustmentRate);
  _after = co_await LoadClipAsync(_row->AfterAnnounceAssetId, LifeToken());
  _before = co_await LoadClipAsync(_row->BeforeAnnounceAssetId, LifeToken());
  // Checked after the loads: if they outlast the start, the opening call is dropped, but the
  // closing clip is ready.
  if (ServerDateTime::Now() >= showStartsAt) co_return;
  co_await AnnounceAsync({.Clip = _before,
                          .StartsAt = opensAt.AddSeconds(_row->BeforeAnnounceDelayedPlayback),
                          .Repeats = _row->BeforeAnnounceRepeatPlayback,
                          .IntervalSeconds = 1.0 * _row->BeforeAnnounceRepeatPlaybackInterval});
}

Task<> LiveAnnouncer::EndAnnounceAsync() {
  if (!_row) co_return;
  const DateTime now = ServerDateTime::Now();
  co_await AnnounceAsync({.Clip = _after,
                          .StartsAt = now.AddSeconds(_row->AfterAnnounceDelayedPlayback),
                          .Repeats = _row->AfterAnnounceRepeatPlayback,
                          .IntervalSeconds = 1.0 * _row->AfterAnnounceRepeatPlaybackInterval});
}

Task<> LiveAnnouncer::AnnounceAsync(Announcement announcement) {
  BeSilent();
  if (!announcement.Clip) co_return;
  // Taken after BeSilent, which cancels the former token and sets up this one. A start already
  // past is spoken at once.
  const CancelToken token = _speaking.Token();
  co_await WaitUntil([=] { return ServerDateTime::Now() > announcement.StartsAt; }, token);
  _source->SetClip(announcement.Clip);
  do {
    _source->Play();
    // A clip of 8 seconds with an interval of 20 starts every 28. A repeat ends only through the
    // token.
    co_await Delay(announcement.Clip->Seconds() + announcement.IntervalSeconds, token);
  } while (announcement.Repeats);
}

void LiveAnnouncer::BeSilent() {
  Restart(_speaking, {LifeToken()});
  if (_source) _source->Stop();
}

// False while an announcement waits for its start or pauses between repeats.
bool LiveAnnouncer::IsSpeaking() const {
  return _source && _source->IsPlaying();
}

}  // namespace Zorvan
