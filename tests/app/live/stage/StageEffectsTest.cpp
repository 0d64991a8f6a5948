/*
 * Tests what a programme does to the hall around it: lyrics, light beams, material values shared
 * by all, and the parts of the hall it shows or hides. Scenes are written as text, run for some
 * frames and judged by the drawn picture or by the state of their objects. Where music matters,
 * Hum feeds an emitter a steady tone, so the spectrum has something to measure. The last test
 * covers the tool with which an author saves a table of glyphs.
 */
#include <cmath>
#include <filesystem>

#include "app/live/effects/CommonMaterialController.h"
#include "app/live/stage/BackinghamController.h"
#include "app/live/stage/LumbrelStageBindings.h"
#include "app/live/stage/StageFeature.h"
#include "app/live/stage/TinkerbellController.h"
#include "app/live/stage/VolumetricLightBeam.h"
#include "app/live/unused/LyricTexturePlacer.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/render/RenderSettings.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"
#include "tests/engine/render/RenderTest.h"
#include "tests/support/Soon.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class StageEffectsTest : public RenderTest {
 protected:
  StageEffectsTest() {
    // Kinds must be registered before a scene is read, or its lines would name components nobody
    // knows.
    CommonMaterialController::RegisterKind();
    AddStageFeature();
  }
  static SceneObject* Make(const std::string& lines) {
    return Thing::FromFile(lines, "test")->Instantiate();
  }
  static void Hum(AudioEmitter& speaker) {
    // The phase is kept in the filter itself and runs on from one block of samples to the next, so
    // the tone has no breaks. It swings between -0.5 and 0.5.
    speaker.Source().AddFilter([phase = 0.f](std::span<float> samples) mutable {
      for (float& sample : samples) sample = 0.5f * std::sin(phase += 0.01f);
    });
  }
};

TEST(LyricObjectTest, WhatTheTableLacksIsLeftOut) {
  LyricObject lyric;
  lyric.ReferenceText = "あいうabc";
  lyric.LyricText = "いaえc!い";
  lyric.CalcLyricIndex();
  // Places in the table count from 0: い is 1, a is 3 and c is 5. え and ! aren't in it and leave no
  // gap, and the repeated い gets its 1 again.
  EXPECT_EQ(lyric.PointerList, (std::vector<std::int32_t>{1, 3, 5, 1}));
  lyric.CheckPointerText();
  // Reading the places back through the table gives the lyric without the letters it lacks.
  EXPECT_EQ(lyric.CheckText, "いacい");
}

TEST_F(StageEffectsTest, LettersSpellTheLyricWhileTheSongPlays) {
  AssetLoader& assets = AssetLoader::Current();
  // In the table b has place 1 and a has place 0, so "ba" shows the second glyph first: green,
  // then red.
  assets.AddFile("words.data", "set lyricText=ba referenceText=abcd\n");
  assets.AddFile("song.timeline", "set length=60\nactivation A\n  clip length=1\n");
  // Of four glyphs the second is green, the first red.
  const auto glyphs = std::make_shared<Texture>(2, 2);
  const Color32 dots[] = {Red.To32(), Green.To32(), Blue.To32(), Blue.To32()};
  glyphs->SetPixels(0, 0, 2, 2, dots);
  assets.AddFile("glyphs.png", glyphs->EncodePng());
  SceneObject* song = Make(
      "TimelinePlayer timeline=@song\nAudioEmitter\nFFTHelper audioSource=.\n"
      "LyricEffect glyphs=@glyphs grid=2,2 letterSize=6 secondsBetween=2 lifetime=2 rise=0\n"
      "BackinghamController playableDir=. lyricObject=@words emitters=here fft=. lyricEffect=.\n"
      "object here\n");
  Hum(*song->Get<AudioEmitter>());
  auto* player = song->Get<TimelinePlayer>();
  // Whoever comes in mid-song sees no letter from before, and all when the song comes again.
  player->SetTime(2.8);
  Step(0.1);
  // The effect must be running, or the dark picture below would prove nothing.
  EXPECT_TRUE(song->Get<LyricEffect>()->IsPlaying());
  EXPECT_LT(Seen().R, 0.2f);
  // Going back plays the song from near its start. Letters come every 2 seconds and last 2, so 0.8
  // falls in the first letter and 2.8 in the second.
  player->SetTime(0.8);
  Step(0.1);
  const Color first = Seen();
  player->SetTime(2.8);
  Step(0.1);
  const Color second = Seen();
  EXPECT_GT(first.G, 0.4f) << first.ToHex();
  EXPECT_LT(first.R, 0.2f);
  EXPECT_GT(second.R, 0.4f) << second.ToHex();
  EXPECT_LT(second.G, 0.2f);
}

