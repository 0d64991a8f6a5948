/*
 * Does what has to follow a login. AfterLoginProcessAsync selects the character and reads the
 * flags, then either saves a new user's profile or checks the agreed terms and downloads the
 * pictures, and ends with the remaining requests. What it learns goes into the signed-in
 * character, SystemFlags and UserSettings. GetTermOfServiceVersionAsync has to run before it,
 * because the version it stores is compared with the user's flag and written there. Giving up goes
 * through ReturnToTitle, which throws Canceled.
 */
#include "app/startup/login/AfterLogin.h"

#include <algorithm>
#include <vector>

#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanService.h"
#include "app/api/ops/character/Character.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/character/CharacterRecords.h"
#include "app/api/ops/content/ContentRecords.h"
#include "app/api/ops/content/UserContentType.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/assets/NetworkUtils.h"
#include "app/core/SceneTransitionManager.h"
#include "app/startup/StartupTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/AvatarData.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/AvatarDataMigrator.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/SystemFlags.h"
#include "app/user/UserData.h"
#include "app/user/UserSettings.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

CharacterData& AfterLogin::Character() { return SignedIn::Character(); }

// Does not return to its caller. The exception ends the methods that await each other here, so no
// later step runs for a login that was given up.
void AfterLogin::ReturnToTitle() {
  sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
  throw Canceled();
}

Task<> AfterLogin::CheckBirthDateAsync() {
  using Code = UserCheckBirthDateResponseCode;
  // Code _1603 ends the login, _1602 asks the user and then sends the request again, and any other
  // code lets the login go on.
  while (true) {
    const Code code = co_await NetworkClientAccount::Current().RequestCheckBirthDate();
    if (code == Code::_1603) {
      co_await _callbacks.OnAgeInvalid();
      // The title would let nobody else in at this computer.
      if (SignedIn::User().IsIDaaSRegistered()) SignedIn::User().Clear();
      ReturnToTitle();
    }
    if (code != Code::_1602) co_return;
    // Asks again until the callback returns true. Only then does the outer loop repeat the check.
    while (!co_await _callbacks.OnAgeConfirm()) {
    }
  }
}

Task<> AfterLogin::GetTermOfServiceVersionAsync(CancelToken token) {
  _termsOfServiceVersion = co_await ZorvanService::GetTermOfServiceVersionAsync(token);
}

Task<> AfterLogin::AfterLoginProcessAsync(
    String characterId, std::optional<CreateUserController::UserData> createUserData,
    CancelToken token) {
  // The namespace is needed because the method Character hides the type of that name inside this
  // class. The selection comes first, as the later steps rely on the character data and rights
  // that it stores.
  const Box<Zorvan::Character> selected = co_await SelectCharacterAsync(characterId, token);
  // Has to be done before CheckTosVersionAsync, which reads the agreed version from these flags.
  co_await GetSystemFlagsAsync(token);
  if (createUserData) {
    // New users are not asked about the terms here. SaveProfileAsync stores the current version as
    // the one they agreed to.
    co_await SaveProfileAsync(*createUserData, token);
  } else {
    co_await CheckTosVersionAsync(token);
    const CharacterPublicProfile& profile = *selected->CharacterPublicProfile;
    // On a slow line they take a while, in which the title's buttons would do nothing.
    co_await networkClient().ExecuteAsync([&] {
      return WhenAll({DownloadAsync(profile.HeaderImagePath, &CharacterData::Header, token),
                      DownloadAsync(profile.IconPath, &CharacterData::Icon, token)});
    });
  }
  co_await NetworkClientNpc::Current().RequestNpcFlagList(0, 0, token);
  co_await NetworkClientInventory::Current().RequestUpdateCharacter(token);
  // The liver status was set by LoadRightsAsync during the selection. This is not awaited, since
  // it waits until a scene has been opened and would hold up the login.
  if (Character().IsLiver()) EndForgottenStreamAsync().Forget();
  co_await NetworkClientAccount::Current().CheckAndLinkQvIdThenRequestReward(token);
}

