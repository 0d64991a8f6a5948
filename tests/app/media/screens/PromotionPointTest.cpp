/*
 * Puts a promotion screen before a walker and checks that it shows what its schedule holds at that
 * hour: a fitted picture, a floating object, or a film that runs while its front is seen. The
 * constructor ties the points 71 to 74 to their promotions, and Put builds the screen for one of
 * them. The tests then move the outing's clock past Tea or Night, or turn the walker, and wait for
 * the screen to follow.
 */
#include "app/audio/SoundManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/media/screens/OOHPlayer.h"
#include "app/media/screens/OOHVideoPlayer.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"
#include "engine/video/VideoPlayer.h"
#include "tests/engine/video/TestFilm.h"
#include "tests/support/InWorld.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

const DateTime Past(2020, 1, 1), Future(2099, 1, 1);
// The outing begins at noon.
const DateTime Tea(2026, 4, 1, 15, 0, 0, 0, DateTime::Kind::Local);
const DateTime Night(2026, 4, 1, 20, 0, 0, 0, DateTime::Kind::Local);

class PromotionPointTest : public PlaceTest {
 protected:
  PromotionPointTest()
      : PlaceTest([](AllMasterdata& master) {
          using enum EnumAreaPromoScheduleType;
          // At noon both promotions of point 71 are in their term and the LIMITED one is shown. It
          // ends at Tea, and the CONSTANT one goes on until Night. Point 74 changes over at Tea
          // too, but from a film to the same film.
          master.MasterAreaPromos = {{1, TestPlace, 71, 1, 1, CONSTANT, Past, Night},
                                     {2, TestPlace, 71, 1, 2, LIMITED, Past, Tea},
                                     {3, TestPlace, 72, 2, 1, CONSTANT, Past, Future},
                                     {4, TestPlace, 73, 3, 1, std::nullopt, Past, Tea},
                                     {5, TestPlace, 74, 2, 1, LIMITED, Past, Tea},
                                     {6, TestPlace, 74, 2, 1, CONSTANT, Past, Future}};
          // Of the same sides, fitted to the screen's width and to its height.
          master.MasterAreaPromoBillboards = {{1, "ads/tea", 1, 1, 2}, {2, "ads/ice", 1, 1, 1}};
          master.MasterAreaPromoFloatObjects = {{1, "ads/whale"}};
          master.MasterAreaPromoVideos = {{1, "ads/film", 2, 1, 2, 2, 0.5f, 20}};
        }) {
    Mio = &Arrive();
    AssetLoader& files = AssetLoader::Current();
    for (const char* name : {"ads/tea", "ads/ice", "Materials/Mat_White"}) {
      files.AddFile(std::string(name) + ".data", "material shader=Unlit _Glow=0.5");
    }
    files.AddFile("ads/whale.thing", "object whale\n");
    files.AddFile("ads/film.webm", TestFilm::Make(100, true));
  }

  // A screen of 4 by 2 that faces whoever comes from the south.
  void Put(int point, Vector3 place) {
    // A plane of 10 units a side, scaled by 0.4 and 0.2, gives the 4 by 2.
    Point = Thing::FromFile("OOHPlayer id=" + std::to_string(point) +
                                "\nobject screen scale=0.4,1,0.2 turn=-90,0,0\n"
                                "  MeshRenderer shape=plane\n  AudioEmitter\n  VideoPlayer\n",
                            "Point.thing")
                ->Instantiate(place, {});
    Screen = Point->GetInChildren<MeshRenderer>();
  }

  // Set by the constructor, whereas Point and Screen stay empty until Put is called.
  Visitor* Mio;
  Ref<SceneObject> Point;
  Ref<MeshRenderer> Screen;
};

TEST_F(PromotionPointTest, EachPromotionGivesWayToTheNextAndTheLastToNothing) {
  Put(71, {0, 2, 6});
  EXPECT_SOON(*Mio, Screen->SharedMaterial() && Screen->SharedMaterial()->Shader() == "Unlit");
  // A picture with equal sides, fitted to the width of 0.4, raises the other side from 0.2 to 0.4.
  EXPECT_EQ(Screen->Owner()->LocalScale(), Vector3(0.4f, 1, 0.4f));

  Out.SetTime(Tea.AddSeconds(1));
  // Fitted to the scene's own.
  EXPECT_SOON(*Mio, Screen->Owner()->LocalScale() == Vector3(0.2f, 1, 0.2f));
  EXPECT_TRUE(Screen->IsActive());

  Out.SetTime(Night.AddSeconds(1));
  EXPECT_SOON(*Mio, !Point->IsActive());
}

