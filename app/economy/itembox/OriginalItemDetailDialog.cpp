/*
 * Fills the detail view of one owned or waiting item and runs the two things that can be done with
 * it: giving a copy to a friend and throwing away expired copies. Initialize keeps the argument,
 * since the button handlers and the tasks they start read it long after. Giving goes through a
 * friend list that stays open above this dialog, then through ItemGiving, and closes both once the
 * present is sent. Discarding asks first, sends the copies one after another, reloads the
 * inventory and closes. The tab the item was opened from decides much of what is offered: on the
 * Receive tab there is neither giving nor discarding.
 */
#include "app/economy/itembox/OriginalItemDetailDialog.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/GiftTerm.h"
#include "app/economy/itembox/ItemGiving.h"
#include "app/economy/itembox/WornItems.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterPresentableItemController.h"
#include "app/masterdata/tables/GiftTables.h"
#include "app/social/profile/UserDialog.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void OriginalItemDetailDialog::Initialize(const Argument& argument) {
  // Has to come first: ShowDates, ShowTags, OfferDiscard and CanBeGiven all read the member, not
  // the parameter.
  _argument = argument;
  const ItemBoxScrollData& data = argument.Data;
  // Both pointers in the data, MasterItem and ItemDetails, must be set by the opener, as they are
  // dereferenced from here on.
  const MasterItem& item = *data.MasterItem;
  ShowLabels();
  _itemFace->Show(*data.ItemDetails);
  _itemName->SetPlainText(MasterItemExtensions::GetItemNameWithSubstitutedUsernames(
      item, data.ItemDetails->GiftedItemInfo));
  _itemType->SetText(MasterItemExtensions::ItemTypeName(item));
  _explanation->SetPlainText(data.GetMessageString());
  // A present that waits is none of them.
  _itemCount->SetText(std::to_string(
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(item.Id).size()));
  _presentIcon->SetActive(data.IsUserPresent);
  ShowDates(item);
  ShowTags(item);

  OfferDiscard();

  // ShowDates must have run by now, because its expiry text decides here too: an item that shows
  // such a text has no give button.
  _presentButton->SetActive(CanBeGiven() && !_expiryDateText->IsActive());
  // A worn item keeps its button in view, but it can't be pressed.
  _presentButton->SetInteractable(!IsWornByPlayer(item.Id));
  _presentButton->AddClickWithAnimation([this] { OpenPresentDialog(); }, Se::Ok);
  _eventInfoButton->AddClickWithAnimation(
      [this] { _argument.Data.OnEventInfo(_argument.Data.ItemDetails->MasterItemId); }, Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

void OriginalItemDetailDialog::ShowLabels() {
  const std::pair<Text*, LocalizedText::CatalogueText> labels[] = {
      {_tagLiveText, Texts::LiveText},
      {_tagMeetAndGreetText, Texts::MeetAndGreetText},
      {_tagGalleryText, Texts::GalleryText},
      {_itemCountText, Texts::ItemCountText},
      {_eventInfoButton->Label(), Texts::EventInfoText},
      {_presentButton->Label(), Texts::GiveText},
      {_closeButton->Label(), Texts::CloseText}};
  // Passes the catalogue entries themselves and not their present text, so that LocalizedText does
  // the lookup.
  for (const auto& [label, text] : labels) LocalizedText::Show(label, text);
}

void OriginalItemDetailDialog::ShowDates(const MasterItem& item) {
  using DateTimeExtensions::ToLocalizedLongDateTime;
  const MasterGift* gift = MasterItemExtensions::GetGift(item);
  // A close date alone is not enough: the gift must also have a span other than 0. Otherwise the
  // term comes from the copy itself.
  const bool expires = gift && gift->ExpirationSpan != 0 && gift->CloseDate;
  // The gift's close date wins on any tab. Without one, a waiting present has no term, and
  // elsewhere GiftTerm words it for this copy. An empty term hides the line.
  const std::string term =
      expires ? Texts::ExpireDateTimeText() + ToLocalizedLongDateTime(*gift->CloseDate)
      : _argument.TabType == ItemBoxTab::Receive ? ""
                                                 : GiftTerm::TextFor(*_argument.Data.ItemDetails);
  _expiryDateText->SetActive(!term.empty());
  _expiryDateText->SetText(term);
  // The end depends on when this copy was created, so two copies of one item may show different
  // dates. No value means no line.
  const auto musicEnd =
      MasterItemExtensions::HasOpeningSound(item, _argument.Data.ItemDetails->CreatedAt);
  _bgmExpirationDateText->SetActive(musicEnd.has_value());
  if (musicEnd) {
    _bgmExpirationDateText->SetText(Texts::BgmEquipExpiration() + "\n" +
                                    ToLocalizedLongDateTime(*musicEnd));
  }
}

void OriginalItemDetailDialog::ShowTags(const MasterItem& item) {
  _tagLive->SetActive(MasterItemExtensions::IsLive(item));
  _tagMeetAndGreet->SetActive(MasterItemExtensions::IsMeegree(item));
  _tagGallery->SetActive(MasterItemExtensions::IsGallery(item));
  const bool isTagged =
      _tagLive->IsActiveSelf() || _tagMeetAndGreet->IsActiveSelf() || _tagGallery->IsActiveSelf();
  // The frame around the tags goes when all three are off, so that no empty row is left.
  _tags->SetActive(isTagged);
  // Event info and giving exclude each other: this needs CanBeGiven to be false, the give button
  // needs it to be true.
  _eventInfoButton->SetActive(isTagged && !CanBeGiven());
}

// What still waits to be received can't be passed on.
bool OriginalItemDetailDialog::CanBeGiven() const {
  // Having no record in the table of presentable items means that the item can't be given, and a
  // record counts only while its term is open.
  const MasterPresentableItem* rule =
      MasterDataManager::Current().PresentableItem->TryGetRecordByItemId(
          _argument.Data.MasterItem->Id);
  return _argument.TabType != ItemBoxTab::Receive && rule &&
         MasterPresentableItemExtensions::OpenTerm(*rule).IsOpen();
}

void OriginalItemDetailDialog::OfferDiscard() {
  // Looks at all copies of the master item, not just the one shown, so one press can throw away
  // several.
  const auto expired = _argument.TabType == ItemBoxTab::Receive
                           ? std::vector<ItemDetails>()
                           : GiftTerm::ExpiredCopies(_argument.Data.MasterItem->Id);
  _discardButton->SetActive(!expired.empty());
  _discardButton->SetLabel(Texts::DiscardExpiredText({expired.size()}));
  // The list is captured by value: what gets discarded is what the label counted when the dialog
  // opened, even if more copies expire meanwhile.
  _discardButton->AddClickWithAnimation([this, expired] { DiscardAsync(expired).Forget(); },
                                        Se::Ok);
}

Task<> OriginalItemDetailDialog::DiscardAsync(std::vector<ItemDetails> expired) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::DiscardExpiredQuestionText(),
       .OKButtonText = Texts::ThrowAwayText(),
       .CancelButtonText = Texts::CancelText(),
       .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red},
      LifeToken());
  if (!answer.SelectOK) co_return;
  // One request per copy, in order. If the second of three fails, the first is gone, the third is
  // not tried, and the inventory is reloaded all the same.
  for (const ItemDetails& copy : expired) {
    // Those before it are gone all the same, and the box has to show that.
    if (!co_await WithoutCancel(NetworkClientPresent::Current().RequestDiscardGiftSend(copy)))
      break;
  }
  co_await WithoutCancel(NetworkClientItem::Current().RequestItemInventory());
  // The requests may outlast the dialog, so it is closed only if it is still there.
  if (!IsDestroyed()) Close();
}

void OriginalItemDetailDialog::OpenPresentDialog() {
  // Kept so that SendPresentAsync can close the list after the giving.
  _userSelect = PresentUserSelectDialog::Open({{this, &OriginalItemDetailDialog::OnSelectUser}});
}

void OriginalItemDetailDialog::OnSelectUser(const PresentUserData& user, PresentUserChoice choice) {
  // Either choice leaves the friend list open, so the player can look at a profile and then come
  // back to give.
  if (choice == PresentUserChoice::Present) return SendPresentAsync(user).Forget();
  UserDialog::Open({.CharacterId = user.CharacterId});
}

// Takes the user by value, because the reference that OnSelectUser holds need not outlive the
// callback while this task goes on.
Task<> OriginalItemDetailDialog::SendPresentAsync(PresentUserData user) {
  // A declined question leaves both dialogs as they are, and another friend can be chosen.
  if (!co_await ItemGiving::GivePresentAsync(user, *_argument.Data.ItemDetails)) co_return;
  if (_userSelect) _userSelect->Close();
  if (!IsDestroyed()) CloseWith({.IsPresentSent = true});
}

}  // namespace Zorvan
