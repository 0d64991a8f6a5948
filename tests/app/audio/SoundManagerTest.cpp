/*
 * Plays music, ambience, effects and media through the SoundManager and checks what would be
 * heard. Most checks read the level, time and clip of the music's source; a few listen to the
 * mixed samples themselves. Loads and fades need time, which the tests grant with App().Step, so a
 * check without a step before it demands an effect at once. Requests made while something loads,
 * fades or is paused are the main concern: the latest wish has to win, and a pause has to hold it
 * back until its end.
 */
#include <cmath>
#include <numeric>

#include "app/api/ops/character/Avatar.h"
#include "app/audio/MusicPause.h"
#include "app/audio/SoundManager.h"
#include "app/audio/players/SoundAsset.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterSeController.h"
#include "app/ui/sound/Se.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceAudioFocus.h"
#include "engine/platform/Platform.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

// How much louder the master data wants music than its channel.
constexpr float Factor = 1.25f;

class SoundManagerTest : public GlobalUiTest {
 protected:
  static SoundManager& Sound() { return SoundManager::Current(); }
  static AudioSource& Music() { return *Sound().Bgm().Source(); }
  // Also empty while a clip is set but paused, so an empty name means that no music is running.
  // Clip names are searched for a lower-case part such as "riverside", not compared with the key.
  static std::string Playing() { return Music().IsPlaying() ? Music().Clip()->Name() : ""; }
  // Pulls 9600 samples straight out of the mixer and takes the highest one; negative peaks don't
  // count.
  static float Loudest() {
    std::vector<float> samples(9600);
    Platform::Current().Audio().Mix(samples);
    return std::ranges::max(samples);
  }
};

TEST_F(SoundManagerTest, MusicFadesInAndFollowsChannelMasterAndMicrophone) {
  Sound().PlayBgm("Plaza", 1);
  App().Step(0.5);
  // Halfway through a fade of one second. The full level is the channel's volume 0.25 times a rate
  // of 0.5, so 0.125, and half of that is 0.0625.
  EXPECT_NEAR(Music().Level(), 0.25 * 0.5 / 2, 0.01);
  App().Step(1);
  EXPECT_FLOAT_EQ(Music().Level(), 0.25f * 0.5f);

  const double time = Music().Time();
  // Neither the key that already plays nor an unknown one may restart or stop the music. No frame
  // runs in between, so the times can be compared exactly.
  Sound().PlayBgm("Plaza");
  Sound().PlayBgm("no such music");
  EXPECT_EQ(Music().Time(), time);

  VolumeAdjustmentSetting& rates = Sound().VolumeAdjustmentSetting;
  // This rate counts only with the microphone open, so the level stays at 0.125 until IsMicMute
  // turns false; then 0.2 takes the place of 0.5.
  rates.MicOnVolumeRate.Set(0.2f);
  EXPECT_FLOAT_EQ(Music().Level(), 0.25f * 0.5f);
  rates.IsMicMute.Set(false);
  Sound().BgmSettings.Volume.Set(0.8f);
  EXPECT_FLOAT_EQ(Music().Level(), 0.8f * 0.2f);
  // This rate replaces the microphone's 0.2 instead of multiplying it: the result is 0.08, not
  // 0.016.
  Sound().VolumeAdjustmentRate.Set(0.1f);
  EXPECT_FLOAT_EQ(Music().Level(), 0.8f * 0.1f);
  rates.MasterAdjustmentSettings.IsOn.Set(false);
  EXPECT_EQ(Music().Level(), 0);
}

TEST_F(SoundManagerTest, MusicFadesIntoItsPauseAndBackOutOfIt) {
  constexpr float Full = 0.25f * 0.5f;
  Sound().PlayBgm("Plaza", 1);
  App().Step(2);
  const double heard = Music().Time();
  Sound().PauseBgm(1);
  App().Step(0.5);
  EXPECT_NEAR(Music().Level(), Full / 2, 0.01);
  Sound().ResumeBgm(1);
  App().Step(0.5);
  // The resume starts at half of Full and covers the remaining half in one second, so after 0.5
  // seconds it has reached 0.5 + 0.5 / 2 = 3/4.
  EXPECT_NEAR(Music().Level(), Full * 3 / 4, 0.01) << "from as loud as it still was";

  Sound().PauseBgm(1);
  App().Step(2);
  EXPECT_EQ(Playing(), "");
  // The music ran on through half a second of the first fade, half a second of the resume and the
  // whole second of the last fade, which makes 2. The second after that was spent paused and
  // doesn't count.
  EXPECT_NEAR(Music().Time(), heard + 2, 0.1);
  Sound().ResumeBgm(0);
  EXPECT_FLOAT_EQ(Music().Level(), Full);

  // What comes during the fade waits too.
  Sound().PauseBgm(1);
  Sound().PlayBgm("Riverside", 1);
  App().Step(2);
  EXPECT_EQ(Playing(), "");
}

