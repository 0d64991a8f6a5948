/*
 * Checks a WebM file held in memory and lists where its packets of pictures and sound lie, without
 * decoding them. WebmFile::Read lets libwebm's parser pull the bytes through MemoryReader and
 * report what it finds to FileListener, which fills in the WebmFile. After that FindKeys notes
 * where decoding has to begin for each picture, the length is completed and IsPlausible tests the
 * result. The packets are offsets into Bytes, so those must stay unchanged as long as the list is
 * used. Whatever goes wrong while parsing or checking ends in the same exception.
 */
#include "engine/video/WebmFile.h"

#include <vpx/vp8dx.h>
#include <vpx/vpx_decoder.h>
#include <webm/callback.h>
#include <webm/reader.h>
#include <webm/webm_parser.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <stdexcept>

namespace Zorvan {

namespace {

// Holds together with LongestSide: 1920 x 1080 passes, while 2048 x 1152 keeps to the side but has
// 2,359,296 pixels and is refused.
constexpr std::uint64_t MostPixels = 1920 * 1200;
constexpr double MostSeconds = 4 * 3600;
// Slightly more than 60, since times are rounded to milliseconds.
constexpr double MostPicturesPerSecond = 61;
constexpr std::uint64_t MostHeadBytes = 1 << 20;
// Four hours of the shortest packets that sound comes in. What is listed of each is larger than it.
constexpr std::size_t MostPackets = 6'000'000;

// Looks at the bytes without owning them. _position never passes their end, so substr in Read
// can't throw and the subtraction in Skip can't wrap.
class MemoryReader final : public webm::Reader {
 public:
  explicit MemoryReader(std::string_view bytes) : _bytes(bytes) {}

  webm::Status Read(std::size_t count, std::uint8_t* buffer, std::uint64_t* done) override {
    const std::string_view part = _bytes.substr(_position, count);
    std::memcpy(buffer, part.data(), part.size());
    return Advance(part.size(), count, done);
  }
  webm::Status Skip(std::uint64_t count, std::uint64_t* done) override {
    return Advance(std::min<std::uint64_t>(count, _bytes.size() - _position), count, done);
  }
  std::uint64_t Position() const override { return _position; }

 private:
  // With 10 bytes left and 16 wanted it moves on by 10 and reports a partial step; the next call
  // gets nothing and reports the end. A wish for 0 bytes counts as completed, which is why that
  // test comes first.
  webm::Status Advance(std::uint64_t part, std::uint64_t wanted, std::uint64_t* done) {
    _position += part;
    *done = part;
    return webm::Status(part == wanted ? webm::Status::kOkCompleted
                        : part > 0     ? webm::Status::kOkPartial
                                       : webm::Status::kEndOfFile);
  }

  std::string_view _bytes;
  std::uint64_t _position = 0;
};

// Keeps what later calls build on: the tick from the info, the track numbers from the track
// entries, the time of the current cluster and block, and in _packets the list that the current
// block's frames go to.
class FileListener final : public webm::Callback {
 public:
  explicit FileListener(WebmFile& file) : _file(file) {}

  webm::Status OnElementBegin(const webm::ElementMetadata& element, webm::Action* action) override {
    *action = webm::Action::kRead;
    // An element may leave its size open, as live recordings do; then there is nothing to compare.
    if (element.size == webm::kUnknownElementSize) return Done();
    // The parser makes room for what an element announces.
    const std::uint64_t begin = element.position + element.header_size;
    // Compares with what is left instead of adding size to begin, since a huge announced size
    // could overflow the sum.
    const bool isWithin = begin <= _file.Bytes.size() && element.size <= _file.Bytes.size() - begin;
    // These may be larger than MostHeadBytes as long as they lie within the file. Anything else
    // has to keep to it: a codec head of 2 MiB is refused even in a file of 5 MiB.
    const bool isLong = element.id == webm::Id::kSegment || element.id == webm::Id::kCluster ||
                        element.id == webm::Id::kCues || element.id == webm::Id::kVoid ||
                        element.id == webm::Id::kBlockGroup || element.id == webm::Id::kBlock ||
                        element.id == webm::Id::kSimpleBlock || element.id == webm::Id::kTags;
    if (!isWithin || (!isLong && element.size > MostHeadBytes)) {
      return webm::Status(webm::Status::kInvalidElementSize);
    }
    // Neither is needed: the packets are listed anyway.
    if (element.id == webm::Id::kCues || element.id == webm::Id::kTags) {
      *action = webm::Action::kSkip;
    }
    return Done();
  }

