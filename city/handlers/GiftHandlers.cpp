/*
 * Lets players send gift items to other characters, list what they can send or have received,
 * throw gift items away, and use received gifts for an emote or a printed photo. Sending turns a
 * row of items into a row of gifts, and using one marks that row, so a gift works once. Some gifts
 * cause further items: a message goes to the receiver on a stand, while a photo or a one-time
 * emote goes back to the giver. The handlers make their checks before they write, so a refused
 * call leaves items and gifts as they were.
 */
#include "app/api/ops/gift/GiftApi.h"
#include "app/live/flowerstand/VericalTextUtil.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/content/UserText.h"
#include "city/handlers/Deposits.h"
#include "city/push/PushService.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/Givers.h"
#include "city/store/Items.h"
#include "city/store/Mutes.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "city/store/Rewards.h"
#include "engine/store/Database.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr std::size_t LongestMessage = 200;
constexpr std::int32_t LargestLetters = 300;

// Looks a gift up by the item that it is, not by the row's own Id. Null means that the item is no
// gift.
const MasterLiverGift* GiftOf(const Call& call, std::int64_t masterItemId) {
  return FindRow(call.Content.Master().MasterLiverGifts,
                 [&](const auto& row) { return row.ItemId == masterItemId; });
}

// One that expires can be given for some days after it was bought, and never after its last day.
bool IsExpired(const Call& call, const MasterLiverGift& gift, const DatabaseRow& item) {
  // Without a span the answer is given here, before CloseDate is looked at. A span of 0 is
  // different: it skips the count of days below and leaves CloseDate to decide.
  if (!gift.ExpirationSpan) return false;
  const std::int32_t days = *gift.ExpirationSpan;
  // Both ends count as expired. With a span of 3, an item bought on the 1st at 10:00 can be given
  // until just before 10:00 on the 4th.
  return (days && item.Date("created_at") + TimeSpan::FromDays(days) <= call.Now) ||
         (gift.CloseDate && *gift.CloseDate <= call.Now);
}

// A group can have several rows, one for each kind of receiver, and one match is enough. Rows
// without a type match nothing. The two types are different enums, so their numbers are compared.
bool IsMeantFor(const Call& call, const MasterLiverGift& gift, EnumGiftSendType type) {
  return FindRow(call.Content.Master().MasterGiftTargets, [&](const MasterGiftTarget& row) {
    return row.GroupId == gift.GiftTargetGroupId && row.Type &&
           static_cast<std::int32_t>(*row.Type) == static_cast<std::int32_t>(type);
  });
}

// Gives an empty name when the character no longer exists.
std::string NameOf(Call& call, std::string_view characterId) {
  const auto character = FindCharacter(call, characterId);
  return character ? character->Text("name") : std::string();
}

// Success also means that there is a message, and Send relies on this when it reads the text
// later.
GiftSendResponseCode CheckMessage(const Call& call, const Box<GiftMessageInfo>& message) {
  if (!message || Utf8::IsBlank(message->Text)) return GiftSendResponseCode::MESSAGE_IS_NULL;
  if (!IsParagraph(message->Text, LongestMessage)) return GiftSendResponseCode::MESSAGE_IS_TOO_LONG;
  // The board leaves some of it out.
  const std::string shown = WithoutDisguise(VericalTextUtil::GetVerticalText(message->Text.View()));
  // Both forms are checked, because a banned word that is broken up by something the board drops
  // only appears in the shown text.
  if (HasBannedWord(call, message->Text) || HasBannedWord(call, shown))
    return GiftSendResponseCode::MESSAGE_HAS_NG_WORD;
  return GiftSendResponseCode::SUCCESS;
}

// Of those with messages that stand nowhere, one goes when there are too many. False when the caller has
// sent most of them.
bool MakeRoomForStand(Call& call, std::string_view receiver, std::int64_t masterItemId) {
  // True means that the receiver can get one more, either at once or because an older one was
  // removed just now.
  if (HasRoomFor(call, receiver, masterItemId)) return true;
  // The candidates come oldest first. What stands in a room or in a custom room is left out, so
  // that nothing vanishes from where it was placed. The left joins keep items whose giver has no
  // character or account any more; their address is then null.
  const auto goes = WhatMakesRoom(
      call,
      call.Db.All("SELECT item_id, from_id AS giver, address FROM items "
                  "LEFT JOIN characters ON characters.character_id = from_id "
                  "LEFT JOIN accounts ON accounts.id = account_id "
                  "WHERE items.character_id = ?1 AND master_item_id = ?2 "
                  "AND item_id NOT IN (SELECT item_id FROM room_objects JOIN rooms USING (room_id) "
                  "WHERE rooms.character_id = ?1) "
                  "AND item_id NOT IN (SELECT json_extract(value, '$.itemId') FROM custom_rooms, "
                  "json_each(content, '$.objects') WHERE custom_rooms.character_id = ?1) "
                  "ORDER BY items.created_at",
                  receiver, masterItemId));
  return goes && call.Db.Run("DELETE FROM items WHERE item_id = ?", goes->Text("item_id"));
}

