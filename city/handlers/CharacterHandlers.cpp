/*
 * Handles characters and what belongs to them: creation, selection, avatar, profile, links, badges
 * and the search for others. Most operations work on call.CharacterId, the character selected for
 * the account, and refuse with a code of their own response type. What an avatar or a badge shows
 * must be an item the character owns, so Wear and WearBadge both check the items table. Changes to
 * a profile go through CheckProfile, which the app can also call beforehand, and answers are built
 * from rows read after the change.
 */
#include "app/api/ops/badge/BadgeApi.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/ngword/NgWordApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/content/UserText.h"
#include "city/handlers/Distinct.h"
#include "city/relay/Admission.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "city/store/Rewards.h"
#include "city/store/Streams.h"
#include "engine/http/Url.h"
#include "engine/store/Database.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr std::size_t LongestName = 13;
constexpr std::size_t LongestProfile = 100;
constexpr std::size_t LongestLinkName = 15;
constexpr std::size_t LongestUrl = 500;
// Compared before the insert, so the sixth link is accepted and the seventh refused.
constexpr std::int64_t MostLinks = 6;
// Also told to the app by ListOwn, so the limit it shows and the one Create enforces are the same.
constexpr std::int64_t CharacterSlots = 1;
// Everybody who meets the avatar has to build them all.
constexpr std::size_t MostAvatarParts = 64;

// False when the character owns no such item. Without an item's id any of the kind will do.
bool Wear(Call& call, std::string_view characterId, int position, std::int32_t masterItemId,
          std::string_view itemId = {}) {
  // A retired item that is still owned is first turned into its successor. Without this, somebody
  // who owns only the old one could not wear the new one, as the insert below looks for the new
  // id.
  for (const RetiredItem& retired : call.Content.RetiredItems) {
    if (retired.DestinationItemId != masterItemId) continue;
    call.Db.Run("UPDATE items SET master_item_id = ? WHERE character_id = ? AND master_item_id = ?",
                masterItemId, characterId, retired.SourceItemId);
  }
  // Selecting from items makes the check for ownership part of the insert: no such item, no row,
  // and the result is false. LIMIT 1 keeps a second copy of the same item from being worn at the
  // same position.
  return call.Db.Run(
             "INSERT INTO avatar_parts (character_id, position, master_item_id, item_id) "
             "SELECT character_id, ?1, master_item_id, item_id FROM items "
             "WHERE character_id = ?2 AND master_item_id = ?3 AND (item_id = ?4 OR ?4 = '') LIMIT 1",
             position, characterId, masterItemId, itemId) > 0;
}

CharacterCreateResponse Create(Call& call, const CharacterCreateRequest& request) {
  using Code = CharacterCreateResponseCode;
  // A banned word and a name reserved by the city give the same code, and both come before the
  // length, so a name that is banned and too long is reported as banned.
  if (HasBannedWord(call, request.CharacterName) || IsNameOfCity(call, request.CharacterName)) {
    return {.ResponseCode = Code::_2001};
  }
  if (!IsName(request.CharacterName, LongestName)) return {.ResponseCode = Code::_2002};
  const auto count =
      call.Db.Number("SELECT count(*) FROM characters WHERE account_id = ?", call.AccountId);
  // With one slot, an account that has any character gets no other.
  if (count >= CharacterSlots) return {.ResponseCode = Code::_2003};
  if (request.AvatarParts.size() > MostAvatarParts) return {.ResponseCode = Code::_2004};

  const std::string id = Uuid::Random().ToString();
  const std::string avatarId = Uuid::Random().ToString();
  call.Db.Run(
      "INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
      "VALUES (?, ?, ?, ?, ?)",
      id, call.AccountId, avatarId, request.CharacterName, call.Now);
  // Must be read right after the insert, before Welcome can add rows of its own. This row's id is
  // the code by which FindByCodes finds the character.
  const std::int64_t code = call.Db.LastId();
  // The new character is selected at once, without a call of Select.
  call.Db.Run("UPDATE accounts SET character_id = ? WHERE id = ?", id, call.AccountId);
  std::vector<std::int32_t> look;
  for (const auto& part : request.AvatarParts) look.push_back(part.MasterItemId);
  // Has to come before Wear. The id is brand new, so the character owns nothing until now, and
  // Wear takes only what is owned.
  Welcome(call, id, look);
  int position = 0;
  // Positions follow the order of the request, starting from 0.
  for (const std::int32_t part : look) {
    if (!Wear(call, id, position++, part)) return {.ResponseCode = Code::_2004};
  }
  return {.CharacterId = id, .CharacterCode = code, .AvatarId = avatarId};
}

