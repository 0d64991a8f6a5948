/*
 * Turns one of two kinds of account, ID service or guest, into a session, then makes sure that it
 * has a character, and lets AfterLogin do the rest. LoginAsync first tries the session of the last
 * login and opens the ID service's page only when that fails; LoginAsGuestAsync registers a guest
 * when the device has none. Both then go through CreateUserIfNeedAsync and FinishAsync, in this
 * order, as the latter needs the character's id. A step that the user declines throws Canceled,
 * which ends the whole chain. The profile of a new character also waits in Unsaved, so that a
 * later login can still deliver it.
 */
#include "app/startup/login/LoginManager.h"

#include <algorithm>
#include <stdexcept>

#include "app/api/client/ApiManager.h"
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/character/Character.h"
#include "app/api/ops/character/CharacterRecords.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/core/analytics/AnalyticsSessionManager.h"
#include "app/core/device/DeepLinks.h"
#include "app/core/device/InAppBrowser.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/social/notifications/ServerNotificationManager.h"
#include "app/user/AvatarData.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/http/Url.h"
#include "engine/platform/Platform.h"
#include "engine/record/Uuid.h"

namespace Zorvan {

namespace {

const std::string& PushToken() {
  return NotificationManager::ServerNotification().Token();
}

// The ID service's page sends this when the user has just created an account there.
constexpr std::string_view SignUpLink = "kelmor://auth/signup";

// A new character's profile until the city has it: the login may end before.
struct UnsavedProfile {
  // Ties the profile to its account, so that another account that signs in next doesn't get it.
  std::string UserId;
  CreateUserController::UserData Profile;
};
const AppStatic<std::optional<UnsavedProfile>> Unsaved;

// A code from another city's page is for that city: this one would sign in there in the user's name.
bool IsOfOwnCity(const std::string& page) {
  const auto hostOf = [](const std::string& url) {
    const std::string site = Url::Parse(url).Site();
    // Cuts off what stands before the first colon, so two sites that differ only in the scheme
    // count as one.
    return site.substr(site.find(':'));
  };
  return hostOf(page) == hostOf(ZorvanServiceSettings::Current().APIUrl);
}

// Blanks, control characters and DEL make it false; an empty text passes. The parameter is
// unsigned so that bytes above 0x7f don't turn negative and fall under the first test.
bool IsUriReference(std::string_view text) {
  return std::ranges::none_of(text, [](unsigned char c) { return c <= ' ' || c == 0x7f; });
}

}  // namespace

UserData& LoginManager::User() { return SignedIn::User(); }

Task<> LoginManager::LoginAsync(CancelToken token) {
  if (co_await TryEasyLoginAsync(token)) {
    // The other branch has this check inside LoginServiceAsync.
    co_await _afterLogin.CheckBirthDateAsync();
  } else {
    co_await LoginServiceAsync(co_await LoginIDaaSAsync(token), token);
  }
  const SelectedCharacter character = co_await CreateUserIfNeedAsync(false, token);
  co_await FinishAsync(character, token);
}

Task<> LoginManager::LoginAsGuestAsync(CancelToken token) {
  // Without guest data the login is skipped and an account registered, with which the condition
  // then logs in. A guest that the server doesn't know has been cleared by the time the login
  // returns false, so the next round starts with a new one.
  while (!User().HasGuestAuthData() || !co_await LoginServiceAsGuestAsync(token)) {
    co_await RegisterGuestAccountAsync(token);
  }
  const SelectedCharacter character = co_await CreateUserIfNeedAsync(true, token);
  co_await _afterLogin.CheckBirthDateAsync();
  co_await FinishAsync(character, token);
}

Task<> LoginManager::FinishAsync(SelectedCharacter character, CancelToken token) {
  co_await _afterLogin.GetTermOfServiceVersionAsync(token);
  co_await _afterLogin.AfterLoginProcessAsync(character.Id, character.Profile, token);
  // Last on purpose: if a step above throws, the profile stays for the next login of the same
  // user.
  Unsaved->reset();
}

Task<bool> LoginManager::TryEasyLoginAsync(CancelToken token) {
  // A session without its user is left of a login that broke off in an earlier version.
  if (!User().IsIDaaSRegistered()) co_return false;
  // A refusal isn't an error here: false sends LoginAsync on to the ID service.
  if (!co_await NetworkClientAccount::Current().RequestEasyLogin(PushToken(), token))
    co_return false;
  AnalyticsSessionManager::Instance()->OnLogin();
  Platform::Current().Device().CrashReports->SetUserId(User().ID());
  co_return true;
}

Task<LoginManager::IdServiceAnswer> LoginManager::LoginIDaaSAsync(CancelToken token) {
  while (true) {
    // Asked for anew in each round, so the state that OpenWebViewAsync compares belongs to the
    // page now shown.
    const String url = co_await NetworkClientAccount::Current().RequestUserIDaaSAuth(token);
    const auto answer = co_await OpenWebViewAsync(url, token);
    if (answer) co_return *answer;
  }
}

Task<std::optional<LoginManager::IdServiceAnswer>> LoginManager::OpenWebViewAsync(
    std::string url, CancelToken token) {
  const std::string link = co_await InAppBrowser::ShowAndWaitForDeeplinkAsync(url);
  if (link == SignUpLink) {
    co_await Delay(1, token);
    co_return std::nullopt;
  }
  // Tested before parsing. Such a link leads to another page, as the sign-up link does, and
  // doesn't end the login.
  if (!IsUriReference(link)) co_return std::nullopt;
  const Url answer = Url::Parse(link);
  const std::string code = answer.Parameter("code");
  const std::string state = answer.Parameter("state");
  // A link that somebody else sent while the page was open would sign in to their account.
  const std::string askedState = Url::Parse(url).Parameter("state");
  // If the page was asked for with state "a1" and the link brings "b2" or none, the login is
  // cancelled. If the page's address has no state, there is nothing to compare.
  const bool isForeign = !askedState.empty() && state != askedState;
  if (code.empty() || isForeign) throw Canceled();
  const std::string& page = DeepLinks::CurrentPage();
  if (!IsOfOwnCity(page)) throw std::runtime_error("a sign-in from " + Url::Parse(page).Site());
  co_return IdServiceAnswer{code, state};
}

Task<> LoginManager::LoginServiceAsync(IdServiceAnswer answer, CancelToken token) {
  // A guest of this device keeps the character: the ID service is linked to the guest's account.
  const bool isConversion = User().HasGuestAuthData() && !User().IsIDaaSRegistered();
  // After a successful link the guest's session goes on and no second login is needed. When
  // LinkGuestAsync returns false it has already cleared the guest, and the same answer signs in to
  // the account of the ID service.
  if (!isConversion || !co_await LinkGuestAsync(answer, token)) {
    co_await NetworkClientAccount::Current().RequestLogin(false, IDaaSAccountUseType, answer.Code,
                                                          answer.State, PushToken(), token);
  }
  co_await _afterLogin.CheckBirthDateAsync();
  AnalyticsSessionManager::Instance()->OnLogin();
}

Task<bool> LoginManager::LinkGuestAsync(IdServiceAnswer answer, CancelToken token) {
  using Code = UserIdaasRegisterResponseCode;
  // The request below doesn't name the guest, so the guest has to be signed in before it.
  if (!co_await LoginServiceAsGuestAsync(token)) co_return false;
  const Code code = co_await NetworkClientAccount::Current().RequestUserIDaaSRegister(
      IDaaSAccountUseType, answer.Code, answer.State, token);
  if (code == Code::_0) {
    User().KeepLogin(User().ID(), ApiManager::Settings().AccessToken);
    co_return true;
  }
  // Only this code asks the user, who can keep the guest by declining; that throws and ends the
  // login. With the other codes the guest is cleared without a question.
  if (code == Code::_1102) {
    co_await LeaveGuestAsync(false);
  } else {
    // The guest has another ID already, which still leads there.
    User().Clear();
  }
  co_return false;
}

Task<> LoginManager::RegisterGuestAccountAsync(CancelToken token) {
  if (!co_await OnPolicyConfirm(true)) throw Canceled();
  const std::string guestId = Uuid::Random().ToString();
  std::string password = Uuid::Random().ToString();
  // Leaves the 32 hexadecimal digits of the UUID; the id above keeps its hyphens.
  std::erase(password, '-');
  co_await NetworkClientAccount::Current().RequestRegister(guestId, password, token);
  // Only once the request has come back. If it throws, nothing is stored, and the next try draws a
  // new pair.
  User().SaveGuestAuthData(guestId, password);
}

Task<bool> LoginManager::LoginServiceAsGuestAsync(CancelToken token) {
  const auto [guestId, password] = User().GetGuestAuthData();
  const String userId = co_await NetworkClientAccount::Current().RequestLogin(
      true, EnumAccountType::DEFAULT, guestId, password, PushToken(), token);
  // An empty user id is how the answer tells that the guest is unknown.
  if (!userId.empty()) co_return true;
  co_await LeaveGuestAsync(true);
  co_return false;
}

Task<> LoginManager::LeaveGuestAsync(bool isUnknown) {
  // Thrown before the clearing, so a user who declines still has the guest.
  if (!co_await OnLeaveGuest(isUnknown)) throw Canceled();
  User().Clear();
}

Task<LoginManager::SelectedCharacter> LoginManager::CreateUserIfNeedAsync(bool isGuest,
                                                                          CancelToken token) {
  const List<Character> characters =
      co_await NetworkClientCharacter::Current().RequestCharacterGetList(token);
  if (!characters.empty()) {
    // The character may come from a login that broke off after creating it. Then the profile is
    // still here and goes along; for any other user, or with nothing kept, there is none to save.
    const bool isOwn = *Unsaved && (*Unsaved)->UserId == User().ID();
    co_return SelectedCharacter{characters[0].CharacterId,
                                isOwn ? std::optional((*Unsaved)->Profile) : std::nullopt};
  }
  const CreateUserController::UserData user = co_await OnOpenCreateUserDialog(token);
  // Before the creation, which reads the avatar that the editor saved.
  if (!isGuest) co_await OnCreateAvatar(user);
  *Unsaved = {User().ID(), user};
  // The profile is in Unsaved by now: should the login end after this request, the next one finds
  // the character in the list and takes the profile from there.
  const String id = co_await CreateCharacterAsync(user.UserName, isGuest, token);
  co_return SelectedCharacter{id, user};
}

// In the clothes that the avatar editor has saved; guests, who have not been there, in the usual
// ones.
Task<String> LoginManager::CreateCharacterAsync(String userName, bool isGuest, CancelToken token) {
  // Empty for guests, and also when nothing is saved on the device; both get the default parts.
  const auto saved = isGuest ? std::nullopt : AvatarDataLoader::LoadLocalData();
  std::vector<CharacterCreateRequestAvatarParts> parts;
  if (saved) {
    parts = AvatarDataExtension::ToAvatarParts(*saved);
  } else {
    parts = (co_await AvatarData::LoadDefaultAsync(token)).CharacterCreateAvatarParts();
  }
  co_return co_await NetworkClientCharacter::Current().RequestCharacterCreate(userName, parts,
                                                                              token);
}

}  // namespace Zorvan
