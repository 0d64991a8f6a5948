#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

class DatabaseRow;
struct Call;
struct MasterEmote;
struct MasterItem;
struct MasterLiverGift;

// These take a row that has the columns of the items.
ItemDetails ToItemDetails(const Call& call, const DatabaseRow& item);
// None for an item that nobody gave.
Box<GiftedItemInfo> GiftInfoOf(const Call& call, const DatabaseRow& item);
// None when the signed-in character doesn't own it.
std::optional<DatabaseRow> FindOwnItem(Call& call, std::string_view itemId);
// The signed-in character's items of these kinds, the first ones first.
std::vector<DatabaseRow> FindOwnItems(Call& call, const std::set<std::int64_t>& masterItemIds);
// Whether the signed-in character has such an item, also one that waits in the present box.
bool Owns(Call& call, std::int64_t masterItemId);
bool Owns(Call& call, std::string_view characterId, std::int64_t masterItemId);
// Whether somebody may go in where this item is the ticket; 0 is none, and game masters need none.
bool HoldsTicket(const Call& call, const std::string& characterId, std::int64_t masterItemId);
const MasterItem* MasterOf(const Call& call, std::int64_t masterItemId);
// Whether a second one would be of no use: clothes, emotes and styles, unless they can be given away.
bool IsOfUseOnce(const Call& call, std::int64_t masterItemId);
// Whether playing its emote uses it up.
bool IsUsedUpByEmote(const Call& call, std::int64_t masterItemId);
// The emote for one time that comes with a gift; none for other gifts.
const MasterEmote* OneTimeEmoteOf(const Call& call, const MasterLiverGift& gift);
// Whether so many more of a kind may come to somebody from the shop or from others. The city gives what
// it has promised, however much they have.
bool HasRoomFor(const Call& call, std::string_view characterId, std::int64_t masterItemId,
                std::int64_t count = 1);
// What the shop asks for one; 0 when it has none by itself.
std::int32_t PriceOf(const Call& call, std::int64_t masterItemId);
// Whether it can stand in a room.
bool IsInterior(const Call& call, std::int64_t masterItemId);

struct NewItem {
  std::string_view Owner;
  std::int32_t MasterItemId = 0;
  // Empty for a fresh one.
  std::string ItemId = {};
  bool IsPresented = false;
  // Its photo is named as the city keeps it, without an address.
  const GiftedItemInfo* Gift = nullptr;
  // The character who has paid for it, if it has come unasked.
  std::string_view From = {};
};
ItemDetails GrantItem(Call& call, const NewItem& item);

struct NewPresent {
  std::string_view To;
  std::int32_t MasterItemId = 0;
  // What the box says, in both languages; without a title it names the item.
  String Title = {}, TitleEn = {}, Text = {}, TextEn = {};
  // The character who sends it; empty for the operator.
  std::string_view From = {};
};
// Puts an item into the box where presents wait until their owner takes them, though not for ever.
void LeavePresent(Call& call, const NewPresent& present);
// What people send waits there too, until it is too much: then one goes back to whoever has sent most.
// False when that is the caller.
bool MakeRoomForPresent(Call& call, std::string_view receiver);
// Those that still wait for the signed-in character, the newest first. What has been retired is left
// out: nobody could do anything with it.
std::vector<DatabaseRow> WaitingPresents(Call& call);

}  // namespace Zorvan
