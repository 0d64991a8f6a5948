/*
 * Shows received items one at a time and lets the caller wait until the view has closed. InitAsync
 * takes the list and holds the player still, then AnnounceAsync reveals each item and waits for a
 * click before the next. Closing runs EndViewAsync, which completes the source that ShowAsync is
 * waiting on.
 */
#include "app/economy/itembox/GetItemView.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/ItemBoxTabs.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr const char* RevealSound = "se/0029_SE_LoginBonusExplosion.mp3";
constexpr double RevealDelay = 0.1;
constexpr double RoundSeconds = 18;
constexpr double GrowSeconds = 0.2;
constexpr float FirstScale = 0.3f;

// The item box shows no badges and no tickets. Their own words tell where they are.
std::string WhereItIs(const MasterItem& item) {
  return ItemBoxTabs::TryFindInventoryTabType(item.ItemType)
             ? Texts::LoginBonusGetItemMessageText()
             : MasterItemExtensions::LocalizedExplanation(item);
}

}  // namespace

Task<> GetItemView::ShowAsync(std::vector<GetItem> items, CancelToken token) {
  const Params params{.GetItems = std::move(items)};
  // The first wait is for the view to be added, the second for EndViewAsync to complete the
  // source.
  co_await viewManager().AddViewAsync<GetItemView>(params, true, token);
  co_await params.CompletionSource.GetTask();
}

void GetItemView::OnCreate() {
  LocalizedText::Show(_okButton->Label(), Texts::OKText);
  _okButton->AddClickSeEvent(Se::Ok);
  // It would stand alone in the dark until the first item is there.
  _okButton->SetActive(false);
  _itemIcon->SetPreserveAspect(true);
  Owner()->Add<YesKey>();
}

Task<> GetItemView::InitAsync(const Params& params, CancelToken) {
  _params = params;
  _standing = PlayerHold::Take();
  // RevealAsync and WhereItIs dereference the master data without a check, so items lacking it
  // must go before the loop starts.
  std::erase_if(_params.GetItems, [](const GetItem& item) { return !item.MasterItemData; });
  co_return;
}

Task<> GetItemView::AnnounceAsync() {
  const CancelToken token = LifeToken();
  co_await NextFrame(token);
  for (const GetItem& item : _params.GetItems) {
    // Compared by address, so an equal item earlier in the list isn't taken for the last one.
    const bool isLast = &item == &_params.GetItems.back();
    _okButton->SetInteractable(false);
    co_await RevealAsync(item, token);
    _messageText->SetText(WhereItIs(*item.MasterItemData));
    _messageText->SetActive(isLast && item.IsShowMessage);
    _okButton->SetActive(true);
    _okButton->SetInteractable(true);
    // Stays true from the first item on, so the view may also be closed before the rest were
    // shown.
    _canCloseView = true;
    co_await _okButton->WaitForClick(token);
  }
  // Needed when the list is empty: the loop never ran, and the view must still be able to close.
  _canCloseView = true;
  co_await CloseWhenFreeAsync();
}

Task<> GetItemView::RevealAsync(const GetItem& item, CancelToken token) {
  // The sun ray of the item before is still turning. Left running, its tween would set the angle
  // along with the new one.
  _turning.Stop();
  for (SceneObject* part : {_sunRay.Get(), _itemIcon->Owner(), _itemNameText->Owner()}) {
    part->SetActive(false);
  }
  _itemNameText->SetText(MasterItemExtensions::LocalizedName(*item.MasterItemData) + "\n×" +
                         std::to_string(item.Count));
  Task<> picture =
      PictureSlot::Of(_itemIcon).ShowAsync(PictureSource::Item(item.MasterItemData->Id));
  // Sound and icon wait for both the pause and the picture, so the icon doesn't pop up before its
  // image is there.
  co_await Delay(RevealDelay, token);
  co_await picture;

  PlaySe(RevealSound);
  _itemNameText->SetActive(true);
  // It may still pop up from the item before, so its size of this moment says nothing.
  UiAnimation::SetActiveWithAnimation(_itemIcon->Owner());
  _sunRay->SetActive(true);
  Animate(this, FirstScale, 1.f, GrowSeconds, [this](float scale) {
    _sunRay->SetLocalScale({scale, scale, 1});
  });
  // The turn goes on after this method returns, at 18 seconds a round, so its handle is kept for
  // the next item to stop.
  _turning = Animate(this, 0.f, -360.f, RoundSeconds,
                     [this](float angle) {
                       _sunRay->SetLocalEulerAngles({0, 0, angle});
                     },
                     {.Ease = Ease::Linear, .Loops = -1});
}

Task<> GetItemView::EndViewAsync(CancelToken) {
  _params.CompletionSource.TrySetResult();
  co_return;
}

}  // namespace Zorvan