// Expects a row from FindCharacter, as it reads user_id, which is kept with the account, besides
// the character's own columns.
Character ToCharacter(Call& call, const DatabaseRow& row) {
  const std::string id = row.Text("character_id");
  return {.CharacterId = id,
          .CharacterCode = row.Number("code"),
          .Avatar = AvatarOf(call, id),
          .CharacterPublicProfile = ToPublicProfile(call, row),
          .CharacterPrivateProfile =
              CharacterPrivateProfile{.UserId = row.Text("user_id"), .Details = ""}};
}

CharacterGetListResponse ListOwn(Call& call) {
  CharacterGetListResponse response{.CharacterSlot = CharacterSlots};
  for (const DatabaseRow& row :
       call.Db.All("SELECT character_id FROM characters WHERE account_id = ?", call.AccountId)) {
    // The list gives ids only; the fuller row that ToCharacter needs is fetched for each.
    response.Characters.Add(ToCharacter(call, *FindCharacter(call, row.Text("character_id"))));
  }
  return response;
}

CharacterSelectResponse Select(Call& call, const CharacterSelectRequest& request) {
  // The account is part of the condition, so a character of somebody else looks the same as one
  // that does not exist.
  if (!call.Db.First("SELECT 1 FROM characters WHERE character_id = ? AND account_id = ?",
                     request.CharacterId, call.AccountId)) {
    return {.ResponseCode = CharacterSelectResponseCode::_2009};
  }
  call.Db.Run("UPDATE accounts SET character_id = ? WHERE id = ?", request.CharacterId,
              call.AccountId);
  // Built from the id in the request, since call.CharacterId still names the character selected
  // before.
  return {.Character = ToCharacter(call, *FindCharacter(call, request.CharacterId))};
}

CharacterUpdateAvatarResponse UpdateAvatar(Call& call,
                                           const CharacterUpdateAvatarRequest& request) {
  using Code = CharacterUpdateAvatarResponseCode;
  // The avatar named has to be that of the selected character; an app that still shows another one
  // is refused here.
  if (!call.Db.First("SELECT 1 FROM characters WHERE character_id = ? AND avatar_id = ?",
                     call.CharacterId, request.AvatarId)) {
    return {.ResponseCode = Code::_2005};
  }
  // Checked before the delete, so too long a list does not touch the old parts.
  if (request.AvatarParts.size() > MostAvatarParts) return {.ResponseCode = Code::_2006};
  // The look is replaced as a whole: what the request leaves out is taken off.
  call.Db.Run("DELETE FROM avatar_parts WHERE character_id = ?", call.CharacterId);
  int position = 0;
  for (const auto& part : request.AvatarParts) {
    // The parts of a built-in avatar come without the ids of the owned items.
    if (!Wear(call, call.CharacterId, position++, part.MasterItemId, part.ItemId)) {
      return {.ResponseCode = Code::_2006};
    }
  }
  return {.Avatar = AvatarOf(call, call.CharacterId)};
}

// Counts only gifts to the caller, so the id of a stranger who left reveals nothing.
bool HasGiftFrom(Call& call, const String& characterId) {
  return call.Db.Number("SELECT count(*) FROM gifts WHERE character_id = ? AND from_id = ?",
                        call.CharacterId, characterId) > 0;
}

