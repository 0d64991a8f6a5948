/*
 * Runs the form with which a user applies to a campaign. Opening it asks the server for the
 * applied flag, and then the campaign is shown either as a form or as already applied. Each edit
 * of an input re-evaluates the apply button, and a press sends the texts, thanks the user and, for
 * a one-time campaign, stores the flag. Two booleans, one for a request under way and one for a
 * finished application, decide together with the inputs whether the button can be pressed.
 */
#include "app/economy/rewards/LotteryPresentView.h"

#include <algorithm>

#include "app/api/facade/NetworkClientContest.h"
#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/core/device/InAppBrowser.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/LotteryConstants.h"
#include "app/economy/rewards/LotteryPresentRewardDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterApplyCampaignController.h"
#include "app/masterdata/controllers/MasterApplyCampaignInputFieldController.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

using Campaign = MasterApplyCampaignExtensions;

Task<> LotteryPresentView::InitAsync(const Params& params, CancelToken token) {
  _params = params;
  // Copied into a string of its own, because the click handler captures it and runs long after
  // this method.
  const std::string page = Campaign::LocalizedDetailUrl(*params.ApplyCampaign).Str();
  LocalizedText::Show(_detailButton->Label(), Texts::ViewDetailsText);
  _detailButton->SetActive(!page.empty());
  _detailButton->AddClickWithAnimation([page] { InAppBrowser::Show(page); }, Se::Ok);
  _applyButton->AddClickWithAnimation([this] { ApplyAsync().Forget(); }, Se::Ok);
  _titleImage->SetPreserveAspect(true);
  // Has to be known before the subscription below, since ShowCampaign chooses between the form and
  // the applied state by it.
  _isApplied = !co_await MayApplyAsync(token);
  UserLanguage().Subscribe(this, [this] { ShowCampaign(); });
}

Task<bool> LotteryPresentView::MayApplyAsync(CancelToken token) const {
  // The label is built from the lottery's id, not the campaign's, and must stay the same as in
  // SaveApplicationStatusAsync, or a stored application would not be found.
  const std::string label = LotteryConstants::AppliedFlagOf(_params.ShopLottery->Id);
  const auto flags = co_await NetworkClientSystem::Current().RequestSystemFlagGet({label}, token);
  // The presence of the label decides and its value is not looked at; an empty answer means that
  // the user may apply.
  co_return std::ranges::none_of(flags,
                                 [&](const SystemFlagDetail& flag) { return flag.Label == label; });
}

void LotteryPresentView::ShowCampaign() {
  const MasterApplyCampaign& campaign = *_params.ApplyCampaign;
  _titleText->SetText(Campaign::LocalizedName(campaign));
  _explanationText->SetText(Campaign::LocalizedCautionText(campaign));
  PictureSlot::Show(
      _titleImage,
      PictureSource::Asset(
          MasterLotteryControllerExtensions::LocalizedThumbnailAddress(*_params.ShopLottery)
              .Str()));
  // Leaves before the input rows are built, as an applied campaign hides them anyway.
  if (_isApplied) return ShowApplied();
  _applyButton->SetLabel(Campaign::LocalizedButtonBeforeName(campaign));
  SetupInputFields();
  // Comes after the rows are set, because it reads their texts.
  UpdateButton();
}

void LotteryPresentView::SetupInputFields() {
  // Rows follow Priority, and GetInputTexts reads them back by index, so the answers are sent in
  // this same order.
  const auto fields =
      MasterDataManager::Current()
          .ApplyCampaignInputField->GetRecordsByGroup(_params.ApplyCampaign->InputFieldGroupId)
          .OrderBy(&MasterApplyCampaignInputField::Priority);
  std::vector<LotteryPresentField> rows;
  for (const MasterApplyCampaignInputField* field : fields) {
    rows.push_back({MasterApplyCampaignInputFieldExtensions::LocalizedName(*field)});
  }
  // Assigned before SetRows, so that the inputs it creates already report their edits to the
  // button.
  _inputList->Items.OnItemCreated = [this](LotteryPresentContainer& input) {
    input.OnInputFieldChanged.AddListener([this] { UpdateButton(); });
  };
  _inputList->SetRows(std::move(rows));
}

