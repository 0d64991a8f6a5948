/*
 * Answers who is calling, how a character looks to others, and which names may be shown.
 * SignInWithToken fills in the call's account and character, on which OwnCharacter,
 * ContactStatusOf and IsNameOfCity rely, so it has to run before them. FindCharacter joins a
 * character with its account, and ToPublicProfile reads columns of both from such a row. Names and
 * texts are compared in folded forms, with and without their disguise.
 */
#include "city/store/Characters.h"

#include "app/api/ops/character/CharacterRecords.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/content/UserText.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/store/Items.h"
#include "city/store/Pictures.h"
#include "city/store/Streams.h"
#include "city/store/Token.h"
#include "engine/store/Database.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

// The database knows a token just by its hash, so that is what is looked up. A session counts
// while it was renewed within TokenLife. Without a match the call stays as it was and nothing is
// thrown; whoever needs a character learns that from OwnCharacter.
void SignInWithToken(Call& call, std::string_view token) {
  const auto account = call.Db.First(
      "SELECT id, character_id, is_game_master FROM accounts JOIN sessions ON account_id = id "
      "WHERE token_hash = ? AND renewed_at > ?",
      Sha256Hex(token), call.Now - TokenLife);
  if (!account) return;
  call.AccountId = account->Number("id");
  call.CharacterId = account->Text("character_id");
  call.IsGameMaster = account->Number("is_game_master") != 0;
}

// The reference points into the call and lives no longer than that.
const std::string& OwnCharacter(const Call& call) {
  if (call.CharacterId.empty()) throw HttpError(400, "no character yet");
  return call.CharacterId;
}

// Besides the character's own columns the row has those of the account. Its crowd is the address
// while there is one, and the user id otherwise.
std::optional<DatabaseRow> FindCharacter(Call& call, std::string_view characterId) {
  return call.Db.First(
      "SELECT characters.*, user_id, last_seen, is_game_master, liver_rank, "
      "coalesce(address, user_id) AS crowd, "
      "EXISTS (SELECT 1 FROM sessions WHERE sessions.account_id = accounts.id) AS is_signed_in "
      "FROM characters "
      "JOIN accounts ON accounts.id = account_id WHERE characters.character_id = ?",
      characterId);
}

// The row must have is_signed_in and last_seen, which come from the account and not from the
// characters table. FindCharacter provides both.
CharacterPublicProfile ToPublicProfile(Call& call, const DatabaseRow& character) {
  // A running app gives a sign of life every ten minutes.
  const bool isAppRunning = character.Number("is_signed_in") &&
                            call.Now - TimeSpan::FromMinutes(12) < character.Date("last_seen");
  // The app of the city's own performers runs only while somebody watches.
  const bool isOnline = isAppRunning || Streams::IsOnAir(call, character.Text("character_id"));
  return {.CharacterName = character.Text("name"),
          .CharacterStatus = isOnline ? static_cast<std::int32_t>(EnumCharacterStatus::LOGIN) : 0,
          .IconPath = PictureUrl(call, character.Text("icon")),
          .HeaderImagePath = PictureUrl(call, character.Text("header")),
          .Profile = character.Text("profile"),
          .LastLogin = character.Date("last_seen").Format("O"),
          .SelectedAvatarId = character.Text("avatar_id"),
          .IsOfficial = character.Number("is_official") != 0};
}

