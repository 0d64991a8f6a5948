/*
 * Runs the item box: its tabs, its order and filter, and the giving and receiving of items.
 * InitAsync loads the owned items before it selects a tab, because FirstPage asks which tabs hold
 * something usable. From then on a change of tab, filter or order leads to ShowRows, which hands
 * the choice to the scroll controller, and ShowWhatIsThere then settles the notice, the footer and
 * the badge. A tap on a row goes by _param.State, to the details or to one of the two ways of
 * giving.
 */
#include "app/economy/itembox/ItemBoxView.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/GiftTerm.h"
#include "app/economy/itembox/ItemEventInfoDialog.h"
#include "app/economy/itembox/ItemGiving.h"
#include "app/economy/itembox/OriginalItemDetailDialog.h"
#include "app/economy/itembox/ReceiveListDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/controllers/MasterPresentableItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/lists/ListNotice.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// As the tabs stand on the screen.
constexpr ItemBoxTab TabOrder[] = {ItemBoxTab::Receive, ItemBoxTab::Avatar, ItemBoxTab::MyRoom,
                                   ItemBoxTab::Other};
// Positions in TabOrder. They, TabOrder and the list in SetUpTabs must keep the same order, or a
// tab would show the rows of another.
constexpr int ReceivePage = 0, AvatarPage = 1, MyRoomPage = 2, OtherPage = 3;

}  // namespace

void ItemBoxView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::ItemBoxText);
  SetUpTabs();
  SetUpControls();
}

void ItemBoxView::SetUpTabs() {
  // The owned items were loaded by InitAsync, so their tabs only pick rows from them. Receive
  // reads its presents anew each time it is chosen.
  const auto fill = [this] { ShowRows(); };
  _tabs = TabPages::Create(
      _bodyTransform,
      {{.Tab = _toggleReceive,
        .Caption = Texts::ItemBoxTagReceiveText,
        .OnChosen = [this] { ReloadAsync(ItemBoxTab::Receive).Forget(); }},
       {.Tab = _toggleAvatar, .Caption = Texts::ItemBoxTagAvatarText, .OnChosen = fill},
       {.Tab = _toggleMyRoom, .Caption = Texts::ShopTagMyRoomText, .OnChosen = fill},
       {.Tab = _toggleTicket, .Caption = Texts::OtherText, .OnChosen = fill}});
}

void ItemBoxView::SetUpControls() {
  ItemBoxScrollController& rows = *_itemBoxScrollController;
  rows.OnSelectItem.AddListener([this](const auto& row) { OnSelectScrollItem(row); });
  // Reads PresentBox without asking, so this event may only be raised for a row that is a present.
  rows.OnReceiveItem.AddListener(
      [this](const auto& row) { ReceiveAsync(row.PresentBox->PresentId).Forget(); });
  rows.OnScrollItemEventInfo.AddListener(
      [this](std::int32_t masterItemId) { OnItemEventInfo(masterItemId).Forget(); });
  // This flag keeps the view open only together with _isCloseBlocked; neither does so alone.
  rows.OnBeginCleanUpPresent.AddListener([this] { _isRefreshReceive = true; });
  rows.OnEndCleanUpPresent.AddListener([this] { _isRefreshReceive = false; });
  rows.OnRowsChanged.AddListener([this] { ShowWhatIsThere(); });

  LocalizedText::Show(_allReceiveButton->Label(), Texts::AllReceiveText);
  _allReceiveButton->AddClickWithAnimation([this] { ReceiveAsync(std::nullopt).Forget(); }, Se::Ok);

  _itemTypeToggleGroup->OnChanged.AddListener([this] { ShowRows(); });
  _sortWindow->SetSortAction([this](int index) { OnSortTypeSelect(index); });
  _sortTypeToggleGroup->OnClick.AddListener([this] {
    // The captions must stand in the order of the values of ItemBoxSortType, since the position is
    // cast from that type for Open and back to it in OnSortTypeSelect.
    _sortWindow->SetOrders({Texts::NewestFirstText(), Texts::OldestText()});
    _sortWindow->Open(static_cast<int>(_sortTypeToggleGroup->SortType()));
  });
}

Task<> ItemBoxView::InitAsync(const Params& param, CancelToken token) {
  // Kept before anything else, because FirstPage and ShowWhatIsThere read the state from _param
  // and not from the argument.
  _param = param;
  _itemBoxScrollController->Initialize(param);
  co_await _itemBoxScrollController->RefreshInventoryDataListAsync();
  // If the token was cancelled during the wait, the work ends here, before the tabs are touched.
  token.ThrowIfCanceled();
  // Presents can be received only in Normal; with the box open for giving, their tab can't be
  // used.
  _toggleReceive->SetUsable(param.State == ItemBoxState::Normal);
  _tabs->Select(FirstPage());
}