TEST_F(SoundManagerTest, TheLastWishHoldsWhateverStillLoadsOrFades) {
  Sound().PlayBgm("Night");
  // No step has run since the request, so the music must not start once its loading is done.
  Sound().StopBgm();
  App().Step(2);
  EXPECT_EQ(Playing(), "");

  Sound().PlayBgm("Plaza");
  App().Step(1);
  Sound().StopBgm(1);
  App().Step(0.5);
  // Asked for in the middle of the fade-out of Plaza, whose end must not stop Riverside as well.
  Sound().PlayBgm("Riverside");
  App().Step(2);
  EXPECT_NE(Playing().find("riverside"), std::string::npos);
  // Riverside has the factor in its master data: 0.125 * 1.25 = 0.15625. Plaza plays at a plain
  // 0.125.
  EXPECT_FLOAT_EQ(Music().Level(), 0.125f * Factor);

  // With or without a fade, a resume has to come back to the level that includes the factor.
  for (const float fadeIn : {0.f, 1.f}) {
    Sound().PauseBgm();
    App().Step(2);
    EXPECT_EQ(Playing(), "");
    Sound().ResumeBgm(fadeIn);
    App().Step(2);
    EXPECT_TRUE(Music().IsPlaying());
    EXPECT_FLOAT_EQ(Music().Level(), 0.125f * Factor);
  }
}

// As when a place is left and the next one loads.
TEST_F(SoundManagerTest, MusicFadesOutHoweverLongAFrameTakes) {
  Sound().PlayBgm("Plaza");
  App().Step(2);
  // Shared with the lambda, because the tap stays on the output after this test body ends and must
  // not write into a vector that is gone.
  const auto played = std::make_shared<std::vector<float>>();
  Platform::Current().Audio().Output().Add([played](std::span<const float> block) {
    played->insert(played->end(), block.begin(), block.end());
  });
  Sound().StopBgm();
  // A single frame that lasts a whole second. A fade worked out once per frame would be a hard cut
  // here, so it has to be spread over the samples of the output.
  App().GetApp().Time().Advance(1);
  App().GetApp().RunFrame();
  App().Step(0.1);

  const auto loudest = [&](double from, double to) {
    const auto at = [&](double seconds) {
      // Two samples per frame, one for each channel. The cast to whole frames comes before the
      // doubling, so a stretch always begins at the first channel.
      return played->begin() + 2 * static_cast<std::ptrdiff_t>(seconds * AudioMixer::Rate);
    };
    return std::ranges::max(std::ranges::subrange(at(from), at(to)));
  };
  // The fade is still audible in the first tenth of a second, below half of that from 0.2 seconds
  // on, and over by 0.35 seconds.
  EXPECT_GT(loudest(0, 0.1), 0.005f);
  EXPECT_LT(loudest(0.2, 0.3), 0.5f * loudest(0, 0.1));
  EXPECT_EQ(loudest(0.35, 1), 0);
}

TEST_F(SoundManagerTest, APauseOrAStopAlsoHoldsForMusicThatIsStillLoading) {
  Sound().PlayBgm("Plaza", 1);
  Sound().PauseBgm();
  App().Step(2);
  EXPECT_EQ(Playing(), "");
  // Plaza finished loading during the pause, so it is heard without another step, and at its full
  // level despite the fade it was asked for with.
  Sound().ResumeBgm();
  EXPECT_NE(Playing().find("plaza"), std::string::npos);
  EXPECT_FLOAT_EQ(Music().Level(), 0.125f);

  Sound().StopBgm(1);
  // A pause and resume within a fade-out must not bring back music that was told to stop.
  Sound().PauseBgm();
  Sound().ResumeBgm();
  App().Step(2);
  EXPECT_EQ(Playing(), "");

  // Of another bundle, which has to be fetched too.
  Sound().PlayBgm("Night");
  // The fade would last 3 seconds but only 2 pass: music that isn't playing yet has nothing to
  // fade and must never start.
  Sound().StopBgm(3);
  App().Step(2);
  EXPECT_EQ(Playing(), "");
}

