// The songs of the show as they sound in the hall: band, singers, a choir where the song has one,
// and the people in front of the stage.
#include <algorithm>

#include "engine/singing/Singer.h"
#include "studio/shows/ShowSong.h"
#include "studio/songs/Effects.h"
#include "studio/songs/Mastering.h"
#include "studio/songs/Mix.h"

namespace Zorvan::Studio {
namespace {

using namespace Band;

constexpr float RoomOfTheHall = 2.2f;

// Shouts of joy, each by one of a hundred people.
std::vector<float> Cheers(Dice& roll, float seconds, float perSecond) {
  constexpr const char* shouts[] = {"W-UW", "Y-EH", "HH-EY", "W-OW", "HH-UW"};
  constexpr SingingVoice mouths[] = {SingingVoice::Low, SingingVoice::High, SingingVoice::Bright,
                                     SingingVoice::Child, SingingVoice::Soft};
  // A shout may start just before the end and last 1.1 seconds, so there are two seconds more for
  // it to ring out.
  std::vector<float> sum(static_cast<std::size_t>((seconds + 2) * Rate));
  for (int person = 0; person < 20; ++person) {
    SingingVoice voice = mouths[person % 5];
    // Twenty people share five voices, so the seed moves on with each person; otherwise persons 0,
    // 5, 10 and 15 would be one singer four times as loud.
    voice.Seed += person * 31;
    voice.Scoop = 500;
    voice.Air += .1f;
    std::vector<SungNote> notes;
    const float low = person % 5 == 0 ? 52 : 64;
    // The gaps are 20 / perSecond on average, so that twenty people together reach perSecond. At
    // 14 a second each person waits .86 to 2 seconds between shouts.
    for (float at = .3f + roll(0, 20 / perSecond); at < seconds; at += roll(12, 28) / perSecond) {
      notes.push_back({at, roll(.35f, 1.1f), low + roll(0, 12), shouts[person * 7 % 5]});
    }
    // Whoever would start only after the end stays silent.
    if (notes.empty()) continue;
    const std::vector<float> heard = Sing(notes, voice);
    for (std::size_t i = 0; i < std::min(sum.size(), heard.size()); ++i) sum[i] += heard[i];
  }
  return sum;
}

// Each person gives a burst of noise 40 ms long, up to 35 ms late and at a place of their own
// between left and right, so that a group does not sound like one pair of hands.
void Clap(Stereo& wave, Dice& roll, double seconds, int people, float level) {
  // The seed comes from the time in milliseconds, so claps at different times get different noise
  // while the film of sound stays repeatable for the same rolls.
  NoiseDice noise(static_cast<std::uint32_t>(seconds * 1000) + 7);
  for (int person = 0; person < people; ++person) {
    const auto first = static_cast<std::size_t>((seconds + roll(0, .035f)) * Rate);
    const float side = roll(-.8f, .8f), decay = roll(110, 260), loud = level * roll(.4f, 1);
    float before = 0;
    for (std::size_t i = 0; i < Rate / 25 && first + i < wave.Size(); ++i) {
      const float raw = noise();
      // Taking away .6 of the sample before thins out the low tones. Even the slowest decay, 110,
      // is down to about 1% after 40 ms, so the cut at the end makes no click.
      const float clap = (raw - before * .6f) * loud * std::exp(-decay * i / Rate);
      before = raw;
      wave.Left[first + i] += clap * (1 - side) / 2;
      wave.Right[first + i] += clap * (1 + side) / 2;
    }
  }
}

Stereo Audience(const ShowSong& song, const SongSheet& sheet, Dice& roll, std::size_t size) {
  Stereo crowd(size);
  // What reaches beyond the end of the recording is dropped. The time must not be negative,
  // because it becomes an unsigned index.
  const auto lay = [&](const std::vector<float>& voice, double at, float level) {
    const auto first = static_cast<std::size_t>(at * Rate);
    for (std::size_t i = 0; i < voice.size() && first + i < size; ++i) {
      crowd.Left[first + i] += voice[i] * level;
      crowd.Right[first + i] += voice[i] * level;
    }
  };
  const double end = static_cast<double>(size) / Rate;
  lay(Cheers(roll, Upbeat, 14), 0, .5f);
  // The cheers set in 1.5 seconds before the applause proper, over the last notes.
  lay(Cheers(roll, Applause, 22), end - Applause - 1.5, .7f);
  for (double at = end - Applause - 1; at < end - .6; at += .012) Clap(crowd, roll, at, 1, .25f);
  // On two and four wherever nobody sings.
  for (const SongSection& section : sheet.Sections) {
    if (section.Name != "intro" && section.Name != "solo" && section.Name != "break") continue;
    const std::int32_t until = section.At + 15000;
    for (std::size_t beat = 1; beat < sheet.Beats.size(); beat += 2) {
      if (sheet.Beats[beat] < section.At || sheet.Beats[beat] >= until) continue;
      // Beats are milliseconds of the song, and the song begins Upbeat seconds into the recording.
      Clap(crowd, roll, Upbeat + sheet.Beats[beat] / 1000., 16, .12f);
    }
  }
  // The people know the words where they are called for.
  std::vector<SungNote> answers;
  for (const SungNote& note : NotesOf(sheet, song.Key)) {
    const bool isCalled = std::ranges::any_of(song.Calls, [&](const ShowSong::Call& call) {
      // Only the start of a note counts: a call at 40.6 for 10 seconds takes notes that start from
      // 40.6 up to 50.6, and one held beyond that is sung to its end.
      return note.Start >= call.At && note.Start < call.At + call.Length;
    });
    if (isCalled) answers.push_back(note);
  }
  if (!answers.empty()) lay(SingTogether(answers, SingingVoice::Bright, 9), Upbeat, .12f);
  // Room changes what it is given, so it gets a copy, and half of that is laid over the dry crowd.
  Stereo room = crowd;
  Room(room, RoomOfTheHall);
  crowd.Add(room, .5f);
  return crowd;
}

Stereo Play(const ShowSong& song, const SongSheet& sheet, const Stereo& band, Dice& roll) {
  Stereo music = band;
  // Measured before any voice is added, so that each voice is set against the band alone and not
  // against the singers before it.
  const double loudness = Loudness(band);
  for (std::size_t i = 0; i < song.Singers.size(); ++i) {
    // The second one sings below the first where the song has a voice there.
    std::vector<SungNote> notes = NotesOf(sheet, song.Key, i);
    if (notes.empty()) notes = NotesOf(sheet, song.Key);
    // A single singer stands in the middle; of two, the first is a little to the left and the
    // second to the right.
    const float side = song.Singers.size() > 1 ? (i ? .3f : -.2f) : 0;
    AddVoice(music, loudness, Sing(notes, song.Singers[i]),
             {.AboveBand = i ? -4.f : 1.f, .Side = side, .RoomSeconds = 1.8f});
  }
  if (const auto below = NotesOf(sheet, song.Key, 1); !below.empty()) {
    AddVoice(music, loudness, SingTogether(below, SingingVoice::Soft, 5),
             {.AboveBand = -8, .RoomSeconds = RoomOfTheHall, .Echo = .5f});
  }

  const auto size = static_cast<std::size_t>(std::lround(SecondsOf(sheet) * Rate));
  Stereo whole = Audience(song, sheet, roll, size);
  // SecondsOf counts Upbeat and Applause too, so size is larger than first and the difference
  // below cannot wrap around.
  const auto first = static_cast<std::size_t>(Upbeat * Rate);
  for (std::size_t i = 0; i < std::min(music.Size(), size - first); ++i) {
    whole.Left[first + i] += music.Left[i];
    whole.Right[first + i] += music.Right[i];
  }
  // This comes last, because it has to work on band, voices and crowd together.
  Finish(whole, -16);
  return whole;
}

std::vector<Commission> CommissionMusic() {
  std::vector<Commission> works;
  for (const ShowSong& song : ShowSongs()) {
    // The work runs later, but it may keep a reference to the song: the list in ShowSongs lives as
    // long as the program.
    const auto record = [&song](Work& work) {
      const SongSheet sheet = song.SheetIn(work);
      const Stereo band = Decoded(work.Read("Songs/" + song.Number + ".ogg"));
      work.Write("LanternNight/show/" + song.Name + ".ogg",
                 EncodeStereo(Play(song, sheet, band, work.Roll), .3f));
    };
    works.emplace_back("shows/" + song.Name + "/music", record,
                       std::vector<std::string>{"songs/" + song.File},
                       std::source_location::current().file_name());
  }
  return works;
}

const std::vector<Commission> music = CommissionMusic();

}  // namespace
}  // namespace Zorvan::Studio
