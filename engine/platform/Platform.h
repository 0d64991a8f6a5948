#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Task.h"
#include "engine/http/HttpClient.h"

namespace Zorvan {

class App;
class AudioMixer;
class AudioOutput;
class FileStore;
class MemoryHub;
class MicrophoneDevice;
class PreferenceStore;
class RelayNetwork;
class SecureStore;
struct Device;

struct PlatformOptions {
  // Where the app keeps its files. Empty: a temporary folder that goes with the app.
  std::string Folder;
  // Answers requests in memory in place of the network.
  std::function<HttpResponse(const HttpRequest&)> HttpHandler;
  // How many seconds of game time such an answer takes; infinity for one that never comes.
  std::function<double(const HttpRequest&)> HttpDelay;
  // Leads to a relay in memory in place of the network.
  std::shared_ptr<MemoryHub> RelayHub;
  // Where the network has every host, whatever its name leads to. Empty: where that leads.
  std::string EveryHostAt;
  // A real loudspeaker and microphone.
  bool HasSound = false;
  // Somebody watches each frame, so pictures are read before they come into view.
  bool IsWatched = false;
};

// What an app runs on: network, storage, device and sound. Each running app has its own.
class Platform {
 public:
  Platform(App& app, const PlatformOptions& options);
  ~Platform();
  Platform(const Platform&) = delete;

  // Gives the app its platform; it stays until the app ends.
  static Platform& Install(App& app, const PlatformOptions& options = {});
  static Platform& Current();
  static bool IsWatched();

  HttpClient& Http() { return *_http; }
  PreferenceStore& Preferences() { return *_preferences; }
  SecureStore& Secrets() { return *_secrets; }
  FileStore& Data() { return *_data; }
  FileStore& Cache() { return *_cache; }
  Zorvan::Device& Device() { return *_device; }
  AudioMixer& Audio() { return *_audio; }
  MicrophoneDevice& Microphone() { return *_microphone; }
  RelayNetwork& Realtime();

 private:
  const bool _isWatched;
  const std::string _everyHostAt;
  std::string _temporaryFolder;
  std::unique_ptr<HttpClient> _http;
  std::unique_ptr<PreferenceStore> _preferences;
  std::unique_ptr<SecureStore> _secrets;
  std::unique_ptr<FileStore> _data;
  std::unique_ptr<FileStore> _cache;
  std::unique_ptr<Zorvan::Device> _device;
  std::unique_ptr<AudioMixer> _audio;
  std::unique_ptr<AudioOutput> _audioOutput;
  std::unique_ptr<MicrophoneDevice> _microphone;
  std::unique_ptr<RelayNetwork> _realtime;
};

// A failed exchange is an answer too. A cancelled wait abandons the request.
Task<HttpResponse> SendHttp(HttpRequest request, CancelToken token = {},
                            HttpClient::Progress progress = {});

}  // namespace Zorvan
