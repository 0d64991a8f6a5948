/*
 * Checks how the app reaches the abilities of the device: permissions, the gallery and its
 * cropper, and the in-app browser with its deep links. The tests set the answers of the simulated
 * device beforehand, call the app's function, wait for its task and then read what the device was
 * asked for or given. Refusals come back as false or an empty link, while a picture that isn't
 * chosen ends in Canceled.
 */
#include <fstream>

#include "app/core/device/DeepLinks.h"
#include "app/core/device/InAppBrowser.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/pictures/ImageUtility.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DevicePermissions.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/store/FileStore.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class DeviceBridgesTest : public ScreenTest {
 protected:
  // Lets the app run until the task has ended. Result then throws what the task ended with, which
  // is how the tests see Canceled and other errors.
  template <class T>
  T Await(const Task<T>& task) {
    Until([&] { return !task.IsPending(); }, "the end of the task");
    return task.Result();
  }

  Device& Phone = Platform::Current().Device();
};

using List = std::vector<std::string>;

TEST_F(DeviceBridgesTest, AsksForThePermissionOfThePlatform) {
  using namespace RuntimePermissionUtil;
  const struct {
    PlatformKind Platform;
    int SdkVersion;
    List Asked;
  } cases[] = {
      {PlatformKind::Android, 33,
       {"android.permission.RECORD_AUDIO", "android.permission.POST_NOTIFICATIONS",
        "android.permission.READ_MEDIA_IMAGES"}},
      {PlatformKind::Android, 32, {"android.permission.WRITE_EXTERNAL_STORAGE"}},
      {PlatformKind::IPhone, 0, {}},
      {PlatformKind::Desktop, 0, {}},
  };
  for (const auto& [platform, version, asked] : cases) {
    Phone.Info.Platform = platform;
    Phone.Info.SdkVersion = version;
    // Only the list of what was asked is cleared; whatever else Permissions holds carries over
    // from one row to the next.
    Phone.Permissions->Asked.clear();
    // The answer is true even where the platform is asked for nothing, as on the iPhone and
    // desktop rows.
    EXPECT_TRUE(Await(RequestMicrophonePermissionAsync()));
    EXPECT_TRUE(Await(RequestNotificationPermissionAsync()));
    EXPECT_TRUE(Await(RequestStorageImagePermissionAsync()));
    EXPECT_EQ(Phone.Permissions->Asked, asked) << version;
  }
}

TEST_F(DeviceBridgesTest, ADenialIsTheAnswerFalse) {
  using namespace RuntimePermissionUtil;
  // Both kinds of denial give the same false, so callers can't tell them apart by the result.
  Phone.Permissions->Answers = {{"android.permission.RECORD_AUDIO", PermissionAnswer::Denied},
                                {"android.permission.CAMERA", PermissionAnswer::DeniedForGood}};
  EXPECT_FALSE(Await(RequestMicrophonePermissionAsync()));
  EXPECT_FALSE(HasUserAuthorizedMicrophone());
  EXPECT_FALSE(Await(RequestCameraPermissionAsync()));

  const Task<> told = OpenPermissionDeniedDialogAsync();
  WaitFor("okButton");
  EXPECT_TRUE(IsTextShown("この機能を利用する権限がありません。"));
  EXPECT_EQ(TextOf("okButton"), "閉じる");
  EXPECT_EQ(Find("cancelButton"), nullptr);
  Tap("okButton");
  EXPECT_SOON(*this, !told.IsPending());
}

TEST_F(DeviceBridgesTest, APictureIsPickedAndCut) {
  const auto pick = [] {
    return ImageUtility::GetImageFromGalleryAsync(CropShape::Oval, 12.9f, 6);
  };
  EXPECT_THROW(Await(pick()), Canceled) << "nothing picked";

  Phone.Gallery->PickedPath = Platform::Current().Cache().FullPath("picked.png");
  // A file that can't be decoded ends like a cancelled choice, without an error of its own.
  std::ofstream(Phone.Gallery->PickedPath) << "no picture";
  EXPECT_THROW(Await(pick()), Canceled);

  // The lower half is blue.
  Texture picture(24, 12, {255, 0, 0});
  // Rows count from the bottom, so the first 6 of 12 are the lower half.
  picture.SetPixels(0, 0, 24, 6, std::vector<Color32>(24 * 6, {0, 0, 255}));
  Platform::Current().Cache().Write("picked.png", picture.EncodePng());
  const std::shared_ptr<Texture> cut = Await(pick());
  // The width of 12.9 is cut down to 12, not rounded. The two corners checked below keep their
  // colours, so the picture is not upside down and the oval does not blank what lies outside it.
  EXPECT_EQ(cut->Width(), 12);
  EXPECT_EQ(cut->Height(), 6);
  EXPECT_EQ(cut->GetPixel(0, 0), (Color32{0, 0, 255}));
  EXPECT_EQ(cut->GetPixel(11, 5), (Color32{255, 0, 0}));

  // The cropper now stays open until it is cancelled, which must end the waiting task too.
  Phone.Gallery->ConfirmsCrop = false;
  const auto left = pick();
  Until([this] { return Phone.Gallery->IsCropping(); }, "the cropper");
  Phone.Gallery->CancelCrop();
  EXPECT_THROW(Await(left), Canceled);
}

