/*
 * Checks light and shadow by reading single pixels of drawn pictures against expected colours. The
 * fixture turns the base camera to look straight down, so points on the floor are places on the
 * screen; one test turns it back to face a wall. Tests of lamps start from a mood without sun, sky
 * and ground light, so that what shows comes from the lamps. Reading a colour draws a fresh
 * picture, while Step lets time pass.
 */
#include "engine/core/Layers.h"
#include "engine/math/Math.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/BlobShadow.h"
#include "engine/render/Light.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/gl/Gpu.h"
#include "tests/engine/render/RenderTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class LightTest : public RenderTest {
 protected:
  // From above, on a floor at y = 0.
  LightTest() {
    Eye->Owner()->SetPositionAndRotation({0, 5, 0}, Quaternion::FromEuler({90, 0, 0}));
  }

  static Mood Dark() { return {.SunLight = {}, .SkyLight = {}, .GroundLight = {}}; }
};

TEST_F(LightTest, TheShadowMapIsDrawnOnlyWhenWhatStandsStillHasChanged) {
  Environment::CurrentMood().ToSun = {-1, 1, 0};
  Show(Mesh::Plane(), {}, 1, White, "Scenery");
  MeshRenderer* box = Show(Mesh::Cube(), {-2, 2, 0}, 1, White, "Scenery");
  // Taken before the shadows are switched on, as the measure of sunlit floor. The sun stands
  // towards (-1, 1, 0), so the box at (-2, 2, 0) later throws its shadow on the origin.
  const Color sunlit = Seen();
  box->Shadows = ShadowMode::On;
  Show(Mesh::Cube(), {3, 0.5f, 3}, 1, White, "Scenery")->Shadows = ShadowMode::On;
  Step();
  EXPECT_LT(Seen().R, sunlit.R - 0.08f);
  EXPECT_TRUE(Shows({0, 0, -3}, sunlit));

  const int maps = Gpu::ShadowMapsDrawn();
  for (int frame = 0; frame < 10; ++frame) {
    Eye->Owner()->SetPosition({frame * 0.1f, 5, 0});
    // Ends at z = -0.3 × 10 = -3, where the shadow has to fall once the box has come to rest.
    box->Owner()->SetPosition({-2, 2, -0.3f * (frame + 1)});
    Step();
    Seen();
  }
  EXPECT_EQ(Gpu::ShadowMapsDrawn(), maps + 1) << "once, without the box that moves";
  EXPECT_SOON(*this, Seen({0, 0, -3}).R < sunlit.R - 0.08f);
  EXPECT_TRUE(Shows({}, sunlit));

  int mapsBefore = 0;
  for (int tick = 0; tick < 8; ++tick) {
    box->Owner()->Rotate({0, 6, 0});
    Step(1);
    Seen();
    // Read after the fifth tick: the first ones may cost maps, but the sixth to the eighth must
    // draw none.
    if (tick == 4) mapsBefore = Gpu::ShadowMapsDrawn();
  }
  EXPECT_EQ(Gpu::ShadowMapsDrawn(), mapsBefore) << "a clock's hand ticks on";
}

TEST_F(LightTest, BakedLamplightShowsByTheHourAndFallsOnWhatStandsInIt) {
  MeshData floor = Mesh::Plane()->Data();
  for (const Vector3& place : floor.Positions) {
    floor.Baked.push_back(BakedLight::Of({place.X > 0 ? 0.5f : 0, 0, 0}, 1));
  }
  Show(Mesh::Create(floor), {}, 1, White, "Scenery");
  MeshRenderer* visitor = Show(Mesh::Cube(), {3, 0.5f, 0}, 1, White, "Scenery");
  Mood& mood = Environment::CurrentMood() = Dark();
  mood.Lamps = 1;
  EXPECT_TRUE(Shows({3, 0, 3}, {0.707f, 0, 0}));
  EXPECT_TRUE(Shows({3, 1, 0}, {0.707f, 0, 0}));
  visitor->Owner()->SetPosition({-3, 0.5f, 0});
  EXPECT_TRUE(Shows({-3, 1, 0}, Black));
  mood.Lamps = 0;
  EXPECT_TRUE(Shows({3, 0, 3}, Black));
}

