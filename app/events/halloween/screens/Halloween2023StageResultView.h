#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "app/api/ops/halloween2023/Halloween2023Records.h"
#include "app/core/input/PlayerHold.h"
#include "app/events/halloween/screens/Halloween2023RankEmblem.h"
#include "app/ui/views/SceneViewBase.h"
#include "app/ui/views/ViewClass.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What a round came to: its rank, the title that all rounds together earn, and the reward. Whoever
// shares the title gets another one, once.
class Halloween2023StageResultView : public SceneViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    std::string GameSessionId;
    Halloween2023GameEndResponse ResultApiResponse;
    std::int32_t EventPoint = 0;
  };

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnEachFrame() override;
  void OnAppFocused(bool focused) override;

 private:
  // What has become of sharing the title. The city may answer when the screen has gone.
  struct Share {
    bool IsDone = false;
    bool IsRewardFetched = false;
    // Of all rounds, with the reward; none before that.
    ObservableValue<std::optional<std::int32_t>> PointsAfter;
  };

  std::int32_t TotalPoints() const;
  void ShowPoints();
  Task<> ShowRankAsync();
  void ButtonState(bool isInteractable);

  Task<> ShareAsync();
  Task<> ClaimAfterReturnAsync();
  Task<> GetShareRewardAsync();
  bool IsRewardWaiting() const;
  Task<> OnRetryButtonAsync();
  Task<> OnExitButtonAsync();

  Params _params;
  const std::shared_ptr<Share> _share = std::make_shared<Share>();
  bool _isTouched = false;
  // The street goes on behind the screen.
  const PlayerHold _standing = PlayerHold::Take();
  Task<> _sharing;

  ELEMENT(Halloween2023RankEmblem, _rankEmblem);
  ELEMENT(Text, _headingText);
  ELEMENT(Text, _getEventPointLabel);
  ELEMENT(Text, _getEventPoint);
  ELEMENT(Text, _totalEventPointLabel);
  ELEMENT(Text, _totalEventPoint);
  ELEMENT(Text, _title);
  ELEMENT(Image, _titleImage);
  ELEMENT(Button, _snsButton);
  ELEMENT(Button, _rankListButton);
  ELEMENT(Button, _exitButton);
  ELEMENT(Button, _retryButton);
};

}  // namespace Zorvan
