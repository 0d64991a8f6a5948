#pragma once

#include <string>
#include <string_view>

#include "app/api/ops/character/Character.h"
#include "app/api/ops/contact/EnumContactStatus.h"

namespace Zorvan {

class CityContent;
class DatabaseRow;
struct Call;

// Makes the call that of the token's account, if the token is good.
void SignInWithToken(Call& call, std::string_view token);
// The signed-in character's id. HttpError 400 for accounts that have none yet.
const std::string& OwnCharacter(const Call& call);
// A character with its account, by id; none when there is no such character.
std::optional<DatabaseRow> FindCharacter(Call& call, std::string_view characterId);
CharacterPublicProfile ToPublicProfile(Call& call, const DatabaseRow& character);
Avatar AvatarOf(Call& call, std::string_view characterId);

// Whether two characters are friends, as the signed-in one sees it.
EnumContactStatus ContactStatusOf(Call& call, std::string_view characterId);

// Why others can't be shown this name, as the code that refuses a character's; 0 for a good one or
// none.
std::int32_t FaultOfName(const Call& call, std::string_view name, std::size_t longest);
// Whether somebody of the city's own, a performer or staff, is known by this name.
bool IsNameOfCity(Call& call, std::string_view name);
bool HasBannedWord(const CityContent& content, std::string_view text);
bool HasBannedWord(const Call& call, std::string_view text);

}  // namespace Zorvan
