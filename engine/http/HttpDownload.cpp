#include "engine/http/HttpDownload.h"

#include <unistd.h>

#include <charconv>
#include <filesystem>

namespace Zorvan {

namespace {

// A whole film, in memory or on the disk, whatever anybody has announced. No call is answered with one,
// and they never come packed, which unfolds to a thousand times its size.
constexpr std::int64_t LargestFilm = 1 << 30, LargestOther = 64 << 20;

// For all that are on their way into memory: a film and many pictures.
const std::shared_ptr<Stock>& Room() {
  static const auto room = std::make_shared<Stock>(LargestFilm + 4 * LargestOther);
  return room;
}

// "bytes 100-199/200" gives 100; "bytes */200" gives nothing.
std::int64_t RangeStart(const std::string& contentRange) {
  std::int64_t start = -1;
  const auto digits = contentRange.find_first_of("0123456789*");
  if (digits != std::string::npos) {
    std::from_chars(contentRange.data() + digits, contentRange.data() + contentRange.size(), start);
  }
  return start;
}

std::int64_t RangeTotal(const std::string& contentRange) {
  std::int64_t total = -1;
  const auto slash = contentRange.find('/');
  if (slash != std::string::npos) {
    std::from_chars(contentRange.data() + slash + 1, contentRange.data() + contentRange.size(),
                    total);
  }
  return total;
}

}  // namespace

HttpDownload::HttpDownload(HttpRequest& request)
    : _path(request.DownloadPath),
      _most(request.LargestAnswer.value_or(request.IsBare() ? LargestFilm : LargestOther)),
      _room(Room()) {
  if (_path.empty() || !request.ResumeDownload) return;
  std::error_code error;
  const auto size = std::filesystem::file_size(_path, error);
  if (error || size == 0) return;
  _resumeAt = static_cast<std::int64_t>(size);
  request.Headers.Set("Range", "bytes=" + std::to_string(_resumeAt) + "-");
}

bool HttpDownload::Begin(std::int64_t status, const HttpHeaders& headers) {
  _offset = 0;
  _received = 0;
  _body.clear();
  if (headers.Has("Content-Encoding")) _most = std::min(_most, LargestOther);
  if (!IsIntoFile(status)) return true;

  const bool isRest = status == 206 && _resumeAt > 0;
  if (isRest && RangeStart(headers.Get("Content-Range")) != _resumeAt) {
    return Fail("The server sent another part of the file than asked for.");
  }
  // A server that knows no ranges sends the whole file: start over.
  if (isRest) _offset = _received = _resumeAt;
  std::error_code ignored;
  std::filesystem::create_directories(std::filesystem::path(_path).parent_path(), ignored);
  // What is there may be the server's own file under another name.
  if (!isRest) unlink(_path.c_str());
  _file.open(_path, std::ios::binary | (isRest ? std::ios::app : std::ios::trunc));
  return _file.is_open() || Fail("Can't write " + _path);
}

bool HttpDownload::Write(std::string_view bytes) {
  _received += static_cast<std::int64_t>(bytes.size());
  if (_received > _most) return Fail("The answer is too large.");
  if (!_file.is_open()) {
    const auto size = static_cast<std::size_t>(_received);
    if (_room.Take(size) < size) return Fail("There are too many large answers.");
    _body.append(bytes);
    return true;
  }
  _file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  return _file.good() || Fail("Can't write " + _path);
}

bool HttpDownload::Write(const HttpResponse& answer) {
  if (_file.is_open() && _offset == 0 && answer.File && answer.File->LinkTo(_path)) {
    _received = static_cast<std::int64_t>(answer.File->Size());
    return true;
  }
  return Write(answer.Sent());
}

HttpResponse HttpDownload::Finish(std::int64_t status, HttpHeaders headers) {
  if (_file.is_open()) {
    _file.close();
    if (_file.fail()) Fail("Can't write " + _path);
  }
  // "Nothing is missing" is how a server answers when the file had been complete before.
  if (status == 416 && _resumeAt > 0 && RangeTotal(headers.Get("Content-Range")) == _resumeAt) {
    return HttpResponse::Answer(206, {}, std::move(headers));
  }
  auto response = HttpResponse::Answer(status, std::move(_body), std::move(headers));
  if (status / 100 == 3 && response.Headers.Has("Location")) {
    response.Result = HttpResult::ProtocolError;
    response.Error = "HTTP status " + std::to_string(status) + " leads elsewhere";
  }
  if (!_error.empty()) {
    response.Result = HttpResult::DataProcessingError;
    response.Error = _error;
  }
  return response;
}

bool HttpDownload::Fail(std::string error) {
  _error = std::move(error);
  return false;
}

}  // namespace Zorvan
