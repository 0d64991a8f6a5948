/*
 * Plays the receipt of a stamp as a fixed sequence and lets the user close the view only after it.
 * InitAsync looks up the card, fills the places with pages, waits for their pictures and gathers
 * the rewards. OnCreate hides the parts that PresentAsync later reveals step by step: flash,
 * content, stamp, message, rewards. _viewParams carries the response through these steps, and its
 * completion source ends the wait in ShowAsync.
 */
#include "app/economy/rewards/StampCardReceiveView.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr double FlashSeconds = 1, PopSeconds = 0.3, Pause = 0.5, RewardSeconds = 1;
constexpr float MessageMargin = 30;
constexpr const char* RewardSound = "se/0028_SE_LoginBonusGet.mp3";

// Ease::OutBack carries the scale a little past 1 before it settles, which gives the pop.
Task<> PopUp(SceneObject* object, CancelToken token) {
  return Animate(object, 0.f, 1.f, PopSeconds,
                 [object](float scale) {
                   object->SetLocalScale({scale, scale, 1});
                 },
                 {.Ease = Ease::OutBack})
      .Wait(token);
}

}  // namespace

Task<> StampCardReceiveView::ShowAsync(NpcStampCardReceiveResponse response, CancelToken token) {
  const Params params{.Response = std::move(response)};
  co_await viewManager().AddViewAsync<StampCardReceiveView>(params, false, token);
  // The view completes the source in its own _viewParams, so that one and this one have to share
  // their state.
  co_await params.CompletionSource.GetTask();
}

void StampCardReceiveView::OnCreate() {
  UIViewBase::OnCreate();
  _flashImage->SetActive(false);
  _contentRoot->SetLocalScale({0, 0, 1});
  // GetOrAdd makes sure of the group that PlayReceivedAnimationAsync later fetches with Get.
  _messageRoot->GetOrAdd<CanvasGroup>()->Alpha = 0;
  _rewardNotifyRoot->SetActive(false);
  Owner()->Add<YesKey>();
}

Task<> StampCardReceiveView::InitAsync(const Params& params, CancelToken token) {
  // Stored first, so that EndViewAsync and Format can complete the source through it even if a
  // line below throws.
  _viewParams = params;
  const NpcStampCardReceiveResponse& response = params.Response;
  _masterStampCard = response.StampCard ? MasterDataManager::Current().StampCard->GetRecordById(
                                              response.StampCard->MasterStampCardId)
                                        : nullptr;
  // Later steps read the card's texts and sound, so a response without a card, or with one unknown
  // to the master data, ends here.
  if (!_masterStampCard) throw Canceled();
  DisplayBackButton(false);

  const Ref<StampCardBackgroundController> background =
      co_await StampCardBackgroundController::CreateAsync(*_masterStampCard, _pageRoot, token);
  if (background) background->SetProgressVisible(false);
  co_await SetPageContentAsync(token);
  ShowMessage();
  PrepareReward();
}

Task<> StampCardReceiveView::SetPageContentAsync(CancelToken token) {
  const NpcStampCardReceiveResponse& response = _viewParams.Response;
  const auto pages = StampCardPageDetails::Of(*response.StampCard);
  const auto stamped = std::ranges::find(
      pages, response.MasterStampCardPageId,
      [](const StampCardPageDetails& page) { return page.StampCardPage.MasterStampCardPageId; });
  const auto places = static_cast<std::ptrdiff_t>(_stampCardPageControllers.size());
  // -1 can't equal a page in the loop below, so without a match no target is set and the first
  // pages are shown.
  const std::ptrdiff_t index = stamped == pages.end() ? -1 : stamped - pages.begin();
  // Rounds down to the start of a spread: with two places, index 3 gives 3 - 1 = 2, so pages 2 and
  // 3 show and the second place becomes the target.
  const std::ptrdiff_t first = index < 0 ? 0 : index - index % places;
  for (std::ptrdiff_t i = 0; i < places; ++i) {
    StampCardPageController* place = _stampCardPageControllers[i];
    const std::ptrdiff_t page = first + i;
    const bool hasPage = page < std::ssize(pages);
    place->SetActive(hasPage);
    if (page == index) _targetPageController = place;
    // A new stamp is yet to fall.
    hasPage ? place->SetData(pages[page], page == index && !response.IsAlreadyReceived)
            : place->SetEmpty();
  }
  // InitAsync doesn't go on while pictures load; a load that failed counts as finished.
  co_await WaitUntil(
      [this] {
        return std::ranges::none_of(_stampCardPageControllers,
                                    [](const auto& page) { return page->IsLoading(); });
      },
      token);
}

