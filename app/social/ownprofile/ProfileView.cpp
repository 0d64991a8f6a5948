#include "app/social/ownprofile/ProfileView.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientContent.h"
#include "app/api/ops/character/Character.h"
#include "app/api/ops/content/ContentRecords.h"
#include "app/api/ops/content/UserContentType.h"
#include "app/core/PlayerDataManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/UserData.h"

namespace Zorvan {

void ProfileView::OnCreate() {
  UIViewBase::OnCreate();
  _form = FormForScreen();
  for (CreateUserController* form : {&*_createUserController, &*_landScapeCreateUserController}) {
    form->SetActive(form == _form);
    form->OnClickCreateUser.AddListener(
        [this](const UserData& data) { ProfileUpdateAsync(data, LifeToken()).Forget(); });
    form->OnClickCancel.AddListener([this] { BackButtonActionAsync().Forget(); });
  }
  _profileText->SetText(Texts::ProfileText());
}

CreateUserController* ProfileView::FormForScreen() const {
  return GlobalUIManager::IsScreenLandscape() ? _landScapeCreateUserController
                                              : _createUserController;
}

Task<> ProfileView::InitAsync(CancelToken) {
  _form->Initialized();
  GlobalUIManager::Current().orientation.SubscribeChanges(this, [this] { FollowScreen(); });
  co_return;
}

void ProfileView::FollowScreen() {
  if (_form == FormForScreen()) return;
  const UserData entered = _form->Entered();
  _form->SetActive(false);
  _form = FormForScreen();
  _form->SetActive(true);
  _form->Initialized();
  _form->Fill(entered);
}

CharacterData& ProfileView::Character() {
  return *playerData().User->CharacterData;
}

Task<> ProfileView::ProfileUpdateAsync(UserData data, CancelToken token) {
  co_await SaveTextsAsync(data, token);
  co_await SavePictureAsync(data.BgTexture, UserContentType::ProfileHeader, &CharacterData::Header,
                            token);
  co_await SavePictureAsync(data.IconTexture, UserContentType::ProfileIcon, &CharacterData::Icon,
                            token);
  CloseViewAsync().Forget();
}

Task<> ProfileView::SaveTextsAsync(UserData data, CancelToken token) {
  if (data.UserName == Character().Name.Value() && data.BodyText == Character().Profile.Value()) {
    co_return;
  }
  const auto profile = co_await NetworkClientCharacter::Current().RequestCharacterSetProfile(
      data.UserName, data.BodyText, token);
  Character().Name.Set(data.UserName);
  Character().Profile.Set(data.BodyText);
  if (profile->IsOfficial) {
    Character().AssignAuthority(SystemAuthority::Official);
  } else {
    Character().RemoveAuthority(SystemAuthority::Official);
  }
}

Task<> ProfileView::SavePictureAsync(std::shared_ptr<Texture> texture, UserContentType type,
                                     Picture picture, CancelToken token) {
  const CharacterData::Image current = (Character().*picture).Value();
  if (!texture || (current && current->Texture == texture)) co_return;
  const ContentDescribeResponse content =
      co_await NetworkClientContent::Current().RequestContentRegistration(*texture, type, token);
  (Character().*picture).Set(std::make_shared<ProfileImage>(content.Path, texture));
}

}  // namespace Zorvan
