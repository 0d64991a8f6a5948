/*
 * Checks the device services as the app sees them, with scripted answers in place of a user. The
 * services post their work to a job queue, so a test first makes a request, then runs the queue,
 * then looks at the result. Life and link callbacks write into one list of events, which shows
 * their order across services.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/device/DevicePermissions.h"
#include "engine/device/DeviceReports.h"
#include "engine/device/DeviceScreen.h"
#include "engine/device/DeviceSharing.h"
#include "tests/engine/http/JobQueue.h"

namespace Zorvan {
namespace {

class DeviceTest : public testing::Test {
 protected:
  DeviceTest() {
    Phone.Life.OnPause = [this](bool is) { Events.push_back(is ? "pause" : "resume"); };
    Phone.Life.OnFocus = [this](bool has) { Events.push_back(has ? "focus" : "no focus"); };
    Phone.Links->OnLink = [this](const std::string& url) { Events.push_back(url); };
  }

  using List = std::vector<std::string>;

  JobQueue Queue;
  List Events;
  // Must stay below the queue, since it is built from the queue's Post, and below the events,
  // since its callbacks write there.
  Device Phone{Queue.Post()};
};

TEST_F(DeviceTest, LeadsBackFromABrowserPageByLink) {
  // Plays the user's visit: the first value is the link that leads back into the app, the second
  // the page on which the visit ended.
  Phone.Browser->Visit = [](const std::string& url) {
    return DeviceBrowser::Answer{"kelmor://auth/login?code=1", url + "/end"};
  };
  Phone.Browser->Show("https://id/login");
  EXPECT_TRUE(Events.empty());
  Queue.Run();
  EXPECT_EQ(Events, (List{"no focus", "pause", "kelmor://auth/login?code=1", "resume", "focus"}));
  EXPECT_EQ(Phone.Links->Last(), "kelmor://auth/login?code=1");
  EXPECT_EQ(Phone.Links->LastPage(), "https://id/login/end");

  Events.clear();
  // Now the visit doesn't end by itself: the app stays in the background after the queue has run,
  // until Return is called. A Return without a link sends no link event and leaves the last link
  // as it was.
  Phone.Browser->StaysOnPage = true;
  Phone.Browser->Open("https://help");
  Queue.Run();
  EXPECT_TRUE(Phone.Life.IsInBackground());
  Phone.Browser->Return();
  EXPECT_EQ(Events, (List{"no focus", "pause", "resume", "focus"}));
  EXPECT_EQ(Phone.Links->Last(), "kelmor://auth/login?code=1");
  EXPECT_EQ(Phone.Browser->Shown, List{"https://id/login"});
  EXPECT_EQ(Phone.Browser->Opened, List{"https://help"});

  // No page led to this link, so the page of the first login must not remain beside it.
  Phone.Browser->Return("kelmor://auth/login?code=2");
  EXPECT_EQ(Phone.Links->LastPage(), "") << "this one came from elsewhere";
}

TEST_F(DeviceTest, ComesBackFromAPageThatCantBeShown) {
  Phone.Browser->Visit = [](const std::string&) -> std::optional<DeviceBrowser::Answer> {
    throw std::runtime_error("no window");
  };
  Phone.Browser->Show("https://help");
  // The error leaves through Run, yet the app has to resume and get its focus back first, or it
  // would stay paused behind a page that never came.
  EXPECT_THROW(Queue.Run(), std::runtime_error);
  EXPECT_EQ(Events, (List{"no focus", "pause", "resume", "focus"}));
}

TEST_F(DeviceTest, AsksForAPermissionOnlyWhileItIsOpen) {
  Phone.Permissions->Answers = {{"camera", PermissionAnswer::Denied},
                                {"photos", PermissionAnswer::DeniedForGood}};
  std::vector<PermissionAnswer> answers;
  // Six requests get six answers, but only four reach the user. The microphone has no entry and is
  // granted; that and the refusal for good are settled in the first round, while the plain refusal
  // of the camera is asked again.
  for (int round = 0; round < 2; ++round) {
    for (const char* permission : {"microphone", "camera", "photos"}) {
      Phone.Permissions->Request(permission, [&](auto answer) { answers.push_back(answer); });
    }
  }
  EXPECT_TRUE(answers.empty());
  Queue.Run();
  using enum PermissionAnswer;
  EXPECT_EQ(answers, (std::vector{Granted, Denied, DeniedForGood, Granted, Denied, DeniedForGood}));
  EXPECT_EQ(Phone.Permissions->Asked, (List{"microphone", "camera", "photos", "camera"}));
  EXPECT_TRUE(Phone.Permissions->IsGranted("microphone"));
  EXPECT_FALSE(Phone.Permissions->IsGranted("camera"));
}

TEST_F(DeviceTest, TurnsAfterTheRequest) {
  DeviceScreen& screen = *Phone.Screen;
  screen.RequestOrientation(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(screen.RequestedOrientation(), ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(screen.Orientation(), ScreenOrientation::Portrait);
  Queue.Run();
  EXPECT_EQ(screen.Orientation(), ScreenOrientation::LandscapeLeft);

  // A screen may ignore the request; then the orientation must remain what it really is, not what
  // was asked for.
  screen.FollowsRequests = false;
  screen.RequestOrientation(ScreenOrientation::Portrait);
  Queue.Run();
  EXPECT_EQ(screen.Orientation(), ScreenOrientation::LandscapeLeft);
}

TEST_F(DeviceTest, CropsTheMiddleToTheExactSize) {
  // Four columns in red 0 to 3; the middle two remain.
  DevicePicture picture{4, 2, {}};
  // Eight pixels in two rows, each with the reds 0, 1, 2, 3.
  for (int i = 0; i < 8; ++i) {
    picture.Pixels.insert(picture.Pixels.end(), {static_cast<std::uint8_t>(i % 4), 0, 0, 255});
  }
  std::vector<std::optional<DevicePicture>> results;
  const auto keep = [&](auto result) { results.push_back(std::move(result)); };
  // A square out of 4 by 2 is the middle 2 by 2, scaled up to 4 by 4. The reds of a row become 1,
  // 1, 2, 2, and 16 pixels of 4 bytes make 64.
  Phone.Gallery->Crop({.Picture = picture, .Width = 4, .Height = 4}, keep);
  EXPECT_TRUE(Phone.Gallery->IsCropping());
  Queue.Run();
  // A cancelled crop still answers, with no picture, so that the caller doesn't wait forever.
  Phone.Gallery->ConfirmsCrop = false;
  Phone.Gallery->Crop({.Picture = picture, .Width = 4, .Height = 4}, keep);
  Phone.Gallery->CancelCrop();
  Queue.Run();

  ASSERT_EQ(results.size(), 2u);
  ASSERT_TRUE(results[0]);
  ASSERT_EQ(results[0]->Pixels.size(), 64u);
  for (int x = 0; x < 4; ++x) EXPECT_EQ(results[0]->Pixels[x * 4], x < 2 ? 1 : 2);
  EXPECT_FALSE(results[1]);
}

TEST_F(DeviceTest, OpensTheAppFromTheTray) {
  Phone.Tray->Schedule({.Title = "a", .Data = "1"});
  Phone.Tray->Schedule({.Title = "b", .Data = "2"});
  Phone.Tray->ShowScheduled();
  Phone.Life.Leave();
  // The index counts from 0, so this opens "b", takes it out of the tray and brings the app to the
  // front.
  Phone.Tray->Open(1);
  EXPECT_FALSE(Phone.Life.IsInBackground());
  EXPECT_EQ(Phone.Tray->Shown.size(), 1u);
  EXPECT_EQ(Phone.Tray->LastOpened()->Data, "2");
}

TEST_F(DeviceTest, CutsLongReportValuesBetweenCharacters) {
  std::string text(1023, 'a');
  // Each of the two characters has three bytes in UTF-8. A cut at 1024 bytes would keep a lone
  // first byte of one, so the value has to end at 1023.
  Phone.CrashReports->SetKey("api_request", text + "日本");
  EXPECT_EQ(Phone.CrashReports->Keys["api_request"], text);
}

TEST(DeviceLifeTest, DropsAnswersThatComeAfterItsEnd) {
  JobQueue queue;
  bool isAnswered = false;
  {
    Device phone(queue.Post());
    // The answer is still in the queue when the phone is destroyed. The queue outlives it, and
    // running it then must not call back.
    phone.Push->FetchToken([&](auto) { isAnswered = true; });
  }
  queue.Run();
  EXPECT_FALSE(isAnswered);
}

}  // namespace
}  // namespace Zorvan