void StampCardReceiveView::ShowMessage() {
  const NpcStampCardReceiveResponse& response = _viewParams.Response;
  const MasterStampCard& card = *_masterStampCard;
  // IsAlreadyReceived is tested first, so it wins over IsComplete when both are set.
  _messageText->SetText(
      response.IsAlreadyReceived
          ? Localized(card.StampAlreadyReceivedText, card.StampAlreadyReceivedTextEn)
      : response.IsComplete ? Localized(card.StampCompleteText, card.StampCompleteTextEn)
                            : Localized(card.StampReceiveText, card.StampReceiveTextEn));
  // Measured after the text is set, since the height follows from it.
  RectTransform::Of(_messageRoot)
      ->SetSize(Axis::Vertical, _messageText->PreferredHeight() + MessageMargin);
}

void StampCardReceiveView::PrepareReward() {
  for (const ItemDetails& item : _viewParams.Response.Items) {
    const MasterItem* master = MasterDataManager::Current().Item->GetRecord(item.MasterItemId);
    // Equal items are merged by their master record: ids 5, 5 and 8 give two entries, the first
    // with its Count raised by one. An unknown id gives null, which is never stored in the list,
    // so it is neither found nor added.
    const auto known = std::ranges::find(_getItems, master, &GetItemView::GetItem::MasterItemData);
    if (known != _getItems.end()) {
      ++known->Count;
    } else if (master) {
      _getItems.push_back({.MasterItemData = master, .IsShowMessage = true});
    }
  }
  const auto stamps =
      std::ranges::count_if(_viewParams.Response.StampCard->Pages, &StampCardPage::IsReceived);
  _rewardNotifyText->SetText(StringExtensions::Format(
      MasterStampCardExtensions::LocalizedRewardGetText(*_masterStampCard).Str(),
      {static_cast<std::int64_t>(stamps)}));
}

Task<> StampCardReceiveView::PresentAsync() {
  const CancelToken token = LifeToken();
  // Whatever fails on the way, the user gets out.
  co_await OrNone(PlayReceivedAnimationAsync(token), token);
  LetClose();
}

// The waits add up: 1 + 0.3 + 0.3 + 0.5 = 2.1 seconds for a page already received, and 2.5 more
// with a stamp, from StampAsync's pause and two fades of a second each. Rewards come on top.
Task<> StampCardReceiveView::PlayReceivedAnimationAsync(CancelToken token) {
  co_await FlashAsync(token);
  PlaySe(Se::Popup);
  co_await PopUp(_contentRoot, token);
  if (!_viewParams.Response.IsAlreadyReceived) co_await StampAsync(token);
  auto* message = _messageRoot->Get<CanvasGroup>();
  co_await Animate(message, 0.f, 1.f, PopSeconds, [message](float alpha) {
    message->Alpha = alpha;
  }).Wait(token);
  co_await Delay(Pause, token);
  if (!_getItems.empty()) co_await ShowRewardAsync(token);
}

Task<> StampCardReceiveView::FlashAsync(CancelToken token) {
  PlaySe(_masterStampCard->SeAssetId.Str());
  _flashImage->SetActive(true);
  co_await Animate(this, 1.f, 0.f, FlashSeconds,
                   [this](float alpha) { _flashImage->SetAlpha(alpha); }, {.Ease = Ease::InOutQuad})
      .Wait(token);
  _flashImage->SetActive(false);
}

Task<> StampCardReceiveView::StampAsync(CancelToken token) {
  co_await Delay(Pause, token);
  if (_targetPageController) co_await _targetPageController->BeginReceiveAnimationAsync(token);
}

Task<> StampCardReceiveView::ShowRewardAsync(CancelToken token) {
  _rewardNotifyRoot->SetActive(true);
  PlaySe(RewardSound);
  co_await PopUp(_rewardNotifyRoot, token);
  co_await Delay(RewardSeconds, token);
  co_await GetItemView::ShowAsync(_getItems, token);
  // Until then nothing else could close.
  co_await Delay(PopSeconds, token);
}

void StampCardReceiveView::LetClose() {
  _canCloseView = true;
  DisplayBackButton(true);
  _rewardNotifyRoot->SetActive(false);
}

Task<> StampCardReceiveView::EndViewAsync(CancelToken) {
  // The Try form allows for Format having completed the source before.
  _viewParams.CompletionSource.TrySetResult();
  co_return;
}

}  // namespace Zorvan
