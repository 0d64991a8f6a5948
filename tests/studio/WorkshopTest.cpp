/*
 * Runs a small plan of three works in a temporary folder and checks which of them RunWorkshop
 * begins and which files it leaves. The tests change sources, orders or settings of Plan between
 * calls of Run, which returns the names of the works begun. Plan, the files and Log last for the
 * whole test, so what a later run begins depends on the runs before it.
 */
#include <gmock/gmock.h>

#include <mutex>
#include <set>
#include <sstream>

#include "engine/store/AtomicFile.h"
#include "engine/store/ReadFile.h"
#include "studio/frame/Workshop.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan::Studio {
namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string>;
using testing::HasSubstr;

// A chair made with a kit, a picture of the chair, and a bell that has nothing to do with either.
class WorkshopTest : public testing::Test {
 protected:
  WorkshopTest() {
    fs::create_directories(Plan.Sources / "kit");
    Edit("kit/Kit.h", "");
    Edit("kit/KitShapes.cpp", "");
    Edit("Chair.cpp", "#include \"kit/Kit.h\"\n");
    Edit("Picture.cpp", "");
    Edit("Bell.cpp", "");
    // The picture stands before the chair that it follows, so the place in this list does not
    // settle what is made first: "of oak" can only come out once the chair is written.
    Plan.Orders = {
        {"a picture",
         [](Work& work) { work.Write("Room/chair.png", "of " + work.Read("Room/chair.glb")); },
         {"chair"},
         "Picture.cpp"},
        {"chair", [](Work& work) { work.Write("Room/chair.glb", "oak"); }, {}, "Chair.cpp"},
        {"bell", [](Work& work) { work.Write("Sounds/bell.ogg", "ding"); }, {}, "Bell.cpp"}};
  }

  void Edit(const std::string& source, const std::string& text) {
    WriteFileAtomically(Plan.Sources / source, text);
  }
  std::string Art(const std::string& path) { return ReadFile(Plan.Folder / path).value_or("none"); }

  // The works that were begun.
  Names Run(bool succeeds = true) {
    std::mutex mutex;
    Names begun;
    // The wrappers go into a copy, because they refer to locals of this call and would pile up in
    // Plan with each run.
    WorkshopPlan watched = Plan;
    for (WorkOrder& order : watched.Orders) {
      // The original function is captured by value; calling order.Make in here would call the
      // wrapper itself.
      order.Make = [&, make = order.Make](Work& work) {
        // Held while the work is made too, so the works of one run never overlap, whatever threads
        // call them.
        const std::scoped_lock lock(mutex);
        begun.insert(work.Name());
        make(work);
      };
    }
    EXPECT_EQ(RunWorkshop(watched, Log), succeeds) << Log.str();
    return begun;
  }

  // Stands before Plan, whose initialisers need its path.
  const TemporaryFolder Folder;
  WorkshopPlan Plan{.Sources = Folder.Path() + "/sources", .Folder = Folder.Path() + "/art"};
  std::ostringstream Log;
};

TEST_F(WorkshopTest, MakesOnlyWhatChangedAndWhatComesAfterIt) {
  EXPECT_EQ(Run(), (Names{"a picture", "chair", "bell"}));
  EXPECT_EQ(Art("Room/chair.png"), "of oak");
  EXPECT_EQ(Run(), Names());

  // Chair.cpp includes only kit/Kit.h, yet a change to the source beside that header makes the
  // chair due, and the picture after it.
  Edit("kit/KitShapes.cpp", "// rounder");
  EXPECT_EQ(Run(), (Names{"a picture", "chair"}));
  Edit("Picture.cpp", "// nearer");
  EXPECT_EQ(Run(), Names{"a picture"});
  fs::remove(Plan.Folder / "Sounds/bell.ogg");
  EXPECT_EQ(Run(), Names{"bell"});
}

