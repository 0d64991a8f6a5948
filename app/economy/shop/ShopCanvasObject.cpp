/*
 * Loads the packages of one shop into three tabs and keeps each tab's badge of unseen packages.
 * UpdateShopDataListAsync remembers the shop id and takes the pages one after another;
 * UpdatePageAsync turns each answer into rows, then settles the badge and the text for an empty
 * tab. Opening a tab stores the ids of its rows as seen, in the list that the virtual SeenPackages
 * names. A failed page stops the round, and a retry begins again with the first page.
 */
#include "app/economy/shop/ShopCanvasObject.h"

#include <algorithm>

#include "app/api/facade/NetworkClientShop.h"
#include "app/core/MainSystem.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterErrorController.h"
#include "app/masterdata/controllers/MasterTutorialTipController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/RetryQuestion.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

// One request per tab, with no second one for what goes beyond this. SideMenuShopButton asks with
// the same number, so that its count covers as much.
constexpr std::int32_t PackageLimit = 300;

}  // namespace

void ShopCanvasObject::OnCreate() {
  _pages = {Page{EnumShopTab::AVATAR, _avatarLoopScroll.Get(), _noticeBadge[0]},
            Page{EnumShopTab::MYROOM, _myroomLoopScroll.Get(), _noticeBadge[1]},
            Page{EnumShopTab::SPECIAL, _specialLoopScroll.Get(), _noticeBadge[2]}};
  for (const Page& page : _pages) {
    page.List->Items.OnClickRow.AddListener(
        [this](const ShopScrollItemDataBase& row) { ShopItemOnSelect(row); });
  }
  // In the order of _pages: OnSelected and Selected() give an index that is used there directly,
  // so a tab moved here must move there too.
  _tabs = TabPages::Create(_body,
                           {{_avatarTab, Texts::AvatarText, _avatarLoopScroll->Owner()},
                            {_myroomTab, Texts::ShopTagMyRoomText, _myroomLoopScroll->Owner()},
                            {_specialTab, Texts::ShopTagSpecialText, _specialLoopScroll->Owner()}});
  _tabs->OnSelected.AddListener([this](int page) { OnTabOpened(_pages[page]); });

  LocalizedText::Show(_noneItemText, Texts::NoneItemText);
  LocalizedText::Show(_infoCoinText, Texts::ElCoinText);
  _noneItemText->SetActive(false);
  _helpButton->SetActive(false);
  SignedIn::Character().Coin.Subscribe(
      this, [this](std::int64_t balance) { _coinText->SetText(std::to_string(balance)); });
  // Another week has other offers.
  MasterDataManager::Current().OnTermsTaken().Subscribe(this, [this] {
    // Until a shop has been asked for, the id is 0 and there is nothing to renew.
    if (_nowOpenShopId != 0) UpdateShopList();
  });
  _elShopButton->SetActive(SharedScreen<ElShopParam>::IsProvided());
  _elShopButton->AddClickWithAnimation([] { SharedScreen<ElShopParam>::Open(); }, Se::Ok);
}

// --- The packages.

Task<> ShopCanvasObject::UpdateShopDataListAsync(std::int32_t shopId) {
  _nowOpenShopId = shopId;
  // All flags fall before the first request. A tab that still waits thus neither claims to be
  // empty nor marks its old rows as seen.
  for (Page& page : _pages) page.IsLoaded = false;
  for (Page& page : _pages) co_await UpdatePageAsync(page);
  UpdateOffer();
}

void ShopCanvasObject::UpdateShopList() { UpdateShopDataListAsync(_nowOpenShopId).Forget(); }

Task<> ShopCanvasObject::UpdatePageAsync(Page& page) {
  const ShopGetPackagesResponse response = co_await NetworkClientShop::Current().RequestShopPackage(
      _nowOpenShopId, page.Tab, 0, PackageLimit, true, LifeToken());
  if (response.ResponseCode != ShopGetPackagesResponseCode::_0) {
    // An answer without a code also differs from _0 and lands here; its error text is looked up
    // under -1.
    const auto code = static_cast<std::int32_t>(
        response.ResponseCode.value_or(static_cast<ShopGetPackagesResponseCode>(-1)));
    OfferRetryAsync(MasterDataManager::Current().Error->GetErrorTextById(code).Str()).Forget();
    // Ends the loop in UpdateShopDataListAsync as well, so the later pages stay unloaded and
    // UpdateOffer doesn't judge by half a list. The retry was started before and runs on its own.
    throw Canceled();
  }
  std::vector<ShopScrollItemDataBase> rows;
  for (const ShopPackage& package : response.ShopPackages) {
    if (!package.Name.IsEmpty())
      rows.push_back({package, _nowOpenShopId, ShopExtensions::HasNft(package)});
  }
  page.List->Refresh(std::move(rows));
  // Set before ShowNew, which for the open tab goes to OnTabOpened and would turn back there
  // without it.
  page.IsLoaded = true;
  ShowNew(page);
  UpdateNoneText();
}

