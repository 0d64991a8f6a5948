#pragma once

#include "app/api/ops/item/StampCard.h"
#include "app/core/input/PlayerHold.h"
#include "app/economy/rewards/StampCardBackgroundController.h"
#include "app/economy/rewards/StampCardPageController.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

struct MasterStampCard;

// One of the user's stamp cards, a booklet to leaf through. It opens at its cover, which says how
// many stamps there are.
//   StampCardView::OpenAsync(copy.ItemId, LifeToken()).Forget();
class StampCardView : public UIViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    Zorvan::StampCard StampCard;
  };

  // Over whatever shows: the card that this copy of an item is, as it stands now.
  static Task<> OpenAsync(String itemId, CancelToken token = {});

  void Format() override { _standing = {}; }

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  void ShowLabels();
  void Turn(int pages);
  void RefreshPage();
  bool IsLoading() const;
  Task<> ShowDetailDialogAsync();
  Task<> ShowRewardInfoAsync();

  const MasterStampCard* _masterStampCard = nullptr;
  std::vector<StampCardPageDetails> _stampCardPageDetails;
  // The page at the first place; before the first page it is the cover.
  int _currentPage = -1;
  // Keys would walk the player behind it.
  PlayerHold _standing;
  Ref<StampCardBackgroundController> _stampCardBackgroundController;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _openTermText);
  ELEMENT(SceneObject, _contentRoot);
  ELEMENT_LIST(StampCardPageController, _stampCardPageControllers, 2);
  ELEMENT(Button, _prevPageButton);
  ELEMENT(Button, _nextPageButton);
  ELEMENT(Button, _detailInfoButton);
  ELEMENT(Button, _rewardInfoButton);
};

}  // namespace Zorvan
