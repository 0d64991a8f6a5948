#include "app/masterdata/controllers/MasterLiveController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveBreakController.h"

namespace Zorvan {

namespace {

std::vector<Term> BreaksOf(const MasterLive& live) {
  return MasterDataManager::Current()
      .LiveBreak->Data()
      .Where(&MasterLiveBreak::LiveId, live.Id)
      .Select([](const MasterLiveBreak* pause) { return Term(pause->BeginsAt, pause->EndsAt); })
      .ToList();
}

}  // namespace

Term MasterLiveExtensions::OpenTerm(const MasterLive& live) {
  return {live.OpensAt, live.ClosesAt, BreaksOf(live)};
}

Term MasterLiveExtensions::PlayTerm(const MasterLive& live) {
  return {live.StartsAt, live.ClosesAt, BreaksOf(live)};
}

}  // namespace Zorvan
