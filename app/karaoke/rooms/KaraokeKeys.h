#pragma once

namespace Zorvan {

// The templates of what the members of a karaoke room share. The relay knows them too: it sees to
// it that nobody sings, or ends a song, out of turn.
struct KaraokeKeys {
  static constexpr const char* Reservations = "KaraokeReservations";
  static constexpr const char* ReconnectTime = "KaraokeReconnectTime";
  static constexpr const char* LyricTime = "KaraokeLyricTime";
  static constexpr const char* ArchiveTime = "KaraokeArchiveTime";

  // A turn in which nothing has been performed for so long may be ended by the master.
  static constexpr double SilentTurnSeconds = 15;
  // An honest one gives the singer so long: a song may load slowly. While it does and nobody else
  // waits, the time stands still.
  static constexpr double LongestSilence = 60;
  // However much is performed in it, for nobody may keep the stage: no song takes that long.
  static constexpr double LongestTurn = 15 * 60;
};

}  // namespace Zorvan
