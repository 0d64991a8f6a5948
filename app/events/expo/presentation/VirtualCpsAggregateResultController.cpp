/*
 * Shows how the answers of others are spread over the futures, as a recent and a total list behind
 * two tabs. Initialize has to come first: it supplies the futures that RowsOf matches against, and
 * without them both lists stay empty. ShowAsync then fills the lists, fades the panel in, waits
 * for the close button and hides it again.
 */
#include "app/events/expo/presentation/VirtualCpsAggregateResultController.h"

#include <algorithm>

#include "app/events/expo/presentation/CpsMotion.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void VirtualCpsDistributionPerFutureController::OnUpdateItemData(const CpsDistribution& data) {
  // The number picks the picture: 3 gives "VirtualCPS/pictRank3.png".
  const std::string level = std::to_string(static_cast<int>(data.Distribution));
  _title->SetText(MasterCps::TextOf(data.Future.Title));
  PictureSlot::Show(_icon, PictureSource::Asset(data.Future.ImageAssetId));
  PictureSlot::Show(_distributionImage,
                    PictureSource::Asset("VirtualCPS/pictRank" + level + ".png"));
}

void VirtualCpsAggregateResultController::OnCreate() {
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  _closeResultButton->AddClickSeEvent(Se::Back);
  _pages = TabPages::Create(Owner(),
                            {{.Tab = _recentToggle, .Content = _recentGroup->Owner()},
                             {.Tab = _totalToggle, .Content = _totalGroup->Owner()}},
                            0);
  // Hidden until ShowAsync.
  SetActive(false);
}

void VirtualCpsAggregateResultController::Initialize(std::vector<CpsFuture> futures) {
  _futures = std::move(futures);
  _headingText->SetText(MasterCps::TextOf("CPS_EVERYBODY"));
  _recentToggle->SetLabel(MasterCps::TextOf("CPS_RECENT"));
  _totalToggle->SetLabel(MasterCps::TextOf("CPS_TOTAL"));
  _closeResultButton->SetLabel(MasterCps::TextOf("CPS_CLOSE"));
}

std::vector<CpsDistribution> VirtualCpsAggregateResultController::RowsOf(
    const Distributions& data) const {
  std::vector<CpsDistribution> rows;
  for (const VirtualCpsDistributionPerFuture& one : data) {
    const auto future = std::ranges::find(_futures, one.Future, &CpsFuture::FutureType);
    // A future with no match has no title or picture to show, so it gets no row; the others keep
    // their order.
    if (future != _futures.end()) rows.push_back({*future, one.Distribution});
  }
  return rows;
}

Task<> VirtualCpsAggregateResultController::ShowAsync(Distributions recent, Distributions total,
                                                      CancelToken token) {
  _recentGroup->SetRows(RowsOf(recent));
  _totalGroup->SetRows(RowsOf(total));
  // Begins with the recent list even if the total one was open last time.
  _pages->Select(0);
  // Made transparent before it becomes active, so that it doesn't flash up ahead of the fade.
  _canvasGroup->Alpha = 0;
  SetActive(true);
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 1, token);
  co_await _closeResultButton->WaitForClick(token);
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 0, token);
  // Comes after the fade, which would otherwise not be seen.
  SetActive(false);
}

}  // namespace Zorvan
