/*
 * Declares the application form together with the parameters it is opened with. The parameters are
 * copied into the view, but the two records are only pointed to and have to outlive it.
 */
#pragma once

#include "app/economy/rewards/LotteryPresentContainer.h"
#include "app/ui/lists/PlainList.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

struct MasterApplyCampaign;
struct MasterShopLottery;

// The form of a campaign.
//   co_await viewManager().ChangeViewAsync<LotteryPresentView>({lottery, campaign});
class LotteryPresentView : public UIViewBase {
 public:
  struct Params {
    // Both records are dereferenced without a test, so the opener sets them; LotteryView looks
    // both up before it changes to this view.
    const MasterShopLottery* ShopLottery = nullptr;
    const MasterApplyCampaign* ApplyCampaign = nullptr;
    // Where closing it leads.
    bool IsOpenedBySideMenu = false;
  };

  // What has been entered waits under what a notice leads to.
  bool IsCachedView() const override { return true; }
  Task<> BackButtonActionAsync() override;

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<bool> MayApplyAsync(CancelToken token) const;
  void ShowCampaign();
  void SetupInputFields();
  bool AreAllInputsFilled() const;
  std::vector<String> GetInputTexts() const;
  bool HasReward() const;
  void UpdateButton();
  Task<> ApplyAsync();
  Task<> SaveApplicationStatusAsync();
  Task<> ThankAsync(bool isFirst) const;
  void ShowApplied();

  Params _params;
  // True from the press until ApplyAsync ends, whether it succeeds or fails.
  bool _isApplying = false;
  // Read from the server's flag on opening and set by a one-time application; nothing in the view
  // clears it afterwards.
  bool _isApplied = false;

  ELEMENT(Text, _titleText);
  ELEMENT(Image, _titleImage);
  ELEMENT(Button, _detailButton);
  ELEMENT(PlainList<LotteryPresentContainer>, _inputList);
  ELEMENT(Text, _explanationText);
  ELEMENT(Button, _applyButton);
};

}  // namespace Zorvan
