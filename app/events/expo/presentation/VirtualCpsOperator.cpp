/*
 * Plays scripts by walking a list of nodes and giving each action to the executor registered for
 * its type. The constructor makes the executors and hands each this operator, the master data and
 * the view. Scripts can be appended before or during ExecuteAsync, and they run after the nodes
 * already in the list.
 */
#include "app/events/expo/presentation/VirtualCpsOperator.h"

#include <stdexcept>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/util/ReflectionUtils.h"
#include "app/events/expo/presentation/CpsNodeExecutors.h"
#include "app/events/expo/presentation/SitDownCpsNodeActionExecutor.h"
#include "engine/core/Wait.h"

namespace Zorvan {

VirtualCpsOperator::VirtualCpsOperator(VirtualCpsView& virtualCpsView,
                                       std::shared_ptr<const MasterCps> masterCps)
    : _masterCps(std::move(masterCps)) {
  // An executor class has to be listed here to be used. They are stored by TargetType, so of two
  // with the same type the later one would replace the earlier.
  for (auto& executor : ReflectionUtils::GetDerivedInstances<
           CpsNodeActionExecutor, MessageCpsNodeActionExecutor, HideMessageCpsNodeExecutor,
           VideoCpsNodeActionExecutor, WaitForVideoFinishActionExecutor, ImageCpsNodeActionExecutor,
           HideImageCpsNodeExecutor, SelectionListCpsNodeActionExecutor,
           SelectionCarouselCpsNodeExecutor, FeedCpsNodeExecutor, RecordAnswerCpsNodeExecutor,
           ApplyResultCpsNodeExecutor, ShowAggregateResultCpsNodeExecutor,
           SitDownCpsNodeActionExecutor, CameraFocusCpsNodeActionExecutor, FinishCpsNodeExecutor,
           ShowUICpsNodeExecutor, HideUICpsNodeExecutor>()) {
    // Passed as a plain reference. _masterCps is declared before _executors and so is destroyed
    // after them.
    executor->Initialize(*this, *_masterCps, virtualCpsView);
    _executors[executor->TargetType()] = std::move(executor);
  }
}

void VirtualCpsOperator::AppendScript(const CpsScript& script) {
  // Copies the nodes, which may move the whole list to new memory even while one of its nodes is
  // being run.
  _nodes.insert(_nodes.end(), script.Nodes.begin(), script.Nodes.end());
}

Task<> VirtualCpsOperator::AppendScriptAsync(std::string key, CancelToken token) {
  const auto script = co_await assets().LoadAssetAsync<CpsScript>(key, token);
  if (!script) throw std::runtime_error(key + " is no script");
  assets().ReleaseAsset(key);
  AppendScript(*script);
  // One that leads back to itself must not stop the app.
  co_await NextFrame(token);
}

Task<> VirtualCpsOperator::ExecuteAsync(CancelToken token) {
  // Goes by index and reads the size anew each round. If the last of 3 nodes appends 2 more, the
  // size becomes 5 and the loop goes on to index 3.
  for (std::size_t next = 0; next < _nodes.size(); ++next) {
    co_await ProcessNodeAsync(_nodes[next], token);
  }
}

// Takes the node by value, since an action may append to _nodes and a reference into it would then
// dangle.
Task<> VirtualCpsOperator::ProcessNodeAsync(CpsNode node, CancelToken token) {
  for (const CpsNodeAction& action : node.NodeActions) {
    token.ThrowIfCanceled();
    const auto executor = _executors.find(action.Type);
    // An action whose type has no executor is skipped, and the node goes on with the next one.
    if (executor != _executors.end()) co_await executor->second->ExecuteAsync(action, token);
  }
}

}  // namespace Zorvan
