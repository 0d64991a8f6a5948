/*
 * Speaks synthetic vowels into the standard lip sync profile and into a LipSyncController and
 * checks what comes out. The profile is asked directly for the main phoneme, while the controller
 * is judged by the blend shape weights it leaves on a mouth mesh. The numbers 0 to 4 stand for A,
 * I, U, E, O throughout, both as vowels and as blend shape indices. A controller is first
 * initialized with the shared voice state and a mouth, then the state is set to Speaking, and only
 * then do samples arrive.
 */
#include "app/audio/lipsync/LipSyncController.h"
#include "app/audio/lipsync/LipSyncProfile.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "engine/audio/VowelVoice.h"
#include "engine/render/Mesh.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

// No voice that the profile was made from.
std::vector<float> Said(int vowel, float pitch = 140, float smallness = 1.05f) {
  VowelVoice voice(48'000);
  // A tenth of a second at 48,000 samples a second.
  std::vector<float> samples(4800);
  const auto formants = VowelVoice::FormantsOf(static_cast<Vowel>(vowel), smallness);
  for (float& sample : samples) sample = voice.Next(pitch, formants);
  return samples;
}

TEST(LipSyncProfileTest, TellsTheVowelsOfLowAndHighVoicesApart) {
  const auto profile = LipSyncProfile::Standard();
  for (const auto& [pitch, smallness] : {std::pair(95.f, 0.97f), {140.f, 1.05f}, {250.f, 1.17f}}) {
    std::string heard;
    for (int vowel = 0; vowel < 5; ++vowel) {
      const auto analysis = profile->Analyse(Said(vowel, pitch, smallness), 48'000);
      // One letter is added per vowel, so a failure shows all five answers for that pitch at once.
      heard += profile->Phonemes[analysis.MainPhonemeIndex].Name;
    }
    EXPECT_EQ(heard, "AIUEO") << pitch;
  }
}

class LipSyncTest : public ScreenTest {
 protected:
  // Member initializers run before this body, so the mouth and the controller already exist when
  // the quality manager is put in place; Initialize comes later, in the tests.
  LipSyncTest() {
    MainSystem::Instance()->QualityManager = std::make_unique<QualityManager>();
    QualityManager::Current().LipSyncSetting.ApplySetting();
  }
  static SkinnedMeshRenderer* NewMouth() {
    MeshData data;
    data.BlendShapes.resize(MouthShapes::Count);
    auto* mouth = SceneObject::Create("mouth_obj")->Add<SkinnedMeshRenderer>();
    mouth->SetMesh(Mesh::Create(std::move(data)));
    return mouth;
  }
  float Widest() const {
    float widest = 0;
    for (int i = 0; i < 5; ++i) widest = std::max(widest, Mouth->GetBlendShapeWeight(i));
    return widest;
  }

  SkinnedMeshRenderer* Mouth = NewMouth();
  LipSyncController* Lips = SceneObject::Create("avatar")->Add<LipSyncController>();
  ObservableValue<VoiceState> State;
};

TEST_F(LipSyncTest, APerformersMouthTakesTheShapeOfTheVowel) {
  Lips->Initialize(true, State, {Mouth});
  State.Set(VoiceState::Speaking);
  // There is no pause between the vowels, so each one has to take over from the shape before it.
  for (const int vowel : {0, 4, 1}) {
    std::vector<float> sound = Said(vowel);
    Lips->ProcessAudioSamples(sound, 1);
    Until([&] { return Mouth->GetBlendShapeWeight(vowel) > 55; }, "the vowel");
  }
  // No step follows: the mouth has to be shut as soon as the state leaves Speaking.
  State.Set(VoiceState::On);
  EXPECT_EQ(Widest(), 0);
}

TEST_F(LipSyncTest, OtherMouthsMoveWhileTheySpeakAndTheSettingAllowsIt) {
  Lips->Initialize(false, State, {Mouth});
  Step(0.5);
  EXPECT_EQ(Widest(), 0);
  State.Set(VoiceState::Speaking);
  // No samples are handed over in this test, so the speaking state alone has to move the mouth.
  EXPECT_SOON(*this, Widest() >= 10);
  QualityManager::Current().LipSyncSetting.SetValue(0);
  Step(0.5);
  EXPECT_EQ(Widest(), 0);
}

TEST_F(LipSyncTest, TheMouthOfANewBodyMovesToo) {
  for (const bool isLiver : {false, true}) {
    Lips->Initialize(isLiver, State, {Mouth});
    State.Set(VoiceState::Speaking);
    // The old mouth is destroyed while the controller still holds it and the state is still
    // Speaking, so the second Initialize must cope with a mouth that is gone.
    Destroy(std::exchange(Mouth, NewMouth())->Owner());
    Lips->Initialize(isLiver, State, {Mouth});
    // The state is still Speaking here; going through On gives the controller a real change to
    // react to.
    State.Set(VoiceState::On);
    State.Set(VoiceState::Speaking);
    std::vector<float> sound = Said(0);
    Lips->ProcessAudioSamples(sound, 1);
    Until([&] { return Widest() >= 10; }, "the new mouth");
  }
}

}  // namespace
}  // namespace Zorvan
