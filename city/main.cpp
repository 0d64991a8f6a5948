#include <csignal>
#include <cstdio>
#include <exception>
#include <filesystem>

#include "app/core/util/StringExtensions.h"
#include "city/City.h"
#include "city/OpenSeasonsOption.h"
#include "city/performers/CityPerformers.h"
#include "city/server/CityServer.h"
#include "city/store/Checkpoints.h"
#include "engine/platform/CommandLine.h"
#include "engine/platform/UserSystem.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {
namespace {

std::string ReadGiven(const CommandLine& line, const std::string& option) {
  const auto text = ReadFile(line.Get(option));
  if (!text || text->empty()) throw std::runtime_error("--" + option + " needs a file to read");
  return *text;
}

CityServerOptions ServerOptions(const CommandLine& line) {
  const int port = StringExtensions::ToInt32(line.Get("port", "8080"), -1);
  if (port < 0 || port > 65535) throw std::runtime_error("--port needs a number up to 65535");
  CityServerOptions options{.Http = {.Address = line.Get("listen", "127.0.0.1"), .Port = port},
                            .Name = line.Get("name")};
  if (line.Has("certificate") || line.Has("key")) {
    options.Http.Certificate = ReadGiven(line, "certificate");
    options.Http.Key = ReadGiven(line, "key");
  }
  return options;
}

void Serve(const CommandLine& line) {
  // Blocked before the server's threads start, so that only this one takes them.
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGINT);
  sigaddset(&signals, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);

  const std::string data = line.Get("data", UserSystem::DataFolder() + "/zorvan/open-city/city.db");
  std::filesystem::create_directories(std::filesystem::absolute(data).parent_path());
  City city({.DatabasePath = data,
             .OpenSeasons = SeasonsOf(line),
             .AssetBuilds = line.Get("assets", ZORVAN_BUNDLES)});
  const std::jthread checkpoints = BeginCheckpoints(data);
  const CityServer server(city, ServerOptions(line));
  // The app plays them, if it was built here too.
  CityPerformers performers(
      city, server.Url(),
      std::filesystem::read_symlink("/proc/self/exe").replace_filename("zorvan").string());
  performers.Begin();
  std::printf("The city is open. Guests come with:\n  ./run.sh --city %s\n", server.Url().c_str());
  std::fflush(stdout);
  // Between the calls of its guests too: a city that is killed loses little of what was said.
  const timespec pause{.tv_sec = 10};
  while (sigtimedwait(&signals, nullptr, &pause) < 0) city.KeepRelay();
}

}  // namespace
}  // namespace Zorvan

int main(int argc, char** argv) {
  const Zorvan::CommandLine line(
      argc, argv,
      {{"listen", "ADDRESS", "127.0.0.1 unless given; 0.0.0.0 opens the city on all addresses"},
       {"port", "N", "8080 unless given, for TCP and UDP"},
       {"name", "HOST", "the host name under which guests know the city"},
       {"certificate", "FILE", "with --key, for HTTPS; both as PEM"},
       {"key", "FILE", "the certificate's private key"},
       Zorvan::OpenSeasonsOption,
       {"data", "FILE", "where accounts are kept; ~/.local/share/zorvan/open-city/city.db"},
       {"assets", "FOLDER", "the asset catalogue and its bundles; those of this build"}});
  if (const auto code = line.Refusal()) return *code;
  try {
    Zorvan::Serve(line);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
