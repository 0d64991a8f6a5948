/*
 * Checks that a recorded setting is refused until its own cooldown in seconds has passed, while
 * another setting or a cooldown of zero is let through at once.
 */
#include "app/media/photos/SocialShareRecorder.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {

class SocialShareRecorderTest : public ScreenTest {};

TEST_F(SocialShareRecorderTest, EachSettingRestsForItsOwnCooldown) {
  SocialShareRecorder recorder;
  EXPECT_TRUE(recorder.CheckShareCooldown(1, 60));
  recorder.Record(1);
  EXPECT_TRUE(recorder.CheckShareCooldown(1, 0));
  EXPECT_TRUE(recorder.CheckShareCooldown(2, 60));
  Step(59);
  EXPECT_FALSE(recorder.CheckShareCooldown(1, 60));
  Step(1.1);
  EXPECT_TRUE(recorder.CheckShareCooldown(1, 60));
}

}  // namespace Zorvan
