#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// Whose turn it is in a karaoke room, and who may change that: guests put songs into the queue for
// themselves and end their own. The master starts the next one, and ends one whose singer is gone or
// does nothing.
class KaraokeRoomRules {
 public:
  using Slots = std::vector<std::string>;
  struct Member {
    std::string UserId, CharacterId;
    bool IsMaster = false;
  };

  // Whether it is a clock that somebody performs by.
  static bool IsPerformance(std::string_view templateKey, const Slots& slots);

  // The slots of the room's queue, who has a body there, by character, and whether nothing has been
  // performed for long in the present turn, or it takes too long.
  KaraokeRoomRules(const Slots& queue, std::function<bool(std::string_view)> isHere,
                   bool isSilent = false);

  // 0: none.
  std::int32_t PlayingSong() const;

  // A song is to begin, or the turn of one who is gone to end.
  bool NeedsMaster() const;
  // Somebody else is here whose song comes after the one that plays.
  bool IsTurnAwaited() const;
  // Who could write nothing into it as it stands would only keep it from the others.
  bool MayHold(const Member& member, std::string_view templateKey, const Slots& slots) const;
  bool MayWrite(const Member& member, std::string_view templateKey, const Slots& before,
                const Slots& after) const;
  // To the others. They hear it before the state that it speaks of.
  bool MayCall(const Member& member, std::string_view templateKey) const;

 private:
  struct Song {
    std::string Singer, Reserver, Recording;
    std::int32_t Id = 0, SongId = 0, Settings = 0;
    bool operator==(const Song&) const = default;
  };
  using Queue = std::vector<Song>;

  static Queue ReadQueue(const Slots& slots);
  static bool IsPlaying(const Song& song);
  // A song that begins differs only in that.
  static bool IsSameSong(Song before, const Song& after, bool mayBegin);
  bool MayChangeQueue(const Member& member, const Queue& after) const;
  bool MayAdd(const Member& member, const Song& song) const;
  bool MayEnd(const Member& member, const Song& song) const;
  bool MayRunClock(const Member& member, const Slots& before, const Slots& after) const;
  // The room hears the performer everywhere, and who listens takes the song that the clock names.
  // So one that stands names neither.
  static bool NamesNothing(const Slots& before, const Slots& after);
  // The one that plays, or else the next whose singer is there.
  const Song* Turn() const;
  bool IsTurnOf(const Member& member) const;
  bool IsAbandoned(const Song& song) const;
  bool IsTurnAbandoned() const;
  bool MayStopClock(const Member& member) const;

  const Queue _queue;
  const std::function<bool(std::string_view)> _isHere;
  const bool _isSilent;
};

}  // namespace Zorvan
