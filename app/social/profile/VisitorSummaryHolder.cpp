/*
 * Waits for the avatar's character id, asks VisitorSummaryProvider about that one id and publishes
 * the summary.
 */
#include "app/social/profile/VisitorSummaryHolder.h"

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/social/profile/VisitorSummaryProvider.h"

namespace Zorvan {

Task<> VisitorSummaryHolder::LoadAsync() {
  // The id may still be empty when loading starts, so this takes the first one that is not.
  const std::string id = co_await Get<NetworkAvatarModel>()->characterIdObservable().First(
      [](const std::string& value) { return !value.empty(); }, LifeToken());
  const auto summaries =
      co_await VisitorSummaryProvider::RequestUserInteractionGetVisitorSummariesAsync({id},
                                                                                      LifeToken());
  if (!summaries) co_return;
  for (const LiverListenerSummary& summary : *summaries) {
    // Matched by id, so an answer about somebody else leaves the value as it was.
    if (summary.CharacterId == id) co_return _summary.Set(summary);
  }
}

}  // namespace Zorvan