Task<Box<Character>> AfterLogin::SelectCharacterAsync(String characterId, CancelToken token) {
  Zorvan::Character selected =
      *co_await NetworkClientCharacter::Current().RequestCharacterSelect(characterId, token);
  // The avatar is renewed before the character is stored, so that the app does not keep the
  // outdated one.
  selected.Avatar = co_await UpdateAvatarIfNeededAsync(selected.Avatar, token);
  Character().UpdateCharacterData(selected);
  co_await LoadRightsAsync(characterId, token);
  co_return selected;
}

Task<Box<Avatar>> AfterLogin::UpdateAvatarIfNeededAsync(Box<Avatar> avatar, CancelToken token) {
  // Changes go into a copy, so that the given avatar can be returned untouched when there is
  // nothing to migrate.
  Avatar renewed = *avatar;
  // An empty avatar gets the default parts and is saved. One with parts counts as already made, so
  // its tutorial is marked as passed, and it is saved only if Migrate changed something.
  if (AvatarDataExtension::IsEmpty(*avatar)) {
    renewed.AvatarParts = (co_await AvatarData::LoadDefaultAsync(token)).AvatarParts();
  } else {
    UserSettings::Current().IsPassCreateAvatarTutorial.Set(true);
    if (!AvatarDataMigrator::Migrate(renewed)) co_return avatar;
  }
  // CodePolicy::Return lets a refusal come back as an empty result instead of ending the login.
  const Box<Avatar> saved = co_await NetworkClientCharacter::Current().RequestCharacterUpdateAvatar(
      renewed.AvatarId, AvatarData::CreateUpdateRequestPartsFromAvatar(renewed), token,
      {.OnError = CodePolicy::Return});
  // Clothes that the city refuses lock nobody out.
  co_return saved ? saved : Box(renewed);
}

Task<> AfterLogin::LoadRightsAsync(String characterId, CancelToken token) {
  Character().UpdateLiverStatus(co_await NetworkClientAccount::Current().RequestIsLiver(token));
  const auto detail =
      co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
          characterId, RequestLevel::Block, token);
  if (detail->IsGameMaster) {
    Character().AssignAuthority(SystemAuthority::GM);
  } else {
    // Cleared explicitly, because the character data is shared between logins and could still hold
    // the authority of the one before.
    Character().RemoveAuthority(SystemAuthority::GM);
    UserSettings::Current().IsStealthState.Set(false);
  }
}

Task<> AfterLogin::GetSystemFlagsAsync(CancelToken token) {
  // The server leaves out flags that it does not hold; those of another account must not stand in.
  SystemFlags::Clear();
  co_await networkClient().ExecuteAsync([&] {
    return NetworkClientSystem::Current().RequestSystemFlagGet(
        {SystemFlags::FLAG_NAME_TERMS_OF_SERVICE_VERSION, SystemFlags::FLAG_NAME_TUTORIAL}, token);
  });
}

Task<> AfterLogin::CheckTosVersionAsync(CancelToken token) {
  const std::string agreed =
      SystemFlags::GetFlagValue(SystemFlags::FLAG_NAME_TERMS_OF_SERVICE_VERSION);
  // A user who agreed to "3" is asked again when the current version is "4". An empty value means
  // that no consent is known, and the callback is told that it is the first time.
  if (agreed == _termsOfServiceVersion) co_return;
  if (!co_await _callbacks.OnPolicyConfirm(agreed.empty())) ReturnToTitle();
  // Reached only after the user has agreed, so a refusal never stores the new version.
  co_await SetTermsOfServiceVersionAsync(token);
}

Task<> AfterLogin::SetTermsOfServiceVersionAsync(CancelToken token) {
  return NetworkClientSystem::Current().RequestSystemFlagSet(
      SystemFlagData{.Label = SystemFlags::FLAG_NAME_TERMS_OF_SERVICE_VERSION,
                     .Value = _termsOfServiceVersion},
      token);
}

