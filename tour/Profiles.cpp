/*
 * Shows profiles from three sides: opened by a tap on the avatar, from the member list and from
 * the icon beside a chat line. The three parts share the friendship of Mio and Riku, so their
 * order is fixed: the first makes them friends, the second shows it and the third ends it. Both
 * profiles are filled in beforehand, so that there is something to see.
 */
#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/content/UserContentType.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/ui/Text.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ProfileSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


// Pictures go up as the owner, while the badge is given through the city's servers and then worn.
void FillIn(Tour& tour, Visitor& owner, const std::string& icon, const std::string& cover,
            const std::string& text, std::int32_t badge) {
  UploadPicture(owner, UserContentType::ProfileIcon, icon);
  UploadPicture(owner, UserContentType::ProfileHeader, cover);
  WearBadge(tour.Servers(), owner, badge);
  tour.Out().WriteProfile(owner, text);
}

// The link and the report are cancelled, which leads back to the profile for the next step. Fan
// and friend are carried through, up to Riku's consent.
void BecomeFanAndAskForFriendship(Tour& tour, Visitor& mio, Visitor& riku) {
  OpenProfile(mio, riku);
  tour.Show("a-profile");
  tour.Tap("linkButton");
  tour.Show("a-link-asks-first");
  tour.Tap("cancelButton");
  tour.Tap("reportUserButton");
  tour.Show("report");
  tour.Tap("cancelButton");
  tour.Tap("registerFunButton");
  tour.Tap("funPushOnButton");
  tour.Show("a-fan-chooses");
  ChooseOnWheel(mio, 1);
  // Says that no notices will come, which shows that the wheel's choice has arrived.
  tour.WaitForText("お知らせしません");
  tour.Tap("okButton");
  tour.Tap("registFriendButton");
  tour.WaitForText("フレンド申請を送りました");
  tour.Show("request-sent");
  tour.Tap("okButton");
  // Riku agrees by a request from his own app, without a screen. It must follow the message that
  // the request was sent, or there would be nothing to approve.
  riku.Await([&] {
    return NetworkClientContact::Current().RequestContactRequestApprove(mio.CharacterId);
  });
}

void ByTheMemberList(Tour& tour, Visitor& mio) {
  tour.Tap("openChatButton");
  tour.Tap("areaMemberButton");
  // The count of two tells that both members are in the list.
  tour.WaitForText("参加者 (2)");
  tour.Show("members");
  // The row is found by the name it shows, and the tap goes to the middle of that text.
  for (Text* name : mio.Find("UserListDialog(Clone)")->AllInChildren<Text>()) {
    if (name->GetText() == Riku.Name) mio.TapAt(name->Rect()->WorldRect().Center());
  }
  WaitForProfile(mio);
  // This button belongs to friends, so it also waits until the approval has reached Mio.
  tour.WaitFor("notFriendButton");
  tour.Show("friend-and-fan");
  tour.Tap("canvasGroup/closeButton");
  tour.Tap("UserListDialog(Clone)/closeButton");
}

void ByTheSendersIcon(Tour& tour, Visitor& riku, Visitor& mio) {
  // Set inside In, so that Riku's app alone turns English and Mio's stays as it was.
  riku.In([] { UserSettings::Current().UserLanguageSetting.Set(SystemLanguage::English); });
  Turn(riku);
  riku.Tap("openChatButton");
  // Sent once Riku's chat is open, which gives him an icon to tap.
  mio.In([] { ChatLines::Send("よろしくね！"); });
  riku.Tap("senderIconButton");
  WaitForProfile(riku);
  riku.WaitUntilGone("notifyButton");  // The friend request was told of, and goes by itself.
  tour.Show("profile-turned-english", riku);
  riku.Tap("muteButton");
  tour.Show("mute-question-english", riku);
  riku.Tap("cancelButton");
  // This time the report is really sent, unlike Mio's.
  riku.Tap("reportUserButton");
  tour.Show("report-english", riku);
  riku.Tap("reportButton");
  riku.WaitForText("Your report has been sent");
  tour.Show("report-sent-english", riku);
  riku.Tap("okButton");
  // Ends the friendship, so nothing that needs it may come after.
  riku.Tap("notFriendButton");
  riku.Tap("okButton");
  riku.WaitForText("Friend removed.");
}

}  // namespace

void Profiles(Tour& tour) {
  // A copy, so that the Riku of the cast stays no performer. The name is kept, and ByTheMemberList
  // looks for it.
  VisitorProfile singer = Riku;
  singer.IsPerformer = true;
  Visitor& mio = tour.Arrive(Plaza, Mio);
  Visitor& riku = tour.Out().Arrive(Plaza, singer);
  FillIn(tour, mio, "avatar/hair/twintails_pink.png", "menu/riverside.png",
         "I love walks by the river and tiny cafés.\nSay hello when you see me! #photos #karaoke",
         7101);
  AddLink(mio, "Photos", "https://photos.example/mio");
  AddLink(mio, "Blog", "https://blog.example/mio");
  AddLink(mio, "Sketchbook", "https://draw.example/mio");
  FillIn(tour, riku, "avatar/hair/ch004_short_brown.png", "menu/stream_stage.png",
         "毎週金曜の夜、タワーで弾き語りをしています。リクエスト大歓迎！\n#弾き語り #ギター", 7102);
  AddLink(riku, "動画チャンネル", "https://video.example/riku");
  AddLink(riku, "ブログ", "https://blog.example/riku");
  AddLink(riku, "ライブの予定", "https://live.example/riku");
  GoLive(riku);
  mio.StandAt({0, 0, -2});
  // Heading 180 looks towards lower Z, so Riku faces Mio, and she has him before her for the tap
  // on his avatar.
  riku.StandAt({0.9f, 0, 0.6f}, 180);

  BecomeFanAndAskForFriendship(tour, mio, riku);
  ByTheMemberList(tour, mio);
  ByTheSendersIcon(tour, riku, mio);
}

}  // namespace Zorvan
