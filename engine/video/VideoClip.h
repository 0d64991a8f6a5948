#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace Zorvan {

class AudioClip;
struct WebmFile;

// A film: WebM with VP8 or VP9, and Vorbis or Opus if it has sound. Loading it reads what the file
// tells of itself; pictures are decoded while a VideoPlayer shows them.
//   const auto film = co_await assets().LoadAssetAsync<VideoClip>("Films/Trailer", LifeToken());
class VideoClip {
 public:
  static constexpr std::string_view Suffixes = ".webm";
  // Throws std::runtime_error for what is no film, is damaged or is beyond the bounds: 1920 × 1200
  // pixels, 60 pictures a second, 4 hours.
  static std::shared_ptr<VideoClip> FromFile(std::string_view bytes, const std::string& name);
  static std::shared_ptr<VideoClip> FromFile(std::string&& bytes, const std::string& name);

  VideoClip(std::string name, std::shared_ptr<const WebmFile> file);

  const std::string& Name() const { return _name; }
  int Width() const;
  int Height() const;
  double Seconds() const;
  std::int64_t FrameCount() const;
  // The last picture that is due at a time, and when a picture is due. Both stay within the film.
  std::int64_t FrameAt(double seconds) const;
  double TimeOf(std::int64_t frame) const;
  // None when it is silent.
  const std::shared_ptr<AudioClip>& Sound() const { return _sound; }

  const std::shared_ptr<const WebmFile>& File() const { return _file; }

 private:
  std::string _name;
  std::shared_ptr<const WebmFile> _file;
  std::shared_ptr<AudioClip> _sound;
};

}  // namespace Zorvan
