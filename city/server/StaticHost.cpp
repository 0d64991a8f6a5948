/*
 * Answers requests for documents held in memory and for files below registered folders. A
 * document, even one without bytes, goes before a file of the same address. Serve and WithVersion
 * look at the documents first and then ask FindFile, all under _mutex; for files they let the lock
 * go before the version is worked out. Documents and files alike end in AnswerWith, which reads
 * the Range header and leaves it to a callback to attach the bytes.
 */
#include "city/server/StaticHost.h"

#include <charconv>
#include <filesystem>
#include <functional>

#include "engine/http/Url.h"

namespace Zorvan {

namespace {

// Goes by the ending of the address, and case matters: ".PNG" is sent as plain bytes.
std::string ContentTypeOf(std::string_view address) {
  static constexpr std::pair<std::string_view, std::string_view> types[] = {
      {".json", "application/json"},
      {".hash", "text/plain"},
      {".png", "image/png"},
      {".jpg", "image/jpeg"},
      {".html", "text/html; charset=utf-8"}};
  for (const auto& [ending, type] : types) {
    if (address.ends_with(ending)) return std::string(type);
  }
  return "application/octet-stream";
}

// "bytes=100-199", "bytes=100-" and "bytes=-100"; anything else asks for the whole file.
bool ReadRange(std::string_view header, std::size_t size, std::size_t& start, std::size_t& end) {
  // Several ranges, as in "bytes=0-9,20-29", are treated like no range at all.
  if (!header.starts_with("bytes=") || header.find(',') != std::string_view::npos) return false;
  header.remove_prefix(6);
  const auto dash = header.find('-');
  if (dash == std::string_view::npos) return false;
  const auto read = [](std::string_view text, std::size_t& value) {
    // The number must take up the whole text: "", "12x" and what overflows are refused.
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && rest == text.data() + text.size();
  };
  std::size_t last = 0;
  if (dash == 0) {
    if (!read(header.substr(1), last)) return false;
    // Asking for the last 500 bytes of 200 gives all of them, from 0 to 200.
    start = size - std::min(last, size);
    end = size;
    return true;
  }
  if (!read(header.substr(0, dash), start)) return false;
  // The start is not compared with the size here: "bytes=150-" of 100 bytes returns true with 150
  // and 100, and AnswerWith has to catch it.
  if (dash + 1 == header.size()) {
    end = size;
    return true;
  }
  if (!read(header.substr(dash + 1), last) || last < start) return false;
  // `end` is one past the last byte: "bytes=100-199" gives 100 and 200, and "bytes=100-999" of 200
  // bytes gives the same.
  end = std::min(last, size - 1) + 1;
  return true;
}

// An address may name files below a folder, whatever escapes, ".." or links it holds.
std::optional<std::filesystem::path> PathBelow(const std::string& folder, std::string_view rest) {
  // Unescaped before the path is resolved, so that "%2e%2e" is seen as the ".." that it means.
  const std::string name = UnescapeUriData(rest);
  std::error_code error;
  const auto root = std::filesystem::canonical(folder, error);
  // The system's calls end a path at a zero byte, so the name opened would differ from the name
  // checked.
  if (error || name.find('\0') != std::string::npos) return std::nullopt;
  // The "./" keeps a name that starts with a slash below the root; joined by itself it would
  // replace the root. The weak form also resolves paths whose last parts don't exist.
  const auto path = std::filesystem::weakly_canonical(root / ("./" + name), error);
  if (error) return std::nullopt;
  // Compared part by part and not as text, or /data/ab would count as lying below /data/a.
  const auto common = std::mismatch(root.begin(), root.end(), path.begin(), path.end()).first;
  return common == root.end() ? std::optional(path) : std::nullopt;
}

// Sends of so many bytes those that were asked for: "take" adds them to the answer.
HttpResponse AnswerWith(std::size_t size, const HttpRequest& request, const std::string& type,
                        const std::function<void(HttpResponse&, std::size_t, std::size_t)>& take) {
  HttpHeaders headers = {{"Content-Type", type}, {"Accept-Ranges", "bytes"}};
  std::size_t start = 0, end = 0;
  const bool isPart = ReadRange(request.Headers.Get("Range"), size, start, end);
  if (!isPart) start = 0, end = size;
  // Must come before `end - start` is worked out, which would wrap around for a start behind the
  // end. Any range of an empty file ends here too.
  if (isPart && start >= size) {
    headers.Set("Content-Range", "bytes */" + std::to_string(size));
    return HttpResponse::Answer(416, {}, std::move(headers));
  }
  if (isPart) {
    // The header names the last byte itself, hence `end - 1`: the first 100 bytes of 200 are
    // "bytes 0-99/200".
    headers.Set("Content-Range", "bytes " + std::to_string(start) + "-" + std::to_string(end - 1) +
                                     "/" + std::to_string(size));
  }
  HttpResponse response = HttpResponse::Answer(isPart ? 206 : 200, {}, std::move(headers));
  take(response, start, end - start);
  return response;
}

}  // namespace

void StaticHost::AddFolder(std::string address, std::string folder) {
  const std::lock_guard lock(_mutex);
  // The folder need not exist yet; until it does, PathBelow finds nothing in it.
  _folders.insert_or_assign(std::move(address), std::filesystem::weakly_canonical(folder));
}

void StaticHost::Put(std::string address, std::optional<std::string> bytes) {
  const std::lock_guard lock(_mutex);
  // An entry without bytes stays in the map on purpose: it hides a file that has the same address.
  _documents.insert_or_assign(std::move(address), std::move(bytes));
}

void StaticHost::Restore(std::string_view address) {
  const std::lock_guard lock(_mutex);
  const auto document = _documents.find(address);
  if (document != _documents.end()) _documents.erase(document);
}

// Reads _folders without locking, so the caller must hold _mutex.
std::optional<FileSlice> StaticHost::FindFile(const std::string& address) const {
  // Longer addresses sort behind their beginnings. An operator adds films and pictures to those
  // that the studio made.
  for (auto folder = _folders.rbegin(); folder != _folders.rend(); ++folder) {
    if (!address.starts_with(folder->first)) continue;
    // When the path leads outside or the file can't be opened, the search goes on with the next
    // shorter address.
    const auto path = PathBelow(folder->second, address.substr(folder->first.size()));
    if (auto file = path ? FileSlice::Open(*path) : std::nullopt) return file;
  }
  return std::nullopt;
}

std::string StaticHost::WithVersion(const std::string& address) const {
  std::unique_lock lock(_mutex);
  std::string version;
  if (const auto document = _documents.find(address); document != _documents.end()) {
    // A document without bytes gets no version, and the address is returned bare.
    if (document->second) version = FileVersions::Of(*document->second);
  } else if (const auto file = FindFile(address)) {
    // The file is open by now and the maps are no longer needed, so others need not wait.
    // _versions is therefore used without this lock.
    lock.unlock();
    version = _versions.Of(*file);
  }
  return version.empty() ? address : address + "?v=" + version;
}

std::optional<HttpResponse> StaticHost::Serve(const HttpRequest& request,
                                              const std::string& address) const {
  const std::string version = Url::Parse(request.Url).Parameter("v");
  std::unique_lock lock(_mutex);
  if (const auto document = _documents.find(address); document != _documents.end()) {
    if (!document->second) return std::nullopt;
    // This refers into the map, so the lock is held until AnswerWith has copied the bytes.
    const std::string& bytes = *document->second;
    if (!version.empty() && version != FileVersions::Of(bytes)) return std::nullopt;
    return AnswerWith(bytes.size(), request, ContentTypeOf(address),
                      [&](HttpResponse& response, std::size_t start, std::size_t size) {
                        response.Body = bytes.substr(start, size);
                      });
  }
  const auto file = FindFile(address);
  lock.unlock();
  // Without a version in the address whatever lies there is sent; with one it must match.
  if (!file || (!version.empty() && version != _versions.Of(*file))) return std::nullopt;
  return Send(*file, request, ContentTypeOf(address));
}

HttpResponse StaticHost::Send(const FileSlice& file, const HttpRequest& request,
                              const std::string& type) {
  return AnswerWith(file.Size(), request, type,
                    [&](HttpResponse& response, std::size_t start, std::size_t size) {
                      // The answer gets a slice of the file, while a document's bytes are copied
                      // into its body.
                      response.File = file.Part(start, size);
                    });
}

}  // namespace Zorvan