TEST_F(SoundManagerTest, MusicGoesOnAsLoudAsItIsWantedByThen) {
  Sound().PlayBgm("Plaza", 1);
  App().Step(2);
  Sound().PauseBgm();
  // Changed during the pause, so the fade has to aim at 0.05 * 0.5 = 0.025 and not at the level
  // from before.
  Sound().BgmSettings.Volume.Set(0.05f);
  Sound().ResumeBgm(1);
  App().Step(2);
  EXPECT_FLOAT_EQ(Music().Level(), 0.05f * 0.5f);

  // What comes during a show, or two, waits for the end too.
  auto show = std::make_unique<MusicPause>(MusicPause::Options());
  auto film = std::make_unique<MusicPause>(MusicPause::Options());
  Sound().PlayBgm("Riverside", 1);
  // One of the two pauses is gone, and the other still holds the music back.
  show.reset();
  App().Step(2);
  EXPECT_EQ(Playing(), "");
  film.reset();
  EXPECT_NE(Playing().find("riverside"), std::string::npos);
}

TEST_F(SoundManagerTest, TheMasterVolumeHoldsForEverything) {
  std::vector<std::shared_ptr<AudioSource>> all;
  for (std::size_t kind = 0; kind < SoundKinds; ++kind) {
    all.push_back(Platform::Current().Audio().CreateSource());
    all.back()->SetGroup(SoundLevels::Current()[static_cast<SoundKind>(kind)]);
  }
  // One more source that belongs to no group, since the master volume has to reach that too.
  all.push_back(Platform::Current().Audio().CreateSource());
  const auto loudest = [&] {
    // The maximum over all sources, so a single one that ignores the master volume is enough to
    // fail.
    return (*std::ranges::max_element(all, {}, &AudioSource::Level))->Level();
  };
  SoundSettings& master = Sound().VolumeAdjustmentSetting.MasterAdjustmentSettings;
  EXPECT_EQ(loudest(), 1);
  master.Volume.Set(0.1f);
  EXPECT_FLOAT_EQ(loudest(), 0.1f);
  master.IsOn.Set(false);
  EXPECT_EQ(loudest(), 0);
}

TEST_F(SoundManagerTest, ASilenceHoldsUntilTheLastOfItsReasonsEnds) {
  Sound().PlayBgm("Plaza", 1);
  App().Step(2);
  SoundSilence test({SoundKind::Music}), show({SoundKind::Music, SoundKind::Voices});
  // Set while the music is silenced; it must be kept and show up once both silences are over, as
  // 0.8 * 0.5 = 0.4.
  Sound().BgmSettings.Volume.Set(0.8f);
  // Assigning an empty silence ends this one early. The other still covers music, so the level
  // stays 0.
  test = {};
  EXPECT_EQ(Music().Level(), 0);
  show = {};
  EXPECT_FLOAT_EQ(Music().Level(), 0.8f * 0.5f);
}

TEST_F(SoundManagerTest, AnAreaSoundsAsLongAsItsHolderLives) {
  const std::string ambient = MasterDataManager::Current().Ambient->Data().FirstOrNone()->Key.Str();
  SceneObject* former = SceneObject::Create("former");
  SceneObject* area = SceneObject::Create("area");
  Sound().PlayAreaSounds(former, "Night", "");
  Sound().PlayAreaSounds(area, "Plaza", ambient);
  // The area took over from this holder, so its end must not take the area's sounds along.
  Destroy(former);
  App().Step(2);
  EXPECT_TRUE(Music().IsPlaying() && Sound().Ambient().Source()->IsPlaying());
  Destroy(area);
  EXPECT_SOON(App(), !(Music().IsPlaying() || Sound().Ambient().Source()->IsPlaying()));
}

TEST_F(SoundManagerTest, WornMusicGivesWayWhenItsTimeIsOver) {
  // Runs out 10 seconds from now, so it is still current after 9 seconds, and after 11 Plaza has
  // taken its place.
  const AvatarPartBgm worn{MasterDataManager::Current().Bgm->GetRecordByKey("MusicBox"),
                           ServerDateTime::Now().AddSeconds(10)};
  Sound().PlayAvatarPartBgmAsync(worn, "Plaza", {}).Forget();
  App().Step(9);
  EXPECT_EQ(Sound().Bgm().CurrentKey(), "MusicBox");
  App().Step(2);
  EXPECT_EQ(Sound().Bgm().CurrentKey(), "Plaza");
}

