/*
 * Turns the actions of a script into calls on the view, the operator, the network client or the
 * global UI. Parameters are read by position, and one that can't be read or looked up leads to a
 * default or to no effect. Branching goes through the operator: a choice, a feed or a result
 * appends another script to it. The answers are kept on the operator as well, so a script has to
 * record them before it applies the result.
 */
#include "app/events/expo/presentation/CpsNodeExecutors.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/expo/VirtualCpsRecords.h"
#include "app/events/expo/presentation/VirtualCpsOperator.h"
#include "app/events/expo/presentation/VirtualCpsView.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/interactables/StandUp.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

// Index of the first choice id in a carousel action: in "title; text; 4; 9" the ids stand at 2 and
// 3.
constexpr std::size_t TitleAndDescription = 2;

// Those that the master has, in the action's order.
template <class T, class F>
std::vector<T> EntriesOf(const CpsNodeAction& action, std::size_t from, F find) {
  // Ids that aren't numbers or that the master lacks are skipped, so one bad id costs one choice
  // and not the whole list. From "3", "x", "7" and a master that has 3 and 7, two entries come
  // out, in that order. An id given twice is entered twice.
  std::vector<T> entries;
  for (std::size_t i = from; i < action.Params.size(); ++i) {
    const std::optional<std::int32_t> id = action.Number(i);
    if (const T* entry = id ? find(*id) : nullptr) entries.push_back(*entry);
  }
  return entries;
}

// An enumeration may be named with its namespace, and with its library after a comma.
bool NamesAnswer(std::string_view text, const EnumInfo& info) {
  // Without a comma, find gives npos and the whole text stays; without a dot, npos plus one wraps
  // to 0 and does the same. So "A.B.Name, Lib" is cut to "A.B.Name" and then to "Name", and a bare
  // "Name" passes unchanged.
  text = text.substr(0, text.find(','));
  return text.substr(text.rfind('.') + 1) == info.Name;
}

}  // namespace

Task<> MessageCpsNodeActionExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                  CancelToken token) {
  const CpsNpc* npc = Master().TryGetNpc(nodeAction.Param(0));
  // An unknown speaker drops the message, and there is nothing to wait for.
  if (!npc) co_return;
  co_await View().DisplayMessageAsync({.AvatarAssetPath = npc->AvatarAssetId,
                                       .AvatarKey = npc->Name,
                                       .MessageKey = nodeAction.Param(1),
                                       .VoiceKey = nodeAction.Param(2),
                                       .Speaker = View().FindTarget(npc->TargetTag),
                                       .WaitForInteract = nodeAction.Flag(3).value_or(true)},
                                      token);
}

Task<> HideMessageCpsNodeExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken token) {
  // Not a coroutine: the view's own task is handed on, so its end is the end of this action.
  return View().HideMessageAsync(token);
}

Task<> VideoCpsNodeActionExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                CancelToken token) {
  return View().PlayVideoAsync(nodeAction.Param(0), token);
}

Task<> WaitForVideoFinishActionExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken token) {
  return View().WaitForVideoFinishAsync(token);
}

Task<> ImageCpsNodeActionExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                CancelToken token) {
  return View().DisplayImageAsync(nodeAction.Param(0), token);
}

Task<> HideImageCpsNodeExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken token) {
  return View().HideImageAsync(token);
}

Task<> SelectionListCpsNodeActionExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                        CancelToken token) {
  const auto entries = EntriesOf<CpsSelectionListItem>(
      nodeAction, 0, [this](std::int32_t id) { return Master().TryGetSelectionListItem(id); });
  // An empty list would leave the user nothing to choose, so the action ends without showing it.
  if (entries.empty()) co_return;
  // Held by value, as the script id is still needed once the selection is over.
  const CpsSelectionListItem chosen = co_await View().DisplaySelectionAsync(entries, token);
  co_await CpsOperator().AppendScriptAsync(chosen.JumpScriptId, token);
}

Task<> SelectionCarouselCpsNodeExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                      CancelToken token) {
  const auto entries = EntriesOf<CpsSelectionCarouselItem>(
      nodeAction, TitleAndDescription,
      [this](std::int32_t id) { return Master().TryGetCarouselListItem(id); });
  if (entries.empty()) co_return;
  const CpsSelectionCarouselItem chosen = co_await View().DisplaySelectionAsync(
      nodeAction.Param(0), nodeAction.Param(1), entries, token);
  co_await CpsOperator().AppendScriptAsync(chosen.JumpScriptId, token);
}

Task<> FeedCpsNodeExecutor::ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) {
  return CpsOperator().AppendScriptAsync(nodeAction.Param(0), token);
}

Task<> RecordAnswerCpsNodeExecutor::ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken) {
  using Question1 = EnumZivazExpoVirtualCpsQuestion1Choice;
  using Question2 = EnumZivazExpoVirtualCpsQuestion2Choice;
  VirtualCpsOperator& answers = CpsOperator();
  // Each question has its own answer on the operator, and a name that fits neither changes
  // nothing. An answer that can't be read keeps the one from before, which is written back.
  if (NamesAnswer(nodeAction.Param(0), InfoOf(Question1()))) {
    answers.Question1Choice = nodeAction.Member<Question1>(1).value_or(answers.Question1Choice);
  } else if (NamesAnswer(nodeAction.Param(0), InfoOf(Question2()))) {
    answers.Question2Choice = nodeAction.Member<Question2>(1).value_or(answers.Question2Choice);
  }
  co_return;
}

Task<> ApplyResultCpsNodeExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken token) {
  // Sends both answers as they stand now, whether or not the script has recorded them.
  const auto reply = co_await NetworkClientExpo::Current().RequestVirtualCpsResult(
      CpsOperator().Question1Choice, CpsOperator().Question2Choice, token);
  // The reply may name no future, and the master may have no result for it; either way no script
  // is appended.
  const CpsResult* result = reply.Future ? Master().TryGetResult(*reply.Future) : nullptr;
  if (result) co_await CpsOperator().AppendScriptAsync(result->JumpScriptId, token);
}

Task<> ShowAggregateResultCpsNodeExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                        CancelToken token) {
  const auto mode = nodeAction.Member<CpsShowAggregateResultMode>(0);
  // Checked before the request, so that an unreadable mode costs no call to the network.
  if (!mode) co_return;
  const auto reply = co_await NetworkClientExpo::Current().RequestVirtualCpsShowAggregate(token);
  if (!reply.Aggregate) co_return;
  // A reference into the reply, which lives in this coroutine until it ends, so it holds through
  // the waits below.
  const VirtualCpsFutureAggregate& all = *reply.Aggregate;
  using enum CpsShowAggregateResultMode;
  // At most one of the three applies. A number outside them, such as 7, is cast as it stands and
  // shows nothing.
  if (*mode == Both)
    co_await View().ShowAggregateResultAsync(all.Both->Recent, all.Both->Total, token);
  if (*mode == Virtual)
    co_await View().ShowAggregateResultAsync(all.Virtual->Recent, all.Virtual->Total, token);
  if (*mode == Real)
    co_await View().ShowAggregateResultAsync(all.Real->Recent, all.Real->Total, token);
}

Task<> CameraFocusCpsNodeActionExecutor::ExecuteAsync(const CpsNodeAction& nodeAction,
                                                      CancelToken token) {
  // A missing or unreadable flag counts as true, so only a clear "false" lets the script run on.
  return View().FocusCameraAsync(nodeAction.Param(0), nodeAction.Flag(1).value_or(true), token);
}

Task<> FinishCpsNodeExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken token) {
  // Called at once and not when the task is awaited, since this function is no coroutine; the
  // camera is let go after it.
  StandUp();
  return View().DeactivateCameraFocus(token);
}

Task<> ShowUICpsNodeExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken) {
  // Nothing is awaited here; co_return makes this a coroutine, so that it can give back a Task.
  GlobalUIManager::Current().SetViewVisible(true);
  co_return;
}

Task<> HideUICpsNodeExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken) {
  GlobalUIManager::Current().SetViewVisible(false);
  co_return;
}

}  // namespace Zorvan
