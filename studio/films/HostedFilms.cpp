// Films that the city shows from an address of their own, in place of a download.
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/video/VideoClip.h"
#include "engine/video/VideoDecoder.h"
#include "engine/video/VideoWriter.h"
#include "engine/video/WebmFile.h"
#include "studio/shows/ShowSong.h"
#include "studio/songs/Mix.h"

namespace Zorvan::Studio {
namespace {

// An evening at the forum: a day in the city, and then the songs of the Lantern Hall with the films
// that are shown to them there.
class Evening {
 public:
  explicit Evening(const Work& work) : _work(work) {}

  void ShowADay() {
    const auto day = FilmAt("Film_one_day/films/one_day.webm");
    VideoDecoder decoder(*day->File());
    StreamedPicture picture;
    int shown = 0;
    for (const WebmFile::Packet& packet : day->File()->Pictures) {
      if (!decoder.Decode(day->File()->BytesOf(packet)) || !decoder.CopyTo(picture)) continue;
      // It has more pictures a second than the songs.
      if (packet.Time * PicturesPerSecond < shown) continue;
      Texture whole(picture.Width, picture.Height);
      whole.SetPixels(0, 0, picture.Width, picture.Height, picture.Pixels);
      _film.AddPicture(*whole.Scaled(Width, Height));
      ++shown;
    }
    _sound.resize(SamplesIn(shown / double{PicturesPerSecond}));
    day->Sound()->Read(_sound);
  }

  void Sing(const std::string& song) {
    const auto film = FilmAt("LanternNight/show/" + song + ".webm");
    const Band::Stereo music = Band::Decoded(_work.Read("LanternNight/show/" + song + ".ogg"));
    _film.AddFilm(*film->File());
    const std::size_t from = _sound.size();
    _sound.resize(from + SamplesIn(film->Seconds()));
    for (std::size_t i = 0; i < music.Size() && from + 2 * i + 1 < _sound.size(); ++i) {
      _sound[from + 2 * i] = music.Left[i];
      _sound[from + 2 * i + 1] = music.Right[i];
    }
  }

  std::string Finish() {
    _film.SetSound(_sound);
    return _film.Finish();
  }

 private:
  // Those of the songs' films.
  static constexpr int Width = 640, Height = 360, PicturesPerSecond = 20;

  std::shared_ptr<VideoClip> FilmAt(const std::string& path) const {
    return VideoClip::FromFile(_work.Read(path), path);
  }
  static std::size_t SamplesIn(double seconds) {
    return 2 * static_cast<std::size_t>(std::lround(seconds * Band::Rate));
  }

  const Work& _work;
  VideoWriter _film{Width, Height, PicturesPerSecond};
  std::vector<float> _sound;
};

std::vector<std::string> PartsOfTheEvening() {
  std::vector<std::string> parts{"films/one_day"};
  for (const ShowSong& song : ShowSongs()) {
    parts.push_back("shows/" + song.Name + "/film");
    parts.push_back("shows/" + song.Name + "/music");
  }
  return parts;
}

const Commission evening(
    "films/hosted/evening",
    [](Work& work) {
      Evening film(work);
      film.ShowADay();
      for (const ShowSong& song : ShowSongs()) film.Sing(song.Name);
      work.Write(".host/films/evening.webm", film.Finish());
    },
    PartsOfTheEvening());

}  // namespace
}  // namespace Zorvan::Studio
