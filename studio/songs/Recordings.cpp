// Every song is recorded once by one of the people who like to sing it; city/content has their names in
// songHouseRecordings.txt.
#include <algorithm>
#include <filesystem>
#include <map>
#include <source_location>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/singing/Singer.h"
#include "engine/store/ReadFile.h"
#include "studio/frame/Work.h"
#include "studio/songs/Mastering.h"
#include "studio/songs/Mix.h"

namespace Zorvan::Studio::Band {

namespace {

// Takes the voice by value, so the preset itself stays as it is. The seed moves by the mouth
// factor in whole hundredths, so variants of one voice at 1.04 and 0.95 differ in seed too.
SingingVoice Like(SingingVoice voice, float mouth, float air) {
  voice.Mouth *= mouth;
  voice.Air += air;
  voice.Seed += static_cast<std::uint32_t>(mouth * 100);
  return voice;
}

SingingVoice SingerOf(const std::string& number) {
  const SingingVoice mizuki = SingingVoice::High, honoka = SingingVoice::Bright,
                     sayuri = SingingVoice::Soft, koharu = SingingVoice::Child,
                     takumi = SingingVoice::Low, leon = Like(SingingVoice::Low, 1.04f, 0.03f),
                     joe = Like(SingingVoice::Low, 0.95f, 0.05f);
  static const std::map<std::string, SingingVoice> singers = {
      {"1001", mizuki}, {"1002", koharu}, {"1003", takumi}, {"1004", mizuki}, {"1005", honoka},
      {"1006", sayuri}, {"1007", takumi}, {"1008", mizuki}, {"1010", leon},   {"1011", takumi},
      {"1012", joe},    {"1013", joe},    {"1014", leon},   {"1015", koharu}};
  const auto found = singers.find(number);
  // A number without an entry, such as 1009, gets the same voice as 1001.
  return found == singers.end() ? mizuki : found->second;
}

// Men take a high melody an octave lower.
float KeyOf(const SingingVoice& voice, const SongSheet& sheet) {
  double sum = 0;
  for (const SongNote& note : sheet.Notes) sum += note.Pitch;
  // The plain mean of the pitches, whatever their lengths: 60, 64 and 68 give 64, which moves a
  // voice with a mouth below 1.07 down by 12. The `max` keeps an empty sheet from dividing by
  // zero; its mean is 0, so the key stays.
  const double middle = sum / static_cast<double>(std::max<std::size_t>(sheet.Notes.size(), 1));
  return voice.Mouth < 1.07f && middle > 62 ? -12 : 0;
}

Stereo Record(const std::string& accompaniment, const std::vector<float>& voice) {
  Stereo mix = Decoded(accompaniment);
  // Measured before the voice goes in, because `AddVoice` and `Finish` both take the level of the
  // bare accompaniment.
  const double loudness = Loudness(mix);
  AddVoice(mix, loudness, voice);
  Finish(mix, static_cast<float>(loudness));
  return mix;
}

// As small as it still sounds well: the city has one of every song.
std::string EncodeMono(const Stereo& wave) {
  std::vector<float> samples(wave.Size());
  // The mean of both sides, not their sum, so the result stays within the range of the input.
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = (wave.Left[i] + wave.Right[i]) / 2;
  return EncodeOgg(AudioClip("recording", std::move(samples), 1, Rate), 0.1f);
}

// The notes as apps draw them, sung a little after they are due.
std::string PitchOf(const SongSheet& sheet) {
  constexpr std::int32_t late = 20;
  std::string json = "{";
  for (const SongNote& note : sheet.Notes) {
    const std::string start = std::to_string(note.At + late);
    if (json.size() > 1) json += ',';
    // A note at 1000 that lasts 500 at pitch 64 becomes
    // "1020":[{"note":64,"start":1020,"end":1500}]. The end is not moved by `late`; the `max` puts
    // it at the start for a note shorter than 20, so it never comes before it.
    json += '"' + start + "\":[{\"note\":" + std::to_string(note.Pitch) + ",\"start\":" + start +
            ",\"end\":" + std::to_string(note.At + std::max(note.Length, late)) + "}]";
  }
  return json + "}";
}

// Works from the song's sheet and accompaniment, which must be there before it runs. The key moves
// what is sung, but `PitchOf` gets the sheet itself, so the written pitches are those of the sheet
// even for a voice that sings an octave lower.
void MakeRecording(Work& work, const std::string& number) {
  const std::string path = "Songs/" + number;
  const auto sheet = FromJson<SongSheet>(work.Read(path + ".telop.json"));
  const SingingVoice voice = SingerOf(number);
  const auto sung = Sing(NotesOf(sheet, KeyOf(voice, sheet)), voice);
  work.Write(path + ".sung.ogg", EncodeMono(Record(work.Read(path + ".ogg"), sung)));
  work.Write(path + ".sung.json", PitchOf(sheet));
}

// The line "number   1004" of a song.
std::string NumberOf(const std::string& text) {
  // The search begins with a line break, so the number cannot stand on the first line of the file.
  // Without such a line both searches give `npos` and `substr` throws `std::out_of_range`; text
  // that could not be read arrives here empty and ends the same way.
  const std::size_t begin = text.find_first_of("0123456789", text.find("\nnumber "));
  return text.substr(begin, text.find('\n', begin) - begin);
}

std::vector<Commission> CommissionRecordings() {
  std::vector<Commission> recordings;
  for (const auto& entry :
       std::filesystem::directory_iterator(InProject("/studio/songs/karaoke"))) {
    const std::string song = "songs/" + entry.path().stem().string();
    const std::string number = NumberOf(ReadFile(entry.path()).value_or(""));
    // A file with the stem "dawn" yields "songs/dawn/sung", with "songs/dawn" in its list. The
    // lambda copies `number`, since the loop variable is gone by the time it runs.
    recordings.emplace_back(
        song + "/sung", [number](Work& work) { MakeRecording(work, number); },
        std::vector<std::string>{song}, std::source_location::current().file_name());
  }
  return recordings;
}

// At namespace scope this is filled during static initialisation, so the folder is walked then,
// while the singing waits until a lambda is called.
const std::vector<Commission> recordings = CommissionRecordings();

}  // namespace

}  // namespace Zorvan::Studio::Band
