#pragma once

#include <memory>
#include <optional>

#include "app/masterdata/tables/LiveTables.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class AudioSource;

// The voice of the hall, before a show and after it. It says one thing at a time; without a row it
// says nothing.
class LiveAnnouncer : public Component {
 public:
  static constexpr float VolumeAdjustmentRate = 0.5f;

  // Those who come before the show hear that it is about to begin.
  Task<> SetUpAnnounce(const MasterLive& live, DateTime showStartsAt);
  Task<> EndAnnounceAsync();
  // Also for what it was about to say.
  void BeSilent();
  bool IsSpeaking() const;

 private:
  struct Announcement {
    std::shared_ptr<AudioClip> Clip;
    DateTime StartsAt;
    bool Repeats = false;
    // From the end to the next beginning.
    double IntervalSeconds = 0;
  };

  Task<> AnnounceAsync(Announcement announcement);

  const MasterLiveAnnounce* _row = nullptr;
  std::shared_ptr<AudioClip> _before, _after;
  std::shared_ptr<AudioSource> _source;
  CancelSource _speaking;
};

}  // namespace Zorvan
