#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterKaraokeSong;

// The words of a song, to read.
class KaraokeSongLyricView : public Component {
 public:
  // Ends when they show.
  Task<> LoadLyricsAsync(const MasterKaraokeSong& karaokeSong);

 private:
  ELEMENT(ScrollView, _scroll);
  ELEMENT(Text, _messageText);
  CancelSource _latest;
};

}  // namespace Zorvan
