/*
 * Waits until a karaoke room's area opens or closes. Each wait picks its hours once, when it is
 * called, and then watches those alone. Where the area has no room or no fitting hours, FirstHours
 * throws Canceled, so the caller sees the same end as with a canceled token.
 */
#include "app/karaoke/house/KaraokeRoomGateAwaiter.h"

#include <algorithm>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Without such hours there is nothing to wait for.
Course FirstHours(const MasterArea& area, bool (*fits)(const Course& course)) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterKaraokeRoom* room = master.KaraokeRoom->TryGetRecordByAreaId(area.Id);
  if (!room) throw Canceled();
  const Agenda agenda =
      master.KaraokeRoomOpenSpan->GetAgendaByGroupId(room->KaraokeOpenSpanGroupId);
  const auto found = std::ranges::find_if(agenda.Courses, fits);
  if (found == agenda.Courses.end()) throw Canceled();
  return *found;
}

}  // namespace

Task<> KaraokeRoomGateAwaiter::WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) {
  // Hours that are running are passed over. With 10 to 12 and 14 to 16, listed in that order, a
  // call at 11 waits for 14.
  const Course next = FirstHours(*masterArea, [](const Course& course) {
    return !course.IsHolding() && !course.IsFinished();
  });
  co_await WaitUntil([next] { return next.IsHolding(); }, token);
}

Task<> KaraokeRoomGateAwaiter::WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) {
  // With the same hours a call at 11 waits for 12, while a call at 13 finds none running and is
  // canceled.
  const Course now =
      FirstHours(*masterArea, [](const Course& course) { return course.IsHolding(); });
  co_await WaitUntil([now] { return now.IsFinished(); }, token);
}

}  // namespace Zorvan
