#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>

#include "city/City.h"
#include "city/CityServer.h"

namespace {

int Usage() {
  std::puts(
      "zorvan_city_server [--port N] [--data FILE] [--assets FOLDER]\n"
      "  --port    8080 unless given\n"
      "  --data    where accounts are kept; in memory unless given\n"
      "  --assets  the built asset catalogue and its bundles");
  return 2;
}

}  // namespace

int main(int argc, char** argv) {
  int port = 8080;
  Zorvan::CityOptions options;
  for (int i = 1; i < argc; i += 2) {
    if (i + 1 == argc) return Usage();
    if (!std::strcmp(argv[i], "--port")) {
      port = std::atoi(argv[i + 1]);
    } else if (!std::strcmp(argv[i], "--data")) {
      options.DatabasePath = argv[i + 1];
    } else if (!std::strcmp(argv[i], "--assets")) {
      options.AssetBuilds = argv[i + 1];
    } else {
      return Usage();
    }
  }

  // Blocked before the server's threads start, so that only this one takes them.
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGINT);
  sigaddset(&signals, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);
  try {
    Zorvan::City city(options);
    Zorvan::CityServer server(city, port);
    std::printf("The city is open at %s\n", server.Url().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&signals, &signal);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