TEST_F(StageEffectsTest, BeamsPulseBetweenNothingAndTheirFullLight) {
  SceneObject* rig = Make(
      "VolumetricLightGroupController volumetricLights=beam color=#ff0000 amplitudeSpeed=3\n"
      "object beam turn=0,90,0 scale=8 at=-2,0,0\n  MeshRenderer shape=beam shader=Beam\n"
      "    material _Width=3\n  VolumetricLightBeam meshRenderer=.\n");
  EXPECT_TRUE(Shows({}, Black)) << "it has yet to be told how to shine";
  const auto* beam = rig->FindChild("beam")->Get<VolumetricLightBeam>();
  float least = 1, most = 0;
  Color brightest = Black;
  for (int i = 0; i < 30; ++i) {
    Step(0.1);
    least = std::min(least, beam->IntensityInside);
    // A picture is taken just when the beam outdoes its highest so far, so the last one kept shows
    // it at its brightest.
    if (beam->IntensityInside <= most) continue;
    most = beam->IntensityInside;
    brightest = Seen();
  }
  EXPECT_NEAR(least, 0, 0.05f);
  EXPECT_NEAR(most, 1, 0.05f);
  EXPECT_GT(brightest.R, 0.8f);
  EXPECT_LT(brightest.G, 0.1f);
  // Soft to the sides.
  const float edge = Seen({0, 1, 0}).R;
  // One unit off the middle the light must already be well below its full strength.
  EXPECT_LT(edge, brightest.R * 0.7f);
}

TEST_F(StageEffectsTest, AFanOfLasersHasAsManyLinesAsItIsTold) {
  MeshRenderer* light = Show(Mesh::Beam(), {0, -4, 0}, 16, White, "Beam");
  light->Owner()->SetLocalEulerAngles({-90, 0, 0});
  light->OwnMaterial()->SetFloat("_Width", 0.3f);
  light->OwnMaterial()->SetFloat("_BandSize", 0.5f);
  const auto lines = [&](float count) {
    light->OwnMaterial()->SetFloat("_LineNum", count);
    const auto picture = WorldPicture::Current().Draw();
    int edges = 0;
    for (int x = 1; x < picture->Width(); ++x) {
      // Along one row of the picture a line begins where green rises above 0.3. Counting these
      // rises counts lines, however wide each is; the light is white, so green stands for its
      // brightness.
      edges += picture->GetPixel(x, 60).G > 0.3f && picture->GetPixel(x - 1, 60).G <= 0.3f;
    }
    return edges;
  };
  EXPECT_EQ(lines(1), 1);
  EXPECT_EQ(lines(3), 3);
  EXPECT_EQ(lines(5), 5);
}

TEST_F(StageEffectsTest, TheLookOfAProgrammeCountsForAllMaterials) {
  const MaterialProperties& globals = RenderSettings::Current().Globals;
  const auto programme = Thing::FromFile(
      "AudioEmitter\nFFTHelper audioSource=.\nTinkerbellController fft=. applyAudioSpectrum=2\n"
      "EdisonController mappingColorRatio=0.5 fresnelColor=#ff0000 fresnelRatio=2 "
      "useObjectPosX=false\n",
      "song");
  // Made inactive so that the tone is in place before the parts wake up.
  SceneObject* song = programme->InstantiateInactive();
  Hum(*song->Get<AudioEmitter>());
  song->SetActive(true);
  Step(1);
  const float bass = song->Get<FFTHelper>()->SpectrumBuffer()[0];
  EXPECT_GT(bass, 0.01f);
  // The bend is the lowest band of the spectrum times the factor given in the scene, here 2.
  EXPECT_NEAR(globals.GetFloat("_BendRatio"), bass * 2, 0.001f);
  EXPECT_EQ(globals.GetFloat("_MappingColorRatio"), 0.5f);
  EXPECT_EQ(globals.GetFloat("_FresnelRatio"), 2);
  EXPECT_EQ(globals.GetColor("_FresnelColor"), Red);
  EXPECT_EQ(globals.GetFloat("_UseObjectPosX"), 0);
  // Nothing was said about Y, so its default must hold even though X was switched off.
  EXPECT_EQ(globals.GetFloat("_UseObjectPosY"), 1);
  song->Get<TinkerbellController>()->SetApplyAudioSpectrum(3);
  EXPECT_EQ(globals.GetFloat("_BendRatio"), 3) << "its author sees it without any music";
}

