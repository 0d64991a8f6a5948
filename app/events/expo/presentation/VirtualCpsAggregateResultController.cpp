#include "app/events/expo/presentation/VirtualCpsAggregateResultController.h"

#include <algorithm>

#include "app/events/expo/presentation/CpsMotion.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> VirtualCpsDistributionPerFutureController::SetDataAsync(
    CpsFuture future, EnumZivazExpoVirtualCpsFutureDistribution distribution) {
  const std::string level = std::to_string(static_cast<int>(distribution));
  _title->SetText(MasterCps::TextOf(future.Title));
  std::vector<Task<>> pictures{
      PictureSlot::Of(_icon).ShowAsync(PictureSource::Asset(future.ImageAssetId))};
  pictures.push_back(PictureSlot::Of(_distributionImage)
                         .ShowAsync(PictureSource::Asset("VirtualCPS/pictRank" + level + ".png")));
  return WhenAll(std::move(pictures));
}

void VirtualCpsAggregateResultController::OnCreate() {
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  _closeResultButton->AddClickSeEvent(Se::Back);
  _pages = TabPages::Create(Owner(),
                            {{.Tab = _recentToggle, .Content = _recentGroup},
                             {.Tab = _totalToggle, .Content = _totalGroup}},
                            0);
  SetActive(false);
}

void VirtualCpsAggregateResultController::Initialize(std::vector<CpsFuture> futures) {
  _futures = std::move(futures);
  _headingText->SetText(MasterCps::TextOf("CPS_EVERYBODY"));
  _recentToggle->SetLabel(MasterCps::TextOf("CPS_RECENT"));
  _totalToggle->SetLabel(MasterCps::TextOf("CPS_TOTAL"));
  _closeResultButton->SetLabel(MasterCps::TextOf("CPS_CLOSE"));
}

void VirtualCpsAggregateResultController::SetUpControllers(const Distributions& data,
                                                           const Rows& rows,
                                                           std::vector<Task<>>& loads) {
  for (std::size_t i = 0; i < std::min(data.size(), rows.size()); ++i) {
    const auto future = std::ranges::find(_futures, data[i].Future, &CpsFuture::FutureType);
    if (future != _futures.end())
      loads.push_back(rows[i]->SetDataAsync(*future, data[i].Distribution));
  }
}

Task<> VirtualCpsAggregateResultController::ShowAsync(Distributions recent, Distributions total,
                                                      CancelToken token) {
  std::vector<Task<>> loads;
  SetUpControllers(recent, _recentControllers, loads);
  SetUpControllers(total, _totalControllers, loads);
  co_await WhenAll(std::move(loads));
  token.ThrowIfCanceled();
  _pages->Select(0);
  _canvasGroup->Alpha = 0;
  SetActive(true);
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 1, token);
  co_await _closeResultButton->WaitForClick(token);
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 0, token);
  SetActive(false);
}

}  // namespace Zorvan
