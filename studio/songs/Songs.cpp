// Every file in karaoke/ is a song to sing, every file in places/ a tune that goes round.
#include <filesystem>

#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "studio/frame/Work.h"
#include "studio/songs/Mix.h"
#include "studio/songs/Player.h"
#include "studio/songs/SongFiles.h"
#include "studio/songs/SongHearing.h"
#include "studio/songs/SongJudge.h"
#include "studio/songs/SongReader.h"

namespace Zorvan::Studio::Band {

namespace {

namespace fs = std::filesystem;

// It has to stand above `words` and `songs`: objects at namespace scope in one file are
// initialised from top to bottom, and both of those build their paths from it.
const fs::path Texts = InProject("/studio/songs");

std::string TextOf(const fs::path& file) {
  if (auto text = ReadFile(file)) return std::move(*text);
  throw std::runtime_error("can't read " + file.string());
}

// Gathers all the faults into one error, each on its own line, so that a song can be mended in one
// go rather than fault by fault.
void RequireNone(const std::vector<std::string>& faults) {
  if (faults.empty()) return;
  std::string all;
  for (const std::string& fault : faults) all += "\n  " + fault;
  throw std::runtime_error(all);
}

// The text is judged before anything is played, and the sound is heard before anything is written.
// A song that fails either test throws and leaves no file from this run.
void Make(Work& work, const fs::path& file) {
  const Song song = ReadSong(TextOf(file), Pronunciation(TextOf(Texts / "words.txt")));
  RequireNone(Judge(song).Faults);
  const Stereo wave = Perform(song);
  RequireNone(Hear(song, wave).Faults);
  // A tune that goes round gets its sound alone, under the name in its head. Only songs to sing go
  // on to the telop and the example below.
  if (song.IsLoop) {
    work.Write(song.Head.at("file"), EncodeStereo(wave, 0.2f));
    return;
  }
  const std::string path = "Songs/" + song.Head.at("number");
  work.Write(path + ".ogg", EncodeStereo(wave, 0.35f));
  work.Write(path + ".telop.json", ToJson(SheetOf(song, wave)));
  work.Write(path + ".example.json", GuideOf(song));
}

// They make nothing themselves: songs come after them, and so are made anew when one has changed.
const Commission band("songs/band", [](Work&) {});
const Commission words(
    "songs/words", [](Work&) {}, {}, Texts / "words.txt");

// A commission is named after the file's stem without its folder, so a stem should occur only once
// across both folders. The lambda holds its own copy of `file`, since it runs long after the loop
// has ended.
std::vector<Commission> CommissionAll() {
  std::vector<Commission> songs;
  for (const char* folder : {"karaoke", "places"}) {
    for (const auto& entry : fs::directory_iterator(Texts / folder)) {
      const fs::path file = entry.path();
      songs.emplace_back(
          "songs/" + file.stem().string(), [file](Work& work) { Make(work, file); },
          std::vector<std::string>{"songs/band", "songs/words"}, file.string());
    }
  }
  return songs;
}

// Filled while the program starts, so a missing folder throws before `main` is reached.
const std::vector<Commission> songs = CommissionAll();

}  // namespace

}  // namespace Zorvan::Studio::Band