TEST_F(StageEffectsTest, AProgrammeMovesThePartsOfTheHall) {
  // The roof is shown for the first 2 seconds and the city from then on. No track speaks of the
  // stage, so that must stay as it is.
  AssetLoader::Current().AddFile("song.timeline",
                                 "set length=9\nactivation CityRootTrack\n  clip at=2 length=9\n"
                                 "activation LiveHouseRootTrack\n  clip length=2\n");
  const std::string programme =
      "TimelinePlayer timeline=@song\nLumbrelStageBindings playableDirector=.\n";
  // Made and destroyed before there is a hall: a programme without one to move has to cope.
  Destroy(Make(programme));
  SceneObject* hall = Make(
      "LumbrelShibuyaStage cityRoot=city roomRoot=roof stageRoot=stage\n"
      "object city active=false\nobject roof\nobject stage\n");
  Make(programme);
  Step(1);
  EXPECT_TRUE(hall->FindChild("roof")->IsActive());
  EXPECT_FALSE(hall->FindChild("city")->IsActive());
  // One second has passed, so the change at 2 is still ahead and has to be waited for.
  EXPECT_SOON(*this, !hall->FindChild("roof")->IsActive());
  EXPECT_TRUE(hall->FindChild("city")->IsActive());
  EXPECT_TRUE(hall->FindChild("stage")->IsActive());
}

// Its sky goes with it, so a single picture without the roof would be a flash.
TEST_F(StageEffectsTest, AHallIsItsOwnAgainInTheFrameInWhichAProgrammeEnds) {
  AssetLoader& files = AssetLoader::Current();
  // The roof's clip begins at 2 but the finale lasts 1, so the roof is hidden for all of it.
  files.AddFile("finale.timeline",
                "set length=1\nactivation LiveHouseRootTrack\n"
                "  clip at=2 length=1\n");
  files.AddFile("finale.thing",
                "TimelinePlayer timeline=@finale\nLumbrelStageBindings playableDirector=.\n");
  files.AddFile("pause.timeline", "set length=9\nactivation Nothing\n  clip length=1\n");
  files.AddFile("pause.thing", "TimelinePlayer timeline=@pause\n");
  // The second song has no bindings to the stage. When it takes over, nothing in it could bring
  // the roof back, so the finale's end must do that.
  files.AddFile("show.timeline",
                "set length=9\nprogramme Songs\n  clip length=1 song=@finale\n"
                "  clip at=1 length=8 song=@pause\n");
  SceneObject* hall = Make(
      "LumbrelShibuyaStage cityRoot=city roomRoot=roof stageRoot=stage\n"
      "object city active=false\nobject roof\nobject stage\n");
  Make("TimelinePlayer timeline=@show\n");
  const SceneObject* roof = hall->FindChild("roof");
  Until([&] { return !roof->IsActive(); }, "the finale");
  const auto isOver = [] { return !App::Current().Scenes().FindFirst<LumbrelStageBindings>(); };
  Until(isOver, "its end");
  // No step may come between the wait and this line: one more frame would hide a roof that returns
  // late.
  EXPECT_TRUE(roof->IsActive());
}

TEST_F(StageEffectsTest, AnAuthorSavesATableOfGlyphs) {
  // This must come before the registration below, which would make it fail.
  EXPECT_FALSE(ComponentKinds::Find("LyricTexturePlacer")) << "a stranger's scene could write";
  LyricTexturePlacer::RegisterKind();
  const TemporaryFolder folder;
  AssetLoader::Current().AddFile("unit.thing", "WorldText fontSize=1\n");
  SceneObject* scene = Make(
      "LyricTexturePlacer textUnit=@unit sourceText=あbc gridNum=2,2 unitSize=2 "
      "outputCamera=eye saveDirectory=" +
      folder.Path() + " saveFileName=table\nobject eye at=0,0,-5\n  Camera target=64,64\n");
  const auto& units = scene->Get<LyricTexturePlacer>()->Units();
  ASSERT_EQ(units.size(), 3u);
  EXPECT_EQ(units[0]->GetText(), "あ");
  // The grid is centred on the origin with cells 2 wide, so two columns lie at -1 and 1. The third
  // letter starts the next row, which lies higher, at y = 1.
  EXPECT_EQ(units[0]->Owner()->Position(), Vector3(-1, -1, 0));
  EXPECT_EQ(units[1]->Owner()->Position(), Vector3(1, -1, 0));
  EXPECT_EQ(units[2]->Owner()->Position(), Vector3(-1, 1, 0));
  // The letters and the camera get frames to be drawn before the key asks for the picture.
  Frames(2);
  Input::Current().FeedKey(Key::C, true);
  Frames(2);
  EXPECT_TRUE(std::filesystem::exists(folder / "table.png"));
}

}  // namespace
}  // namespace Zorvan
