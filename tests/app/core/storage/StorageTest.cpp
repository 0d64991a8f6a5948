#include "app/core/storage/Storage.h"

#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "app/core/PrefsX.h"
#include "app/core/storage/SecureFileUtil.h"
#include "engine/device/Device.h"
#include "engine/store/FileStore.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class StorageTest : public AppTest {};

TEST_F(StorageTest, EnciphersByTheRepeatedPhrase) {
  EXPECT_EQ(EncryptUtil::QuickProcess(std::string(5, '\0'), "ab"), "ababa");
  for (const std::string text : {"", "[1,2]", "長い文章でも、短い言葉でも同じ"}) {
    SecureFileUtil::WriteAllText(text, "Data/x", "phrase");
    const std::string stored = *Platform::Current().Data().Read("Data/x");
    EXPECT_EQ(stored.size(), text.size());
    if (!text.empty()) EXPECT_NE(stored, text);
    EXPECT_EQ(SecureFileUtil::ReadAllText("Data/x", "phrase"), text);
  }
  EXPECT_EQ(SecureFileUtil::ReadAllText("missing", "phrase"), "");
  EXPECT_EQ(SecureFileUtil::ReadAllText("Data", "phrase"), "") << "a folder";
  EXPECT_THROW(SecureFileUtil::WriteAllText("x", "Data/x", ""), std::invalid_argument);
}

TEST_F(StorageTest, TellsTheFreeSpaceWhereTheDeviceDoes) {
  Platform::Current().Cache().SetFreeMegabytes(51);
  EXPECT_EQ(Storage::GetFreeDiscSpaceMB(), 51);
  Platform::Current().Device().Info.Platform = PlatformKind::IPhone;
  EXPECT_THROW(Storage::GetFreeDiscSpaceMB(), std::runtime_error);
}

TEST(PhoneFolderTest, OtherUsersOfTheMachineSeeNothingOfIt) {
  const TemporaryFolder folder;
  std::filesystem::permissions(folder.Path(), std::filesystem::perms(0755));
  App app;
  const App::Scope scope(app);
  Platform::Install(app, {.Folder = folder.Path()});
  EXPECT_EQ(std::filesystem::status(folder.Path()).permissions(), std::filesystem::perms(0700));
}

// Writes ever newer versions, each to a file and to two preferences, until the process is killed.
[[noreturn]] void WriteForever(const std::string& folder, int progress) {
  App app;
  const App::Scope scope(app);
  Platform::Install(app, {.Folder = folder});
  for (int version = 1;; ++version) {
    SecureFileUtil::WriteAllText(std::string(100'000, 'a' + version % 26), "Data/x", "p");
    PrefsX::SetInt("a", version);
    PrefsX::SetIntAndSave("b", version);
    if (write(progress, "", 1) != 1) _exit(1);
  }
}

TEST(CrashTest, FilesAndPreferencesAreWholeAtAnyMoment) {
  const TemporaryFolder folder;
  for (int round = 0; round < 15; ++round) {
    int progress[2];
    ASSERT_EQ(pipe(progress), 0);
    const pid_t child = fork();
    if (child == 0) WriteForever(folder.Path(), progress[1]);
    close(progress[1]);
    char byte;
    for (int i = 0; i <= round % 4; ++i) ASSERT_EQ(read(progress[0], &byte, 1), 1);
    usleep(round * 150);  // into the next versions, a little further each time
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(progress[0]);

    App app;
    const App::Scope scope(app);
    Platform::Install(app, {.Folder = folder.Path()});
    const std::string text = SecureFileUtil::ReadAllText("Data/x", "p");
    EXPECT_EQ(text, std::string(100'000, text.empty() ? '?' : text[0]));
    const int lastVersion = PrefsX::GetInt("a");
    EXPECT_GE(lastVersion, 1 + round % 4);
    EXPECT_EQ(PrefsX::GetInt("b"), lastVersion);
  }
}

}  // namespace
}  // namespace Zorvan