// The character must exist, since its row is read without a check.
Avatar AvatarOf(Call& call, std::string_view characterId) {
  Avatar avatar{.AvatarId = call.Db
                                .First("SELECT avatar_id FROM characters WHERE character_id = ?",
                                       characterId)
                                ->Text("avatar_id"),
                .Details = "",
                .AvatarParts = List<AvatarPart>{}};
  // Both tables have a master_item_id. The part's own is renamed to worn_id, so that what is worn
  // and what the item is stay apart. A part whose item no longer exists drops out through the
  // join.
  for (const DatabaseRow& part :
       call.Db.All("SELECT avatar_parts.master_item_id AS worn_id, items.* FROM avatar_parts "
                   "JOIN items USING (item_id) WHERE avatar_parts.character_id = ? "
                   "ORDER BY position",
                   characterId)) {
    avatar.AvatarParts.Add(
        {part.Int("worn_id"), AvatarPartItemDetails{.ItemId = part.Text("item_id"),
                                                    .MasterItemId = part.Int("master_item_id"),
                                                    .IsPresented = part.Number("is_presented") != 0,
                                                    .CreatedAt = part.Date("created_at"),
                                                    .GiftedItemInfo = GiftInfoOf(call, part)}});
  }
  return avatar;
}

// The order decides: a friend is reported as one even if an old request is still there. Requests
// count just in the direction from the caller; somebody who has asked the caller appears as NONE.
EnumContactStatus ContactStatusOf(Call& call, std::string_view characterId) {
  if (characterId == call.CharacterId) return EnumContactStatus::SELF;
  if (call.Db.First("SELECT 1 FROM friends WHERE character_id = ? AND friend_id = ?",
                    call.CharacterId, characterId)) {
    return EnumContactStatus::FRIEND;
  }
  if (call.Db.First("SELECT 1 FROM friend_requests WHERE from_id = ? AND to_id = ?",
                    call.CharacterId, characterId)) {
    return EnumContactStatus::REQUESTING_FRIEND;
  }
  return EnumContactStatus::NONE;
}

// Banned words are looked for first, so a name that is also malformed is refused with _2001 rather
// than _2002.
std::int32_t FaultOfName(const Call& call, std::string_view name, std::size_t longest) {
  using enum CharacterCreateResponseCode;
  if (HasBannedWord(call, name)) return static_cast<std::int32_t>(_2001);
  return name.empty() || IsName(name, longest) ? 0 : static_cast<std::int32_t>(_2002);
}

// Two names are the same if either of their two forms agrees. White space is dropped first, so "Ha
// na" is caught as "Hana". The caller's own character is left out, or a performer couldn't keep
// the name it has.
bool IsNameOfCity(Call& call, std::string_view name) {
  // As it is read, and as it looks.
  const auto formsOf = [](std::string_view text) {
    const std::string bare = WithoutDisguise(text);
    std::string letters;
    // Utf8::Next moves the position on by a whole character, which is why the loop has no step of
    // its own.
    for (std::size_t at = 0; at < bare.size();) {
      const char32_t c = Utf8::Next(bare, at);
      if (!Unicode::IsWhiteSpace(c)) Utf8::Append(letters, c);
    }
    return std::pair(Utf8::Fold(letters), Unicode::Skeleton(letters));
  };
  const auto wanted = formsOf(name);
  return std::ranges::any_of(
      call.Db.All("SELECT name FROM characters WHERE account_id IN (SELECT id FROM accounts "
                  "WHERE city_performer NOT NULL OR is_game_master) AND character_id <> ?1 "
                  "UNION SELECT name FROM characters WHERE is_official AND character_id <> ?1",
                  call.CharacterId),
      [&](const DatabaseRow& row) {
        const auto taken = formsOf(row.Text("name"));
        return taken.first == wanted.first || taken.second == wanted.second;
      });
}

bool HasBannedWord(const Call& call, std::string_view text) {
  return HasBannedWord(call.Content, text);
}

// A word counts wherever it stands, also inside a longer one: a banned "cat" would refuse
// "concatenate". The text is searched both as written and without its disguise, because taking
// that off may also change a word that was plain to see before.
bool HasBannedWord(const CityContent& content, std::string_view text) {
  const std::string written = Utf8::Fold(text), bare = Utf8::Fold(WithoutDisguise(text));
  return FindRow(content.BannedWords, [&](const BannedWord& row) {
    const std::string word = Utf8::Fold(row.Word);
    return written.find(word) != written.npos || bare.find(word) != bare.npos;
  });
}

}  // namespace Zorvan
