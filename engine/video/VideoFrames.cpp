/*
 * Decodes a film up to and a little beyond the picture that is due. Want sets that picture; Now
 * renews the interest that keeps the decoding going and takes what is due from the queue. Normally
 * a single worker task decodes in short turns and posts itself again until CanStop; when stepped,
 * the caller decodes on the spot. The mutex guards the shared state, but DecodeOne releases it
 * while it decodes.
 */
#include "engine/video/VideoFrames.h"

#include <algorithm>
#include <atomic>
#include <limits>
#include <utility>

#include "engine/core/Tasks.h"
#include "engine/video/WebmFile.h"

namespace Zorvan {

namespace {

// Now sets the interest to this and each Want takes one off, so 20 Wants without a Now end it.
constexpr int FramesOfInterest = 20;
constexpr std::int64_t DecodedAhead = 4;
// So much of what is late is shown, for the picture to move while it catches up.
constexpr std::int64_t ShownOfLate = 8;
constexpr int PicturesATurn = 8;
constexpr int AnyNumber = std::numeric_limits<int>::max();

}  // namespace

VideoFrames::VideoFrames(std::shared_ptr<const WebmFile> film, bool isStepped)
    : _film(std::move(film)), _isStepped(isStepped) {}

void VideoFrames::Want(std::int64_t frame) {
  std::unique_lock lock(_mutex);
  if (_interest > 0) --_interest;
  // Decoding can only begin at a key. With 53 next, a wish for 200 with key 180 jumps to 180,
  // while 60 with key 0 just goes on. Going back always restarts at the key.
  const std::int64_t key = _film->Pictures[frame].Key;
  // From another key on it is there sooner.
  if (frame < _wanted || key > _next) {
    _next = key;
    _ready.clear();
  }
  _wanted = frame;
  if (_next > frame) _isFetching = false;
  BeginDecoding(lock);
}

void VideoFrames::Fetch(std::int64_t frame) {
  {
    const std::lock_guard lock(_mutex);
    // When stepped, only the first picture is fetched; later ones wait until Now is called.
    _isFetching = !_isStepped || !_hasAny;
  }
  Want(frame);
}

bool VideoFrames::IsThere() const {
  const std::lock_guard lock(_mutex);
  return _next > _wanted || (_isStepped && _hasAny);
}

bool VideoFrames::IsLate() const {
  const std::lock_guard lock(_mutex);
  return !_isStepped && _interest > 0 && _next <= _wanted;
}

bool VideoFrames::IsBroken() const {
  const std::lock_guard lock(_mutex);
  return _next > _wanted && !_hasAny;
}

std::int64_t VideoFrames::Moment() const {
  const std::lock_guard lock(_mutex);
  return _wanted;
}

std::shared_ptr<const StreamedPicture> VideoFrames::Now() {
  std::unique_lock lock(_mutex);
  _interest = FramesOfInterest;
  if (_isStepped) DecodeWhileNeeded(lock, AnyNumber);
  // If several are due, the last one stays. Holding it in _now keeps its memory from being used
  // again.
  while (!_ready.empty() && _ready.front()->Number <= _wanted) {
    _now = std::move(_ready.front());
    _ready.pop_front();
  }
  BeginDecoding(lock);
  return _now;
}

std::shared_ptr<const StreamedPicture> VideoFrames::Next() {
  const std::lock_guard lock(_mutex);
  return _ready.empty() ? nullptr : _ready.front();
}

void VideoFrames::ShowIn(Texture& texture) {
  const std::shared_ptr<const StreamedPicture> now = Now();
  // The same picture is not copied twice.
  if (!now || std::exchange(_copied, now->Number) == now->Number) return;
  _copy = now->Pixels;
  texture.Swap(now->Width, now->Height, _copy);
}

// Call with the mutex held. If 10 is due and there, decoding goes on until 15 is next, so 11 to 14
// lie ready.
bool VideoFrames::CanStop() const {
  if (_next >= std::ssize(_film->Pictures)) return true;
  if (_next <= _wanted && (_isFetching || _interest > 0)) return false;
  return _isStepped || _interest == 0 || _next > _wanted + DecodedAhead;
}

void VideoFrames::BeginDecoding(std::unique_lock<std::mutex>& lock) {
  // One task at a time, because the decoder is used without the mutex.
  if (_isDecoding || CanStop()) return;
  if (_isStepped) {
    if (_isFetching) DecodeWhileNeeded(lock, AnyNumber);
    return;
  }
  _isDecoding = true;
  DecodeAside();
}

// In turns: others need these threads too, and a film may be dropped while it has far to go.
void VideoFrames::DecodeAside() {
  PostToWorker([weak = weak_from_this()] {
    // A waiting turn does not keep the film alive. The lock is declared after self, so it is
    // released before self can go.
    const std::shared_ptr<VideoFrames> self = weak.lock();
    if (!self) return;
    std::unique_lock lock(self->_mutex);
    self->DecodeWhileNeeded(lock, PicturesATurn);
    // Decided under the same lock, so a later Want either finds the task going on or starts a new
    // one.
    self->_isDecoding = !self->CanStop();
    if (self->_isDecoding) self->DecodeAside();
  });
}

void VideoFrames::DecodeWhileNeeded(std::unique_lock<std::mutex>& lock, int most) {
  for (; most > 0 && !CanStop(); --most) DecodeOne(lock);
  if (CanStop()) _isFetching = false;
}

void VideoFrames::DecodeOne(std::unique_lock<std::mutex>& lock) {
  const std::int64_t frame = _next;
  const WebmFile::Packet& packet = _film->Pictures[frame];
  // Every packet is decoded, but few late ones are converted: with 30 due and 17 next, these are
  // 24 and any key.
  const bool isShown =
      frame >= _wanted || (!_isStepped && (packet.Key == frame || frame % ShownOfLate == 0));
  const std::shared_ptr<StreamedPicture> picture = isShown ? FreePicture() : nullptr;
  lock.unlock();
  if (!_decoder) _decoder = std::make_unique<VideoDecoder>(*_film);
  const bool isDecoded = _decoder->Decode(_film->BytesOf(packet));
  const bool hasPicture = isShown && isDecoded && _decoder->CopyTo(*picture);
  lock.lock();
  // Somebody may have asked for another part meanwhile.
  if (_next != frame) return;
  // Damaged packets count as done too, or IsThere would wait for them forever.
  ++_next;
  if (!hasPicture) return;
  _hasAny = true;
  picture->Number = frame;
  // Of what is due already only the last one counts.
  if (frame <= _wanted) _ready.clear();
  _ready.push_back(picture);
}

// So that a playing film asks for no more memory.
std::shared_ptr<StreamedPicture> VideoFrames::FreePicture() {
  for (const auto& picture : _pictures) {
    // One use is the list's own.
    if (picture.use_count() > 1) continue;
    // Whoever held it has read it before.
    std::atomic_thread_fence(std::memory_order_acquire);
    return picture;
  }
  return _pictures.emplace_back(std::make_shared<StreamedPicture>());
}

}  // namespace Zorvan
