#pragma once

namespace Zorvan {

// The music of the place waits as long as this lives, its ambience too if wanted, and then fades in
// again in so many seconds:
//   const MusicPause pause({.FadeIn = 1});
class MusicPause {
 public:
  struct Options {
    float FadeIn = 0;
    bool HasAmbience = false;
  };

  explicit MusicPause(Options options);
  ~MusicPause();
  MusicPause(const MusicPause&) = delete;

 private:
  const Options _options;
};

}  // namespace Zorvan
