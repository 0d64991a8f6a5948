/*
 * Hosts the profile form for the signed-in character and saves what it hands over. The texts go
 * first, then the header picture, then the icon, each with a request of its own that is skipped
 * when nothing has changed. The local character is updated after each answer, and at the end the
 * view closes if it is still the one on top.
 */
#include "app/social/ownprofile/ProfileView.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientContent.h"
#include "app/api/ops/character/Character.h"
#include "app/api/ops/content/ContentRecords.h"
#include "app/api/ops/content/UserContentType.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/TurningForm.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"

namespace Zorvan {

void ProfileView::OnCreate() {
  UIViewBase::OnCreate();
  CreateForm();
  _form->OnClickCreateUser.AddListener(
      [this](const UserData& data) { ProfileUpdateAsync(data).Forget(); });
  _form->OnClickCancel.AddListener([this] { BackButtonActionAsync().Forget(); });
  _profileText->SetText(Texts::ProfileText());
  Owner()->Add<YesKey>();
}

// One form, whichever way the screen lies: answers that it waits for find it after a turn too.
void ProfileView::CreateForm() {
  // A function and not a fixed string, because the screen can turn: it is called once here and
  // also handed to TurningForm.
  const auto key = [] {
    return std::string(GlobalUIManager::IsScreenLandscape() ? "landScapeCreateUserController"
                                                            : "createUserController");
  };
  _form = Template::Instantiate<CreateUserController>(key(), _formParent);
  RectTransform::Of(_form->Owner())->Stretch();
  TurningForm::Add(_form.Get(), key);
}

Task<> ProfileView::InitAsync(CancelToken) {
  _form->Initialized();
  co_return;
}

CharacterData& ProfileView::Character() {
  return SignedIn::Character();
}

// The data is taken by value, because the form's event passes a reference to a local that is gone
// long before the requests end. An exception in one step skips the later ones, but what was saved
// before it stays saved.
Task<> ProfileView::ProfileUpdateAsync(UserData data) {
  co_await SaveTextsAsync(data);
  co_await SavePictureAsync(data.BgTexture, UserContentType::ProfileHeader, &CharacterData::Header);
  co_await SavePictureAsync(data.IconTexture, UserContentType::ProfileIcon, &CharacterData::Icon);
  const bool isOnTop = viewManager().PeekViewType() == ViewClass::Of<ProfileView>();
  // Saving takes time, and the user may have gone back or opened another view meanwhile; closing
  // then would be out of place.
  if (!IsDestroyed() && isOnTop && !IsBackButtonEnter()) CloseViewAsync().Forget();
}

Task<> ProfileView::SaveTextsAsync(UserData data) {
  if (data.UserName == Character().Name.Value() && data.BodyText == Character().Profile.Value()) {
    co_return;
  }
  const auto profile = co_await NetworkClientCharacter::Current().RequestCharacterSetProfile(
      data.UserName, data.BodyText);
  // Set after the answer has come, so a request that throws leaves the local name and introduction
  // as they were.
  Character().Name.Set(data.UserName);
  Character().Profile.Set(data.BodyText);
  // The answer decides on the official mark, which is taken away as well as given.
  if (profile->IsOfficial) {
    Character().AssignAuthority(SystemAuthority::Official);
  } else {
    Character().RemoveAuthority(SystemAuthority::Official);
  }
}

Task<> ProfileView::SavePictureAsync(std::shared_ptr<Texture> texture, UserContentType type,
                                     Picture picture) {
  // The member pointer picks the header or the icon, so that one routine serves both.
  const CharacterData::Image current = (Character().*picture).Value();
  // Pointers are compared, not pixels: the form returns the character's own texture if no other
  // was picked. A null texture leaves the stored picture alone.
  if (!texture || (current && current->Texture == texture)) co_return;
  // The upload comes first because its answer holds the path that the new ProfileImage needs.
  const ContentDescribeResponse content =
      co_await NetworkClientContent::Current().RequestContentRegistration(*texture, type);
  (Character().*picture).Set(std::make_shared<ProfileImage>(content.Path, texture));
}

}  // namespace Zorvan