  webm::Status OnInfo(const webm::ElementMetadata&, const webm::Info& info) override {
    // The scale is in nanoseconds, so 1,000,000 makes a tick of 0.001 s. The duration counts in
    // ticks: 90,000 of them are 90 s. If it is absent, Seconds stays 0 until Read derives it from
    // the pictures.
    _tick = static_cast<double>(info.timecode_scale.value()) * 1e-9;
    if (info.duration.is_present()) _file.Seconds = info.duration.value() * _tick;
    return Done();
  }

  webm::Status OnTrackEntry(const webm::ElementMetadata&, const webm::TrackEntry& track) override {
    const bool isPicture = track.track_type.value() == webm::TrackType::kVideo;
    const bool isSound = track.track_type.value() == webm::TrackType::kAudio;
    // Packed or encrypted tracks are none that we know.
    if (track.content_encodings.is_present()) return Done();
    const std::string& codec = track.codec_id.value();
    const std::uint64_t number = track.track_number.value();
    // The first track with a known codec wins. One with another codec is passed over and leaves
    // the place to a later track.
    if (isPicture && !_pictures && (codec == "V_VP8" || codec == "V_VP9")) {
      _pictures = number;
      _file.IsVp9 = codec == "V_VP9";
      const std::uint64_t width = track.video.value().pixel_width.value();
      const std::uint64_t height = track.video.value().pixel_height.value();
      // Tested before the numbers are narrowed to int. The side comes first, so the product is
      // formed from small numbers and can't overflow.
      if (std::max(width, height) > WebmFile::LongestSide || width * height > MostPixels) {
        return webm::Status(webm::Status::kInvalidElementValue);
      }
      _file.Width = static_cast<int>(width);
      _file.Height = static_cast<int>(height);
    } else if (isSound && !_sounds && (codec == "A_OPUS" || codec == "A_VORBIS")) {
      _sounds = number;
      _file.IsOpus = codec == "A_OPUS";
      const std::vector<std::uint8_t>& head = track.codec_private.value();
      _file.SoundHead.assign(head.begin(), head.end());
    }
    return Done();
  }

  webm::Status OnClusterBegin(const webm::ElementMetadata&, const webm::Cluster& cluster,
                              webm::Action* action) override {
    *action = webm::Action::kRead;
    _clusterTime = static_cast<double>(cluster.timecode.value());
    return Done();
  }
  webm::Status OnSimpleBlockBegin(const webm::ElementMetadata&, const webm::SimpleBlock& block,
                                  webm::Action* action) override {
    return BeginBlock(block, action);
  }
  webm::Status OnBlockBegin(const webm::ElementMetadata&, const webm::Block& block,
                            webm::Action* action) override {
    return BeginBlock(block, action);
  }

  webm::Status OnFrame(const webm::FrameMetadata& frame, webm::Reader* reader,
                       std::uint64_t* left) override {
    // Size has 32 bits, and BytesOf would throw for an offset behind the end. Frames of other
    // tracks find no list here and are just skipped.
    if (_packets && frame.size <= UINT32_MAX && frame.position <= _file.Bytes.size()) {
      // Called again when skipping takes several steps.
      if (_packets->empty() || _packets->back().Offset != frame.position) {
        if (_packets->size() >= MostPackets) {
          return webm::Status(webm::Status::kInvalidElementValue);
        }
        // Block times count from their cluster: 5000 + 40 ticks of a millisecond give 5.04 s.
        // Several frames in one block share its time. Key stays 0 until FindKeys sets it.
        _packets->push_back({frame.position, static_cast<std::uint32_t>(frame.size), 0,
                             (_clusterTime + _blockTime) * _tick});
      }
    }
    return Skip(reader, left);
  }

 private:
  static webm::Status Done() { return webm::Status(webm::Status::kOkCompleted); }

