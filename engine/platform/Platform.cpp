/*
 * Builds the services an app runs on from its options, with replacements for network and sound
 * where these ask for them. Install keeps the result in a slot of the app, where Current finds it
 * for code such as SendHttp. Device events and frame phases then drive the parts: a pause reaches
 * app, sound and microphone, and frames move sound, microphone and a relay in memory forward.
 */
#include "engine/platform/Platform.h"

#include <filesystem>
#include <stdexcept>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/http/CurlHttpClient.h"
#include "engine/http/HandlerHttpClient.h"
#include "engine/platform/TemporaryFolders.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/realtime/transport/UdpEndpoint.h"
#include "engine/store/AtomicFile.h"
#include "engine/store/FileStore.h"
#include "engine/store/PreferenceStore.h"
#include "engine/store/SecureStore.h"

namespace Zorvan {

namespace {

AppStatic<std::unique_ptr<Platform>> InstalledPlatform;

// Other users of the machine have no business with somebody's photos and messages.
void KeepFromOthers(const std::string& folder) {
  std::filesystem::create_directories(folder);
  // A disk that can't change the mode doesn't stop the app, but a folder that can't be made
  // throws.
  std::error_code unknownToTheDisk;
  std::filesystem::permissions(folder, std::filesystem::perms::owner_all, unknownToTheDisk);
}

void RunAfter(double seconds, std::function<void()> job) {
  StartTask([seconds, job = std::move(job)]() -> Task<> {
    co_await Delay(seconds);
    job();
  }).Forget();
}

}  // namespace

Platform::Platform(App& app, const PlatformOptions& options)
    : _isWatched(options.IsWatched), _everyHostAt(options.EveryHostAt) {
  const auto post = [queue = app.Queue()](std::function<void()> work) {
    queue->Post(std::move(work));
  };
  std::string folder = options.Folder;
  // Only a folder made here is remembered, so the destructor never deletes one that the options
  // named.
  if (folder.empty()) folder = _temporaryFolder = TemporaryFolders::Make();
  KeepFromOthers(folder);
  RemoveUnfinishedFiles(folder);
  _data = std::make_unique<FileStore>(folder + "/data");
  _cache = std::make_unique<FileStore>(folder + "/cache");
  _preferences = std::make_unique<PreferenceStore>(folder + "/preferences.db");
  _secrets = std::make_unique<SecureStore>(folder + "/credentials");
  // For HTTP, the delay counts only with a handler, and EveryHostAt only without one.
  if (options.HttpHandler) {
    auto client = std::make_unique<HandlerHttpClient>(post, options.HttpHandler);
    if (options.HttpDelay) client->SetDelay(options.HttpDelay, RunAfter);
    _http = std::move(client);
  } else {
    _http = std::make_unique<CurlHttpClient>(post, _everyHostAt);
  }
  _audio = std::make_unique<AudioMixer>();
  _audioOutput = std::make_unique<AudioOutput>(
      *_audio, options.HasSound ? AudioOutput::Use::Device : AudioOutput::Use::Silence);
  _microphone = std::make_unique<MicrophoneDevice>(
      options.HasSound ? MicrophoneDevice::Use::Device : MicrophoneDevice::Use::Signal);
  _device = std::make_unique<Zorvan::Device>(post);
  _device->Life.OnPause = [this, &app](bool isPaused) {
    app.SetPaused(isPaused);
    _audioOutput->SetPaused(isPaused);
    _microphone->SetPaused(isPaused);
    // The disk may be full; they are kept for the next time.
    if (isPaused) RunGuarded([this] { _preferences->Save(); });
  };
  _device->Life.OnFocus = [&app](bool hasFocus) { app.SetFocused(hasFocus); };
  // Unscaled, so sound keeps its pace when game time is slowed.
  app.OnPhase(FramePhase::LateFrame, [this, &app] {
    _audioOutput->Advance(app.Time().UnscaledDelta());
    _microphone->Advance(app.Time().UnscaledDelta());
  });
  if (options.RelayHub) {
    auto network = std::make_unique<MemoryNetwork>(options.RelayHub);
    // The plain pointer stays good after the move below, which hands over the object without
    // moving it.
    app.OnPhase(FramePhase::Input,
                [&app, memory = network.get()] { memory->Advance(app.Time().UnscaledDelta()); });
    _realtime = std::move(network);
  }
}

// An app that meets nobody opens no socket.
RelayNetwork& Platform::Realtime() {
  // A memory network set up by the constructor is kept, so no socket opens beside it.
  if (!_realtime) _realtime = std::make_unique<UdpEndpoint>(_everyHostAt);
  return *_realtime;
}

Platform::~Platform() {
  _http.reset();
  // Members are destroyed after this body, so the preferences are closed by hand before their
  // folder is deleted.
  _preferences.reset();
  if (!_temporaryFolder.empty()) TemporaryFolders::Remove(_temporaryFolder);
}

Platform& Platform::Install(App& app, const PlatformOptions& options) {
  // Entered first, so that the slot written below is the one of this app.
  const App::Scope scope(app);
  *InstalledPlatform = std::make_unique<Platform>(app, options);
  return **InstalledPlatform;
}

Platform& Platform::Current() {
  if (!*InstalledPlatform) throw std::logic_error("the app has no platform to run on");
  return **InstalledPlatform;
}

// Without a platform this is false, where Current throws.
bool Platform::IsWatched() {
  return *InstalledPlatform && (*InstalledPlatform)->_isWatched;
}

Task<HttpResponse> SendHttp(HttpRequest request, CancelToken token, HttpClient::Progress progress) {
  // With a token that is canceled beforehand, nothing is sent.
  token.ThrowIfCanceled();
  CompletionSource<HttpResponse> answer(token);
  // The callback holds its own copy of the source, so it can still be called after this wait has
  // ended.
  const std::shared_ptr<HttpCall> call = Platform::Current().Http().Send(
      std::move(request), [answer](HttpResponse response) { answer.TrySetResult(std::move(response)); },
      std::move(progress));
  try {
    co_return co_await answer.GetTask();
  } catch (const Canceled&) {
    call->Cancel();
    // Thrown on, so the caller sees the cancellation rather than an answer.
    throw;
  }
}

}  // namespace Zorvan