TEST_F(WorkshopTest, RemovesWhatNobodyMakesAnyMoreButNotForAFilter) {
  Run();
  Plan.Orders.pop_back();
  Plan.Orders[0].Make = [](Work& work) { work.Write("Room/chair.jpg", "new"); };
  Edit("Picture.cpp", "// another format");

  Plan.Filter = "picture";
  Run();
  // The filtered run clears away the picture's own former file, but leaves the bell's, though no
  // order makes it now.
  EXPECT_EQ(Art("Room/chair.png"), "none");
  EXPECT_EQ(Art("Sounds/bell.ogg"), "ding");
  Plan.Filter = "";
  Run();
  EXPECT_FALSE(fs::exists(Plan.Folder / "Sounds"));
  EXPECT_EQ(Art("Room/chair.glb"), "oak");
}

TEST_F(WorkshopTest, AFreshCheckoutTakesWhatWasMadeBeforeFromTheSameCode) {
  Plan.Cache = Folder.Path() + "/cache";
  Run();
  // Nothing is in the new folder yet, but the sources and the cache are the same, so the files
  // arrive without any work being begun.
  Plan.Folder = Folder.Path() + "/art of another checkout";
  EXPECT_EQ(Run(), Names());
  EXPECT_EQ(Art("Room/chair.png"), "of oak");

  Edit("Bell.cpp", "// louder");
  EXPECT_EQ(Run(), Names{"bell"});
  // What the disk has spoilt is made anew.
  for (const auto& entry : fs::recursive_directory_iterator(Plan.Cache)) {
    // One byte less in each cached file is enough for none of them to be used.
    if (entry.is_regular_file()) fs::resize_file(entry.path(), entry.file_size() - 1);
  }
  Plan.Folder = Folder.Path() + "/art of a third one";
  EXPECT_EQ(Run(), (Names{"a picture", "chair", "bell"}));
}

TEST_F(WorkshopTest, AFailingWorkIsNamedKeepsItsOldFilesAndStopsOnlyItsFollowers) {
  Run();
  Plan.Orders[1].Make = [](Work& work) {
    work.Write("Room/chair.glb", "half");
    throw std::runtime_error("no legs");
  };
  Edit("Chair.cpp", "// taller");
  Edit("Bell.cpp", "// louder");
  EXPECT_EQ(Run(false), (Names{"chair", "bell"}));
  EXPECT_THAT(Log.str(), HasSubstr("FAILED chair: no legs"));
  // The work wrote "half" before it threw, and none of that reached the art folder.
  EXPECT_EQ(Art("Room/chair.glb"), "oak");
  // The failed chair is due again, while the bell, finished in the same run, is not.
  EXPECT_EQ(Run(false), Names{"chair"});
}

TEST_F(WorkshopTest, TwoWorksCannotMakeOneFile) {
  Plan.Orders[2].Make = Plan.Orders[1].Make;
  Run(false);
  EXPECT_THAT(Log.str(), HasSubstr("Room/chair.glb is made by"));
}

TEST_F(WorkshopTest, AProgramOlderThanItsSourcesVouchesForNothing) {
  Plan.BuiltAt = fs::file_time_type::min();
  Run();
  // The first run made everything with a program older than its sources, so it does not count, and
  // all three works begin again.
  Plan.BuiltAt = fs::file_time_type::max();
  EXPECT_EQ(Run().size(), 3u);
}

// Such as a song: the program reads it anew each time.
TEST_F(WorkshopTest, ATextThatChangedSinceTheProgramWasBuiltIsMadeOnce) {
  Edit("song.txt", "la");
  Plan.Orders = {
      {"song", [](Work& work) { work.Write("Songs/1.ogg", "la"); }, {}, "song.txt"}};
  Plan.BuiltAt = fs::file_time_type::min();
  EXPECT_EQ(Run(), Names{"song"});
  // BuiltAt is as early as in the test above, but the source is a .txt, and here the first run
  // does count.
  EXPECT_EQ(Run(), Names{});
}

}  // namespace
}  // namespace Zorvan::Studio
