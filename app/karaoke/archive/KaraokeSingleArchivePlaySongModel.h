/*
 * Fills in the steps that the base leaves open for a room without other members: every decision is
 * taken here, from the local audio.
 */
#pragma once

#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"

namespace Zorvan {

// Recorded performances in the room for one.
class KaraokeSingleArchivePlaySongModel : public KaraokeArchivePlaySongModelBase {
 public:
  // The audio itself is the only measure, as no clock could say otherwise.
  bool IsPlaying() const override { return IsAudioPlaying(); }
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;

 protected:
  void OnTurn(const ReservationInfo& reservation) override;
  Task<std::optional<KaraokeArchiveViewResponse>> FetchArchiveResponseAsync(
      std::string archiveRecordId, CancelToken token) override;
  void OnPlayed() override;
  Task<> HandleFailAsync(ReservationInfo reservation, CancelToken token) override;
};

}  // namespace Zorvan
