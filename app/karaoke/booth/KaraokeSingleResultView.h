#pragma once

#include "app/karaoke/singview/KaraokeResultView.h"

namespace Zorvan {

// How a recording was sung, before one hears it.
class KaraokeSingleResultView : public Component {
 public:
  std::function<void()> OnClickNext;

  void Init();
  // Ends when the score has arrived.
  Task<> ShowAsync(const MasterKaraokeSong* karaokeSong, float score, KaraokeResultData result);

 private:
  Ref<KaraokeResultView> _resultView;

  ELEMENT(SceneObject, _resultRoot);
  ELEMENT(Button, _nextButton);
};

}  // namespace Zorvan
