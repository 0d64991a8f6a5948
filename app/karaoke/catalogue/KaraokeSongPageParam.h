#pragma once

#include <functional>

#include "app/karaoke/roomview/KaraokeSubViewBase.h"

namespace Zorvan {

struct MasterKaraokeSong;

// Opens a page at a song.
struct KaraokeSongPageParam : KaraokeSubViewParamBase {
  KaraokeSongPageParam(const MasterKaraokeSong& song, std::function<void()> backKeyAction = nullptr)
      : KaraokeSong(&song), BackKeyAction(std::move(backKeyAction)) {}

  const MasterKaraokeSong* KaraokeSong;
  // In place of the way back.
  std::function<void()> BackKeyAction;
};

}  // namespace Zorvan
