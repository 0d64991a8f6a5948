/*
 * Joins finished films end to end into one, with pictures and sound growing side by side. Each
 * part first adds its pictures to the writer, then lengthens the interleaved stereo buffer by its
 * own duration and fills that stretch, so its sound begins where its pictures do. The sound
 * reaches the writer only in Finish, which therefore comes last.
 */
#include "studio/films/Programme.h"

#include <cmath>
#include <span>

#include "engine/audio/AudioClip.h"
#include "engine/video/VideoClip.h"
#include "engine/video/VideoDecoder.h"
#include "engine/video/WebmFile.h"
#include "engine/video/WebmSound.h"
#include "studio/shows/ShowSong.h"
#include "studio/songs/Mix.h"

namespace Zorvan::Studio {

void Programme::Show(const std::string& name) {
  const auto film = FilmAt("Film_" + name + "/films/" + name + ".webm");
  VideoDecoder decoder(*film->File());
  StreamedPicture picture;
  // Counts the pictures kept, and so tells when the next is due, in twentieths of a second. At 30
  // pictures a second, the one at 0.033 s gives 0.67, below 1, and is dropped; the one at 0.067 s
  // gives 1.33 and stays.
  int shown = 0;
  for (const WebmFile::Packet& packet : film->File()->Pictures) {
    // Pictures that are dropped below are decoded all the same, since later ones may build on
    // them.
    if (!decoder.Decode(film->File()->BytesOf(packet)) || !decoder.CopyTo(picture)) continue;
    // It has more pictures a second than the songs.
    if (packet.Time * PicturesPerSecond < shown) continue;
    Texture whole(picture.Width, picture.Height);
    whole.SetPixels(0, 0, picture.Width, picture.Height, picture.Pixels);
    _film.AddPicture(*whole.Scaled(Width, Height));
    ++shown;
  }
  // The length follows from the pictures kept, so that the next part starts level: 50 of them make
  // 2.5 s.
  const std::size_t from = AddSilence(shown / double{PicturesPerSecond});
  // A player that decodes ahead sounds a little different each time, and apps would fetch the film anew.
  WebmSound(film->File()).Read(std::span(_sound).subspan(from), 0);
}

void Programme::Sing(const std::string& song) {
  const auto film = FilmAt("LanternNight/show/" + song + ".webm");
  const Band::Stereo music = Band::Decoded(_work.Read("LanternNight/show/" + song + ".ogg"));
  _film.AddFilm(*film->File());
  const std::size_t from = AddSilence(film->Seconds());
  // Music longer than the film is cut off at its end; shorter music leaves silence.
  for (std::size_t i = 0; i < music.Size() && from + 2 * i + 1 < _sound.size(); ++i) {
    _sound[from + 2 * i] = music.Left[i];
    _sound[from + 2 * i + 1] = music.Right[i];
  }
}

std::string Programme::Finish() {
  _film.SetSound(_sound);
  return _film.Finish();
}

std::vector<std::string> Programme::Parts(const std::vector<std::string>& films) {
  std::vector<std::string> parts;
  for (const std::string& film : films) parts.push_back("films/" + film);
  for (const ShowSong& song : ShowSongs()) {
    parts.push_back("shows/" + song.Name + "/film");
    parts.push_back("shows/" + song.Name + "/music");
  }
  return parts;
}

std::shared_ptr<VideoClip> Programme::FilmAt(const std::string& path) const {
  return VideoClip::FromFile(_work.Read(path), path);
}

std::size_t Programme::AddSilence(double seconds) {
  const std::size_t from = _sound.size();
  // Rounds to whole frames before doubling, so that left and right can't swap places.
  _sound.resize(from + 2 * static_cast<std::size_t>(std::lround(seconds * Band::Rate)));
  return from;
}

}  // namespace Zorvan::Studio