// Of a giver who has left the city nothing is known, but the gifts are still there.
CharacterGetProfileResponse GetProfiles(Call& call, const CharacterGetProfileRequest& request) {
  // Every text is set to an empty one, not left absent.
  const CharacterPublicProfile nobody{.CharacterName = "",
                                      .IconPath = "",
                                      .HeaderImagePath = "",
                                      .Profile = "",
                                      .SelectedAvatarId = ""};
  CharacterGetProfileResponse response;
  response.CharactersPublicProfiles.Edit();
  // An id asked for twice is answered once, and one that is unknown and gave nothing is left out.
  // The answer may be shorter than the request, so entries are matched by id and not by place.
  for (const String& id : Distinct(request.CharacterIds)) {
    if (const auto row = FindCharacter(call, id)) {
      response.CharactersPublicProfiles.Add({id, row->Number("code"), ToPublicProfile(call, *row)});
    } else if (HasGiftFrom(call, id)) {
      response.CharactersPublicProfiles.Add({id, 0, nobody});
    }
  }
  return response;
}

// Null when the item is not a badge. The row belongs to the content, so the pointer is good only
// as long as that is.
const MasterBadge* BadgeOf(const Call& call, const DatabaseRow& item) {
  return FindRow(call.Content.Master().MasterBadges, [&](const MasterBadge& row) {
    return row.ItemId == item.Number("master_item_id");
  });
}

Box<BadgeDetail> WornBadge(Call& call, std::string_view characterId) {
  // The join drops a badge whose item is gone, which then counts as wearing none.
  const auto row = call.Db.First(
      "SELECT items.* FROM badges JOIN items USING (item_id) WHERE badges.character_id = ?",
      characterId);
  // Empty in two cases: nothing is worn, or the content has no badge for the item worn.
  const MasterBadge* badge = row ? BadgeOf(call, *row) : nullptr;
  if (!badge) return {};
  return BadgeDetail{badge->Id, row->Text("item_id"), row->Int("master_item_id"), true};
}

CharacterGetProfileDetailResponse GetProfileDetail(
    Call& call, const CharacterGetProfileDetailRequest& request) {
  const auto row = FindCharacter(call, request.CharacterId);
  if (!row) return {.ResponseCode = CharacterGetProfileDetailResponseCode::_2035};
  // Made once and copied field by field, so this view agrees with the short profile that
  // GetProfiles gives.
  const CharacterPublicProfile profile = ToPublicProfile(call, *row);
  // ContactStatus is seen from the caller; the other fields are about the character asked for.
  CharacterPublicProfileDetail detail{.UserId = row->Text("user_id"),
                                      .CharacterId = request.CharacterId,
                                      .CharacterCode = row->Number("code"),
                                      .CharacterName = profile.CharacterName,
                                      .Profile = profile.Profile,
                                      .IconPath = profile.IconPath,
                                      .HeaderImagePath = profile.HeaderImagePath,
                                      .CharacterStatus = profile.CharacterStatus,
                                      .LastLogin = profile.LastLogin,
                                      .ContactStatus = ContactStatusOf(call, request.CharacterId),
                                      .Avatar = AvatarOf(call, request.CharacterId),
                                      .IsOfficial = profile.IsOfficial,
                                      .IsStreaming = Streams::IsOnAir(call, request.CharacterId),
                                      .IsGameMaster = row->Number("is_game_master") != 0,
                                      .BadgeDetail = WornBadge(call, request.CharacterId),
                                      .CreatedAt = row->Date("created_at").Format("O")};
  // Oldest first, as in ListLinks, but without the ids, which only the owner needs to remove a
  // link.
  detail.ExternalLinks.Edit();
  for (const DatabaseRow& link : call.Db.All(
           "SELECT * FROM external_links WHERE character_id = ? ORDER BY id", request.CharacterId)) {
    detail.ExternalLinks.Add({link.Text("name"), link.Text("url"), link.Date("created_at")});
  }
  return {.CharacterPublicProfile = std::move(detail)};
}

// An absent name or profile stays as it is.
CharacterValidateProfileResponseCode CheckProfile(Call& call, const String& name,
                                                  const String& profile) {
  using Code = CharacterValidateProfileResponseCode;
  // The first fault found decides the code, and banned words come before lengths. The profile is
  // looked at only once the name has no banned word.
  if (HasBannedWord(call, name) || IsNameOfCity(call, name)) return Code::NAME_NG_WORD;
  if (HasBannedWord(call, profile)) return Code::PROFILE_NG_WORD;
  // Asked only of a name that is there, as an absent one means no change.
  if (name.HasValue() && !IsName(name, LongestName)) return Code::NAME_LIMIT_EXCEEDED;
  if (!IsParagraph(profile, LongestProfile)) return Code::PROFILE_LIMIT_EXCEEDED;
  return Code::SUCCESS;
}

