#pragma once

#include "app/api/ops/halloween2023/Halloween2023Records.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/core/Task.h"

namespace Zorvan {

// What a round came to: its rank, the title that all rounds together earn, and the reward.
class Halloween2023StageResultView : public SceneViewBase {
 public:
  struct Params {
    std::string GameSessionId;
    Halloween2023GameEndResponse ResultApiResponse;
    std::int32_t EventPoint = 0;
  };

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);
};

class Halloween2023LandscapeStageResultView : public Halloween2023StageResultView {};

}  // namespace Zorvan