Task<> ShopCanvasObject::OfferRetryAsync(std::string message) {
  if (message.empty()) message = Texts::ShopNotLoadedText();
  co_await RetryQuestion::AskAsync(Texts::ErrorText(), message, {.IsPriority = true}, LifeToken());
  // Renews the shop that _nowOpenShopId names once the question is answered, with all three pages,
  // not just the one that failed.
  UpdateShopList();
}

void ShopCanvasObject::UpdateNoneText() {
  if (_tabs->Selected() == TabPages::None) return;
  const Page& page = _pages[_tabs->Selected()];
  _noneItemText->SetActive(page.IsLoaded && page.List->Rows().empty());
}

// --- The tabs, and what is new in them.

void ShopCanvasObject::OpenFirstTab() {
  // Goes by the order of _pages: with 0, 4 and 2 rows it opens MYROOM. When all are empty it falls
  // back to AVATAR.
  const auto filled =
      std::ranges::find_if(_pages, [](const Page& page) { return !page.List->Rows().empty(); });
  OpenTypeSet(filled == _pages.end() ? EnumShopTab::AVATAR : filled->Tab);
}

std::optional<EnumShopTab> ShopCanvasObject::OpenTab() const {
  if (_tabs->Selected() == TabPages::None) return std::nullopt;
  return _pages[_tabs->Selected()].Tab;
}

void ShopCanvasObject::OpenTypeSet(EnumShopTab tab) {
  // The tab must be one of those in _pages; its place there is the index to select.
  _tabs->Select(static_cast<int>(std::ranges::find(_pages, tab, &Page::Tab) - _pages.begin()));
}

const Prefs::IntList& ShopCanvasObject::SeenPackages(EnumShopTab tab) const {
  return ShopExtensions::ToPrefsKey(tab);
}

void ShopCanvasObject::ShowNew(const Page& page) {
  // What arrives in the open tab is in front of the user already, so it is stored as seen instead
  // of counted. For a closed tab with rows 11, 12, 13 and 11, 13 seen, the badge shows 1.
  if (OpenTab() == page.Tab) return OnTabOpened(page);
  const std::vector<std::int32_t> seen = SeenPackages(page.Tab).Get();
  page.Badge->SetCount(std::ranges::count_if(page.List->Rows(), [&](const auto& row) {
    return std::ranges::find(seen, row.Package.MasterShopPackageId) == seen.end();
  }));
}

// Ids of packages that are gone are forgotten.
void ShopCanvasObject::OnTabOpened(const Page& page) {
  // Comes before the check below, so that the text of an empty tab left behind vanishes while this
  // one still loads.
  UpdateNoneText();
  // Storing now would replace the seen ids by those of old rows, or by none, and known packages
  // would count as new again.
  if (!page.IsLoaded) return;
  std::vector<std::int32_t> ids;
  for (const auto& row : page.List->Rows()) ids.push_back(row.Package.MasterShopPackageId);
  SeenPackages(page.Tab).Set(ids);
  page.Badge->SetCount(0);
}

void ShopCanvasObject::SetHelpButton(std::int32_t tutorialTipsTypeId) {
  const bool hasTips =
      tutorialTipsTypeId > 0 &&
      MasterDataManager::Current().TutorialTip->CheckOpeningRecordsExistByTutorialType(
          tutorialTipsTypeId);
  _helpButton->SetActive(hasTips);
  if (!hasTips) return;
  _helpButton->AddClickWithAnimation(
      [tutorialTipsTypeId] {
        MainSystem::Instance()
            ->UIManager->Dialoger->TryCreateTutorialTipsAsync(tutorialTipsTypeId, nullptr, true)
            .Forget();
      },
      Se::Ok);
}

}  // namespace Zorvan