// Who wants to give sees something to give, if there is any.
int ItemBoxView::FirstPage() const {
  // When giving, the tabs are tried from Other back to Avatar and the first with something usable
  // wins: with nothing usable in Other but a usable chair in MyRoom the answer is 2. If no tab has
  // anything, Other shows and its notice says so.
  if (_param.State == ItemBoxState::Normal) return ReceivePage;
  for (const int page : {OtherPage, MyRoomPage, AvatarPage}) {
    if (_itemBoxScrollController->HasUsable(TabOrder[page])) return page;
  }
  return OtherPage;
}

Task<> ItemBoxView::LookAgainAsync(Params param) {
  // Once true it stays true: a box opened from the side menu and then looked at again for another
  // purpose still leads back to that menu.
  param.IsOpenedBySidemenu |= _param.IsOpenedBySidemenu;
  co_await InitAsync(param, LifeToken());
}

// --- What shows.

ItemBoxTab ItemBoxView::ShownTab() const {
  return TabOrder[_tabs->Selected()];
}

// The user may look at another tab by the time that the answer is there.
Task<> ItemBoxView::ReloadAsync(ItemBoxTab tab) {
  SceneObject* list = _itemBoxScrollController->Owner();
  ItemBoxScrollController& rows = *_itemBoxScrollController;
  // The old rows and the footer go before the wait, so that the loading notice doesn't stand among
  // them. If another tab shows, it is left alone.
  if (tab == ShownTab()) {
    _footer->SetActive(false);
    rows.Clear(tab);
    ListNotice::Show(list, ListState::Loading, {});
  }
  co_await WithoutCancel(tab == ItemBoxTab::Receive ? rows.RefreshPresentDataListAsync()
                                                    : rows.RefreshInventoryDataListAsync());
  // Asked only after the wait, as the view may have gone meanwhile. If the user has moved to
  // another tab, its rows stay and only the notice, the footer and the badge are brought up to
  // date.
  if (!IsDestroyed()) tab == ShownTab() ? ShowRows() : ShowWhatIsThere();
}

// SetScrollData has to come first, because ShowWhatIsThere goes by the number of rows that are
// there.
void ItemBoxView::ShowRows() {
  _itemBoxScrollController->SetScrollData(ShownTab(), _sortTypeToggleGroup->SortType(),
                                          _itemTypeToggleGroup->ItemType());
  ShowWhatIsThere();
}

void ItemBoxView::ShowWhatIsThere() {
  const bool isReceive = ShownTab() == ItemBoxTab::Receive;
  const bool isForGifts =
      _param.State == ItemBoxState::LiverGift && ShownTab() == ItemBoxTab::Other;
  // What can't be given, such as everybody's stamp card, would stand there without a word.
  const bool isEmpty = isForGifts ? !_itemBoxScrollController->HasUsable(ItemBoxTab::Other)
                                  : _itemBoxScrollController->ItemCount() == 0;
  // The tab may hold rows although none of them can be given; they are taken away so that the
  // notice stands alone.
  if (isForGifts && isEmpty) _itemBoxScrollController->Clear(ItemBoxTab::Other);
  ListNotice::Show(_itemBoxScrollController->Owner(),
                   isEmpty ? ListState::Empty : ListState::Filled,
                   {isReceive    ? Texts::NotReceivedItemEmptyText
                    : isForGifts ? Texts::NoGiftToSendText
                                 : Texts::ItemEmptyText,
                    "box"});
  ShowFooter(isReceive && !isEmpty);
  // The badge counts presents whichever tab shows, so it is set on every pass.
  _noticeBadge->SetCount(_itemBoxScrollController->PresentItemCount());
}

// The rows end above it.
void ItemBoxView::ShowFooter(bool isShown) {
  _footer->SetActive(isShown);
  auto* rows = RectTransform::Of(_itemBoxScrollController->Owner());
  // A footer 120 high lifts the lower offset of the list to 120, and a hidden one lets it fall
  // back to 0. The left offset is kept.
  const float bottom = isShown ? RectTransform::Of(_footer)->Height() : 0;
  rows->SetOffsetMin({rows->OffsetMin().X, bottom});
}

void ItemBoxView::OnSortTypeSelect(int sortIndex) {
  const auto type = static_cast<ItemBoxSortType>(sortIndex);
  // Choosing the order that already holds does nothing, so there is no sound and the rows are not
  // set again.
  if (type == _sortTypeToggleGroup->SortType()) return;
  // Before ShowRows, which asks the toggle group for the order.
  _sortTypeToggleGroup->SetType(type);
  ShowRows();
}

// --- What a tap does.

void ItemBoxView::OnSelectScrollItem(const ItemBoxScrollData& data) {
  // A tap is dropped while a dialog is open, so that no second detail or giving starts behind it.
  if (dialogManager().IsOpenDialog()) return;
  switch (_param.State) {
    case ItemBoxState::Normal:
      return OpenDetailAsync(data).Forget();
    case ItemBoxState::Present:
      return TrySendPresentAsync(data).Forget();
    case ItemBoxState::LiverGift:
      return TrySendLiverGiftAsync(data).Forget();
  }
}

