#pragma once

#include <memory>
#include <set>

#include "app/npc/actions/NPCInteractAction.h"

namespace Zorvan {

// A fortune slip: what there is, the draw, and its outcome for everybody to see. Param1 is the
// lottery.
class NPCRandomLotteryAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::RandomLottery}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;

 private:
  using Context = std::shared_ptr<NPCBrainContext>;

  // Goes on beside the script. What a slip says is told only the first time.
  static Task<> TryBeginRandomLotteryAsync(Context context, std::int32_t lotteryId,
                                           std::set<std::int32_t> knownResults, CancelToken token);
  static Task<> PlayLotteryAnimationAsync(const MasterNpcOmikuji& lottery);
  static Task<> PlayLotteryResultAnimationAsync(Context context, const MasterNpcOmikujiRate& result,
                                                CancelToken token);
};

}  // namespace Zorvan
