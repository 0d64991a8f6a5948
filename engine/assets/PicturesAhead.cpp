/*
 * Decodes pictures before the load that wants them. Begin opens one, leaves reading its pixels to
 * a worker and keeps a future under the file's name; IsDecoding asks that future without waiting,
 * and Take removes it and hands out the picture. HasTimeNowFor counts bytes for each frame, so
 * that a small file can be decoded at once instead. Entries past their time are erased in a
 * frame's Destruction phase.
 */
#include "engine/assets/PicturesAhead.h"

#include "engine/assets/LoadedBytes.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr double KeptSeconds = 10;
// More take a good part of a frame, or several.
constexpr std::size_t MostBytesOfFrame = 100'000;

double Now() {
  return App::Current().Time().UnscaledTime();
}

}  // namespace

PicturesAhead::PicturesAhead() {
  App::Current().OnPhase(FramePhase::Destruction, [this] {
    std::erase_if(_waiting, [](const auto& each) { return each.second.Until < Now(); });
  });
}

PicturesAhead& PicturesAhead::Current() {
  static AppStatic<PicturesAhead> pictures;
  return *pictures;
}

bool PicturesAhead::IsPicture(std::string_view file) {
  return file.ends_with(".png") || file.ends_with(".jpg") || file.ends_with(".jpeg");
}

bool PicturesAhead::HasTimeNowFor(std::size_t bytes) {
  const std::int64_t now = App::Current().Time().FrameNumber();
  // The first question of a new frame resets the sum. After 60,000 bytes another 40,000 still fit,
  // but 50,000 are refused and not counted.
  if (std::exchange(_frame, now) != now) _bytesOfFrame = 0;
  if (_bytesOfFrame + bytes > MostBytesOfFrame) return false;
  _bytesOfFrame += bytes;
  return true;
}

std::shared_ptr<Texture> PicturesAhead::Open(std::string_view bytes) {
  const std::shared_ptr<Texture> picture = Texture::DecodeLater(bytes);
  if (!picture) return nullptr;
  const std::size_t pixels = std::size_t(picture->Width()) * picture->Height();
  return CountLoaded(picture, pixels * sizeof(Color32));
}

void PicturesAhead::Begin(const std::string& file, std::string_view bytes) try {
  if (!Platform::IsWatched()) return;
  const double until = Now() + KeptSeconds;
  if (const auto known = _waiting.find(file); known != _waiting.end()) {
    known->second.Until = until;
    return;
  }
  const std::shared_ptr<Texture> picture = Open(bytes);
  if (!picture) return;
  // A packaged_task can't be copied; the shared pointer lets a copyable lambda carry it.
  const auto reader = std::make_shared<std::packaged_task<std::shared_ptr<Texture>()>>([picture] {
    picture->Pixels();
    return picture;
  });
  _waiting[file] = {reader->get_future(), until};
  PostToWorker([reader] { (*reader)(); });
} catch (const NoSpaceError&) {
  // The load that wants it tells so, if there is none by then.
}

bool PicturesAhead::IsDecoding(const std::string& file) const {
  const auto found = _waiting.find(file);
  return found != _waiting.end() &&
         found->second.Picture.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

std::shared_ptr<Texture> PicturesAhead::Take(const std::string& file) {
  const bool isLate = IsDecoding(file);
  // The entry goes even when it is late, so the caller then has to load the picture itself.
  const auto taken = _waiting.extract(file);
  return taken && !isLate ? taken.mapped().Picture.get() : nullptr;
}

}  // namespace Zorvan
