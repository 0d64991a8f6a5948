#pragma once

#include "app/api/ops/expo/VirtualCpsRecords.h"
#include "app/events/expo/presentation/MasterCps.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One future, and how many chose it on a scale of 1 to 9.
class VirtualCpsDistributionPerFutureController : public Component {
 public:
  Task<> SetDataAsync(CpsFuture future, EnumZivazExpoVirtualCpsFutureDistribution distribution);

 private:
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
  using Rows = ElementList<VirtualCpsDistributionPerFutureController>;
  void SetUpControllers(const Distributions& data, const Rows& rows, std::vector<Task<>>& loads);

  Ref<CanvasGroup> _canvasGroup;
  Ref<TabPages> _pages;
  std::vector<CpsFuture> _futures;

  ELEMENT(Text, _headingText);
  ELEMENT(Button, _closeResultButton);
  ELEMENT(TabToggle, _recentToggle);
  ELEMENT(TabToggle, _totalToggle);
  ELEMENT(SceneObject, _recentGroup);
  ELEMENT(SceneObject, _totalGroup);
  ELEMENT_LIST(VirtualCpsDistributionPerFutureController, _recentControllers, 3);
  ELEMENT_LIST(VirtualCpsDistributionPerFutureController, _totalControllers, 3);
};

}  // namespace Zorvan
