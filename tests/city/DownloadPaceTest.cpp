/*
 * Runs DownloadPace against a simulated line instead of a network. Each interval it gets the round
 * trips and the bytes that passed, and its answer caps what that download sends in the next one.
 */
#include "city/server/DownloadPace.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace Zorvan {

// A home line whose queue holds 400 ms when downloads take what they can.
TEST(DownloadPaceTest, VoicesDontWaitLongBehindDownloadsWhichStillUseTheLine) {
  constexpr double way = 0.03, room = 0.4;
  struct Case {
    std::size_t Downloads;
    double Line;
  };
  for (const auto& [downloads, line] : {Case{1, 625e3}, {4, 625e3}, {36, 1250e3}, {4, 125e3}}) {
    std::vector<DownloadPace> paces(downloads);
    std::vector<double> most(downloads, INFINITY);
    double queue = 0, waited = 0, sent = 0;
    constexpr int intervals = 600, begun = 50;
    for (int i = 0; i < intervals; ++i) {
      double comes = 0;
      // A pace without a limit returns infinity, so twice the even share caps it: four downloads
      // on 625e3 offer 312500 each, double what the line carries.
      for (double& one : most) comes += one = std::min(one, 2 * line / downloads);
      const double before = queue;
      // At 625e3 the queue ends at 250000 bytes, which is 0.4 s of waiting.
      queue = std::clamp(queue + (comes - line) * DownloadPace::Interval, 0., room * line);
      const double leaves = std::min(line, comes + before / DownloadPace::Interval);
      for (std::size_t one = 0; one < downloads; ++one) {
        most[one] = paces[one].Next({.RoundTrip = way + queue / line,
                                     .LeastRoundTrip = way,
                                     .Bytes = leaves * most[one] / comes});
      }
      // The start may fill the queue, so the averages leave it out.
      if (i < begun) continue;
      waited += queue / line / (intervals - begun);
      sent += leaves / line / (intervals - begun);
    }
    EXPECT_LT(waited, 0.05) << downloads << " downloads";
    EXPECT_GT(sent, 0.8) << downloads << " downloads";
  }
}

// Somebody else in the house watches a film.
TEST(DownloadPaceTest, WhereOthersFillTheQueueADownloadTakesItsShare) {
  DownloadPace pace;
  double most = INFINITY;
  int free = 0;
  for (int i = 0; i < 1000; ++i) {
    // The round trip stays long whatever the pace does.
    most = pace.Next({.RoundTrip = 0.3, .LeastRoundTrip = 0.03, .Bytes = std::min(most, 300e3)});
    if (std::isinf(most)) ++free;
  }
  EXPECT_GT(free, 700);
}

}  // namespace Zorvan
