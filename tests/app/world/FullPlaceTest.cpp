/*
 * Fills a place until the engine refuses to make more, and checks that its visitor can still get
 * home. The two fillers each loop until the refusal is thrown; the test then also asks for the
 * largest possible share of the loaded bytes, and only after that opens the menu to leave.
 */
#include <limits>

#include "engine/assets/LoadedBytes.h"
#include "engine/core/SceneManager.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"
#include "tests/support/PlaceTest.h"
#include "tour/AtHome.h"

namespace Zorvan {
namespace {

// Whoever runs a place can let it make things without end.
class FullPlaceTest : public PlaceTest {
 protected:
  struct Speck : Component {};

  // As many as there is room for.
  static SceneObject* FillWithThings() {
    ComponentKinds::Add<Speck>("Speck");
    std::string lines;
    for (int i = 0; i < 100000; ++i) lines += "Speck\n";
    AssetLoader::Current().AddFile("Load.thing", lines);
    SceneObject* pile = SceneObject::Create("pile");
    const auto load = AssetLoader::Current().Load<Thing>("Load");
    // Only a throw leaves this loop, so without a limit the test would hang rather than fail.
    const auto fill = [&] {
      while (true) load->InstantiateInactive(pile);
    };
    EXPECT_THROW(fill(), TemplateError);
    return pile;
  }
  static void FillWithObjects() {
    SceneObject* heap = SceneObject::Create("heap");
    const auto fill = [heap] {
      while (true) SceneObject::Create("grain", heap);
    };
    EXPECT_THROW(fill(), SceneError);
    // Copying has to meet the same limit as creating.
    EXPECT_THROW(Clone(*heap->Children()[0]), SceneError);
  }
};

TEST_F(FullPlaceTest, TheWayOutStaysOpen) {
  Visitor& mio = Arrive();
  // The pile goes before the second filling starts.
  mio.In([] { Destroy(FillWithThings()); });
  mio.Frames(1);
  mio.In([] { FillWithObjects(); });
  Share files = mio.In([] { return Share(*LoadedBytes); });
  files.Take(std::numeric_limits<std::size_t>::max());
  OpenMenu(mio, "SideMenuMyRoomButton");
  mio.WaitForArrival();
  // The menu had to do without a picture.
  mio.Failures.clear();
  EXPECT_EQ(mio.SceneName(), "MyRoom");
  SettleAtHome(mio);
}

}  // namespace
}  // namespace Zorvan