TEST_F(LightTest, LiveLightsKeepToTheirRangeConeLayersAndNumber) {
  Environment::CurrentMood() = Dark();
  Show(Mesh::Plane(), {}, 1, White, "Scenery");
  Light* lamp = Place({0, 1, 0})->Add<Light>();
  lamp->Tint = Red;
  lamp->Range = 3;
  EXPECT_TRUE(Shows({}, {0.667f, 0, 0}));
  EXPECT_GT(Seen({1.2f, 0, 0}).R, 0.3f);
  // √(3.5² + 1²) = 3.64 from the lamp, past its range of 3. The point at 1.2 is 1.56 away and lit,
  // but lies 50° off the axis once the lamp is a spot.
  EXPECT_TRUE(Shows({3.5f, 0, 0}, Black));
  lamp->Type = LightType::Spot;
  lamp->Owner()->SetEulerAngles({90, 0, 0});
  EXPECT_TRUE(Shows({1.2f, 0, 0}, Black));

  Light* weak = Place({0, 1, 0})->Add<Light>();
  weak->Tint = Green;
  weak->Intensity = 0.25f;
  EXPECT_TRUE(Shows({}, {0.667f, 0.45f, 0}));
  RenderSettings::Current().LightsPerObject = 1;
  EXPECT_TRUE(Shows({}, {0.667f, 0, 0}));
  // Shuts the red lamp out from the floor, so the one place per object goes to the weaker green.
  lamp->CullingMask = Layers::MaskOf(9);
  EXPECT_TRUE(Shows({}, {0, 0.45f, 0}));
}

// The floor has two triangles, which know nothing of what lies between their corners.
TEST_F(LightTest, ALampThatStandsStillLightsAFloorAsOneThatHasJustCome) {
  Environment::CurrentMood() = Dark();
  Show(Mesh::Plane(), {}, 1, White, "Scenery");
  Light* lamp = Place({1, 0.4f, 0})->Add<Light>();
  lamp->Range = 3;
  for (int picture = 0; picture < 3; ++picture) EXPECT_EQ(ChangedBy([] {}), 0);
  lamp->Owner()->SetPosition({-2, 0.4f, 0});
  // √(3² + 0.4²) = 3.03 from the new place, just out of range, so light left behind would show.
  EXPECT_TRUE(Shows({1, 0, 0}, Black));
  EXPECT_GT(Seen({-2, 0, 0}).R, 0.8f);
  // Read twice, since Seen draws anew: both the first and the second picture after the move must
  // be lit.
  EXPECT_GT(Seen({-2, 0, 0}).R, 0.8f);
}

TEST_F(LightTest, TheLastEnvironmentRulesSkyFogAmbientLightAndNightMaps) {
  Eye->Owner()->SetPositionAndRotation({0, 0, -5}, {});
  const auto wall = Card({}, 2, White, "Scenery")->OwnMaterial();
  wall->SetTexture("_NightMap", std::make_shared<Texture>(1, 1, Green.To32()));
  Card({20, 0, 40}, 10, Red);
  Place({})->Add<Environment>(Mood::Day());
  const Color daySky = Seen({0, 4.5f, 0});
  EXPECT_GT(daySky.B, daySky.R + 0.2f);
  EXPECT_GT(Seen({20, 0, 40}).B, 0.1f) << "in the haze";

  SceneObject* night = Place({})->Add<Environment>(Mood::Night())->Owner();
  EXPECT_LT(Seen({0, 4.5f, 0}).B, 0.6f);
  Mood& mood = Environment::CurrentMood();
  mood.AmbientMode = AmbientMode::Flat;
  mood.AmbientColor = White;
  mood.AmbientIntensity = 0.25f;
  // Of the white ambient light the night map returns the green, and 0.5 is the square root of the
  // intensity 0.25. The baked 0.5 shows as 0.707 in the same way.
  EXPECT_TRUE(Shows({}, {0, 0.5f, 0}));
  Destroy(night);
  EXPECT_TRUE(Shows({0, 4.5f, 0}, daySky));
}

TEST_F(LightTest, ABlobShadowDarkensTheFloorButNotWhoStandsOnIt) {
  Show(Mesh::Plane(), {}, 1, White);
  Show(Mesh::Cube(), {0, 0.3f, 0}, 0.5f, Red);
  Place({})->Add<BlobShadow>()->Radius = 2;
  EXPECT_LT(Seen({0.7f, 0, 0}).G, 0.75f);
  EXPECT_TRUE(Shows({0, 0.5f, 0}, Red));
  EXPECT_TRUE(Shows({3, 0, 0}, White));
}

TEST_F(LightTest, ABlobShadowLiesOnTheGroundAsItSlopes) {
  SceneObject* hill = Show(Mesh::Plane(), {}, 1, White)->Owner();
  hill->Add<BoxCollider>()->Size = {10, 0.001f, 10};
  hill->SetRotation(Quaternion::FromEuler({0, 0, 20}));
  Place({})->Add<BlobShadow>()->Radius = 2;
  // One point downhill and one uphill: at x = 0.8 the slope stands 0.8 × tan 20° = 0.29 high.
  for (const float x : {-0.8f, 0.8f})
    EXPECT_LT(Seen({x, x * std::tan(20 * Math::ToRadians), 0}).G, 0.75f) << x;
}

}  // namespace
}  // namespace Zorvan