Task<> AfterLogin::SaveProfileAsync(CreateUserController::UserData user, CancelToken token) {
  const Task<> consent = SetTermsOfServiceVersionAsync(token);
  const std::vector<bool> saved = co_await WhenAll(std::vector{
      SetProfileAsync(user.UserName, user.BodyText, token),
      UploadAsync(user.BgTexture, UserContentType::ProfileHeader, &CharacterData::Header, token),
      UploadAsync(user.IconTexture, UserContentType::ProfileIcon, &CharacterData::Icon, token)});
  // The consent is kept out of the list of results. If storing it throws, that goes to the caller
  // and is not reduced to the notice below.
  co_await consent;
  // The results {true, false, true} open the notice. It is shown once, however many of the three
  // parts failed.
  if (std::ranges::count(saved, false) == 0) co_return;
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::ProfileNotSavedText(), .OKButtonText = Texts::ConfirmationText()}, token);
}

Task<bool> AfterLogin::SetProfileAsync(String userName, std::string bodyText, CancelToken token) {
  const auto profile = co_await NetworkClientCharacter::Current().RequestCharacterSetProfile(
      userName, bodyText, token, {.OnError = CodePolicy::Return});
  // The local profile follows only when the server took the text, so the two do not drift apart.
  if (profile) Character().Profile.Set(bodyText);
  co_return profile.HasValue();
}

Task<bool> AfterLogin::UploadAsync(std::shared_ptr<Texture> texture, UserContentType type,
                                   Image image, CancelToken token) {
  // No chosen picture counts as success, or the user would be told of a failure that never was.
  if (!texture) co_return true;
  try {
    const ContentDescribeResponse content =
        co_await NetworkClientContent::Current().RequestContentRegistration(
            *texture, type, token, {.OnError = CodePolicy::Cancel, .MayBeRefused = true});
    (Character().*image).Set(std::make_shared<ProfileImage>(content.Path, texture));
    co_return true;
  } catch (const Canceled&) {
    // Canceled has two sources here. If the caller's token was canceled, this throws again.
    // Otherwise the request itself gave up, and unless a scene change is under way that only
    // counts as a picture not saved.
    token.ThrowIfCanceled();
    // The line was lost, and the user would rather go to the title.
    if (sceneTransition().IsChangingScene()) throw;
  }
  co_return false;
}

Task<> AfterLogin::DownloadAsync(std::string path, Image image, CancelToken token) {
  // An empty path means that there is no picture to fetch.
  if (path.empty()) co_return;
  try {
    const auto texture = co_await NetworkUtils::DownloadTexture2DAsync(path, token);
    (Character().*image).Set(std::make_shared<ProfileImage>(path, texture));
  } catch (const Canceled&) {
    // Only a cancel by the caller goes on from here. A download that was canceled for itself
    // leaves the login running without that picture.
    token.ThrowIfCanceled();
  }
}

// A performer whose app ended on air is still there for the server, unless that has noticed.
Task<> AfterLogin::EndForgottenStreamAsync() {
  // Copied before the first await, because the shared character may belong to another login by the
  // time it is compared below.
  const std::string performer = Character().ID;
  UserSettings::Current().IsLiveStreamingState.Set(false);
  co_await NetworkClientLiver::Current().RequestLiverStreamForceEndAsync(RequestLevel::Silent);
  // The way from the title into the first scene closes all notices.
  SceneTransitionManager& scenes = sceneTransition();
  // The wait is tied to the life of the transition manager and not to the login's token, since it
  // goes on after the login has ended.
  co_await WaitUntil([&scenes] { return scenes.LastOpenedScene(); }, scenes.LifeToken());
  // This login may have broken off, and the next one be somebody else's.
  if (Character().ID != performer) co_return;
  OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK, .Message = Texts::SessionEndedLIVEEndedText()},
      {.DialogType = EDialogType::Leave})
      .Forget();
}

}  // namespace Zorvan
