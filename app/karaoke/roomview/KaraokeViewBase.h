#pragma once

#include "app/karaoke/roomview/KaraokeContentViewType.h"
#include "engine/assets/Element.h"

namespace Zorvan {

struct KaraokeRoomParts;
struct MasterKaraokeSong;

// Base of what the side panel of a karaoke room shows. Its feature says in which rooms:
//   KaraokeRoomContents::Add<KaraokeSongView>(KaraokeRoomKind::Shared);
// Its template fills the panel.
class KaraokeViewBase : public Component {
 public:
  virtual KaraokeContentViewType ContentViewType() const = 0;
  // Once, before the first showing. The view's object is inactive.
  virtual void Init(const KaraokeRoomParts& room) {}
  virtual void OnShow() = 0;
  virtual void OnHide() = 0;
  // True when the back key did something within the view; else the panel goes.
  virtual bool GoBackWithin() { return false; }

  // --- For the view of the song that is sung.

  // The tab with the words, and the one with the queue.
  virtual void ShowLyrics() {}
  virtual void ShowReservations() {}

  // --- For the view in which songs are chosen.

  // The next showing begins at this song; `onBack` is what its way back does.
  virtual void BeginAtSong(const MasterKaraokeSong& song, std::function<void()> onBack) {}
};

}  // namespace Zorvan
