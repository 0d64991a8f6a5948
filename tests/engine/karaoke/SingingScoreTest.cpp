/*
 * Lets the synthetic singer sing, finds the pitches in its sound again and checks the points they
 * get. Notes become sound in Sing, PitchesHeard turns the sound into one pitch for every ten
 * milliseconds, with 0 where nobody sings, and SingingScore compares those with the notes of the
 * sheet. The last test does the same with the songs in the bundles.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>

#include "engine/graphics/Texture.h"
#include "engine/json/Json.h"
#include "engine/karaoke/SingerPitch.h"
#include "engine/karaoke/SingingScore.h"
#include "engine/karaoke/SongPictures.h"
#include "engine/platform/InProject.h"
#include "engine/singing/Singer.h"
#include "engine/singing/SingerDice.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {
namespace {

std::vector<float> PitchesHeard(std::span<const float> sound) {
  SingerPitch singer(SingerRate);
  std::vector<float> pitches;
  // Blocks have 256 samples, and a shorter rest at the end is dropped.
  for (; sound.size() >= 256; sound = sound.subspan(256))
    for (float hertz : singer.Hear(sound.first(256))) pitches.push_back(hertz);
  return pitches;
}

TEST(SingerPitchTest, HearsEveryVoiceWithinTenCents) {
  for (SingingVoice voice : {SingingVoice::Low, SingingVoice::High, SingingVoice::Child})
    for (float pitch : {45.f, 57.f, 69.f, 81.f}) {
      // Vibrato would carry the pitch further from the note than the ten cents allowed here.
      voice.VibratoCents = 0;
      const std::vector<float> heard = PitchesHeard(Sing({{0.6, 1, pitch, "a"}}, voice));
      int right = 0;
      // Pitches 90 to 139 lie 0.9 to 1.4 seconds in, well inside the note. 440 Hz is note 69 and
      // an octave is 12 notes; a pitch of 0 becomes minus infinity and so counts as wrong.
      for (int i = 90; i < 140; ++i)
        right += std::abs(69 + 12 * std::log2(heard.at(i) / 440) - pitch) < 0.1f;
      EXPECT_GE(right, 48) << pitch;
    }
}

TEST(SingerPitchTest, HearsNobodyInSilenceAndNoise) {
  SingerDice dice(1);
  std::vector<float> sound(SingerRate);
  for (std::size_t i = sound.size() / 2; i < sound.size(); ++i) sound[i] = 0.1f * dice();
  for (float hertz : PitchesHeard(sound)) EXPECT_EQ(hertz, 0);
}

class SingingScoreTest : public testing::Test {
 protected:
  SingingScoreTest() {
    const int pitches[] = {60, 62, 64, 67, 69, 67, 64, 62, 60, 64, 67, 72, 71, 67, 62, 60};
    int at = 1000;
    for (int count = 0; int pitch : pitches) {
      SongNote note;
      note.At = at;
      // Every fourth note is long, so four notes take 2.4 seconds and the last of the sixteen ends
      // at 10,600.
      note.Length = ++count % 4 == 0 ? 1200 : 400;
      note.Pitch = pitch;
      note.Phones = "r-a";
      at += note.Length;
      _sheet.Notes.Add(note);
    }
  }

  float Points(const std::vector<SungNote>& sung, int key = 0) const {
    return Points(Sing(sung, SingingVoice::High), key);
  }
  float Points(const std::vector<float>& sound, int key = 0) const {
    SingingScore score(_sheet.Notes);
    int at = 20;
    for (float hertz : PitchesHeard(sound)) score.Hear(at, hertz, key), at += 10;
    // Goes far past the end of the last note before the points are read.
    score.Hear(60'000, 0);
    return score.Points();
  }

  SongSheet _sheet;
};

TEST_F(SingingScoreTest, SingingRightIsOverNinetyInAnyOctaveAndKey) {
  EXPECT_GT(Points(NotesOf(_sheet)), 90);
  EXPECT_GT(Points(NotesOf(_sheet, -12)), 90);
  EXPECT_GT(Points(NotesOf(_sheet, 3), 3), 90);
}

TEST_F(SingingScoreTest, ASemitoneBesideIsUnderSixty) {
  EXPECT_LT(Points(NotesOf(_sheet, 1)), 60);
  EXPECT_LT(Points(NotesOf(_sheet, -1)), 60);
}

TEST_F(SingingScoreTest, ComingLateNowAndThenCostsAndASlowSoundCardDoesNot) {
  std::vector<SungNote> late = NotesOf(_sheet);
  // Only every second note is late here, which no single shift of the whole song can explain,
  // unlike the even delays below.
  for (std::size_t i = 0; i < late.size(); i += 2) late[i].Start += 0.25;
  EXPECT_LT(Points(late), Points(NotesOf(_sheet)) - 10);
  for (const double delay : {0.1, 0.25, 0.35}) {
    std::vector<SungNote> all = NotesOf(_sheet);
    for (SungNote& note : all) note.Start += delay;
    EXPECT_GT(Points(all), 90) << delay;
  }
}

TEST_F(SingingScoreTest, WhoSingsLikeMostPeopleGetsAFairScore) {
  struct Case {
    float Cents, Least, Most;
  };
  for (const Case& singer : {Case{30, 90, 100}, Case{80, 70, 90}, Case{200, 30, 60}}) {
    // Beside the notes by up to so much.
    std::vector<SungNote> sung = NotesOf(_sheet);
    // The factor runs through -2, 1, -1, 2, 0, so 80 cents give at most 2 * 80 / 200 = 0.8
    // semitones to either side.
    for (int i = 0; SungNote& note : sung) note.Pitch += singer.Cents / 200 * (i++ * 3 % 5 - 2);
    EXPECT_GE(Points(sung), singer.Least) << singer.Cents;
    EXPECT_LE(Points(sung), singer.Most) << singer.Cents;
  }
}

TEST_F(SingingScoreTest, ReadingAloudIsLittleAndSilenceNothing) {
  std::vector<SungNote> read = NotesOf(_sheet);
  for (std::size_t i = 0; i < read.size(); ++i) {
    // Syllables follow each other every 0.16 seconds and take no notice of when the sheet's notes
    // begin.
    read[i].Start = 1 + 0.16 * i;
    read[i].Length = 0.16;
    read[i].Pitch = 54 - 0.6f * (i % 8) + (i % 3);
  }
  EXPECT_LT(Points(read), 30);
  EXPECT_EQ(Points(std::vector<float>(SingerRate * 12)), 0);
}

// The synthetic singer knows each of them, and its own melody is what the guide shows.
TEST(SongsOfTheCityTest, CanAllBeSungAndRead) {
  const std::filesystem::path songs = InBundles("/Default/Android/Songs");
  int count = 0;
  for (const auto& file : std::filesystem::directory_iterator(songs)) {
    const std::string name = file.path().filename();
    if (!name.ends_with(".telop.json")) continue;
    ++count;
    const std::string text = ReadFile(file.path()).value();
    const auto sheet = FromJson<SongSheet>(text);
    EXPECT_FALSE(sheet.Lines.empty()) << name;
    for (const SongLine& line : sheet.Lines) {
      const SongLinePicture picture = PaintSongLine(line, {});
      EXPECT_LT(picture.FilledAt(static_cast<float>(line.At) - 1), 0.05f) << name << line.At;
      EXPECT_GT(picture.FilledAt(static_cast<float>(line.End) + 1), 0.95f) << name << line.At;
      if (&line - &sheet.Lines[0] > 4) break;  // painting takes its time
    }
    // The first minute tells.
    auto notes = NotesOf(sheet);
    std::erase_if(notes, [](const SungNote& note) { return note.Start > 60; });
    List<SongNote> marked = sheet.Notes;
    // The sheet is cut to as many notes as are sung, or the rest of the song would count as
    // missed. This needs the notes of both in the same order.
    marked.Edit().resize(notes.size());
    SingingScore score(marked);
    int at = -20;
    for (const float hertz : PitchesHeard(Sing(notes, SingingVoice::High)))
      score.Hear(at += 10, hertz);
    score.Hear(sheet.Length, 0);
    EXPECT_GT(score.Points(), 88) << name;
  }
  // Without this the test would pass on a folder that has no songs.
  EXPECT_GE(count, 12);
}

}  // namespace
}  // namespace Zorvan
