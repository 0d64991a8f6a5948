/*
 * Signs up a guest who picks a cover and an icon, restarts, and reads both pictures from the
 * character that the city sends back. The cover is red and the icon blue, so pictures that were
 * swapped would be noticed.
 */
#include <fstream>

#include "app/user/CharacterData.h"
#include "app/user/ProfileImage.h"
#include "app/user/SignedIn.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "tests/support/CityAppTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class ProfilePicturesTest : public CityAppTest {
 protected:
  TemporaryFolder Folder;

  // The file is named after the button, so the second choice doesn't overwrite the first. The path
  // has to be set before the tap that asks the gallery for it.
  void Choose(const std::string& button, Color32 color) {
    const std::string path = Folder / button;
    std::ofstream(path, std::ios::binary) << Texture(30, 20, color).EncodePng();
    App().Device().Gallery->PickedPath = path;
    App().Tap(button);
    AwaitRest(App());
  }
};

TEST_F(ProfilePicturesTest, ANewUserComesWithCoverAndPicture) {
  App().Tap("guestLoginButton");
  App().Agree();
  App().WaitFor("createUser");
  Choose("changeBaseImageButton", {255, 0, 0});
  Choose("changeIconButton", {0, 0, 255});
  App().EnterProfile("ハナ");
  App().EnterBirthDate();
  App().Download();
  App().WaitForHome();

  // As the city gives them back.
  Restart();
  App().Tap("guestLoginButton");
  App().WaitForHome();
  const CharacterData& character = SignedIn::Character();
  EXPECT_EQ(character.Header.Value()->Texture->GetPixel(9, 9), (Color32{255, 0, 0}));
  EXPECT_EQ(character.Icon.Value()->Texture->GetPixel(9, 9), (Color32{0, 0, 255}));
}

}  // namespace
}  // namespace Zorvan