TEST_F(PromotionPointTest, WhatFloatsGoesWithItsTerm) {
  Put(73, {0, 2, 6});
  EXPECT_SOON(*Mio, InWorld(*Mio, "whale"));
  // The point is active for the whale, but its flat screen has nothing to show.
  EXPECT_FALSE(Screen->IsActive());
  Out.SetTime(Tea.AddSeconds(1));
  EXPECT_SOON(*Mio, !InWorld(*Mio, "whale") && !Point->IsActive());
}

TEST_F(PromotionPointTest, AFilmPlaysWhileItsFrontIsSeenAndGoesOnWhereItWasLeft) {
  Put(72, {0, 2, 6});
  auto* film = Screen->Get<VideoPlayer>();
  Mio->Until([&] { return film->IsPlaying(); }, "the film before the walker");
  Mio->StandAt({0, 0, 0}, 180);
  Mio->Until([&] { return !film->IsPlaying(); }, "the end of the film behind the walker");
  // Beyond the screen at Z 6 and turned back towards it, the walker has it in view, but from
  // behind.
  Mio->StandAt({0, 0, 12}, 180);
  Mio->Step(1);
  EXPECT_FALSE(film->IsPlaying()) << "seen from its back";

  Mio->StandAt({0, 0, -4}, 0);
  // Past the first second, so that going on can later be told from beginning anew.
  Mio->Until([&] { return film->IsPlaying() && film->Time() > 1; }, "the film");
  EXPECT_GT(Screen->Get<AudioEmitter>()->Source().Level(), 0);
  const Vector3 fitted = Screen->Owner()->LocalScale();

  Mio->StandAt({0, 0, -4}, 180);
  Mio->Until([&] { return !film->IsPlaying(); }, "the end of the fade");
  EXPECT_EQ(Screen->Get<AudioEmitter>()->Source().Level(), 0);
  Mio->StandAt({0, 0, -4}, 0);
  Mio->Until([&] { return film->IsPlaying(); }, "the film again");
  Mio->Step(0.1);
  // Only 0.1 seconds have passed since the film was seen playing again; one begun anew would stand
  // near 0.
  EXPECT_GT(film->Time(), 1);
  Mio->Step(1.2);
  EXPECT_GT(Screen->Get<AudioEmitter>()->Source().Level(), 0);
  EXPECT_EQ(Screen->Owner()->LocalScale(), fitted);

  // It was seen again while ambience was off.
  SoundSettings& ambience =
      Mio->In([]() -> auto& { return SoundManager::Current().AmbientSettings; });
  Mio->StandAt({0, 0, -4}, 180);
  Mio->Until([&] { return !film->IsPlaying(); }, "the end of the fade");
  ambience.IsOn.Set(false);
  Mio->StandAt({0, 0, -4}, 0);
  Mio->Until([&] { return film->IsPlaying(); }, "the silent film");
  Mio->Step(0.1);
  // Ambience comes back just after the film did, and the sound must still rise.
  ambience.IsOn.Set(true);
  Mio->Step(1.2);
  EXPECT_GT(Screen->Get<AudioEmitter>()->Source().Level(), 0);
}

TEST_F(PromotionPointTest, AFilmIsHeardAlsoWhereTheLastOneHasFadedAway) {
  Put(74, {0, 2, 6});
  auto* film = Screen->Get<VideoPlayer>();
  Mio->StandAt({0, 0, -4}, 0);
  Mio->Until([&] { return film->IsPlaying(); }, "the film");
  Mio->StandAt({0, 0, -4}, 180);
  Mio->Until([&] { return !film->IsPlaying(); }, "the end of the fade");
  // This Ref turns false once the old player is removed, which shows that the next promotion has
  // taken over. The VideoPlayer and its emitter are used again, so the level that faded to 0 has
  // to rise.
  const Ref<OOHVideoPlayer> last = Point->Get<OOHVideoPlayer>();
  Out.SetTime(Tea.AddSeconds(1));
  EXPECT_SOON(*Mio, !last);
  Mio->StandAt({0, 0, -4}, 0);
  Mio->Until([&] { return film->IsPlaying() && film->Time() > 0.5; }, "the next film");
  EXPECT_GT(Screen->Get<AudioEmitter>()->Source().Level(), 0);
}

}  // namespace

}  // namespace Zorvan
