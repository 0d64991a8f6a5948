/*
 * Turns rows of the tutorial, event and riddle tip tables into pages with localized text and
 * loaded pictures. Tutorial and event tips pass through ReadAsync, which adds the flags and one
 * further page; riddle tips have just a text and a picture. Pages load one after another, so they
 * keep the order of the rows.
 */
#include "app/ui/tips/TipsPage.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterEventTipController.h"
#include "app/masterdata/controllers/MasterRiddleRoomTipController.h"
#include "app/masterdata/controllers/MasterTutorialTipController.h"
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

namespace {

// In a tip's reference to a further page.
constexpr int NoPage = -1;
constexpr int FaqPage = 100001;
constexpr int LargeDialog = 1;

// A tip can be read without its picture.
Task<std::shared_ptr<const Sprite>> LoadAsync(std::string address) {
  AssetLoader& assets = AssetLoader::Current();
  // An empty or unknown address gives no picture and starts no load. A load that fails with an
  // AssetError ends the same way; other exceptions reach the caller.
  if (address.empty() || !assets.Has(address)) co_return nullptr;
  try {
    co_return co_await assets.LoadAsync<Sprite>(address);
  } catch (const AssetError&) {
    co_return nullptr;
  }
}

// The row comes by value, so the coroutine keeps its own copy across the awaits.
template <class TRow, class TRead, class TFind>
Task<TipsPage> ReadAsync(TRow row, TRead read, TFind find) {
  TipsPage page = co_await read(row);
  page.HasFaqButton = row.TipsId == FaqPage;
  page.IsLarge = row.DialogType == LargeDialog;
  // A reference of -1 skips the lookup; 7 looks for row 7, and if there is none the page simply
  // has no further page.
  const TRow* sub = row.TipsId == NoPage ? nullptr : find(row.TipsId);
  // Calls the reader directly and not ReadAsync, so a further page has no further page, FAQ button
  // or large look of its own, and rows that refer to each other cannot loop. The found row is
  // copied into the reader's parameter before it can suspend.
  if (sub) page.SubPage = std::make_shared<TipsPage>(co_await read(*sub));
  co_return page;
}

Task<TipsPage> ReadTutorialTipAsync(MasterTutorialTip tip) {
  using Names = MasterTutorialTipExtensions;
  TipsPage page;
  page.Title = Names::LocalizedTutorialTitle(tip).Str();
  page.Text = Names::LocalizedTutorialText(tip).Str();
  page.Picture = co_await LoadAsync(Names::LocalizedThumbnailAddress(tip).Str());
  page.Icon = co_await LoadAsync(tip.IconAddress.Str());
  co_return page;
}

Task<TipsPage> ReadEventTipAsync(MasterEventTip tip) {
  using Names = MasterEventTipExtensions;
  TipsPage page;
  page.Title = Names::LocalizedTipsTitle(tip).Str();
  page.Text = Names::LocalizedTipsText(tip).Str();
  page.Picture = co_await LoadAsync(Names::LocalizedThumbnailAddress(tip).Str());
  page.Icon = co_await LoadAsync(Names::LocalizedIconAddress(tip).Str());
  co_return page;
}

// The pages outlive the master data that they were read from.
template <class TRow>
std::vector<TRow> CopyOf(const Rows<const TRow*>& rows) {
  std::vector<TRow> copies;
  for (const TRow* row : rows) copies.push_back(*row);
  return copies;
}

}  // namespace

Task<std::vector<TipsPage>> TipsPage::OfTutorialAsync(int tutorialType) {
  const MasterTutorialTipController& table = *MasterDataManager::Current().TutorialTip;
  std::vector<TipsPage> pages;
  // The copies live as long as the loop, which keeps each tip valid while its pictures load.
  for (const auto& tip : CopyOf(table.GetOpeningRecordsByTutorialType(tutorialType))) {
    pages.push_back(co_await ReadAsync(tip, ReadTutorialTipAsync,
                                       [&](int id) { return table.GetRecordById(id); }));
  }
  co_return pages;
}

Task<std::vector<TipsPage>> TipsPage::OfAreaAsync(int tipsType) {
  const MasterEventTipController& table = *MasterDataManager::Current().EventTip;
  std::vector<TipsPage> pages;
  for (const auto& tip : CopyOf(table.GetRecordByTipsType(tipsType))) {
    pages.push_back(co_await ReadAsync(tip, ReadEventTipAsync,
                                       [&](int id) { return table.GetRecordById(id); }));
  }
  co_return pages;
}

Task<std::vector<TipsPage>> TipsPage::OfRiddleGameAsync(int groupId) {
  const auto tips = MasterDataManager::Current().RiddleRoomTip->GetOpeningRecordsByGroupId(groupId);
  std::vector<TipsPage> pages;
  for (const MasterRiddleRoomTip& tip : CopyOf(tips)) {
    // Title, icon, further page and both flags keep their defaults.
    TipsPage page;
    page.Text = MasterRiddleRoomTipExtensions::LocalizedText(tip).Str();
    page.Picture = co_await LoadAsync(MasterRiddleRoomTipExtensions::LocalizedAssetId(tip).Str());
    pages.push_back(std::move(page));
  }
  co_return pages;
}

}  // namespace Zorvan
