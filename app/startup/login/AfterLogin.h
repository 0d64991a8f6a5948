#pragma once

#include <optional>
#include <string>

#include "app/api/ops/content/UserContentType.h"
#include "app/startup/login/LoginCallbacks.h"
#include "app/ui/MainServices.h"
#include "engine/core/Stream.h"
#include "engine/record/Box.h"
#include "engine/record/String.h"

namespace Zorvan {

class CharacterData;
class ProfileImage;
struct Avatar;
struct Character;

// The end of every login: checks what the server must know of the user, and loads all that the app
// expects of a signed-in one before the first scene opens.
class AfterLogin : private MainServices {
 public:
  explicit AfterLogin(const LoginCallbacks& callbacks) : _callbacks(callbacks) {}

  // Asks for the birth date until the server has one. Those who are too young go back to the title.
  Task<> CheckBirthDateAsync();
  Task<> GetTermOfServiceVersionAsync(CancelToken token);
  // With the profile of a new character, which the server does not have yet.
  Task<> AfterLoginProcessAsync(String characterId,
                                std::optional<CreateUserController::UserData> createUserData,
                                CancelToken token);

 private:
  Task<Box<Character>> SelectCharacterAsync(String characterId, CancelToken token);
  // The avatar that the server has after this; it gets one that it lacks, or a newer form.
  Task<Box<Avatar>> UpdateAvatarIfNeededAsync(Box<Avatar> avatar, CancelToken token);
  Task<> LoadRightsAsync(String characterId, CancelToken token);
  Task<> GetSystemFlagsAsync(CancelToken token);

  Task<> CheckTosVersionAsync(CancelToken token);
  Task<> SetTermsOfServiceVersionAsync(CancelToken token);

  // What the city refuses of it is left out, and the user is told.
  Task<> SaveProfileAsync(CreateUserController::UserData user, CancelToken token);
  // These two tell whether it was taken.
  static Task<bool> SetProfileAsync(String userName, std::string bodyText, CancelToken token);

  // The header or the icon.
  using Image = ObservableValue<std::shared_ptr<ProfileImage>> CharacterData::*;
  static Task<bool> UploadAsync(std::shared_ptr<Texture> texture, UserContentType type, Image image,
                                CancelToken token);
  // What can't be downloaded stays as it is.
  static Task<> DownloadAsync(std::string path, Image image, CancelToken token);

  static Task<> EndForgottenStreamAsync();
  [[noreturn]] void ReturnToTitle();

  static Zorvan::CharacterData& Character();

  const LoginCallbacks& _callbacks;
  std::string _termsOfServiceVersion;
};

}  // namespace Zorvan
