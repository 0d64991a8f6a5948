/*
 * Works a FileStore in a temporary folder and checks that what is written comes back whole, that
 * listing and deleting reach just what they should, and that a missing file is an empty answer and
 * not an error. Paths that lead out of the folder throw instead.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/store/AtomicFile.h"
#include "engine/store/FileStore.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class FileStoreTest : public testing::Test {
 protected:
  // Comes before Files, whose folder is named from it: members are made in this order.
  TemporaryFolder Temporary;
  FileStore Files{Temporary / "files/"};
};

TEST_F(FileStoreTest, WritesReadsAndDeletes) {
  const std::string bytes("a\0b\n", 4);
  // Longer than what follows, so a tail left behind by the overwrite would show.
  Files.Write("Data/deep/x", "a longer first version");
  Files.Write("Data/deep/x", bytes);
  EXPECT_EQ(Files.Read("Data/deep/x"), bytes);
  EXPECT_EQ(Files.Read(Files.FullPath("Data/deep/x")), bytes);
  EXPECT_EQ(Files.Size("Data/deep/x"), 4);
  EXPECT_EQ(Files.Read("missing"), std::nullopt);
  EXPECT_EQ(Files.Read("Data"), std::nullopt);

  Files.Delete("missing");
  Files.Delete("Data");
  EXPECT_FALSE(Files.Exists("Data/deep/x"));

  Files.Write("cache/x", "");
  Files.Write("a/b", "");
  Files.Write("c", "");
  // The list names what to keep, not what to delete.
  Files.DeleteAll(std::vector<std::string>{"cache"});
  EXPECT_TRUE(Files.Exists("cache/x"));
  EXPECT_FALSE(Files.Exists("a") || Files.Exists("c"));
}

TEST_F(FileStoreTest, WhatAKillHasLeftUnfinishedIsRemoved) {
  Files.Write("deep/x", "whole");
  std::ofstream(Files.FullPath("deep/x.17-1.tmp")) << "ha";
  std::ofstream(Files.FullPath("y.17-2.tmp")) << "ha";
  RemoveUnfinishedFiles(Files.Folder());
  EXPECT_EQ(Files.Read("deep/x"), "whole");
  EXPECT_EQ(Files.List("deep").size() + Files.List("").size(), 1u);
  EXPECT_NO_THROW(RemoveUnfinishedFiles(Files.FullPath("missing")));
}

TEST_F(FileStoreTest, KeepsPathsInItsFolder) {
  Files.Write("x", "");
  // The last one begins with the same letters as the store's own folder, files, so comparing those
  // alone would let it pass.
  for (const char* path : {"../x", "a/../../x", "/etc/hostname", "..", "../files2/x"}) {
    EXPECT_THROW(Files.Read(path), std::invalid_argument) << path;
    EXPECT_THROW(Files.Write(path, ""), std::invalid_argument) << path;
  }
  // These all mean the store's folder itself, which mustn't be deleted.
  for (const char* path : {"", ".", "a/.."}) {
    EXPECT_THROW(Files.Delete(path), std::invalid_argument) << path;
  }
  EXPECT_TRUE(Files.Exists("a/../x"));
  EXPECT_TRUE(Files.Exists("..a/../x"));
}

TEST_F(FileStoreTest, ListsTheFilesOfOneFolderInOrdinalOrder) {
  for (const char* path : {"p/b.png", "p/a.PNG", "p/B.png", "p/c.txt", "p/sub/d.png"}) {
    Files.Write(path, "");
  }
  // The ending matches in either case, but the order goes by bytes: B is 66, a is 97, b is 98.
  EXPECT_EQ(Files.List("p", ".png"), (std::vector<std::string>{"p/B.png", "p/a.PNG", "p/b.png"}));
  EXPECT_EQ(Files.List("p").size(), 4u);
  EXPECT_TRUE(Files.List("missing").empty());
}

TEST_F(FileStoreTest, TellsTheFreeSpace) {
  EXPECT_GT(Files.FreeMegabytes(), 0);
  Files.SetFreeMegabytes(50);
  EXPECT_EQ(Files.FreeMegabytes(), 50);
}

}  // namespace
}  // namespace Zorvan
