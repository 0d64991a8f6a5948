/*
 * Samples a Repertoire at small steps of time and checks what is heard and what is silent: that
 * songs have a rest between them, that the last one plays to its end and that a missing one gives
 * silence. A last test reads the city's performers and looks for the files of the songs they name.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <sstream>
#include <vector>

#include "city/content/TableFile.h"
#include "city/performers/PerformerRow.h"
#include "engine/platform/InProject.h"
#include "tour/stage/Repertoire.h"

namespace Zorvan {

namespace {

// When something is heard again after a silence.
std::vector<double> Beginnings(Repertoire& songs, double until) {
  constexpr double Silence = 10;
  std::vector<double> beginnings;
  // Lets a sound at second 0 count as a beginning: 0 - (-10) is already the full silence.
  double last = -Silence;
  for (double second = 0; second < until; second += 0.001) {
    if (std::abs(songs.At(second)) < 0.01f) continue;
    if (second - last >= Silence) beginnings.push_back(second);
    last = second;
  }
  return beginnings;
}

TEST(RepertoireTest, SongsFollowEachOtherWithARest) {
  Repertoire songs("soft", "1002");
  const std::vector<double> beginnings = Beginnings(songs, 240);
  // ASSERT ends the test here if there are fewer than two, since the next lines index both.
  ASSERT_GE(beginnings.size(), 2u);
  EXPECT_LT(beginnings[0], 5);
  EXPECT_GT(beginnings[1], 60);
}

TEST(RepertoireTest, TheLastSongIsHeardToItsEnd) {
  Repertoire songs("", "1002");
  double second = 0;
  for (; second < 20; second += 0.001) songs.At(second);
  double last = 0;
  // The limit of 400 ends the loop even if the songs don't come to their end.
  for (; !songs.ComeToEnd() && second < 400; second += 0.001)
    if (songs.At(second) != 0) last = second;
  EXPECT_GT(last, 60);
  for (const double end = second + 60; second < end; second += 0.01) EXPECT_EQ(songs.At(second), 0);
}

TEST(RepertoireTest, AMissingSongIsLeftOut) {
  Repertoire songs("", "none");
  for (double second = 0; second < 60; ++second) EXPECT_EQ(songs.At(second), 0);
}

TEST(RepertoireTest, TheCitysPerformersHaveTheirSongs) {
  for (const PerformerRow& performer :
       ReadTableFile<PerformerRow>(InProject("/city/content/performers.txt"))) {
    // The songs are separated by commas: "a,b" gives two files to look for, an empty list gives
    // none.
    std::istringstream songs(performer.Songs.Str());
    for (std::string song; std::getline(songs, song, ',');)
      EXPECT_TRUE(std::filesystem::exists(InBundles("/Default/Android/Songs/") + song + ".ogg"))
          << performer.Name.View();
  }
}

}  // namespace

}  // namespace Zorvan
