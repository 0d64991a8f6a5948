/*
 * Changes the rows of a chat and moves the view to the newest line a moment after a row is added.
 */
#include "app/npc/talk/ChatScroll.h"

#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double ScrollDelay = 0.2;

}  // namespace

void ChatScroll::Add(AIChatScrollData row) {
  if (row.Chat.Role == ChatRole::Assistant) row.Icon = Icon;
  Change([&](auto& rows) { rows.push_back(std::move(row)); });
  // Restart drops a scroll that still waits, so rows added within 0.2 seconds of each other cause
  // one scroll.
  ScrollToEndAsync(Restart(_scrollCts, {LifeToken()})).Forget();
}

void ChatScroll::RemoveTemporaryChat() {
  Change([](auto& rows) { std::erase_if(rows, &AIChatScrollData::IsTemporaryChat); });
}

void ChatScroll::HideLastTalkLabel() {
  Change([](auto& rows) {
    for (AIChatScrollData& row : rows) row.IsLastTalk = false;
  });
}

Task<> ChatScroll::ScrollToEndAsync(CancelToken token) {
  co_await Delay(ScrollDelay, token);
  ScrollTo(static_cast<int>(Rows().size()) - 1);
}

}  // namespace Zorvan
