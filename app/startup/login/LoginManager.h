#pragma once

#include <optional>

#include "app/api/ops/user/UserRecords.h"
#include "app/startup/login/AfterLogin.h"
#include "app/startup/login/LoginCallbacks.h"

namespace Zorvan {

class UserData;

// Signs the user in and makes sure that the account has a character. A login that fails, or that
// the user declines, ends as cancelled; the user has been told by then.
class LoginManager : public LoginCallbacks {
 public:
  // With the token of the last login, else through the ID service.
  Task<> LoginAsync(CancelToken token);
  // With an account that only this device knows.
  Task<> LoginAsGuestAsync(CancelToken token);

  static constexpr EnumAccountType IDaaSAccountUseType = EnumAccountType::LINE;

 private:
  struct IdServiceAnswer {
    std::string Code;
    std::string State;
  };
  struct SelectedCharacter {
    String Id;
    // Only of a new one.
    std::optional<CreateUserController::UserData> Profile;
  };

  Task<bool> TryEasyLoginAsync(CancelToken token);
  Task<IdServiceAnswer> LoginIDaaSAsync(CancelToken token);
  // None asks for another page.
  static Task<std::optional<IdServiceAnswer>> OpenWebViewAsync(std::string url, CancelToken token);
  Task<> LoginServiceAsync(IdServiceAnswer answer, CancelToken token);
  // False when the user goes on without the guest of this device.
  Task<bool> LinkGuestAsync(IdServiceAnswer answer, CancelToken token);

  Task<> RegisterGuestAccountAsync(CancelToken token);
  // As LinkGuestAsync.
  Task<bool> LoginServiceAsGuestAsync(CancelToken token);
  Task<> LeaveGuestAsync(bool isUnknown);

  Task<SelectedCharacter> CreateUserIfNeedAsync(bool isGuest, CancelToken token);
  Task<> FinishAsync(SelectedCharacter character, CancelToken token);
  Task<String> CreateCharacterAsync(String userName, bool isGuest, CancelToken token);

  static UserData& User();

  AfterLogin _afterLogin{*this};
};

}  // namespace Zorvan
