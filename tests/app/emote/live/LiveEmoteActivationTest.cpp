/*
 * Runs a timeline written as text and notes when its clips switch the live emotes of a bound scene
 * on and off.
 */
#include "app/emote/live/LiveEmoteActivationTrack.h"
#include "tests/engine/timeline/TimelineTest.h"

namespace Zorvan {
namespace {

class Hall : public Component, public ILiveScene {
 public:
  RealtimeParams& LiveRealtimeParams() override { return _params; }

 private:
  RealtimeParams _params;
};

class LiveEmoteActivationTest : public TimelineTest {
 protected:
  LiveEmoteActivationTest() {
    // The word registered here is what the track's line in the timeline text begins with.
    TimelineKinds::Add<LiveEmoteActivationTrack, LiveEmoteActivationClip>("liveEmote");
  }
};

TEST_F(LiveEmoteActivationTest, TheAudienceMayAnswerWhileAClipRuns) {
  TimelinePlayer* show = Player(
      "set length=60\n"
      "liveEmote Answers\n"
      "  clip at=10 length=10\n"
      "  clip at=30 length=10 fadeIn=1\n"
      "  clip at=36 length=10 fadeOut=1\n");
  Hall* hall = SceneObject::Create("hall")->Add<Hall>();
  ObservableValue<bool>& isOn = hall->LiveRealtimeParams().EnableLiveEmote();
  std::string switched;
  show->Play();
  Step(12);
  EXPECT_FALSE(isOn.Value());

  // Bound late, and then only while there is something to switch.
  show->Bind<ILiveScene>(hall);
  // Subscribed after binding, so the list starts with the switch at 12, in the middle of the first
  // clip.
  isOn.SubscribeChanges(hall, [&](bool on) {
    switched += (on ? "on " : "off ") + std::to_string(static_cast<int>(show->Time() + 0.5)) + " ";
  });
  Step(40);
  // The clips at 30 to 40 and 36 to 46 overlap and count as one stretch: nothing switches at 36 or
  // 40.
  EXPECT_EQ(switched, "on 12 off 20 on 30 off 46 ");
}

}  // namespace
}  // namespace Zorvan
