#pragma once

#include "app/api/ops/npc/NpcStampCardRecords.h"
#include "app/economy/itembox/GetItemView.h"
#include "app/economy/rewards/StampCardBackgroundController.h"
#include "app/economy/rewards/StampCardPageController.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// A stamp falls on the user's card, and what it brings is shown.
//   co_await StampCardReceiveView::ShowAsync(response, token);
class StampCardReceiveView : public UIViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    NpcStampCardReceiveResponse Response;
    // Ends when the view has closed, or could not open.
    Zorvan::CompletionSource<> CompletionSource;
  };

  // Until the user has closed it.
  static Task<> ShowAsync(NpcStampCardReceiveResponse response, CancelToken token = {});

  void BeginView() override { PresentAsync().Forget(); }
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override { _viewParams.CompletionSource.TrySetResult(); }
  bool CanCloseView() const override { return _canCloseView; }

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<> SetPageContentAsync(CancelToken token);
  void ShowMessage();
  void PrepareReward();
  Task<> PresentAsync();
  Task<> PlayReceivedAnimationAsync(CancelToken token);
  Task<> FlashAsync(CancelToken token);
  Task<> StampAsync(CancelToken token);
  Task<> ShowRewardAsync(CancelToken token);
  void LetClose();

  Params _viewParams;
  const MasterStampCard* _masterStampCard = nullptr;
  // None when the stamped page is not in the card.
  Ref<StampCardPageController> _targetPageController;
  std::vector<GetItemView::GetItem> _getItems;
  bool _canCloseView = false;

  ELEMENT(Image, _flashImage);
  ELEMENT(SceneObject, _contentRoot);
  ELEMENT(SceneObject, _pageRoot);
  ELEMENT_LIST(StampCardPageController, _stampCardPageControllers, 2);
  ELEMENT(SceneObject, _messageRoot);
  ELEMENT(Text, _messageText);
  ELEMENT(SceneObject, _rewardNotifyRoot);
  ELEMENT(Text, _rewardNotifyText);
};

}  // namespace Zorvan