  // Both kinds of block come through here before their frames do, so OnFrame knows the time and
  // the list.
  webm::Status BeginBlock(const webm::Block& block, webm::Action* action) {
    *action = webm::Action::kRead;
    _blockTime = block.timecode;
    _packets = block.track_number == _pictures ? &_file.Pictures
               : block.track_number == _sounds ? &_file.Sounds
                                               : nullptr;
    return Done();
  }

  WebmFile& _file;
  double _tick = 1e-3, _clusterTime = 0, _blockTime = 0;
  std::uint64_t _pictures = 0, _sounds = 0;
  std::vector<WebmFile::Packet>* _packets = nullptr;
};

bool IsKey(vpx_codec_iface_t* codec, std::string_view packet) {
  // The library wants the size of the structure filled in before it looks at the packet.
  vpx_codec_stream_info_t info{.sz = sizeof info};
  return !packet.empty() &&
         vpx_codec_peek_stream_info(codec, reinterpret_cast<const std::uint8_t*>(packet.data()),
                                    static_cast<unsigned>(packet.size()), &info) == VPX_CODEC_OK &&
         info.is_kf != 0;
}

// The flags of the file may be missing or wrong; the packets know it.
bool FindKeys(WebmFile& file) {
  vpx_codec_iface_t* codec = file.IsVp9 ? vpx_codec_vp9_dx() : vpx_codec_vp8_dx();
  std::uint32_t key = 0;
  for (std::uint32_t i = 0; i < file.Pictures.size(); ++i) {
    // Each picture gets the index of the last key up to it: with keys at 0 and 60, picture 59 gets
    // 0 and picture 75 gets 60.
    if (IsKey(codec, file.BytesOf(file.Pictures[i]))) {
      key = i;
    } else if (i == 0) {
      // Nothing before the first picture could help to decode it, so it has to be a key itself.
      return false;
    }
    file.Pictures[i].Key = key;
  }
  return true;
}

// Needs at least one picture, which Read makes sure of. Equal times pass as sorted. For a film of
// 10 s at most 10 * 61 + 2 = 612 pictures are accepted.
bool IsPlausible(const WebmFile& file) {
  const auto& pictures = file.Pictures;
  if (file.Width <= 0 || file.Height <= 0) return false;
  const auto isBefore = [](const auto& a, const auto& b) { return a.Time < b.Time; };
  if (!std::ranges::is_sorted(pictures, isBefore) || pictures.front().Time < 0) return false;
  return std::isfinite(file.Seconds) && file.Seconds <= MostSeconds &&
         static_cast<double>(pictures.size()) <= file.Seconds * MostPicturesPerSecond + 2;
}

}  // namespace

std::shared_ptr<const WebmFile> WebmFile::Read(std::string bytes, const std::string& name) {
  const auto file = std::make_shared<WebmFile>();
  file->Bytes = std::move(bytes);
  FileListener listener(*file);
  MemoryReader reader(file->Bytes);
  webm::Status status;
  try {
    // Running out of memory for a damaged file is turned into a status, so that the caller sees
    // the same exception as for other bad files.
    status = webm::WebmParser().Feed(&listener, &reader);
  } catch (const std::exception&) {
    status = webm::Status(webm::Status::kNotEnoughMemory);
  }
  // The test for pictures has to precede the block, which reads the last one.
  if (status.code == webm::Status::kOkCompleted && !file->Pictures.empty() && FindKeys(*file)) {
    // The last picture stands as long as the others do.
    const auto& pictures = file->Pictures;
    const double last = pictures.back().Time;
    const double step =
        pictures.size() > 1 ? last / static_cast<double>(pictures.size() - 1) : 0.04;
    // 31 pictures up to 3.0 s are 0.1 s apart, so the film lasts at least 3.1 s; a longer duration
    // in the file is kept. The clamp keeps odd times from making the last picture very short or
    // long.
    file->Seconds = std::max(file->Seconds, last + std::clamp(step, 0.01, 1.0));
    if (IsPlausible(*file)) return file;
  }
  throw std::runtime_error("Not a film that can be played: " + name);
}

}  // namespace Zorvan
