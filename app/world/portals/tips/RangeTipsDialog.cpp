/*
 * Leafs through the pages of a tip with three views on one sliding parent. Initialize sorts the
 * pages, sets the buttons and starts InitAsync, which makes the views and fills the centre one.
 * ButtonEnterAsync does a turn: it fills the view on the side it turns to, rotates the array so
 * that this view becomes the centre, and slides the parent until it is in the middle. _isNowMove
 * is set all the while and lets no other turn begin.
 */
#include "app/world/portals/tips/RangeTipsDialog.h"

#include <algorithm>

#include "app/core/device/InAppBrowser.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterRangeTipsPageController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/RangeTipsItem.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Theme.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {
void SetX(SceneObject* object, float x) {
  RectTransform::Of(object)->SetAnchoredPosition({x, 0});
}
}  // namespace

void RangeTipsDialog::Initialize(const Argument& argument) {
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _linkButton->AddClickWithAnimation({this, &RangeTipsDialog::OnClickLinkButton}, Se::Ok);
  _leftArrow->OnClick.AddListener([this] { ButtonEnterAsync(false).Forget(); });
  _rightArrow->OnClick.AddListener([this] { ButtonEnterAsync(true).Forget(); });
  _pager->OnColor = Color::White();
  _pager->OffColor = Color::White().WithAlpha(0.4f);
  _tipsDataList = MasterDataManager::Current()
                      .RangeTipsPage->GetRecordsByGroup(argument.GroupId)
                      .OrderBy(&MasterRangeTipsPage::Priority)
                      .ToList();
  // Stands before the check for an empty list, so that a group without pages can still be closed:
  // with 0 pages, 0 >= -1 counts as the last page.
  UpdateButtonState();
  if (_tipsDataList.empty()) return;
  // The first page is still to come.
  SetMoving(true);
  InitAsync().Forget();
}

Task<> RangeTipsDialog::InitAsync() {
  for (const Slot slot : {Left, Centre, Right}) {
    auto* item = Template::Instantiate<RangeTipsItem>(*_rangeTipsItem, _rangeTipsParent->Owner());
    item->OnTurn = [this](bool isRight) { ButtonEnterAsync(isRight).Forget(); };
    // Only the centre view is shown at first; FillAsync switches on a side view when a turn needs
    // it.
    item->SetActive(slot == Centre);
    _itemArray[slot] = item;
    TurningForm::Add(item, [this] { return *_rangeTipsItem; });
  }
  // What lies below the text follows it.
  Screen::Current().OnChanged().Subscribe(this, [this] { UpdateLayout(Centre); });
  co_await FillAsync(Centre);
  SetMoving(false);
}

// A page whose picture does not come is still read.
Task<> RangeTipsDialog::FillAsync(Slot slot) {
  const Ref<RangeTipsItem> item = _itemArray[slot];
  // The place belongs to the page, not to the view: page index 2 lies at 4000, and the parent
  // slides to -4000 to bring it to the middle.
  SetX(item->Owner(), static_cast<float>(_nowShowTips) * TIPS_CREVICE);
  item->SetActive(true);
  // Copied before the wait, so that the check after it does not need the dialog, which may be gone
  // by then.
  const CancelToken token = LifeToken();
  const Task<> filling = item->SetData(*_tipsDataList[_nowShowTips]);
  // Waits only for the filling to end, however it ends. Awaiting it directly would pass its
  // failure on and break off the turn.
  co_await WhenAny({filling});
  token.ThrowIfCanceled();
  UpdateLayout(slot);
}

void RangeTipsDialog::UpdateLayout(Slot slot) {
  // Down is negative. If the text ends at -300, the dots go to -350, and with dots 40 high the
  // buttons go to -440. A single page has no dots, and its buttons move up to -400.
  const float y = _itemArray[slot]->NowSelectObjectPos().Y - VERTICAL_SPACING;
  RectTransform* dots = RectTransform::Of(_pager->Owner());
  dots->SetAnchoredPosition({0, y});
  const float dotsHeight = PageCount() > 1 ? dots->Height() : 0;
  _buttonParent->SetAnchoredPosition({0, y - dotsHeight - VERTICAL_SPACING});
}

