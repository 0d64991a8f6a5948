/*
 * Writes preferences and opens the same path anew, since only a second store shows what reached
 * the disk. Values get there by Save and when a store goes out of scope; a process that ends
 * without either loses what it set since the last Save.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "engine/store/PreferenceStore.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

TEST(PreferenceStoreTest, KeepsEveryKindAcrossRuns) {
  TemporaryFolder folder;
  const std::string path = folder / "data/preferences";
  // Six bytes for the two characters, then a zero, a line break and a quote; the length keeps the
  // zero from ending it.
  const std::string text("日本\0\n'", 9);
  {
    PreferenceStore store(path);
    store.SetInt("int", -2'000'000'000);
    store.SetFloat("float", 0.1f);
    store.SetFloat("nan", std::nanf(""));
    store.SetString("text", text);
    store.SetString("empty", "");
    store.SetInt("gone", 1);
    store.Save();
    // Comes after Save, so it lasts only because the end of the scope saves too.
    store.DeleteKey("gone");
  }
  PreferenceStore store(path);
  EXPECT_EQ(store.GetInt("int"), -2'000'000'000);
  EXPECT_EQ(store.GetFloat("float"), 0.1f);
  EXPECT_TRUE(std::isnan(store.GetFloat("nan")));
  EXPECT_EQ(store.GetString("text"), text);
  EXPECT_EQ(store.GetString("empty", "default"), "");
  EXPECT_FALSE(store.HasKey("gone"));
  EXPECT_EQ(store.GetInt("gone", 5), 5);
  EXPECT_EQ(store.GetInt("Int", 5), 5) << "keys are case-sensitive";

  store.DeleteAll();
  store.SetInt("new", 1);
  store.Save();
  // Opened while the other store is still alive, so it sees just what Save wrote.
  PreferenceStore again(path);
  EXPECT_FALSE(again.HasKey("int"));
  EXPECT_EQ(again.GetInt("new"), 1);
}

TEST(PreferenceStoreTest, LosesOnlyWhatWasNotSavedInACrash) {
  TemporaryFolder folder;
  const std::string path = folder / "preferences";
  const pid_t child = fork();
  if (child == 0) {
    auto* store = new PreferenceStore(path);
    store->SetInt("a", 1);
    store->SetInt("b", 1);
    store->Save();
    store->SetInt("a", 2);
    // Leaves without running destructors or the rest of the tests in the child, so the 2 is never
    // saved.
    _exit(0);
  }
  waitpid(child, nullptr, 0);
  PreferenceStore store(path);
  EXPECT_EQ(store.GetInt("a"), 1);
  EXPECT_EQ(store.GetInt("b"), 1);
}

TEST(PreferenceStoreTest, StartsAnewOverADamagedFile) {
  TemporaryFolder folder;
  const std::string path = folder / "preferences";
  std::ofstream(path) << std::string(5000, 'x');
  {
    PreferenceStore store(path);
    store.SetInt("a", 1);
  }
  EXPECT_EQ(PreferenceStore(path).GetInt("a"), 1);
  EXPECT_TRUE(std::filesystem::exists(path + ".damaged"));
}

}  // namespace
}  // namespace Zorvan
