/*
 * Lets two visitors meet a call during a song and checks that an answer is given once, is heard by
 * the other and moves the avatar. The first song has an entry that says how to answer and the
 * second has none, so both cases come up within one show.
 */
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "tests/app/live/hall/HallTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class CallAndResponseTest : public HallTest {
 protected:
  CallAndResponseTest()
      : HallTest([](MasterLive&, AllMasterdata& master) {
          // A copy of an existing entry keeps the fields that are not set here. It then becomes
          // the only entry, and its name ties it to the first song.
          MasterCallAndResponse call = master.MasterCallAndResponses[0];
          call.TimelineFilename = "first";
          call.AfterTapTxtAddress = call.AfterTapTxtAddressEn = "";
          call.MotionGroupId = 77;
          call.CommentText = "打ち上げ！";
          call.CommentTextEn = "";
          master.MasterCallAndResponses = {call};
          // The call names group 77, so the emote has to be 7; group 78 is there to be passed
          // over.
          master.MasterCallAndResponseMotionGroups = {{1, 77, 7}, {2, 78, 3}};
        }) {}

  static void WaitForCall(Visitor& who) {
    who.Until([&] { return who.CanPress("callButton"); }, "a call", 200);
  }
};

TEST_F(CallAndResponseTest, EachCallTakesOneAnswerThatEverybodyHears) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  const NetworkAvatarModel& seen = WaitToSee(riku, mio);
  std::vector<std::string> heard;
  Sessions(riku).Chat().OnChatUpdateStream().Subscribe(
      riku.Player(), [&](const ChatSessionManager::Line& line) {
        heard.push_back(line.Payload.Sender + ": " + line.Payload.Message);
      });
  // Waits for the silence after the songs, so that the next call is the first song's and both
  // visitors see it from its beginning.
  mio.Until([&] { return Song(mio).empty(); }, "the pause", 200);
  WaitForCall(mio);
  WaitForCall(riku);

  // Faster than the button can go.
  mio.In([&] {
    // Both clicks fall into the same turn of the app, before a step could take the button away.
    // One line in the chat shows that the second had no effect.
    auto* button = mio.Find<Button>("callButton");
    button->Click();
    button->Click();
  });
  mio.Step(1);
  EXPECT_EQ(heard, std::vector<std::string>{"ミオ: 打ち上げ！"});
  EXPECT_TRUE(mio.Find("responseGroup"));
  EXPECT_FALSE(mio.Find("callButton"));
  EXPECT_EQ(seen.Character()->EmoteController()->PlayingMasterEmote()->id, 7);
  EXPECT_SOON(mio, !mio.Find("responseGroup"));
  // Mio's answer leaves Riku's button alone. It goes when the 10 seconds of the call are over.
  EXPECT_TRUE(riku.Find("callButton"));
  mio.Step(10);
  EXPECT_FALSE(riku.Find("callButton"));

  // The second song asks too, though nothing is written of how to answer.
  WaitForCall(mio);
  mio.Press("callButton");
  mio.Step(1);
  EXPECT_FALSE(mio.Find("callButton"));
  EXPECT_FALSE(mio.Find("responseGroup"));
  // The press took the button away but sent no words, so the count is still that of the first
  // song.
  EXPECT_EQ(heard.size(), 1u);
}

}  // namespace
}  // namespace Zorvan