Task<> RangeTipsDialog::ButtonEnterAsync(bool isRight) {
  const int page = _nowShowTips + (isRight ? 1 : -1);
  if (_isNowMove || page < 0 || page >= PageCount()) co_return;
  // Set before FillAsync, which takes both the page and its place from it. The moving flag also
  // goes up before the first wait, so that a second tap is turned away above.
  _nowShowTips = page;
  SetMoving(true);
  co_await FillAsync(isRight ? Right : Left);
  ScrollObjectMove(isRight);
  co_await MoveAnimationAsync();
  SetMoving(false);
}

void RangeTipsDialog::ScrollObjectMove(bool moveRight) {
  PlaySe(Se::Popup);
  // To the right, [a, b, c] becomes [b, c, a], with the freshly filled c in the centre. To the
  // left it becomes [c, a, b], with the freshly filled a there.
  std::ranges::rotate(_itemArray, _itemArray.begin() + (moveRight ? Centre : Right));
}

Task<> RangeTipsDialog::MoveAnimationAsync() {
  // The parent moves against the pages: from index 0 to 1 it slides from 0 to -2000.
  const float target = static_cast<float>(-_nowShowTips) * TIPS_CREVICE;
  return Animate(this, _rangeTipsParent->AnchoredPosition().X, target, ANIMATION_TIME,
                 [this](float x) { SetX(_rangeTipsParent->Owner(), x); }, {.Ease = Ease::Linear})
      .Wait(LifeToken());
}

void RangeTipsDialog::SetMoving(bool isMoving) {
  _isNowMove = isMoving;
  _leftArrow->SetEnabled(!isMoving);
  _rightArrow->SetEnabled(!isMoving);
  // Returns before the views are touched: at the first call, from Initialize, they do not exist
  // yet.
  if (isMoving) return _pager->SetActive(false);
  // On a wide screen its neighbours would look in.
  _itemArray[Left]->SetActive(false);
  _itemArray[Right]->SetActive(false);
  // Fits the buttons to the new page only once it has arrived, and brings the pager back if there
  // is more than one page.
  UpdateButtonState();
}

void RangeTipsDialog::UpdateButtonState() {
  const MasterRangeTipsPage* page = _tipsDataList.empty() ? nullptr : _tipsDataList[_nowShowTips];
  const bool hasLink = page && page->LinkType != EnumRangeTipsPageLinkType::NOTHING;
  const bool isLast = _nowShowTips >= PageCount() - 1;
  _linkButton->SetActive(hasLink);
  if (hasLink) _linkButton->SetLabel(page->LinkButtonText);
  // The close button takes second place on a page that has a link to offer.
  Theme::Style(_closeButton.Get(), hasLink ? ButtonStyle::Secondary : ButtonStyle::Primary);
  _closeButton->SetActive(isLast);
  _leftArrow->SetActive(_nowShowTips > 0);
  _rightArrow->SetActive(!isLast);
  _pager->SetActive(PageCount() > 1);
  _pager->Set(_nowShowTips, PageCount());
}

void RangeTipsDialog::OnClickLinkButton() {
  // The index holds, because without pages UpdateButtonState has hidden the link button.
  const MasterRangeTipsPage& page = *_tipsDataList[_nowShowTips];
  if (page.LinkType == EnumRangeTipsPageLinkType::OPEN_BROWSER_BUTTON) {
    Platform::Current().Device().Browser->Open(page.Url.Str());
  } else if (page.LinkType == EnumRangeTipsPageLinkType::OPEN_WEBVIEW_BUTTON) {
    InAppBrowser::Show(page.Url);
  }
}

}  // namespace Zorvan