// A message travels on something that the receiver can place in a room. Without it, the list of
// gifts still tells of both.
void DeliverMessage(Call& call, const MasterLiverGift& gift, const DatabaseRow& receiver,
                    GiftMessageInfo message) {
  // Param1 names the item to write on by its item id. For photo gifts the same field is the id of
  // a row.
  const MasterMessageItemGift* stand =
      FindRow(call.Content.Master().MasterMessageItemGifts,
              [&](const auto& row) { return row.ItemId == gift.Param1; });
  if (!stand) {
    return call.Town.Log().Note("Gift " + std::to_string(gift.Id) + " names nothing to write on");
  }
  // If there is no room the stand is not granted, but the gift has already been recorded and
  // stays.
  if (!MakeRoomForStand(call, receiver.Text("character_id"), stand->ItemId)) return;
  // The size comes from the app: 0 becomes 1 and 500 becomes 300. The message is a copy, so the
  // request stays as it was.
  message.FontSize = std::clamp(message.FontSize, 1, LargestLetters);
  // Here the receiver is the performer and the caller is the giver. When a photo is printed it is
  // the other way round.
  const GiftedItemInfo info{.LiverName = receiver.Text("name"),
                            .FromUserName = NameOf(call, call.CharacterId),
                            .ReceivedAt = call.Now,
                            .MessageInfo = message};
  // The grant only points to info, which lives until this function returns.
  GrantItem(call, {.Owner = receiver.Text("character_id"),
                   .MasterItemId = stand->ItemId,
                   .IsPresented = true,
                   .Gift = &info,
                   .From = call.CharacterId});
}

GiftSendResponse Send(Call& call, const GiftSendRequest& request) {
  using Code = GiftSendResponseCode;
  // The item is looked for among the caller's own, so somebody else's item is answered like one
  // that does not exist.
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = Code::NOT_EXIST_ITEM};
  const MasterLiverGift* gift = GiftOf(call, item->Number("master_item_id"));
  if (!gift) return {.ResponseCode = Code::NOT_GIFT_ITEM};
  if (IsExpired(call, *gift, *item)) return {.ResponseCode = Code::EXPIRED_ITEM};
  if (!IsMeantFor(call, *gift, request.Type)) return {.ResponseCode = Code::TYPE_MISMATCH};
  const auto receiver = FindCharacter(call, request.CharacterId);
  // A mute gives the same answer as an unknown character, so the caller can't tell one from the
  // other. Nor can anybody give to themselves.
  if (!receiver || request.CharacterId == call.CharacterId ||
      Mutes::IsMuted(call, request.CharacterId, call.CharacterId)) {
    return {.ResponseCode = Code::NOT_EXIST_CHARACTER};
  }
  // The rank marks a performer. Only gifts sent to somebody as a performer ask for it.
  if (request.Type == EnumGiftSendType::LIVER && receiver->IsNull("liver_rank")) {
    return {.ResponseCode = Code::NOT_LIVER_CHARACTER};
  }
  const bool hasMessage = gift->GiftType == EnumGiftType::MESSAGE_ITEM;
  // Other gifts skip this check, and a message that comes with them is neither stored nor
  // delivered.
  if (hasMessage) {
    const Code code = CheckMessage(call, request.MessageInfo);
    if (code != Code::SUCCESS) return {.ResponseCode = code};
  }

  // From here on nothing refuses any more: the item goes, and the gift takes its place.
  call.Db.Run("DELETE FROM items WHERE item_id = ?", request.ItemId);
  call.Db.Run(
      "INSERT INTO gifts (character_id, from_id, master_item_id, el, message, is_for_song, "
      "created_at) VALUES (?, ?, ?, ?, ?, ?, ?)",
      request.CharacterId, call.CharacterId, gift->ItemId, PriceOf(call, gift->ItemId),
      hasMessage ? request.MessageInfo->Text.View() : "",
      request.Type == EnumGiftSendType::KARAOKEARCHIVEUPLOADER, call.Now);
  // Read right after the insert, because the steps below may insert rows of their own and so
  // change the last id.
  const std::int64_t giftId = call.Db.LastId();
  // Who gives to a performer gives presents too.
  call.Db.Run("UPDATE characters SET presents_sent = presents_sent + 1 WHERE character_id = ?",
              call.CharacterId);
  // The count is raised first, so that the rewards are worked out with this gift included.
  HandOutRewards(call);
  if (hasMessage) DeliverMessage(call, *gift, *receiver, *request.MessageInfo);
  // The emote of such a gift comes back to the giver, who can only play it.
  if (const MasterEmote* emote = OneTimeEmoteOf(call, *gift)) {
    GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = emote->ItemId.value()});
  }
  // The relay is told user ids, while the tables above work with character ids.
  call.Town.Relay().ConfirmGift(FindCharacter(call, call.CharacterId)->Text("user_id"),
                                receiver->Text("user_id"), gift->ItemId, giftId);
  return {.UserGiftId = giftId, .MyPresents = List<PresentBox>{}};
}

