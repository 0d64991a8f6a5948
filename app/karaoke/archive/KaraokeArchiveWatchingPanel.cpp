/*
 * Shows who is singing the recording now playing and lets the user like or support it. Setup fills
 * the panel for one performance, and ShowWhenAwayAsync and Hide slide it in and out. Setup may run
 * again while a request is waiting, so the button handlers copy what they need from _archiveInfo
 * first. Supporting leads to the vote dialog when the user has tickets and otherwise to an offer
 * to open the shop.
 */
#include "app/karaoke/archive/KaraokeArchiveWatchingPanel.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/facade/NetworkClientShop.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archive/KaraokeVoteDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

void KaraokeArchiveWatchingPanel::OnCreate() {
  auto* sheet = RectTransform::Of(_slideAnimation->Owner());
  const Vector2 place = sheet->AnchoredPosition();
  // The panel rests where the layout put it and slides out to x = width + 40 at the same height: a
  // sheet 600 wide goes to 640.
  _slideAnimation->Initialize(place, {sheet->Width() + 40, place.Y});
  LocalizedText::Show(_headingText, Texts::KaraokeArchiveWatchingText);
  LocalizedText::Show(_likeText, Texts::KaraokeArchiveLikeText);
  LocalizedText::Show(_supportText, Texts::KaraokeArchiveSupportText);
  _likeButton->Owner()->Add<TakesBack>();
  _likeButton->AddClickWithAnimation([this] { LikeAsync().Forget(); }, Se::Ok);
  _supportButton->AddClickWithAnimation([this] { SupportAsync().Forget(); }, Se::Ok);
}

// Done late in the frame, after the neighbour may have moved, so that the panel's right edge
// follows it without lagging.
void KaraokeArchiveWatchingPanel::OnLateFrame() {
  auto* area = RectTransform::Of(Owner());
  const bool hasNeighbour = _neighbour && _neighbour->IsActiveAndEnabled();
  const float edge = area->Parent()->WorldRect().MaxX();
  // With the parent's right edge at 1920 and the neighbour starting at 1500, 420 is covered. A
  // neighbour beyond the edge would give a negative number, hence the floor of 0.
  const float covered = hasNeighbour ? std::max(edge - _neighbour->WorldRect().X, 0.f) : 0;
  // World units are divided by the canvas scale: 420 at a scale of 2 pulls the right edge in by
  // 210.
  area->SetOffsetMax({-covered / GetInParents<Canvas>()->ScaleFactor(), 0});
}

void KaraokeArchiveWatchingPanel::Setup(StartArchiveInfo archiveInfo) {
  _archiveInfo = std::move(archiveInfo);
  const MasterKaraokeSong* song =
      MasterDataManager::Current().KaraokeSong->GetRecordById(_archiveInfo.karaokeSongid);
  // A song that is not in the master data leaves the line blank rather than stopping the setup.
  _songInfo->SetPlainText(song ? song->Title.Str() + "/" + song->Singer.Str() : "");
  _userName->SetPlainText(_archiveInfo.characterName);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(_archiveInfo.iconPath));
  ShowLike(_archiveInfo.isLiked);
}

Task<> KaraokeArchiveWatchingPanel::ShowWhenAwayAsync() {
  const CancelToken token = LifeToken();
  _isWanted = true;
  // Lets a running slide-out finish first. Hide may be called during this wait; it clears
  // _isWanted, and the panel then stays away.
  co_await WaitUntil([this] { return !IsHiding(); }, token);
  if (_isWanted) co_await ShowAsync(token);
}

void KaraokeArchiveWatchingPanel::Hide() {
  _isWanted = false;
  HideAsync(LifeToken()).Forget();
}

void KaraokeArchiveWatchingPanel::ShowLike(bool isLiked) {
  _isLiked = isLiked;
  _likedMark->SetActive(isLiked);
  _notLikedMark->SetActive(!isLiked);
}

