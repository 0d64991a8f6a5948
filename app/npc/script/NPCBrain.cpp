#include "app/npc/script/NPCBrain.h"

#include <set>

#include "app/npc/script/NPCActionDict.h"
#include "app/npc/script/NPCBrainContext.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Many rows are done at once: a script that goes in a circle gives every frame back.
class RowsOfFrame {
 public:
  bool Add(const MasterNpcAi& row) {
    const std::int64_t frame = App::Current().Time().FrameNumber();
    if (std::exchange(_frame, frame) != frame) _rows.clear();
    return _rows.insert(&row).second;
  }

 private:
  std::int64_t _frame = -1;
  std::set<const MasterNpcAi*> _rows;
};

}  // namespace

Task<> NPCBrain::BeginAsync(std::shared_ptr<NPCBrainContext> context, CancelToken token) {
  // However the script ends, nobody else may stay deaf for it.
  const AtEnd letGo([context] { context->LetGo(); });
  RowsOfFrame done;
  while (!context->IsFinished() && !token.IsCanceled()) {
    const MasterNpcAi& row = context->CurrentActionData();
    if (row.ActionId == NPCActionType::Stop) co_return context->Stop();
    NPCAction* action = NPCActionDict::TryGetNPCAction(row.ActionId);
    if (!action) co_return;
    if (!done.Add(row)) {
      co_await NextFrame(token);
      done.Add(row);
    }
    if (!co_await WithoutCancel(action->ExecuteAsync(*context, row, token))) context->Restart();
    context->Next();
  }
}

}  // namespace Zorvan
