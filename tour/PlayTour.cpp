#include "tour/PlayTour.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <map>
#include <ranges>
#include <regex>
#include <system_error>
#include <thread>
#include <vector>

#include "app/core/MainSystem.h"
#include "app/social/notifications/banner/InAppNotificationManager.h"
#include "app/ui/dialogs/DialogBase.h"
#include "engine/drive/KeyboardHand.h"
#include "engine/ui/WayOut.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// What a chapter with several apps needs under the sanitizers.
constexpr long MemoryOfAChapter = 2L << 30;

std::vector<int> ChaptersWith(std::string_view words) {
  std::vector<int> found;
  for (int chapter = 0; chapter < std::ssize(Chapters); ++chapter) {
    if (std::string_view(Chapters[chapter].Title).find(words) != std::string_view::npos) {
      found.push_back(chapter);
    }
  }
  return found;
}

std::size_t ChaptersAtOnce() {
  const long memory = sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE);
  return std::max(1L,
                  std::min<long>(std::thread::hardware_concurrency(), memory / MemoryOfAChapter));
}

// The user names the folder, and may keep other things in it.
void RemoveFormerTour(const std::string& folder) {
  const std::regex ofTour(R"(\d\d-\d{2,3}-.*\.png|phone-\d+|photos-of-the-tour)");
  std::filesystem::create_directories(folder);
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (std::regex_match(entry.path().filename().string(), ofTour)) {
      std::filesystem::remove_all(entry.path());
    }
  }
}

bool Play(const std::string& folder, int chapter) {
  return Tour(folder, chapter + 1).Play(Chapters[chapter]);
}

// What a chapter says is kept until it ends, so that the chapters don't talk at once. Its steps matter
// only to somebody who wants to know why it could not go on.
class SideBySide {
 public:
  void Start(const std::string& folder, int chapter) {
    if (_running.size() >= ChaptersAtOnce()) AwaitOne();
    std::fflush(nullptr);
    std::FILE* steps = std::tmpfile();
    std::FILE* troubles = std::tmpfile();
    const pid_t process = steps && troubles ? fork() : -1;
    if (process < 0) throw std::system_error(errno, std::generic_category(), "No chapter starts");
    if (process == 0) {
      dup2(fileno(steps), STDOUT_FILENO);
      dup2(fileno(troubles), STDERR_FILENO);
      std::exit(Play(folder, chapter) ? 0 : 1);
    }
    _running[process] = {chapter, steps, troubles};
  }

  bool AwaitAll() {
    while (!_running.empty()) AwaitOne();
    for (const int chapter : _failed) std::printf("FAILED: %s\n", Chapters[chapter].Title);
    return _failed.empty();
  }

 private:
  struct Running {
    int Chapter;
    std::FILE *Steps, *Troubles;
  };

  static void Repeat(std::FILE* said) {
    std::rewind(said);
    for (int letter; (letter = std::getc(said)) != EOF;) std::putchar(letter);
  }

  void AwaitOne() {
    int status = 0;
    const auto ended = _running.extract(wait(&status));
    if (!ended) return;
    const auto [chapter, steps, troubles] = ended.mapped();
    if (status == 0) {
      std::printf("%s\n", Chapters[chapter].Title);
    } else {
      Repeat(steps);
      _failed.push_back(chapter);
    }
    Repeat(troubles);
    std::fflush(stdout);
    std::fclose(steps);
    std::fclose(troubles);
  }

  std::map<pid_t, Running> _running;
  std::vector<int> _failed;
};

// A banner is no screen to leave, some moments take no key, and a dialog may mean another button.
bool CanEscapeBy(const SceneObject& control) {
  const auto* dialog = control.GetInParents<DialogBase>();
  const auto* wayOut = dialog ? dialog->GetInChildren<WayOut>() : nullptr;
  if (wayOut && wayOut->Owner() != &control) return false;
  return !control.GetInParents<Notification::InAppNotificationManager>() &&
         !(MainSystem::IsInstance() && MainSystem::Instance()->StopBackKeyEvent);
}

}  // namespace

bool PlayTour(const std::string& folder, std::string_view words, bool byKeyboard) {
  if (byKeyboard) KeyboardHand::Use(CanEscapeBy);
  const std::vector<int> chapters = ChaptersWith(words);
  if (chapters.empty()) throw std::runtime_error("No chapter of the tour has such a title");
  RemoveFormerTour(folder);
  // What is open at a chapter's hour must not depend on where this machine stands.
  setenv("TZ", "UTC", 1);
  tzset();
  // A single one stays where a debugger sees it.
  if (chapters.size() == 1) return Play(folder, chapters.front());
  SideBySide playing;
  // The longest stand late in the list. Begun early, none of them is waited for alone at the end.
  for (const int chapter : chapters | std::views::reverse) playing.Start(folder, chapter);
  return playing.AwaitAll();
}

}  // namespace Zorvan
