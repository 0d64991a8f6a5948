/*
 * Answers questions about a film from its parsed file, which the clip shares with its sound.
 */
#include "engine/video/VideoClip.h"

#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/video/WebmFile.h"
#include "engine/video/WebmSound.h"

namespace Zorvan {

std::shared_ptr<VideoClip> VideoClip::FromFile(std::string_view bytes, const std::string& name) {
  // Reading takes the bytes over, so a mere view has to be copied first.
  return FromFile(std::string(bytes), name);
}

std::shared_ptr<VideoClip> VideoClip::FromFile(std::string&& bytes, const std::string& name) {
  return std::make_shared<VideoClip>(name, WebmFile::Read(std::move(bytes), name));
}

VideoClip::VideoClip(std::string name, std::shared_ptr<const WebmFile> file)
    : _name(std::move(name)), _file(std::move(file)) {
  if (_file->Sounds.empty()) return;
  auto reader = std::make_unique<WebmSound>(_file);
  // A sound track without any frames leaves the film silent.
  if (reader->Format().Frames > 0) _sound = std::make_shared<AudioClip>(_name, std::move(reader));
}

int VideoClip::Width() const {
  return _file->Width;
}

int VideoClip::Height() const {
  return _file->Height;
}

double VideoClip::Seconds() const {
  return _file->Seconds;
}

std::int64_t VideoClip::FrameCount() const {
  return std::ssize(_file->Pictures);
}

std::int64_t VideoClip::FrameAt(double seconds) const {
  const auto& pictures = _file->Pictures;
  // Needs pictures in order of time. With times 0, 0.04 and 0.08, second 0.05 finds index 2 as the
  // next, so 1 is due; before the first picture -1 becomes 0.
  const auto next = std::ranges::upper_bound(pictures, seconds, {}, &WebmFile::Packet::Time);
  return std::max<std::int64_t>(next - pictures.begin() - 1, 0);
}

double VideoClip::TimeOf(std::int64_t frame) const {
  // Needs at least one picture, or the upper bound would be -1.
  return _file->Pictures[std::clamp<std::int64_t>(frame, 0, FrameCount() - 1)].Time;
}

}  // namespace Zorvan