std::vector<String> LotteryPresentView::GetInputTexts() const {
  std::vector<String> texts;
  for (std::size_t i = 0; i < _inputList->Rows().size(); ++i) {
    texts.emplace_back(_inputList->ItemOf(static_cast<int>(i))->GetInputText());
  }
  return texts;
}

bool LotteryPresentView::AreAllInputsFilled() const {
  // Only empty strings count as missing, so a single space passes. A campaign without fields has
  // no texts to fail the test and can be applied to at once.
  return std::ranges::none_of(GetInputTexts(), &String::empty);
}

void LotteryPresentView::UpdateButton() {
  _applyButton->SetInteractable(!_isApplied && !_isApplying && AreAllInputsFilled());
}

Task<> LotteryPresentView::ApplyAsync() {
  // Repeats the conditions of the button, so that a second press arriving while a request runs
  // ends here and sends nothing.
  if (_isApplying || _isApplied || !AreAllInputsFilled()) co_return;
  _isApplying = true;
  UpdateButton();
  // Runs on every way out of the coroutine, a thrown error included, so a failed request unlocks
  // the button again. The view is held as a Ref and tested, since it may be gone by then.
  const AtEnd done([view = Ref(this)] {
    if (!view) return;
    view->_isApplying = false;
    view->UpdateButton();
  });
  const bool isFirst = co_await NetworkClientContest::Current().RequestPhotoContestCampaignApply(
      _params.ApplyCampaign->Id, GetInputTexts());
  // Not awaited, so that storing the flag below does not wait for the user to close the dialog.
  ThankAsync(isFirst).Forget();
  // Other types store nothing: _isApplied stays false, and the button opens again once _isApplying
  // is cleared.
  if (_params.ApplyCampaign->Type == EnumApplyCampaignType::ONE_TIME)
    co_await SaveApplicationStatusAsync();
}

Task<> LotteryPresentView::SaveApplicationStatusAsync() {
  // Set ahead of both calls: ShowApplied locks the button through it, and the lock holds even if
  // the request below fails.
  _isApplied = true;
  if (!IsDestroyed()) ShowApplied();
  co_await NetworkClientSystem::Current().RequestSystemFlagSet(
      SystemFlagData{.Label = LotteryConstants::AppliedFlagOf(_params.ShopLottery->Id),
                     .Value = LotteryConstants::SHOP_APPLIED_FLAG_TRUE});
}

bool LotteryPresentView::HasReward() const {
  const MasterApplyCampaign& campaign = *_params.ApplyCampaign;
  return campaign.RewardItemId1 || campaign.RewardItemId2 || campaign.RewardItemId3 ||
         campaign.RewardItemId4 || campaign.RewardItemId5;
}

Task<> LotteryPresentView::ThankAsync(bool isFirst) const {
  const MasterApplyCampaign* campaign = _params.ApplyCampaign;
  // The reward dialog needs both a first application and at least one filled slot. A repeated one,
  // or a campaign without rewards, gets the plain message.
  if (isFirst && HasReward()) {
    co_await LotteryPresentRewardDialog::OpenAsync({.Data = campaign});
    co_return;
  }
  co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK,
       .Title = Texts::ApplyCompletionTitleText(),
       .Message = Texts::ApplyCompletionText({Campaign::LocalizedName(*campaign).Str()}),
       .OKButtonText = Texts::OKText()},
      {.IsPriority = true});
}

void LotteryPresentView::ShowApplied() {
  _detailButton->SetActive(false);
  _explanationText->SetActive(false);
  _inputList->SetActive(false);
  _applyButton->SetLabel(Campaign::LocalizedButtonAfterName(*_params.ApplyCampaign));
  // The button stays visible with its new label, and UpdateButton disables it because _isApplied
  // is already set.
  UpdateButton();
}

Task<> LotteryPresentView::BackButtonActionAsync() {
  // Taken before the base action, so that it describes the moment of the press and not what the
  // action leaves behind.
  const bool leadsToMenu =
      _params.IsOpenedBySideMenu && !backButtonStandbyEnter && !IsBackButtonEnter();
  co_await UIViewBase::BackButtonActionAsync();
  // If the base action left the view standing, the user is still on the form and the side menu
  // stays away.
  if (leadsToMenu && IsDestroyed()) GlobalUIManager::Current().ReturnToSideMenu();
}

}  // namespace Zorvan
