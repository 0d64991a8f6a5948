#include "app/core/util/TaskUtils.h"

#include "engine/core/Wait.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class TaskUtilsTest : public AppTest {
 protected:
  // When the rounds began, in seconds from now, each of them a second long.
  std::vector<int> Run(decltype(&TaskUtils::Loop) repeat, double seconds) {
    const double start = GetApp().Time().GameTime();
    std::vector<int> rounds;
    CancelSource stop;
    repeat(
        [&](CancelToken) -> Task<> {
          rounds.push_back(static_cast<int>(GetApp().Time().GameTime() - start + 0.5));
          return Delay(1);
        },
        TimeSpan::FromSeconds(30), stop.Token());
    Step(seconds);
    stop.Cancel();
    Step(100);
    return rounds;
  }
};

TEST_F(TaskUtilsTest, RoundsFollowEachOtherUntilCancelled) {
  EXPECT_EQ(Run(TaskUtils::Loop, 80), (std::vector{0, 31, 62}));
  EXPECT_EQ(Run(TaskUtils::Interval, 80), (std::vector{30, 61}));
}

TEST_F(TaskUtilsTest, AFailedRoundIsTheLast) {
  int rounds = 0;
  const TaskUtils::TaskProvider job = [&](CancelToken) -> Task<> {
    if (++rounds == 2) throw std::runtime_error("no second round");
    return Delay(0);
  };
  TaskUtils::Loop(job, TimeSpan::FromSeconds(1), {});
  Step(10);
  EXPECT_EQ(rounds, 2);
  EXPECT_EQ(std::exchange(Failures, {}), std::vector<std::string>{"no second round"});

  CancelSource canceled;
  canceled.Cancel();
  TaskUtils::Loop(job, TimeSpan::FromSeconds(1), canceled.Token());
  EXPECT_EQ(rounds, 2);
}

}  // namespace
}  // namespace Zorvan