TEST_F(DeviceBridgesTest, APictureIsSavedOnlyWithPermission) {
  const auto picture = std::make_shared<Texture>(2, 2, Color32{1, 2, 3});
  Phone.Permissions->Answers["android.permission.READ_MEDIA_IMAGES"] = PermissionAnswer::Denied;
  EXPECT_FALSE(Await(ImageUtility::SaveImageToGalleryAsync(picture, "a.png")));
  EXPECT_TRUE(Phone.Gallery->Saved.empty());

  Phone.Permissions->Answers.clear();
  EXPECT_TRUE(Await(ImageUtility::SaveImageToGalleryAsync(picture, "a.png")));
  ASSERT_EQ(Phone.Gallery->Saved.size(), 1u);
  EXPECT_EQ(Phone.Gallery->Saved[0].Album, "Orlix");
  EXPECT_EQ(Phone.Gallery->Saved[0].Name, "a.png");
  EXPECT_EQ(Texture::Decode(Phone.Gallery->Saved[0].Png)->GetPixel(1, 1), (Color32{1, 2, 3}));

  // With permission granted, a failed save also gives false, the same answer as a denial.
  Phone.Gallery->SaveAnswer = GallerySave::Failed;
  EXPECT_FALSE(Await(ImageUtility::SaveImageToGalleryAsync(picture, "b.png")));
}

class InAppBrowserTest : public DeviceBridgesTest {
 protected:
  InAppBrowserTest() { InAppBrowser::Init(); }
};

TEST_F(InAppBrowserTest, OnlyALinkOfThisVisitIsItsAnswer) {
  // This link came before the page was opened, so it is not taken for the answer, but it stays the
  // current one for whoever handles it.
  Phone.Links->Activate("kelmor://launch");
  EXPECT_EQ(Await(InAppBrowser::ShowAndWaitForDeeplinkAsync("https://id/login")), "");
  EXPECT_EQ(DeepLinks::Current(), "kelmor://launch");

  Phone.Browser->Visit = [](const std::string& page) {
    return DeviceBrowser::Answer{"kelmor://auth/login?code=1", page};
  };
  testing::internal::CaptureStderr();
  EXPECT_EQ(Await(InAppBrowser::ShowAndWaitForDeeplinkAsync("https://id/login")),
            "kelmor://auth/login?code=1");
  const std::string log = testing::internal::GetCapturedStderr();
  // The line break right after the path shows that the log leaves out the query, and with it the
  // login code.
  EXPECT_NE(log.find(" kelmor://auth/login\n"), log.npos) << log;
}

TEST_F(InAppBrowserTest, ShowsOnePageAtATime) {
  Phone.Browser->StaysOnPage = true;
  const Task<> page = InAppBrowser::ShowAsync("https://help");
  // While a page is open, a second one ends at once without being shown, and a login gets the
  // empty link instead of waiting its turn.
  EXPECT_FALSE(InAppBrowser::ShowAsync("https://other").IsPending());
  EXPECT_EQ(Await(InAppBrowser::ShowAndWaitForDeeplinkAsync("https://id/login")), "");
  Step(1);
  EXPECT_TRUE(page.IsPending());
  Phone.Browser->Return();
  Step();
  EXPECT_FALSE(page.IsPending());
  EXPECT_EQ(Phone.Browser->Shown, List{"https://help"});
}

TEST_F(InAppBrowserTest, APageThatFailsToOpenDoesNotBlockTheNext) {
  struct Broken : DeviceBrowser {
    using DeviceBrowser::DeviceBrowser;
    void Show(const std::string&) override { throw std::runtime_error("no browser"); }
  };
  // The old browser is kept until the end of the test instead of being destroyed at the exchange.
  const auto browser = std::exchange(
      Phone.Browser, std::make_unique<Broken>(nullptr, Phone.Life, *Phone.Links));
  EXPECT_THROW(Await(InAppBrowser::ShowAsync("https://help")), std::runtime_error);
  // If the first failure left the browser marked as open, this call would end quietly, as a second
  // page does, and not throw.
  EXPECT_THROW(Await(InAppBrowser::ShowAsync("https://help")), std::runtime_error);
}

}  // namespace
}  // namespace Zorvan