// The app always sends both. What somebody has may stay, whatever has been banned or taken since.
CharacterSetProfileResponse SetProfile(Call& call, const CharacterSetProfileRequest& request) {
  using Code = CharacterSetProfileResponseCode;
  // The stored texts are needed to tell what is new in the request.
  const auto own = FindCharacter(call, call.CharacterId);
  if (!own) return {.ResponseCode = Code::CHARACTER_NOT_FOUND};
  // Turns a text that equals the stored one into an absent one, which CheckProfile passes over.
  // Somebody whose name has been banned since can so still edit the profile: the name comes
  // unchanged and only the profile is judged.
  const auto ifNew = [&](const String& text, const char* column) {
    return text == own->Text(column) ? String() : text;
  };
  // The two enums are separate types, so each code is translated by name. A code added to
  // CheckProfile needs a case here, or it falls through to the update.
  switch (CheckProfile(call, ifNew(request.CharacterName, "name"),
                       ifNew(request.Profile, "profile"))) {
    case CharacterValidateProfileResponseCode::NAME_NG_WORD:
      return {.ResponseCode = Code::NAME_NG_WORD};
    case CharacterValidateProfileResponseCode::PROFILE_NG_WORD:
      return {.ResponseCode = Code::PROFILE_NG_WORD};
    case CharacterValidateProfileResponseCode::NAME_LIMIT_EXCEEDED:
      return {.ResponseCode = Code::NAME_LIMIT_EXCEEDED};
    case CharacterValidateProfileResponseCode::PROFILE_LIMIT_EXCEEDED:
      return {.ResponseCode = Code::PROFILE_LIMIT_EXCEEDED};
    case CharacterValidateProfileResponseCode::SUCCESS: break;
  }
  // An absent text is bound as NULL, and coalesce then keeps the column. The request's own texts
  // are used here, since writing an unchanged one does no harm.
  call.Db.Run(
      "UPDATE characters SET name = coalesce(?, name), profile = coalesce(?, profile) "
      "WHERE character_id = ?",
      request.CharacterName, request.Profile, call.CharacterId);
  // After the update, so that it finds the new name and profile.
  Admission::Review(call, call.CharacterId);
  // Read again, as own still holds the texts from before.
  return {.CharacterPublicProfile = ToPublicProfile(call, *FindCharacter(call, call.CharacterId))};
}

CharacterExternalLinkListResponse ListLinks(Call& call) {
  CharacterExternalLinkListResponse response;
  response.ExternalLinks.Edit();
  for (const DatabaseRow& link : call.Db.All(
           "SELECT * FROM external_links WHERE character_id = ? ORDER BY id", call.CharacterId)) {
    // The id is what RemoveLink asks for.
    response.ExternalLinks.Add(
        {link.Number("id"), link.Text("name"), link.Text("url"), link.Date("created_at")});
  }
  return response;
}

// As in a browser, the "https://" need not be typed.
std::string AddressOf(std::string_view typed) {
  const std::string address(Utf8::Trim(typed));
  // Parsed with the scheme in front, since without one the site would not be recognised as such.
  const std::string whole = "https://" + address;
  const std::string site = Url::Parse(whole).Authority;
  const bool isBare = Url::Parse(address).Scheme.empty() && site.find('.') != std::string::npos &&
                      site.find('@') == std::string::npos;
  return isBare ? whole : address;
}

CharacterExternalLinkSetResponse AddLink(Call& call,
                                         const CharacterExternalLinkSetRequest& request) {
  using Code = CharacterExternalLinkSetResponseCode;
  // Without a selected character the link would belong to nobody.
  if (call.CharacterId.empty()) return {.ResponseCode = Code::NOT_FOUND_CHARACTER};
  const auto count = call.Db.Number("SELECT count(*) FROM external_links WHERE character_id = ?",
                                    call.CharacterId);
  if (count >= MostLinks) return {.ResponseCode = Code::EXTERNAL_LINK_MAX_EXCEED};
  if (!IsName(request.Name, LongestLinkName) || HasBannedWord(call, request.Name)) {
    return {.ResponseCode = Code::INVALID_NAME};
  }
  // From here on only the completed address counts; it is what is checked and what is stored.
  const std::string address = AddressOf(request.Url);
  const Url url = Url::Parse(address);
  if ((url.Scheme != "https" && url.Scheme != "http") || url.Host().empty() ||
      !IsName(address, LongestUrl)) {
    return {.ResponseCode = Code::INVALID_URL};
  }
  call.Db.Run(
      "INSERT INTO external_links (character_id, name, url, created_at) VALUES (?, ?, ?, ?)",
      call.CharacterId, request.Name, address, call.Now);
  return {};
}

