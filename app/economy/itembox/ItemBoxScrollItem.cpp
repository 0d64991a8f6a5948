/*
 * Fills one row of the item box list from its ItemBoxScrollData. OnCreate sets what stays the
 * same, the labels and the tap handlers, and OnUpdateItemData writes all that depends on the data,
 * with a helper each for the present, the dates and the tags. Whether PresentBox is set decides
 * much of it: a present shows its sender and deadline, an owned item its count, its tags and its
 * stamp card button.
 */
#include "app/economy/itembox/ItemBoxScrollItem.h"

#include "app/core/Constants.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/DeadlineText.h"
#include "app/economy/itembox/GiftTerm.h"
#include "app/economy/rewards/StampCardView.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/tables/GiftTables.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// Callers pass an empty text to say that there is nothing to tell, and the element is then hidden
// instead of left blank.
void ShowIfAny(Text& text, const std::string& content) {
  text.SetText(content);
  text.SetActive(!content.empty());
}

}  // namespace

void ItemBoxScrollItem::OnCreate() {
  const std::pair<Text*, LocalizedText::CatalogueText> labels[] = {
      {_receiveButton->Label(), Texts::ReceiveText},
      {_eventInfoButton->Label(), Texts::EventInfo2Text},
      {_itemDetailButton->Label(), Texts::DetailText},
      {_liveTagText, Texts::LiveText},
      {_meetAndGreetTagText, Texts::MeetAndGreetText},
      {_galleryTagText, Texts::GalleryText}};
  for (const auto& [label, text] : labels) LocalizedText::Show(label, text);
  // Row() is called at the tap and not here, so one handler serves whatever data the item holds by
  // then.
  _receiveButton->AddClickWithAnimation([this] { Row()->OnReceiveItemSelected(*Row()); }, Se::Ok);
  _eventInfoButton->AddClickWithAnimation(
      [this] { Row()->OnEventInfo(Row()->ItemDetails->MasterItemId); }, Se::Ok);
  _itemDetailButton->AddClickWithAnimation(
      [this] { StampCardView::OpenAsync(Row()->ItemDetails->ItemId, LifeToken()).Forget(); },
      Se::Ok);
}

void ItemBoxScrollItem::OnUpdateItemData(const ItemBoxScrollData& data) {
  Owner()->SetName("item" + std::to_string(data.MasterItem->Id));
  _itemFace->Show(*data.ItemDetails);
  _itemName->SetPlainText(data.GetNameString());
  _itemType->SetText(MasterItemExtensions::ItemTypeName(*data.MasterItem));
  _message->SetPlainText(data.GetMessageString());
  _itemCount->SetText("× " + std::to_string(data.Count));
  _presentIcon->SetActive(data.IsUserPresent);
  ShowPresent(data);
  ShowDates(data);
  ShowTags(data);

  // Asked once, so that the cover and the button can't disagree. An item without a Button of its
  // own still gets its cover.
  const bool isBlocked = data.IsBlocked();
  _blocker->SetActive(isBlocked);
  if (auto* button = Get<Button>()) button->SetInteractable(!isBlocked);
}

void ItemBoxScrollItem::ShowPresent(const ItemBoxScrollData& data) {
  const bool isPresent = data.PresentBox.HasValue();
  // From carries tags, so it goes through SetText and not through SetPlainText as the name and the
  // message do.
  ShowIfAny(*_from, data.From);
  // The count and the receive block take turns: an owned item shows "× 3" for three copies, a
  // present shows until when it can be received.
  _itemCount->SetActive(!isPresent);
  _rootReceiveInfo->SetActive(isPresent);
  if (isPresent) DeadlineText::Show(_dateDelete, data.PresentBox->PeriodDate);
}

void ItemBoxScrollItem::ShowDates(const ItemBoxScrollData& data) {
  using DateTimeExtensions::ToLocalizedLongDateTime;
  const MasterGift* gift = MasterItemExtensions::GetGift(*data.MasterItem);
  // CloseDate alone does not make a gift expire here; it needs an ExpirationSpan as well. The test
  // also guards the reading of CloseDate below.
  const bool expires = gift && gift->ExpirationSpan && gift->CloseDate;
  // The first case that fits wins: a gift that expires names its CloseDate, even while it is a
  // present; any other present says nothing; an owned item gets the text that GiftTerm has for
  // this copy.
  ShowIfAny(*_giftItemExpiryDate,
            expires ? Texts::ExpireDateTimeText() + ToLocalizedLongDateTime(*gift->CloseDate)
            : data.PresentBox ? ""
                              : GiftTerm::TextFor(*data.ItemDetails));
  // Not a plain yes or no: it holds the moment at which the music ends, reckoned with this copy's
  // CreatedAt, or nothing.
  const auto musicEnd =
      MasterItemExtensions::HasOpeningSound(*data.MasterItem, data.ItemDetails->CreatedAt);
  ShowIfAny(*_bgmExpirationText,
            musicEnd ? Texts::BgmEquipExpiration() + ToLocalizedLongDateTime(*musicEnd) : "");
}

// Of what the item lets its owner into; a present says so once it is received.
void ItemBoxScrollItem::ShowTags(const ItemBoxScrollData& data) {
  using namespace MasterItemExtensions;
  const bool isOwned = !data.PresentBox;
  const bool isLive = isOwned && IsLive(*data.MasterItem);
  const bool isMeegree = isOwned && IsMeegree(*data.MasterItem);
  const bool isGallery = isOwned && IsGallery(*data.MasterItem);
  const bool hasTag = isLive || isMeegree || isGallery;
  _tagLive->SetActive(isLive);
  _tagMeetAndGreet->SetActive(isMeegree);
  _tagGallery->SetActive(isGallery);
  _tags->SetActive(hasTag);
  // A tag is not enough, as the item also needs a gift record. Presents have no tags here, so they
  // never get this button.
  _eventInfoButton->SetActive(hasTag && GetGift(*data.MasterItem));
  const auto type = static_cast<Constants::ItemType>(data.MasterItem->ItemType);
  _stampCard->SetActive(isOwned && type == Constants::ItemType::StampCard);
}

}  // namespace Zorvan
