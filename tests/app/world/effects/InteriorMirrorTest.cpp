/*
 * Loads the wall mirror's own asset and checks that its camera stands at the eye's reflection and
 * that the glass shows a reflected cube in the right place.
 */
#include <fstream>
#include <sstream>

#include "engine/platform/InProject.h"
#include "tests/app/world/effects/EffectsTest.h"

namespace Zorvan {
namespace {

TEST_F(EffectsTest, TheWallMirrorShowsThingsWhereTheirReflectionsAre) {
  std::ostringstream text;
  text << std::ifstream(InProject("/assets/remote/Basics/effect/wall_mirror.thing")).rdbuf();
  const Camera* behind = Make<Camera>(text.str(), {0, 0, -2});
  behind->Owner()->Root()->SetEulerAngles({0, 180, 0});
  Eye->FieldOfView = 40;
  Eye->Owner()->SetPosition({0.2f, 0, -5});
  Show(Mesh::Cube(), {0.6f, 1.2f, -7}, 0.5f, Red);
  Show(Mesh::Cube(), {0, 0, -1}, 0.4f, Green);
  Frames(2);

  // The glass is at z = -2, so the eye at -5 is reflected to 2 * -2 + 5 = 1. The camera is then 3
  // from the glass and clips just short of it, at 2.99, which cuts away the green cube.
  EXPECT_LT(Vector3::Distance(behind->Owner()->Position(), {0.2f, 0, 1}), 1e-4f);
  EXPECT_NEAR(behind->NearClip, 2.99f, 1e-4f);
  EXPECT_TRUE(AreAlike(Seen({0.6f, 1.2f, 3}), Red, 0.1f));
  for (const Vector3 elsewhere : {Vector3{-0.6f, 1.2f, 3}, {0.6f, -1.2f, 3}}) {
    EXPECT_GT(Seen(elsewhere).B, 0.8f) << "the camera's pale background";
  }
  EXPECT_EQ(CountOf(Green, 0.2f), 0) << "what lies behind the glass";
}

}  // namespace
}  // namespace Zorvan