CharacterExternalLinkUnsetResponse RemoveLink(Call& call,
                                              const CharacterExternalLinkUnsetRequest& request) {
  // The character is part of the condition, so nobody removes the links of others; such an id gets
  // the same answer as one that does not exist.
  if (!call.Db.Run("DELETE FROM external_links WHERE id = ? AND character_id = ?",
                   request.ExternalLinkId, call.CharacterId)) {
    return {.ResponseCode = CharacterExternalLinkUnsetResponseCode::NOT_FOUND_EXTERNAL_LINK};
  }
  return {};
}

// Also as the app writes it below a name, and in the wide digits of Japanese keyboards.
std::string UserIdIn(std::string_view folded) {
  constexpr std::string_view Label = "id:";
  // The label is in lower case, so the text must have been folded before. "id: abc12" gives
  // "abc12", and a text without the label only loses its outer blanks.
  if (folded.starts_with(Label)) folded.remove_prefix(Label.size());
  return std::string(Utf8::Trim(folded));
}

// Finds characters whose name contains the keyword, and the one whose user id it is. The names are
// searched for the whole keyword, the ids for what is left without the label.
CharacterSearchByNameResponse Search(Call& call, const CharacterSearchByNameRequest& request) {
  CharacterSearchByNameResponse response;
  response.Result.Edit();
  const std::string keyword = Utf8::Fold(Utf8::Trim(request.Keyword));
  // A blank keyword gives an empty list; as part of a name it would fit everybody.
  if (keyword.empty()) return response;
  const Paging page = Paging::OfSearch(request.Offset.value_or(0), request.Limit.value_or(0));
  // The keyword is folded once here, and has_folded expects it so. The user id has to match in
  // full. If no account has it, the inner select is NULL and that half matches nothing.
  for (const DatabaseRow& row :
       call.Db.All("SELECT character_id, name, icon, "
                   "(SELECT user_id FROM accounts WHERE id = account_id) AS user_id FROM characters "
                   "WHERE has_folded(name, ?1) OR account_id = (SELECT id FROM accounts WHERE user_id = ?2) "
                   "ORDER BY name LIMIT ?3 OFFSET ?4",
                   keyword, UserIdIn(keyword), page.Limit, page.Offset)) {
    response.Result.Add({row.Text("user_id"), row.Text("character_id"), row.Text("name"),
                         PictureUrl(call, row.Text("icon"))});
  }
  // Friendship is seen from the caller, and asked only for the rows of this page.
  for (auto& found : response.Result.Edit()) {
    found.IsFriend = ContactStatusOf(call, found.CharacterId) == EnumContactStatus::FRIEND;
  }
  return response;
}

CharacterGetCharacterIdByCodesResponse FindByCodes(
    Call& call, const CharacterGetCharacterIdByCodesRequest& request) {
  CharacterGetCharacterIdByCodesResponse response;
  response.CharacterIds.Edit();
  // Codes without a character are dropped, and repeated ones count once. With 5, 5 and 9, of which
  // 9 is unknown, one id comes back, so the ids do not line up with the codes.
  for (const std::int64_t code : Distinct(request.CharacterCodes)) {
    const auto row = call.Db.First("SELECT character_id FROM characters WHERE code = ?", code);
    if (row) response.CharacterIds.Add(row->Text("character_id"));
  }
  return response;
}

