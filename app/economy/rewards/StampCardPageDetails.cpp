/*
 * Joins the pages of a user's card with their master records and sorts them by page number. Pages
 * with equal numbers keep the order they have in the card. The master records are only pointed to,
 * not copied.
 */
#include "app/economy/rewards/StampCardPageDetails.h"

#include <algorithm>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStampCardPageController.h"

namespace Zorvan {

std::vector<StampCardPageDetails> StampCardPageDetails::Of(const StampCard& stampCard) {
  const auto& pages = *MasterDataManager::Current().StampCardPage;
  std::vector<StampCardPageDetails> details;
  for (const Zorvan::StampCardPage& page : stampCard.Pages) {
    if (const auto* printed = pages.GetRecordById(page.MasterStampCardPageId))
      details.push_back({page, printed});
  }
  std::ranges::stable_sort(details, {}, [](const StampCardPageDetails& page) {
    return page.MasterStampCardPage->PageNumber;
  });
  return details;
}

}  // namespace Zorvan
