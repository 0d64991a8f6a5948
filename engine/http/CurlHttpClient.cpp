#include "engine/http/CurlHttpClient.h"

#include <curl/curl.h>

#include <algorithm>
#include <mutex>
#include <thread>

#include "engine/http/HttpDownload.h"
#include "engine/http/Url.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

// Of an answer and all that lead there. Each is looked up among the others.
constexpr std::size_t MostHeaderBytes = 128 << 10;

struct FreeList {
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

// One exchange as the background thread sees it.
class Transfer {
 public:
  Transfer(HttpRequest request, const std::string& everyHostAt)
      : _request(std::move(request)), _download(_request), _easy(curl_easy_init()) {
    if (!_easy) throw std::bad_alloc();
    SetUp(everyHostAt);
  }
  ~Transfer() { curl_easy_cleanup(_easy); }
  Transfer(const Transfer&) = delete;

  CURL* Easy() const { return _easy; }
  HttpResponse Finish(CURLcode code);

  std::function<void(std::int64_t, std::int64_t)> Report;

 private:
  void SetUp(const std::string& everyHostAt);
  void SetMethod();
  void SetHeaders();
  bool BeginOnce();
  std::int64_t Status() const;
  bool ReadHeaderLine(std::string_view line);
  bool IsPackedOnce() const;
  void ReadHeaders();
  // The library calls it from C, where an exception would end the app.
  bool ReadBody(std::string_view bytes) noexcept;

