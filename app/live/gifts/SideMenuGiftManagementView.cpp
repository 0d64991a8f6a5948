/*
 * Lists the gifts a performer received and lets her answer them with a photo. InitAsync fetches
 * the gifts, and UpdateDataList turns them into rows whose callbacks lead back to Upload and
 * Explain. A finished upload is noted in _processed and the rows are built anew, so the list shows
 * it without asking the server again.
 */
#include "app/live/gifts/SideMenuGiftManagementView.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/core/MainSystem.h"
#include "app/live/LiveTexts.h"
#include "app/live/gifts/PhotoGiftUpload.h"
#include "app/live/gifts/SeenGifts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void SideMenuGiftManagementView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::GiftManagementText);
  LocalizedText::Show(_giftEmptyText, Texts::GiftEmptyText);
  _giftEmptyText->SetActive(false);
  _blockButton->SetActive(false);
  // The button covers the view while an explanation shows, so a tap on it closes the explanation;
  // the back key clicks the same button.
  _blockButton->OnClick.AddListener([this] { _blockButton->SetActive(false); });
  MainSystem::Instance()->AddBackKeyCover(_blockButton.Get(), &Button::Click);
}

Task<> SideMenuGiftManagementView::InitAsync(CancelToken token) {
  // Must come first, as the rows are read from the inventory it updates. If it throws, the gifts
  // aren't marked as seen either.
  co_await NetworkClientInventory::Current().RequestUpdateReceivedGiftInventory(token);
  UpdateDataList();
  MarkReceivedGiftsSeen();
}

void SideMenuGiftManagementView::UpdateDataList() {
  std::vector<SideMenuGiftManagementViewData> rows;
  for (const GiftDetail& gift : SignedIn::Character().GiftInventory.ReceivedGifts()) {
    rows.push_back({.gift = gift,
                    .IsProcessed = _processed.contains(gift.Gift.UserGiftId),
                    .OnUpload = {this, &SideMenuGiftManagementView::Upload},
                    .OnInfo = {this, &SideMenuGiftManagementView::Explain}});
  }
  _giftEmptyText->SetActive(rows.empty());
  _scrollController->Refresh(std::move(rows));
}

void SideMenuGiftManagementView::Upload(const GiftDetail& gift) {
  if (gift.Gift.FromCharacterIsDeleted) {
    OkCancelDialog::Open({.Title = Texts::ErrorText(),
                          .Message = Texts::GiftUnavailableText(),
                          .OKButtonText = Texts::CloseText()});
    return;
  }
  const auto* liverGift =
      MasterDataManager::Current().LiverGift->TryGetRecordByItemId(gift.Gift.MasterLiverGiftId);
  if (!liverGift) return;
  PhotoGiftUpload::ProcessPhotoUpload(
      gift, *liverGift, true,
      [view = Ref<SideMenuGiftManagementView>(this), id = gift.Gift.UserGiftId] {
        if (!view) return;
        view->_processed.insert(id);
        view->UpdateDataList();
      });
}

void SideMenuGiftManagementView::Explain(const std::string& text) {
  _infoText->SetText(text);
  _blockButton->SetActive(true);
}

}  // namespace Zorvan