// The row is taken by value, here and in the two below, because the task goes on after the tap
// handler's reference has ended.
Task<> ItemBoxView::OpenDetailAsync(ItemBoxScrollData data) {
  _isCloseBlocked = true;
  const AtEnd closed([this] { _isCloseBlocked = false; });
  co_await OriginalItemDetailDialog::OpenAsync({data, ShownTab()});
}

Task<> ItemBoxView::TrySendPresentAsync(ItemBoxScrollData data) {
  const MasterPresentableItem* rule =
      MasterDataManager::Current().PresentableItem->TryGetRecordByItemId(
          data.ItemDetails->MasterItemId);
  // An item without a rule, or outside its term, ends the tap without a word. This comes before
  // _isCloseBlocked is set, so nothing has to be undone.
  if (!rule || !MasterPresentableItemExtensions::OpenTerm(*rule).IsOpen()) co_return;
  _isCloseBlocked = true;
  const AtEnd closed([this] { _isCloseBlocked = false; });
  const bool isGiven = co_await ItemGiving::GivePresentAsync(
      {.CharacterId = _param.UserID, .UserName = _param.UserName}, *data.ItemDetails);
  // If nothing was given, the box stays open for another choice.
  if (!isGiven) co_return;
  // The emote button belongs to the global UI, so it is updated even if this view has gone; only
  // the closing below needs the view.
  GlobalUIManager::Current().UpdateEmoteButtonNotificationState();
  if (!IsDestroyed()) CloseViewAsync().Forget();
}

Task<> ItemBoxView::TrySendLiverGiftAsync(ItemBoxScrollData data) {
  const MasterLiverGift* gift =
      MasterDataManager::Current().LiverGift->TryGetRecordByItemId(data.ItemDetails->MasterItemId);
  if (!gift || !MasterLiverGiftExtensions::IsOpening(*gift)) co_return;
  _isCloseBlocked = true;
  const AtEnd closed([this] { _isCloseBlocked = false; });
  // A row stands for all copies of an item, so GiftTerm::FreshCopy names the one to send instead
  // of the row's own ItemDetails being passed on.
  const bool isGiven = co_await ItemGiving::GiveLiverGiftAsync(
      {.CharacterId = _param.UserID, .UserName = _param.UserName},
      GiftTerm::FreshCopy(*data.ItemDetails));
  if (!isGiven) co_return;
  // A gift may have left its giver an emote.
  GlobalUIManager::Current().UpdateEmoteButtonNotificationState();
  if (!IsDestroyed()) CloseViewAsync().Forget();
}

Task<> ItemBoxView::OnItemEventInfo(std::int32_t masterItemId) {
  _isCloseBlocked = true;
  const AtEnd closed([this] { _isCloseBlocked = false; });
  co_await ItemEventInfoDialog::OpenAsync({masterItemId}, LifeToken());
}

// Once asked for, a present is the player's, whatever becomes of this view.
Task<> ItemBoxView::ReceiveAsync(std::optional<std::int64_t> presentId) {
  _isCloseBlocked = true;
  const AtEnd closed([this] { _isCloseBlocked = false; });
  // Stays empty if the request was refused or brought no item. Then no summary opens, but the list
  // is still reloaded below.
  List<ItemDetails> items;
  try {
    if (!presentId) {
      items = co_await NetworkClientPresent::Current().RequestPresentReadAll();
    } else if (const auto item =
                   co_await NetworkClientPresent::Current().RequestPresentRead(*presentId)) {
      items.Add(*item);
    }
  } catch (const Canceled&) {
    // It was refused: perhaps another phone was faster, so the list is read anew.
  }
  if (!items.empty()) {
    // Neither this request nor the next is waited for, so the summary doesn't have to wait for the
    // inventory.
    NetworkClientItem::Current().RequestItemInventory(RequestLevel::Silent).Forget();
    // A ticket among them opens doors.
    NetworkClientInventory::Current()
        .RequestUpdateCharacterSpecialEventInventory(RequestLevel::Silent)
        .Forget();
    co_await ReceiveListDialog::OpenAsync({ReceiveListDialog::Summary(items)});
    GlobalUIManager::Current().UpdateEmoteButtonNotificationState();
  }
  if (!IsDestroyed()) co_await ReloadAsync(ItemBoxTab::Receive);
}

// --- The end.

Task<> ItemBoxView::BackButtonActionAsync() {
  if (backButtonStandbyEnter || IsBackButtonEnter()) co_return;
  // Read before the wait, because closing may destroy the view that _param belongs to.
  const bool leadsToMenu = _param.IsOpenedBySidemenu;
  co_await UIViewBase::BackButtonActionAsync();
  // If the view is still there, it was not closed, and the side menu must not come up over it.
  if (leadsToMenu && IsDestroyed()) GlobalUIManager::Current().ReturnToSideMenu();
}

}  // namespace Zorvan
