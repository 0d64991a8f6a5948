/*
 * Checks the songs in the project and the tools that read, judge, play and describe them. Text
 * goes through ReadSong together with the word list and becomes a Song; from there Judge lists
 * musical faults, SheetOf and GuideOf give timings and Perform makes the sound. Some tests go
 * through whole folders of songs, others write a tiny song in which one thing is wrong or easy to
 * reckon. A text that cannot be read throws, whereas a song that is merely badly made comes back
 * with faults.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>
#include <sstream>

#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "studio/songs/Mastering.h"
#include "studio/songs/Player.h"
#include "studio/songs/SongFiles.h"
#include "studio/songs/SongHearing.h"
#include "studio/songs/SongJudge.h"
#include "studio/songs/SongReader.h"
#include "studio/songs/Voicing.h"

namespace Zorvan::Studio::Band {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

const std::string Folder = InProject("/studio/songs/");

// Read once, on first use, and shared by all the tests.
const Pronunciation& Words() {
  static const Pronunciation words(*ReadFile(Folder + "words.txt"));
  return words;
}

std::map<std::string, Song> SongsIn(const std::string& folder) {
  std::map<std::string, Song> songs;
  for (const auto& file : std::filesystem::directory_iterator(Folder + folder)) {
    const std::string name = file.path().stem();
    try {
      songs.emplace(name, ReadSong(*ReadFile(file.path()), Words()));
    } catch (const std::exception& fault) {
      // A song that cannot be read fails the test under its name and is left out, so the others
      // are still looked at.
      ADD_FAILURE() << name << ": " << fault.what();
    }
  }
  return songs;
}

TEST(SongTest, EverySongCanBeSungAndEveryTunePlayed) {
  for (const char* folder : {"karaoke", "places"}) {
    for (const auto& [name, song] : SongsIn(folder)) {
      EXPECT_THAT(Judge(song).Faults, IsEmpty()) << name;
    }
  }
}

TEST(SongTest, NoTwoSongsBeginAlike) {
  std::map<std::string, std::string> openings, numbers;
  for (const auto& [name, song] : SongsIn("karaoke")) {
    // When the opening is already there, emplace changes nothing and hands back the earlier entry,
    // whose song the message then names.
    const auto [other, isNew] = openings.emplace(OpeningOf(song), name);
    EXPECT_TRUE(isNew) << name << " begins like " << other->second;
    EXPECT_TRUE(numbers.emplace(song.Head.at("number"), name).second) << name;
  }
}

// Title and singer of a song as its file has them, without their readings.
std::string TextOf(const Song& song, const std::string& word) {
  const std::string& text = song.Head.at(word);
  // Without a reading nothing is found, and substr then returns the whole text.
  return text.substr(0, text.find(" | "));
}

// Without what parts words.
std::string Joined(const std::string& text) {
  // The wide space stands outside the brackets because the expression works on single bytes:
  // within them, each of its bytes would match alone and tear other characters apart.
  return std::regex_replace(text, std::regex("[ ,]|　"), "");
}

std::string FirstLineOf(const Song& song) {
  std::string text;
  for (const Piece& piece : song.Lines.at(0)) text += piece.Text;
  return text;
}

TEST(SongTest, TheCityKnowsEverySong) {
  std::istringstream table(*ReadFile(InProject("/city/masterdata/masterKaraokeSongs.txt")));
  // str() does not move the place of reading, so getline below still begins at the first row.
  const std::string words = Joined(table.str());
  std::vector<std::string> rows;
  for (std::string row; std::getline(table, row);) rows.push_back(row);
  for (const auto& [name, song] : SongsIn("karaoke")) {
    // All three have to be in the same row. The space at the end keeps number 12 from being found
    // in 123.
    EXPECT_THAT(rows,
                testing::Contains(testing::AllOf(HasSubstr("| " + song.Head.at("number") + " "),
                                                 HasSubstr("| " + TextOf(song, "title") + " "),
                                                 HasSubstr("| " + TextOf(song, "singer") + " "))))
        << name;
    // With the spaces gone, a cell begins right after its bar, so the line has to open a cell and
    // not just occur somewhere.
    EXPECT_TRUE(words.find("|" + Joined(FirstLineOf(song))) != words.npos) << name;
  }
}

// A chorus of 60 bars with a hook, into which each case brings one fault.
std::string SongWith(const std::string& chords, const std::string& notes,
                     const std::string& words) {
  return "tempo 100\nband all\n  keys *___\npart chorus all\n  chords " + chords + "\n  sing " +
         notes + "\n  1 " + words +
         "\nform chorus chorus chorus chorus chorus chorus chorus chorus chorus "
         "chorus chorus chorus chorus chorus chorus chorus\n";
}

TEST(SongTest, TheJudgeHearsWhatIsWrong) {
  const std::string notes = "E E G E D . . . | F F A F E . . . | E _ _ _ | D _ _ .";
  const std::string words = "{走|はし}れまだ {走|はし}れまだ よる";
  // The song has to be without fault first, or the faults found below would not come from what
  // each case changes.
  EXPECT_THAT(Judge(ReadSong(SongWith("C | F | C | G", notes, words), Words())).Faults, IsEmpty());

  // Each case departs from the good song in its chords or its notes. In the first, the E sung in
  // bar 3 lies a semitone above the E flat of Cm.
  const struct {
    std::string Chords, Notes, Fault;
  } cases[] = {
      {"C | F | Cm | G", notes, "a semitone above a tone"},
      {"C | F | Fmaj7 | G", "E E G E D . . . | F F A F E . . . | F _ _ _ | D _ _ .",
       "major seventh"},
      {"C | F | C | G", "E E G E D . . . | F F A F E . . . | G, _ _ . | f _ _ .", "than a tenth"},
      {"C | F | C | G", "E E G E D . . . | F F A F E . . . | E _ _ _ | f _ _ .", "than a sixth"},
      {"C | F | C | G", "E E G E D _ _ _ | F F A F E _ _ _ | E _ _ _ | D _ _ _", "to breathe"},
      {"C | F | C | G", "E E G E D . . . | F _ A F _ E _ D | E _ _ _ | D _ _ .", "comes back"}};
  for (const auto& [faulty, sung, fault] : cases) {
    const Song song = ReadSong(SongWith(faulty, sung, words), Words());
    EXPECT_THAT(Judge(song).Faults, testing::Contains(HasSubstr(fault))) << sung;
  }
}

TEST(SongTest, ALongNoteOnAStrongBeatIsNoPlaceForAnArticle) {
  const auto faults = [](const std::string& notes) {
    // Each bar has four notes for the four syllables of "Who needs a home", so the four bars take
    // the sentence four times.
    const std::string two = notes + " | " + notes, words = "Who needs a home who needs a home ";
    return Judge(ReadSong(SongWith("C | C | C | C", two + " | " + two, words + words), Words()))
        .Faults;
  };
  // In both tunes the article falls on the fifth of eight steps, the middle of the bar. Here it is
  // short and passes; below it is held for two steps and is heard as stressed.
  EXPECT_THAT(faults(". . C C D E _ ."), IsEmpty());
  EXPECT_THAT(faults(". C C . E _ D ."), testing::Contains(HasSubstr("stresses a weak syllable")));
}

// A bass that steps on to the next chord must not sound like a wrong key.
TEST(SongTest, TheBassLeadsOnByNotesThatFit) {
  // Led is the pitch of the leading note. From C to G it is 33, an A, one tone above the G at 31;
  // from E7 to Am it is 32, a semitone below the A at 33.
  const struct {
    const char *Chord, *Next;
    int Led;
  } cases[] = {{"C", "G", 33},  {"C", "C", 38},  {"Am", "F", 31}, {"F", "C", 38},
               {"G", "C", 35},  {"Dm", "G", 33}, {"E7", "Am", 32}, {"Am", "Am", 31}};
  for (const auto& [chord, next, led] : cases) {
    // The chord to come is the first argument, the one that still sounds the second.
    EXPECT_EQ(LeadTo(ReadChord(next, 0), ReadChord(chord, 0), 28), led) << chord << " " << next;
    // In another key it is the same step.
    EXPECT_EQ(LeadTo(ReadChord(next, 2), ReadChord(chord, 2), 30), led + 2) << chord << " " << next;
  }
}

TEST(SongTest, AMistakeIsNamed) {
  const struct {
    std::string Text, Fault;
  } cases[] = {{SongWith("C | H", "C | D", "{夜|よる}"), "no such chord: H"},
               {SongWith("C", "C D E", "{走|はし}れ"), "bar 1 is not full"},
               {SongWith("C", "C D E F", "{走|はし}れ"), "3 syllables for 4 notes"},
               {SongWith("C", "C D E .", "Sun-day nonsense"), "words.txt lacks nonsense"},
               {SongWith("C | F", "C D E .", "{走|はし}れ"), "differ in length"},
               {"band all\n  kazoo x\n", "line 2: the band has no kazoo"}};
  // Reading without an exception is the failure here. Only a part of the message is compared, as
  // in the fourth note for which the three syllables of はしれ do not suffice.
  for (const auto& [text, fault] : cases) {
    try {
      ReadSong(text, Words());
      ADD_FAILURE() << "no fault: " << fault;
    } catch (const std::exception& thrown) {
      EXPECT_THAT(thrown.what(), HasSubstr(fault));
    }
  }
}

// Four bars at 120, of which the last two slow down to 60.
constexpr char SmallSong[] = R"(
title   小さな歌 | チイサナウタ
tempo   120
key     D
band all
  keys  *___
  kick  x.x.
part chorus all
  chords C | C
  sing  C C D E | G _ _ .
  1     {光|ひかり}は{来|く}+る
part outro all
  chords C | C
  lead  /c _ _ _ | c _ _ _
form chorus outro@>60
)";

TEST(SongTest, TheSheetTellsWhoeverShowsSingsOrDancesWhatComesWhen) {
  const Song song = ReadSong(SmallSong, Words());
  // The sheet is asked for without playing the song; a recording of the right length is enough for
  // it.
  const SongSheet sheet = SheetOf(song, Stereo(static_cast<std::size_t>(song.Seconds(16) * Rate)));
  EXPECT_EQ(sheet.TitleRead, "チイサナウタ");
  ASSERT_EQ(sheet.Lines.size(), 1u);
  const auto& pieces = sheet.Lines[0].Pieces;
  EXPECT_EQ(pieces[0].Text, "光");
  EXPECT_THAT(pieces[0].Reading, ElementsAre("ひ", "か", "り"));
  // At 120 a beat lasts 500 ms. Three syllables have four marks, the last being the end, which is
  // also where the next piece begins.
  EXPECT_THAT(pieces[0].Marks, ElementsAre(0, 500, 1000, 1500));
  EXPECT_EQ(pieces[1].Text, "は");
  EXPECT_THAT(pieces[1].Marks, ElementsAre(1500, 2000));

  // The particle is said wa.
  EXPECT_EQ(sheet.Notes[0].Phones, "hy-i");
  EXPECT_EQ(sheet.Notes[3].Phones, "W-a");
  // The C of the tune is 60, and the key of D lifts it by two.
  EXPECT_EQ(sheet.Notes[0].Pitch, 62);
  EXPECT_THAT(
      GuideOf(song),
      HasSubstr(R"({"ctrl":1,"msec":0,"note":62},{"ctrl":1,"msec":470,"note":62},{"ctrl":0)"));

  EXPECT_EQ(sheet.Beats.size(), 16u);
  // Eight beats of 500 ms. The slowing down begins only here and adds about 5.55 seconds, which
  // makes about 9.55 for the whole song.
  EXPECT_EQ(sheet.Beats[8], 4000);
  // Eight beats from 120 to 60 last 8 ln 2 seconds.
  EXPECT_NEAR(song.Seconds(16), 4 + 8 * std::log(2.), 1e-3);
  EXPECT_EQ(sheet.Sections[1].Name, "outro");
}

TEST(SongTest, ARecordingIsAsLoudAsARecordAndALoopHasNoSeam) {
  // Nobody plays on the first beat, so that what is heard there comes from the end.
  const Song song = ReadSong(
      "loop\ntempo 160\nband all\n  kick ..X..X.X\n  snare ....X...\n  hat .xxxxxxx\n"
      "  bass .155\n  keys ..*__*__\npart verse all\n  chords C | Am | F | G\n"
      "  lead . e d c | . c A _ | . A c _ | . B _ _\nform verse\n",
      Words());
  const Stereo wave = Perform(song);
  // Exactly as long as its beats: whatever still sounds at the end has to go on at the beginning,
  // not in a tail behind it.
  EXPECT_EQ(wave.Size(), static_cast<std::size_t>(song.Seconds(song.Beats()) * Rate));
  EXPECT_NEAR(Loudness(wave), -16, 0.7);
  EXPECT_LT(TruePeak(wave), -1);

  const auto loudest = [&](std::size_t from) {
    // The highest sample within a hundredth of a second.
    return std::ranges::max(std::span(wave.Left).subspan(from, Rate / 100));
  };
  const float before = loudest(wave.Size() - Rate / 100), after = loudest(0);
  // As nothing is struck on the first beat, sound there shows that the end was carried over.
  EXPECT_GT(after, before / 4);
  // The last sample is followed by the first when the loop comes round, and a large step between
  // them would be heard as a click.
  EXPECT_LT(std::abs(wave.Left.front() - wave.Left.back()), before / 2);
}

}  // namespace
}  // namespace Zorvan::Studio::Band