TEST_F(SoundManagerTest, WhatIsWornPlaysNothingOverSongsAndFilms) {
  constexpr std::int32_t Firefly = 4009;
  Avatar me = *SignedIn::Character().Avatar;
  me.AvatarParts.Add(
      {Firefly, AvatarPartItemDetails{.MasterItemId = Firefly, .CreatedAt = ServerDateTime::Now()}});
  SignedIn::Character().UpdateAvatarData(me);
  for (const auto& [ownMusic, heard] : {std::pair("Plaza", "MusicBox"), {"", ""}}) {
    SceneObject* place = SceneObject::Create("place");
    Sound().PlayAreaSounds(place, ownMusic, "");
    App().Step(1);
    EXPECT_EQ(Sound().Bgm().CurrentKey(), heard);
    // The place and its music go before the next round, so what is heard there can't be left over
    // from this one.
    Destroy(place);
    App().Step(1);
  }
}

TEST_F(SoundManagerTest, ASoundAssetNamesItsClipsAndWhichOfThemLoops) {
  // A line starting with # and empty lines are no tracks, and the word loop after a path marks
  // that track alone.
  const auto asset = DecodeAsset<SoundAsset>(
      "# An opening\nsounds/0002_UI_OK.wav\n\nsounds/0003_UI_Back.wav loop\n", "tune.asset");
  ASSERT_EQ(asset->Tracks.size(), 2u);
  EXPECT_GT(asset->Tracks[0].Clip->Seconds(), 0);
  EXPECT_TRUE(!asset->Tracks[0].IsLoop && asset->Tracks[1].IsLoop);
}

TEST_F(SoundManagerTest, EffectsAreHeardUnlessMuted) {
  // With the music gone, the effect is all that Loudest can pick up.
  Sound().StopBgm();
  App().Step(2);
  // Muted comes first, so that an effect still ringing from the other round can't be taken for one
  // that got through.
  for (const bool isMuted : {true, false}) {
    Sound().SetForceMuteSePlayer(isMuted);
    Sound().PlaySe(Se::Ok);
    EXPECT_EQ(Loudest() > 0.001f, !isMuted);
  }
}

// Some come with the app and some from the city, which play by different rules.
TEST_F(SoundManagerTest, NoEffectIsLostUnderTheMusicOrStartlesAnybody) {
  Sound().StopBgm();
  App().Step(1);
  std::vector<float> played;
  // The lambda refers to a local vector, so the tap has to be removed before the test ends.
  const int tap = Platform::Current().Audio().Output().Add([&](std::span<const float> block) {
    played.insert(played.end(), block.begin(), block.end());
  });
  for (const MasterSe* effect : MasterDataManager::Current().Se->Data()) {
    played.clear();
    Sound().PlaySe(effect->Key);
    App().Step(1);
    // A tenth of the rate in samples; with two channels interleaved that is a twentieth of a
    // second.
    constexpr std::size_t Moment = AudioMixer::Rate / 10;
    float loudest = 0;
    // Steps over whole moments only; a shorter remainder at the end is left out.
    for (std::size_t from = 0; from + Moment <= played.size(); from += Moment) {
      const std::span moment(&played[from], Moment);
      // The sum of the squares. Divided by the length and rooted below, it gives the effective
      // loudness of the moment, which a single click raises far less than it would raise the peak.
      const float power = std::inner_product(moment.begin(), moment.end(), moment.begin(), 0.f);
      loudest = std::max(loudest, std::sqrt(power / Moment));
    }
    EXPECT_GT(loudest, 0.015f) << effect->Key.Str();
    EXPECT_LT(loudest, 0.1f) << effect->Key.Str();
  }
  Platform::Current().Audio().Output().Remove(tap);
}

TEST_F(SoundManagerTest, MediaFollowTheirChannelWhileRegistered) {
  const auto video = Platform::Current().Audio().CreateSource();
  Sound().RegisterMediaAudioSource(video);
  Sound().RegisterMediaAudioSource(video);
  // Switched off while the source is registered; the silence it got then has to remain after it is
  // unregistered.
  Sound().MediaSettings.IsOn.Set(false);
  Sound().UnregisterMediaAudioSource(video);
  Sound().MediaSettings.Volume.Set(1);
  EXPECT_EQ(video->Level(), 0);
}

TEST_F(SoundManagerTest, TheAudioFocusGoesWithTheApp) {
  for (const bool hasFocus : {false, true, false}) {
    App().GetApp().SetFocused(hasFocus);
    EXPECT_EQ(App().Device().AudioFocus->IsHeld(), hasFocus);
  }
}

}  // namespace

}  // namespace Zorvan