// Expired gifts are left out before the page is cut, so offsets count only what can really be
// sent.
GiftSendableListResponse ListSendable(Call& call, const GiftSendableListRequest& request) {
  if (request.Offset < 0) {
    return {.ResponseCode = GiftSendableListResponseCode::INVALID_OFFSET};
  }
  std::set<std::int64_t> kinds;
  for (const MasterLiverGift& gift : call.Content.Master().MasterLiverGifts) kinds.insert(gift.ItemId);
  List<ItemDetails> items;
  for (const DatabaseRow& item : FindOwnItems(call, kinds)) {
    // Needs no test for null: the items were picked by the kinds that come from this same table.
    const MasterLiverGift* gift = GiftOf(call, item.Number("master_item_id"));
    if (!IsExpired(call, *gift, item)) items.Add(ToItemDetails(call, item));
  }
  GiftSendableListResponse response{.Items = Paging(request.Offset, request.Limit).Of(items)};
  // Counts what the page really holds and not what was asked for. With 25 items, a page of 20 from
  // 0 gives 20 < 25 and there is more; the 5 from 20 on give 25 < 25 and there is not.
  response.HasNext = request.Offset + response.Items.size() < items.size();
  return response;
}

GiftReceivedListResponse ListReceived(Call& call, const GiftReceivedListRequest& request) {
  GiftReceivedListResponse response;
  response.Gifts.Edit();
  const Paging page(request.Offset, request.Limit);
  // Newest first. The left join keeps gifts whose sender's character is gone, and the missing name
  // then tells the app so.
  for (const DatabaseRow& gift :
       call.Db.All("SELECT gifts.*, name IS NULL AS is_sender_gone FROM gifts "
                   "LEFT JOIN characters ON characters.character_id = from_id "
                   "WHERE gifts.character_id = ? ORDER BY id DESC LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    response.Gifts.Add({.UserGiftId = gift.Number("id"),
                        // The app looks gifts up by their items.
                        .MasterLiverGiftId = gift.Int("master_item_id"),
                        .FromCharacterId = gift.Text("from_id"),
                        .FromCharacterIsDeleted = gift.Number("is_sender_gone") != 0,
                        .ReceivedAt = gift.Date("created_at"),
                        .HasExhausted = gift.Number("is_used") != 0});
  }
  return response;
}

// Removes an unsent gift from the caller's items. Other items can't be thrown away here, and
// received gifts stay as they are.
GiftDiscardGiftItemResponse Discard(Call& call, const GiftDiscardGiftItemRequest& request) {
  using Code = GiftDiscardGiftItemResponseCode;
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = Code::NOT_EXIST_ITEM};
  if (!GiftOf(call, item->Number("master_item_id"))) return {.ResponseCode = Code::NOT_GIFT_ITEM};
  call.Db.Run("DELETE FROM items WHERE item_id = ?", request.ItemId);
  return {};
}

// A received gift of one kind, which comes back only with success.
template <class TCode>
std::pair<TCode, std::optional<DatabaseRow>> FindUnusedGift(Call& call, std::int64_t giftId,
                                                            EnumGiftType type, TCode otherKind) {
  // The owner is part of the search, so the id of somebody else's gift is answered like one that
  // does not exist.
  auto gift = call.Db.First("SELECT * FROM gifts WHERE id = ? AND character_id = ?", giftId,
                            call.CharacterId);
  if (!gift) return {TCode::NOT_EXIST_GIFT, std::nullopt};
  const MasterLiverGift* master = GiftOf(call, gift->Number("master_item_id"));
  // The kind is tested before the use, so a used gift of another kind is reported as the wrong
  // kind. That code is passed in because each response has its own name for it.
  if (!master || master->GiftType != type) return {otherKind, std::nullopt};
  if (gift->Number("is_used")) return {TCode::EXHAUSTED_GIFT, std::nullopt};
  return {TCode::SUCCESS, std::move(gift)};
}

