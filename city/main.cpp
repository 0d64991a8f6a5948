/*
 * Runs the city as a program: it reads the command line, then either answers what the host asked
 * and ends, or opens the city and serves until SIGINT or SIGTERM. An exception on either way
 * becomes a message and exit code 1. While serving, the city is made first and the checkpoints,
 * the server and the performers after it, so they are destroyed before the city they use. The main
 * thread then only waits for a signal and does small chores in between.
 */
#include <malloc.h>

#include <csignal>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>
#include <vector>

#include "app/core/util/StringExtensions.h"
#include "city/City.h"
#include "city/HostDesk.h"
#include "city/HostNameOption.h"
#include "city/OpenSeasonsOption.h"
#include "city/TableCheck.h"
#include "city/content/CityContent.h"
#include "city/performers/CityPerformers.h"
#include "city/server/CityServer.h"
#include "city/store/Checkpoints.h"
#include "city/store/CityFiles.h"
#include "engine/platform/CommandLine.h"
#include "engine/platform/InProject.h"
#include "engine/platform/UserSystem.h"
#include "engine/text/Terminal.h"

namespace Zorvan {
namespace {

// Who comes by the address gets in without one.
std::string HostName(const CommandLine& line) {
  // The given text is kept beside the result, so that a name that can't be used is told apart from
  // none at all. Either way the city opens, only without a name.
  const std::string given = line.Get("name"), name = HostNameIn(given);
  if (name.empty() && !given.empty()) {
    Terminal::Tell("Nobody comes in by the name " + given +
                   "; one with other letters than a to z is given in its form with \"xn--\"");
  }
  return name;
}

CityServerOptions ServerOptions(const CommandLine& line) {
  // The fallback of -1 lies outside the range, so text that is no number fails the same check as
  // 70000 does.
  const int port = StringExtensions::ToInt32(line.Get("port", "8080"), -1);
  if (port < 0 || port > 65535) throw std::runtime_error("--port needs a number up to 65535");
  // One option without the other stops the start, instead of leaving the host with a city that
  // quietly serves without HTTPS.
  if (line.Has("certificate") != line.Has("key")) {
    throw std::runtime_error("HTTPS needs both --certificate and --key");
  }
  return {.Http = {.Address = line.Get("listen", "127.0.0.1"),
                   .Port = port,
                   .Certificate = line.Get("certificate"),
                   .Key = line.Get("key")},
          .Name = HostName(line)};
}

std::string DataFile(const CommandLine& line) {
  return CityFiles::DatabaseAt(line.Get("data", UserSystem::DataFolder() + "/zorvan/open-city"));
}

std::string AssetsOf(const CommandLine& line) { return line.Get("assets", InBundles()); }

// Returns whether the host wanted nothing else.
bool AnswerHost(const CommandLine& line) {
  // This comes first and returns, so --reports or --new-password beside --check are not answered.
  if (line.Has("check")) {
    // This city gets no database path; it is made only to load the tables.
    const City city({.OpenSeasons = SeasonsOf(line), .AssetBuilds = AssetsOf(line)});
    const std::vector<std::string> mistakes = MistakesInTables(city);
    for (const std::string& mistake : mistakes) Terminal::Tell(mistake);
    // Thrown after all the mistakes are told, so that the host sees the whole list and a script
    // sees exit code 1.
    if (!mistakes.empty()) throw std::runtime_error("Mend this, or the city leaves it out.");
    std::puts("The city can read all its tables.");
    return true;
  }
  if (!line.Has("reports") && !line.Has("new-password")) return false;
  const std::string data = DataFile(line);
  if (!std::filesystem::exists(data)) throw std::runtime_error("There is no " + data);
  Database db(data);
  const HostDesk desk(db);
  // Both can be asked in one run. fputs adds no line end, so the desk's texts must bring their
  // own.
  if (line.Has("reports")) std::fputs(desk.Reports().c_str(), stdout);
  if (line.Has("new-password")) std::fputs(desk.GivePassword(line.Get("new-password")).c_str(), stdout);
  return true;
}

void Serve(const CommandLine& line) {
  // Else each thread would keep the memory of its largest pictures for itself.
  mallopt(M_ARENA_MAX, 2);
  // And all of them that of large uploads.
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
  // Blocked before the server's threads start, so that only this one takes them.
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGINT);
  sigaddset(&signals, SIGTERM);
  // Threads inherit this mask from the one that starts them. A blocked signal stays pending, so
  // Ctrl+C during the start doesn't cut it short but ends the first wait below.
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);

