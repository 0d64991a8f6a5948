#pragma once

#include "app/api/ops/expo/VirtualCpsRecords.h"
#include "app/events/expo/presentation/MasterCps.h"
#include "app/ui/lists/PlainList.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct CpsDistribution {
  CpsFuture Future;
  EnumZivazExpoVirtualCpsFutureDistribution Distribution;
};

// One future, and how many chose it on a scale of 1 to 9.
class VirtualCpsDistributionPerFutureController : public ScrollItemBase<CpsDistribution> {
 private:
  void OnUpdateItemData(const CpsDistribution& data) override;

  ELEMENT(Image, _icon);
  ELEMENT(Text, _title);
  ELEMENT(Image, _distributionImage);
};

// What others have answered, lately and ever.
class VirtualCpsAggregateResultController : public Component {
 public:
  using Distributions = List<VirtualCpsDistributionPerFuture>;

  void Initialize(std::vector<CpsFuture> futures);
  // Until the user closes it.
  Task<> ShowAsync(Distributions recent, Distributions total, CancelToken token);

 protected:
  void OnCreate() override;

 private:
  // Those that the presentation knows.
  std::vector<CpsDistribution> RowsOf(const Distributions& data) const;

  Ref<CanvasGroup> _canvasGroup;
  Ref<TabPages> _pages;
  std::vector<CpsFuture> _futures;

  ELEMENT(Text, _headingText);
  ELEMENT(Button, _closeResultButton);
  ELEMENT(TabToggle, _recentToggle);
  ELEMENT(TabToggle, _totalToggle);
  ELEMENT(PlainList<VirtualCpsDistributionPerFutureController>, _recentGroup);
  ELEMENT(PlainList<VirtualCpsDistributionPerFutureController>, _totalGroup);
};

}  // namespace Zorvan