Task<> KaraokeArchiveWatchingPanel::ShowInternalAsync(CancelToken token) {
  PlaySe(Se::MenuOpen);
  return _slideAnimation->SlideInAsync(token);
}

Task<> KaraokeArchiveWatchingPanel::HideInternalAsync(CancelToken token) {
  PlaySe(Se::MenuClose);
  return _slideAnimation->SlideOutAsync(token);
}

Task<> KaraokeArchiveWatchingPanel::ButtonSelectHideInternalAsync(CancelToken token) {
  return HideInternalAsync(token);
}

Task<> KaraokeArchiveWatchingPanel::LikeAsync() {
  // Ignores further taps until the request is over. The guard below resets the flag on failure and
  // cancel too, so the button can't stay blocked.
  if (std::exchange(_isLiking, true)) co_return;
  const AtEnd done([this] { _isLiking = false; });
  const CancelToken token = LifeToken();
  const std::string archive = _archiveInfo.karaokeArchiveRecordId;
  // The tap asks for the opposite of what is shown. The marks change once the server has answered,
  // so a failed request leaves them as they were.
  const bool isLiked = !_isLiked;
  if (isLiked) {
    co_await NetworkClientKaraoke::Current().KaraokeArchiveLikeAsync(archive);
  } else {
    co_await NetworkClientKaraoke::Current().KaraokeArchiveUnLikeAsync(archive);
  }
  token.ThrowIfCanceled();
  // The next one may have begun.
  if (archive == _archiveInfo.karaokeArchiveRecordId) ShowLike(isLiked);
}

Task<> KaraokeArchiveWatchingPanel::SupportAsync() {
  const CancelToken token = LifeToken();
  // Filled before the request, so the vote goes to the performance that was on when the button was
  // pressed, even if Setup brings another one meanwhile.
  ArchiveVoteInfo info{.karaokeArchiveRecordId = _archiveInfo.karaokeArchiveRecordId,
                       .masterKaraokeSongId = _archiveInfo.karaokeSongid,
                       .characterName = _archiveInfo.characterName,
                       .iconPath = _archiveInfo.iconPath,
                       .characterId = _archiveInfo.characteriId};
  const auto tickets =
      co_await NetworkClientKaraoke::Current().KaraokeArchiveGetVotableListAsync(token);
  if (tickets.Items.empty()) co_return co_await OfferShopAsync();
  // Each item in the list is one ticket: three items give the number 3.
  info.inventoryVoteNumber = static_cast<std::int32_t>(tickets.Items.size());
  KaraokeVoteDialog::OpenAsync({.ArchiveVoteInfo = info, .VoteItemList = tickets.Items.Items()},
                               token)
      .Forget();
}

Task<> KaraokeArchiveWatchingPanel::OfferShopAsync() {
  const CancelToken token = LifeToken();
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterItem* ticket = master.Item->GetRecord(master.Basic->KaraokeSupportItemId());
  // If the ticket's item is unknown, the message is shown with an empty name.
  const std::string name = ticket ? MasterItemExtensions::LocalizedName(*ticket) : "";
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::KaraokeNoTicketText({Plain(name)}),
                                          .OKButtonText = Texts::KaraokeToShopText()},
                                         token);
  if (!answer.SelectOK) co_return;
  const List<Shop> shops = co_await NetworkClientShop::Current().RequestShopListItem({}, token);
  // The shop has to be in the list the server just sent; if it isn't, no screen opens. The list is
  // kept in a variable because the iterator points into it.
  const auto shop = std::ranges::find(shops, master.Basic->KaraokeShopId(), &Shop::MasterShopId);
  if (shop == shops.end()) co_return;
  SharedScreen<ShopViewParam>::Open({.IsPopup = true,
                                     .ShopId = shop->MasterShopId,
                                     .ResourceId = shop->ResourceId,
                                     .TutorialTipsTypeId = shop->TutorialTipsTypeId});
}

}  // namespace Zorvan