  const std::string data = DataFile(line);
  // A bare file name has an empty parent path; made absolute, it has a folder that can be created.
  std::filesystem::create_directories(std::filesystem::absolute(data).parent_path());
  City city({.DatabasePath = data,
             .OpenSeasons = SeasonsOf(line),
             .AssetBuilds = AssetsOf(line)});
  // Mistakes in the content don't keep the city from opening; they are only noted, where --check
  // ends with an error.
  for (const std::string& mistake : city.Content().Mistakes) city.Log().Note("Left out: " + mistake);
  // Begun before the automatic checkpoints are put off below, so that the write-ahead log doesn't
  // grow without them. Being a jthread, it is asked to stop and joined when Serve returns.
  const std::jthread checkpoints = BeginCheckpoints(data, city.Log());
  // Else a few large uploads would make one of them do it, and everybody wait for the disk.
  city.Edit([](Database& db) { db.Script("PRAGMA wal_autocheckpoint = 250000"); });
  const CityServer server(city, ServerOptions(line));
  // The app plays them, if it was built here too.
  CityPerformers performers(
      city, server.Url(),
      std::filesystem::read_symlink("/proc/self/exe").replace_filename("zorvan").string(),
      server.AddressHere());
  // The server has to exist by now, as the apps that this may start connect to its URL.
  performers.Begin();
  // city/restart.sh waits for these words.
  std::printf("The city is open. Guests come with:\n  ./run.sh --city %s\n", server.Url().c_str());
  // A router translates the address, and the city can't know its own.
  if (line.Has("listen") && !line.Has("name")) {
    std::puts(
        "Behind a router? \"Hosting\" in city/README.md tells how friends come in from outside.");
  }
  // Output to a pipe or a file is buffered, and without this the script would go on waiting for
  // words already printed.
  std::fflush(stdout);
  const timespec pause{.tv_sec = 3};
  // A wait that runs out gives -1, so the chores are done about every three seconds. A signal
  // gives its number, which is positive, and leaving the loop lets the destructors close
  // everything.
  while (sigtimedwait(&signals, nullptr, &pause) < 0) {
    city.KeepRelay();
    // The host reads of it before somebody is refused.
    city.IsDiskNearlyFull();
    for (OperatorLog* log : {&city.Log(), &city.ReportLog()}) log->TellWhatCameAgain();
  }
}

}  // namespace
}  // namespace Zorvan

int main(int argc, char** argv) {
  const Zorvan::CommandLine line(
      argc, argv,
      {{"listen", "ADDRESS", "127.0.0.1 unless given; 0.0.0.0 opens the city on all addresses"},
       {"port", "N", "8080 unless given, for TCP and UDP"},
       {"name", "HOST", "the host name under which guests know the city"},
       {"certificate", "FILE", "with --key, for HTTPS; both as PEM, read again when they change"},
       {"key", "FILE", "the certificate's private key"},
       Zorvan::OpenSeasonsOption,
       {"data", "FOLDER", "where the city keeps its files; ~/.local/share/zorvan/open-city"},
       {"assets", "FOLDER", "the asset catalogue and its bundles; those of this build"},
       {"check", "", "only reads the tables, and tells what is wrong in them"},
       {"reports", "", "only shows who was reported lately; the city may be open"},
       {"new-password", "NAME", "only gives a new password to an ID, as its owner says the name"}});
  if (const auto code = line.Refusal()) return *code;
  try {
    if (!Zorvan::AnswerHost(line)) Zorvan::Serve(line);
  } catch (const std::exception& error) {
    Zorvan::Terminal::Tell(error.what());
    return 1;
  }
}
