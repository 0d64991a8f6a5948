#pragma once

#include <optional>

#include "app/karaoke/catalogue/KaraokeRankingListView.h"
#include "app/karaoke/sing/KaraokeResultData.h"
#include "app/karaoke/singview/KaraokeScoreView.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterKaraokeSong;

// After a song: its score, which counts up, and the singer's place among the others.
class KaraokeResultView : public Component {
 public:
  void Init();
  void SetResultInfo(const MasterKaraokeSong* song, bool isSingerFirst = false);
  void SetActivateShareButton(bool isActive) { _isActiveSnsShareButton = isActive; }
  // Ends when the score has arrived. While nobody sees the view its ranking waits.
  Task<> ShowAsync(float score, KaraokeResultData result, bool isActive);
  void UpdateRankingView(const KaraokeResultData& result);

 protected:
  void OnEnabled() override;

 private:
  void ShowOwnPlace();
  bool HasFirstPlace() const;
  Task<> ShareAsync();

  float _currentScore = 0;
  std::optional<float> _previousHighScore;
  const MasterKaraokeSong* _currentKaraokeSong = nullptr;
  bool _isActiveSnsShareButton = false;
  bool _enableRating = false;
  std::optional<KaraokeResultData> _lastResult;
  std::optional<KaraokeResultRankingAroundData> _topRankData;

  ELEMENT(Text, _songInfoText);
  ELEMENT(KaraokeScoreView, _karaokeScoreView);
  ELEMENT(SceneObject, _highScoreMessageParent);
  ELEMENT(Text, _highScoreText);
  ELEMENT(SceneObject, _noScoreView);
  ELEMENT(Text, _noScoreText);
  ELEMENT(SceneObject, _rankingPanel);
  ELEMENT(KaraokeRankingListView, _rankingListView);
  ELEMENT(Button, _shareButton);
};

}  // namespace Zorvan