  HttpRequest _request;
  HttpDownload _download;
  CURL* const _easy;
  std::unique_ptr<curl_slist, FreeList> _headerList, _way;
  HttpHeaders _headers;
  std::size_t _headerBytes = 0;
  bool _hasBegun = false;
  char _error[CURL_ERROR_SIZE] = "";
};

void Transfer::SetUp(const std::string& everyHostAt) {
  curl_easy_setopt(_easy, CURLOPT_PRIVATE, this);
  curl_easy_setopt(_easy, CURLOPT_ERRORBUFFER, _error);
  curl_easy_setopt(_easy, CURLOPT_NOSIGNAL, 1L);
  // The end of a request doesn't wait for its host's address, which its owner may keep back.
  curl_easy_setopt(_easy, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(_easy, CURLOPT_URL, _request.Url.c_str());
  curl_easy_setopt(_easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(_easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(_easy, CURLOPT_FOLLOWLOCATION, long{_request.FollowsRedirects});
  curl_easy_setopt(_easy, CURLOPT_MAXREDIRS, 20L);
  curl_easy_setopt(_easy, CURLOPT_TCP_KEEPALIVE, 1L);
  // A range counts the bytes as they travel, so a file travels as it is.
  if (_request.DownloadPath.empty()) curl_easy_setopt(_easy, CURLOPT_ACCEPT_ENCODING, "");
  curl_easy_setopt(_easy, CURLOPT_CONNECTTIMEOUT, 30L);
  if (_request.TimeoutSeconds > 0) {
    curl_easy_setopt(_easy, CURLOPT_TIMEOUT_MS, _request.TimeoutSeconds * 1000L);
  } else {
    // A large file may take its time, but a network that has gone says nothing.
    curl_easy_setopt(_easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(_easy, CURLOPT_LOW_SPEED_TIME, 60L);
  }
  if (!everyHostAt.empty()) {
    // Any host, with the port that was asked for.
    _way.reset(curl_slist_append(nullptr, ("::" + everyHostAt + ":").c_str()));
    curl_easy_setopt(_easy, CURLOPT_CONNECT_TO, _way.get());
  }
  const std::string host = Url::Parse(_request.Url).Host();
  if (_way || host == "localhost" || host == "[::1]" || host.starts_with("127.")) {
    curl_easy_setopt(_easy, CURLOPT_PROXY, "");
  }

  SetMethod();
  SetHeaders();

  curl_easy_setopt(_easy, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(
      _easy, CURLOPT_HEADERFUNCTION,
      +[](char* data, std::size_t size, std::size_t count, void* self) {
        const bool isRead = static_cast<Transfer*>(self)->ReadHeaderLine({data, size * count});
        return isRead ? size * count : 0;
      });
  curl_easy_setopt(_easy, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(
      _easy, CURLOPT_WRITEFUNCTION,
      +[](char* data, std::size_t size, std::size_t count, void* self) {
        const bool isRead = static_cast<Transfer*>(self)->ReadBody({data, size * count});
        return isRead ? size * count : CURL_WRITEFUNC_ERROR;
      });
}

void Transfer::SetMethod() {
  const std::string& method = _request.Method;

  const bool hasBody = _request.Body || method == "POST" || method == "PUT" || method == "PATCH";
  if (hasBody) {
    const std::string& body = _request.Body ? *_request.Body : _request.Body.emplace();
    curl_easy_setopt(_easy, CURLOPT_POST, 1L);
    curl_easy_setopt(_easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
    curl_easy_setopt(_easy, CURLOPT_POSTFIELDS, body.c_str());
  }
  if (method == "HEAD") {
    curl_easy_setopt(_easy, CURLOPT_NOBODY, 1L);
  } else if (method != (hasBody ? "POST" : "GET")) {
    curl_easy_setopt(_easy, CURLOPT_CUSTOMREQUEST, method.c_str());
  }
}

void Transfer::SetHeaders() {
  const auto add = [this](const std::string& line) {
    // The list's start never changes once it exists.
    curl_slist* list = curl_slist_append(_headerList.get(), line.c_str());
    if (!list) throw std::bad_alloc();
    if (!_headerList) _headerList.reset(list);
  };
  for (const auto& [name, value] : _request.Headers) {
    add(value.empty() ? name + ";" : name + ": " + value);
  }
  // Left alone, the library names a form type and asks for leave to send large bodies.
  if (!_request.Headers.Has("Content-Type")) add("Content-Type:");
  if (!_request.Headers.Has("Expect")) add("Expect:");
  curl_easy_setopt(_easy, CURLOPT_HTTPHEADER, _headerList.get());
}

std::int64_t Transfer::Status() const {
  long status = 0;
  curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
  return status;
}

bool Transfer::ReadHeaderLine(std::string_view line) {
  _headerBytes += line.size();
  const bool isEnd = line.starts_with('\r') || line.starts_with('\n');
  return _headerBytes <= MostHeaderBytes && (!isEnd || IsPackedOnce());
}

// The library unpacks whatever is packed within, and never comes back from what unfolds without an end
// to nothing. It would also unpack what is packed for the way, and nobody would know of it.
bool Transfer::IsPackedOnce() const {
  std::ptrdiff_t layers = 0;
  curl_header* header = nullptr;
  while ((header = curl_easy_nextheader(_easy, CURLH_HEADER, -1, header))) {
    const std::string_view value = header->value;
    if (Ascii::IsSame(header->name, "Transfer-Encoding") && !Ascii::IsSame(value, "chunked")) {
      return false;
    }
    if (Ascii::IsSame(header->name, "Content-Encoding")) layers += 1 + std::ranges::count(value, ',');
  }
  return layers <= 1;
}

// Those of the last answer, as the library has understood them: from the lines alone others might read
// something else.
void Transfer::ReadHeaders() {
  curl_header* header = nullptr;
  while ((header = curl_easy_nextheader(_easy, CURLH_HEADER, -1, header))) {
    std::string value = header->value;
    std::ranges::replace(value, '\r', ' ');
    try {
      _headers.Set(header->name, value);
    } catch (const std::invalid_argument&) {
      // No caller could ask for it.
    }
  }
}

bool Transfer::BeginOnce() {
  if (std::exchange(_hasBegun, true)) return true;
  ReadHeaders();
  return _download.Begin(Status(), _headers);
}

bool Transfer::ReadBody(std::string_view bytes) noexcept try {
  if (!BeginOnce() || !_download.Write(bytes)) return false;
  if (Report) {
    curl_off_t length = 0;
    if (!_headers.Has("Content-Encoding")) {
      curl_easy_getinfo(_easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    }
    Report(_download.Received(), _download.Total(length));
  }
  return true;
} catch (const std::exception&) {
  return false;
}

HttpResponse Transfer::Finish(CURLcode code) {
  // One without a body begins only now.
  if (code == CURLE_OK && !BeginOnce()) code = CURLE_WRITE_ERROR;
  if (code == CURLE_OK) return _download.Finish(Status(), std::move(_headers));
  auto response = HttpResponse::NoConnection(*_error ? _error : curl_easy_strerror(code));
  if (code == CURLE_WRITE_ERROR || code == CURLE_BAD_CONTENT_ENCODING) {
    response.Result = HttpResult::DataProcessingError;
    response.Status = Status();
    if (!_download.Error().empty()) response.Error = _download.Error();
  }
  return response;
}

}  // namespace

class CurlHttpClient::Worker {
 public:
  explicit Worker(std::string everyHostAt)
      : _everyHostAt(std::move(everyHostAt)),
        _multi(curl_multi_init()),
        _thread([this] { Run(); }) {}

  ~Worker() {
    Tell([this] { _isStopping = true; });
    _thread.join();
    curl_multi_cleanup(_multi);
  }

  void Start(Exchange exchange) {
    Tell([this, exchange = std::make_shared<Exchange>(std::move(exchange))] {
      Begin(std::move(*exchange));
    });
  }

  void Abort(std::uint64_t id) {
    Tell([this, id] { End(id); });
  }

 private:
  struct Running {
    std::unique_ptr<Transfer> Work;
    std::function<void(HttpResponse)> Finish;
  };

  // Commands run on the thread in the order given: a download that is abandoned and resumed has
  // closed its file before it looks at it again.
  void Tell(std::function<void()> command) {
    {
      std::lock_guard lock(_mutex);
      _commands.push_back(std::move(command));
    }
    curl_multi_wakeup(_multi);
  }

  void Run() {
    while (!_isStopping) {
      std::vector<std::function<void()>> commands;
      {
        std::lock_guard lock(_mutex);
        commands.swap(_commands);
      }
      for (const auto& command : commands) command();

      int count = 0;
      curl_multi_perform(_multi, &count);
      while (const CURLMsg* message = curl_multi_info_read(_multi, &count)) {
        if (message->msg == CURLMSG_DONE) Complete(message->easy_handle, message->data.result);
      }
      if (!_isStopping) curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
    }
    while (!_running.empty()) End(_running.begin()->first);
  }

  void Begin(Exchange exchange) {
    auto transfer = std::make_unique<Transfer>(std::move(exchange.Request), _everyHostAt);
    transfer->Report = std::move(exchange.Report);
    CURL* easy = transfer->Easy();
    _running[exchange.Id] = {std::move(transfer), std::move(exchange.Finish)};
    curl_multi_add_handle(_multi, easy);
  }

  void Complete(CURL* easy, CURLcode code) {
    const auto found = std::find_if(_running.begin(), _running.end(), [easy](const auto& entry) {
      return entry.second.Work->Easy() == easy;
    });
    if (found == _running.end()) return;
    HttpResponse response = found->second.Work->Finish(code);
    const auto finish = std::move(found->second.Finish);
    // The file is closed before anybody hears that it is there.
    End(found->first);
    finish(std::move(response));
  }

  void End(std::uint64_t id) {
    const auto found = _running.find(id);
    if (found == _running.end()) return;
    curl_multi_remove_handle(_multi, found->second.Work->Easy());
    _running.erase(found);
  }

  const std::string _everyHostAt;
  CURLM* const _multi;
  std::mutex _mutex;
  std::vector<std::function<void()>> _commands;
  // The rest belongs to the thread.
  bool _isStopping = false;
  std::map<std::uint64_t, Running> _running;
  std::thread _thread;
};

CurlHttpClient::CurlHttpClient(Post post, std::string everyHostAt) : HttpClient(std::move(post)) {
  [[maybe_unused]] static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
  _worker = std::make_unique<Worker>(std::move(everyHostAt));
}

CurlHttpClient::~CurlHttpClient() = default;

void CurlHttpClient::Start(Exchange exchange) {
  _worker->Start(std::move(exchange));
}

void CurlHttpClient::Abort(std::uint64_t id) {
  _worker->Abort(id);
}

}  // namespace Zorvan
