#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/video/VideoWriter.h"
#include "studio/frame/Work.h"

namespace Zorvan {
class VideoClip;
}

namespace Zorvan::Studio {

// One long film of others that are there already.
class Programme {
 public:
  explicit Programme(const Work& work) : _work(work) {}

  // One of the city's films.
  void Show(const std::string& film);
  // One of the Lantern Hall's songs, with the film that is shown to it there.
  void Sing(const std::string& song);
  std::string Finish();

  // The works that it comes after: these films, and all songs.
  static std::vector<std::string> Parts(const std::vector<std::string>& films);

 private:
  // Those of the songs' films.
  static constexpr int Width = 640, Height = 360, PicturesPerSecond = 20;

  std::shared_ptr<VideoClip> FilmAt(const std::string& path) const;
  // Makes the sound longer by so much, and tells where that begins.
  std::size_t AddSilence(double seconds);

  const Work& _work;
  VideoWriter _film{Width, Height, PicturesPerSecond};
  std::vector<float> _sound;
};

}  // namespace Zorvan::Studio