template <class TCode>
std::pair<TCode, std::optional<DatabaseRow>> UseGift(Call& call, std::int64_t giftId,
                                                     EnumGiftType type, TCode otherKind) {
  auto found = FindUnusedGift(call, giftId, type, otherKind);
  // There is a row only with success, so nothing else gets marked. The returned row was read
  // before this and still says unused.
  if (found.second) call.Db.Run("UPDATE gifts SET is_used = 1 WHERE id = ?", giftId);
  return found;
}

GiftUseForSequentialEmoteResponse Dance(Call& call,
                                        const GiftUseForSequentialEmoteRequest& request) {
  using Code = GiftUseForSequentialEmoteResponseCode;
  // Marking the gift as used is all that happens here, and the caller learns from the code whether
  // it worked.
  return {UseGift(call, request.UserGiftId, EnumGiftType::SEQUENTIAL_EMOTE,
                  Code::NOT_SEQUENTIAL_EMOTE_GIFT)
              .first};
}

// The photo comes back to the giver, printed on the item that the gift names.
GiftUseForPhotoItemResponse PrintPhoto(Call& call, const GiftUseForPhotoItemRequest& request) {
  using Code = GiftUseForPhotoItemResponseCode;
  const std::string& photo = request.PhotoImage.Data;
  // The city reads no pictures of those who have no gift for one.
  const auto unused = FindUnusedGift(call, request.UserGiftId, EnumGiftType::PHOTO_ITEM,
                                     Code::NOT_PHOTO_ITEM_GIFT);
  if (!unused.second) return {unused.first};
  const MasterLiverGift* master = GiftOf(call, unused.second->Number("master_item_id"));
  // Looked up before the gift is used, because without a print there is nothing to give back.
  const auto* print = FindId(call.Content.Master().MasterPhotoItemGifts, master->Param1);
  if (!print) {
    // It can still be used when the print is back.
    call.Town.Log().Note("Gift " + std::to_string(master->Id) + " names no print");
    return {Code::NOT_PHOTO_ITEM_GIFT};
  }
  // Tested before the picture is examined, and the gift remains unused.
  if (call.Town.IsDiskNearlyFull()) return {static_cast<Code>(NoRoomOnDisk)};
  // The size is compared first, so one that is too large is never examined.
  if (photo.size() > LargestPicture || !IsPicture(call, photo))
    throw HttpError(400, "not a picture");
  // Only now is the gift marked, after everything that could turn the picture down. The search
  // runs again and its row is the one used from here on.
  const auto [code, gift] = UseGift(call, request.UserGiftId, EnumGiftType::PHOTO_ITEM,
                                    Code::NOT_PHOTO_ITEM_GIFT);
  if (!gift) return {code};
  const std::string giver = gift->Text("from_id");
  // The giver's character may be gone. The gift is used up all the same, and the call succeeds
  // without storing a picture.
  if (!FindCharacter(call, giver)) return {};
  // It goes with whoever has the print.
  const std::string name = NewPictureName(photo);
  // The picture is stored under the giver's character, though it was the caller who sent it.
  call.Db.Run("INSERT INTO pictures (character_id, name, bytes) VALUES (?, ?, ?)", giver, name,
              photo);
  // The caller is the performer here. PhotoUrl holds only the name under which the picture was
  // stored.
  const GiftedItemInfo info{.LiverName = NameOf(call, call.CharacterId),
                            .FromUserName = NameOf(call, giver),
                            .ReceivedAt = call.Now,
                            .PhotoUrl = name,
                            .PhotoUploadedAt = call.Now};
  GrantItem(call,
            {.Owner = giver, .MasterItemId = print->ItemId, .IsPresented = true, .Gift = &info});
  // Comes last, when the giver already has the print.
  PushService::TellOfPhoto(call, giver);
  return {};
}

}  // namespace

void AddGiftHandlers(Handlers& handlers) {
  handlers.On(GiftApi::GiftSendPost, Send);
  handlers.On(GiftApi::GiftSendableListPost, ListSendable);
  handlers.On(GiftApi::GiftReceivedListPost, ListReceived);
  handlers.On(GiftApi::GiftDiscardGiftItemPost, Discard);
  handlers.On(GiftApi::GiftUseForSequentialEmotePost, Dance);
  // This call carries a file, so it is registered with its own effort and size. PrintPhoto tests
  // the photo against the same LargestPicture, and the two belong together.
  handlers.On(GiftApi::GiftUseForPhotoItemPost, PrintPhoto, Effort::File, LargestPicture);
}

}  // namespace Zorvan
