#pragma once

#include <memory>
#include <string>

namespace Zorvan {

class AudioClip;
struct MasterKaraokeSong;

// A take: what was sung, and what it was sung to.
struct KaraokeArchivedParam {
  // The voice has one channel.
  std::shared_ptr<AudioClip> Mic, Bgm;
  // What the guide melody has kept of it.
  std::string NoteTimingsJson;
  // By which the city knows it.
  std::string SingingRecordId;
  const MasterKaraokeSong* Song = nullptr;

  bool operator==(const KaraokeArchivedParam&) const = default;
};

}  // namespace Zorvan