BadgeListResponse ListBadges(Call& call, const BadgeListRequest& request) {
  // The item ids of all badges, by which the caller's items are narrowed down.
  std::set<std::int64_t> kinds;
  for (const MasterBadge& badge : call.Content.Master().MasterBadges) kinds.insert(badge.ItemId);
  const auto worn = call.Db.First("SELECT item_id FROM badges WHERE character_id = ?", call.CharacterId);
  BadgeListResponse response;
  // Only items of these kinds come back, which is why BadgeOf can be used below without a check
  // for null.
  for (const DatabaseRow& row : FindOwnItems(call, kinds)) {
    const std::string id = row.Text("item_id");
    response.Details.Add({BadgeOf(call, row)->Id, id, row.Int("master_item_id"),
                          worn && worn->Text("item_id") == id});
  }
  // Brings the worn badge to the front and leaves the others in their order: A, B and C with C
  // worn become C, A, B.
  std::ranges::stable_partition(response.Details.Edit(), &BadgeDetail::IsActive);
  // Cut after the sorting, and so not in the query, or the worn badge could land on a later page.
  response.Details = Paging(request.Offset, request.Limit).Of(response.Details);
  return response;
}

// Whoever has won it may wear it for good.
BadgeEquipResponse WearBadge(Call& call, const BadgeEquipRequest& request) {
  // Ownership comes first: an item of somebody else is NOT_BADGE_OWNER, whether it is a badge or
  // not, and an own item that is no badge is INVALID_INPUT.
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = BadgeResponseCode::NOT_BADGE_OWNER};
  if (!BadgeOf(call, *item)) return {.ResponseCode = BadgeResponseCode::INVALID_INPUT};
  // Replaces the badge worn so far, as a character wears one at a time.
  call.Db.Run("INSERT OR REPLACE INTO badges (character_id, item_id) VALUES (?, ?)",
              call.CharacterId, request.ItemId);
  return {};
}

BadgeUnequipResponse TakeOffBadge(Call& call, const BadgeUnequipRequest& request) {
  // The item has to be the one worn now. Naming another badge changes nothing and gives
  // NOT_BADGE_OWNER, even to its owner.
  if (!call.Db.Run("DELETE FROM badges WHERE character_id = ? AND item_id = ?", call.CharacterId,
                   request.ItemId)) {
    return {.ResponseCode = BadgeResponseCode::NOT_BADGE_OWNER};
  }
  return {};
}

}  // namespace

// Ties the operations of three APIs to the functions above: characters, badges and the check for
// banned words.
void AddCharacterHandlers(Handlers& handlers) {
  handlers.On(CharacterApi::CharacterCreatePost, Create);
  handlers.On(CharacterApi::CharacterGetListPost, ListOwn);
  handlers.On(CharacterApi::CharacterSelectPost, Select);
  handlers.On(CharacterApi::CharacterUpdateAvatarPost, UpdateAvatar);
  handlers.On(CharacterApi::CharacterGetProfilePost, GetProfiles);
  handlers.On(CharacterApi::CharacterGetProfileDetailPost, GetProfileDetail);
  handlers.On(CharacterApi::CharacterSetProfilePost, SetProfile);
  // Judges both texts as they come, without the exception SetProfile makes for unchanged ones, and
  // stores nothing.
  handlers.On(CharacterApi::CharacterValidateProfilePost,
              [](Call& call, const CharacterValidateProfileRequest& request) {
                return CharacterValidateProfileResponse{
                    CheckProfile(call, request.CharacterName, request.Profile)};
              });
  handlers.On(CharacterApi::CharacterExternalLinkListPost, ListLinks);
  handlers.On(CharacterApi::CharacterExternalLinkSetPost, AddLink);
  handlers.On(CharacterApi::CharacterExternalLinkUnsetPost, RemoveLink);
  handlers.On(CharacterApi::FindByName, Search);
  handlers.On(CharacterApi::CharacterIdGetByCodesPost, FindByCodes);

  handlers.On(BadgeApi::BadgeListPost, ListBadges);
  handlers.On(BadgeApi::BadgeEquipPost, WearBadge);
  handlers.On(BadgeApi::BadgeUnequipPost, TakeOffBadge);

  // Uses the same test as names, profiles and links, so the app can ask before it sends one of
  // them.
  handlers.On(NgWordApi::NgWordCheckPost, [](Call& call, const NgWordCheckRequest& request) {
    return NgWordCheckResponse{.IsInvalid = HasBannedWord(call, request.Text)};
  });
}

}  // namespace Zorvan
