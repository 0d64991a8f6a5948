/*
 * Builds the user's invitation link and, for whoever opens one, carries the inviter's id from the
 * URL to a contact request. The stored preference links the two steps: SetInviteFromUrl writes it,
 * and SendInviteFriendRequest reads it and empties it after the call.
 */
#include "app/social/invite/FriendInviteUtility.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/social/invite/InvitePrefs.h"
#include "app/user/SignedIn.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace FriendInviteUtility {

namespace {

constexpr const char* TrackerToken = "k7vw2pxa";

// Takes the first pair that starts with the key and has no further '=': "a=1&invite=42" gives
// "42", while "invite=4=2" is passed over. Unescaping comes after the split, so an escaped '&'
// stays in the value.
std::string InviterIn(std::string_view query) {
  constexpr std::string_view Key = "invite=";
  for (const std::string& pair : StringExtensions::Split(query, '&')) {
    if (pair.starts_with(Key) && pair.find('=', Key.size()) == std::string_view::npos) {
      return UnescapeFormData(pair.substr(Key.size()));
    }
  }
  return {};
}

}  // namespace

std::string GetInviteLink() {
  const ZorvanServiceSettings& settings = ZorvanServiceSettings::Current();
  // The deep link is itself a query value, so its "://", '?' and '=' are written escaped; bare,
  // they would blend into the outer link.
  return settings.AttributionLinkAddress() + "/" + TrackerToken +
         "?label=invite&deeplink=kelmor%3A%2F%2F" + settings.DeepLinkHost + "%3Finvite%3D" +
         SignedIn::Character().ID;
}

LinkSharing::Outcome OpenLineApp(const std::string& message, const std::string& url) {
  return LinkSharing::OpenLineApp(message, url, EscapeFormData);
}

std::string InviteCharacterId() {
  return Prefs::FriendInviteCharacterId.Get();
}

void SetInviteFromUrl(const std::string& customUrl) {
  const std::size_t mark = customUrl.find('?');
  if (mark == std::string::npos) return;
  const std::string_view rest = std::string_view(customUrl).substr(mark + 1);
  // Reading stops at a second '?'. A query without an inviter stores an empty id, which replaces
  // one that waited.
  Prefs::FriendInviteCharacterId.Set(InviterIn(rest.substr(0, rest.find('?'))));
}

Task<> SendInviteFriendRequest(CancelToken) {
  const std::string inviter = InviteCharacterId();
  if (inviter.empty()) co_return;
  co_await NetworkClientContact::Current().RequestContactRequest(inviter, {}, true);
  // Another link may have come meanwhile.
  if (InviteCharacterId() == inviter) Prefs::FriendInviteCharacterId.Set("");
}

}  // namespace FriendInviteUtility

}  // namespace Zorvan
