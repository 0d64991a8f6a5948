/*
 * Measures what the quality settings do to a place as visitors see it. One test draws the same
 * still view before and after each setting and compares the pixels; the other lets one visitor
 * speak and reads the mouth shapes on another's side. Settings are chosen through the screens or
 * set on the manager, and the effect is read from the rendered world.
 */
#include "app/audio/lipsync/MouthShapes.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/render/WorldPicture.h"
#include "tests/support/PlaceTest.h"
#include "tour/QualitySteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Plaza = 10101;

class QualityInThePlazaTest : public PlaceTest {
 protected:
  static Texture Picture() { return *WorldPicture::Current().Draw(); }

  // The share of the pixels that an eye could tell apart.
  static double Difference(const Texture& one, const Texture& other) {
    // A new resolution changes the width, and the pixels no longer pair up, so it counts as wholly
    // different.
    if (one.Width() != other.Width()) return 1;
    const auto ones = one.Pixels(), others = other.Pixels();
    int count = 0;
    for (std::size_t i = 0; i < ones.size(); i += 7) {
      const Color32 a = ones[i], b = others[i];
      // A shift of 4 in each channel sums to 12 and is ignored; 13 counts. One pixel in seven is
      // sampled, so the count is multiplied by 7 below.
      count += std::abs(a.R - b.R) + std::abs(a.G - b.G) + std::abs(a.B - b.B) > 12;
    }
    return 7. * count / ones.size();
  }
};

// At dusk, when the place has two moods at once.
TEST_F(QualityInThePlazaTest, EachChoiceChangesThePictureAndHoldsAtTheNextVisit) {
  Out.SetHour(17);
  Visitor& mio = Out.Arrive(Plaza);
  // The settings start from the plain end and must survive a trip elsewhere, so that each step
  // below has something to add.
  ChooseQuality(mio, {"itemFXAA/toggle", "itemVisualEffect/toggle", "itemHDR/toggle",
                      "itemSimplify/toggle", "itemResolution/dropdown", "SD"});
  mio.GoTo(TestPlace);
  mio.GoTo(Plaza);
  mio.StandAt({-7, 0, 10}, 130);
  mio.Step(1);

  // No time passes from here on, so all that differs comes from the setting.
  QualityManager& quality = QualityManager::Current();
  const std::tuple<const char*, QualitySetting*, int> steps[] = {
      {"simplify", &quality.SimplifySetting, 0},
      {"anti-aliasing", &quality.FXAASetting, 1},
      {"HDR", &quality.HDRSetting, 1},
      {"visual effects", &quality.VisualEffectSetting, 1},
      {"HD", &quality.ResolutionSetting, 2},
      {"full HD", &quality.ResolutionSetting, 1}};
  Texture before = Picture();
  // Two drawings of one moment must be equal, or the differences below would prove nothing.
  ASSERT_EQ(Difference(before, Picture()), 0);
  for (const auto& [name, setting, value] : steps) {
    setting->SetValue(value);
    const Texture after = Picture();
    EXPECT_GT(Difference(before, after), 0.003) << name;
    // Each picture is measured against the one just before it, so a difference belongs to one
    // setting.
    before = after;
  }
}

TEST_F(QualityInThePlazaTest, ASpeakersMouthMovesOnlyWithLipSync) {
  Visitor& mio = Out.Arrive(Plaza);
  Visitor& riku = Out.Arrive(Plaza, {.Name = "リク"});
  riku.Tap("LiveMicrophone/button");
  riku.Tap("VolumeAdjustmentDialog(Clone)/okButton");
  // Run inside this visitor's app, where Current() leads to his microphone. The signal is a steady
  // tone of 1400 / 2π, about 223 Hz.
  riku.In([] {
    Platform::Current().Microphone().SetSignal(
        [](double seconds) { return 0.3f * static_cast<float>(std::sin(seconds * 1400)); });
  });
  // Looks at the listener's app, not the speaker's: the greatest weight of any mouth shape there
  // after a while of listening.
  const auto widestMouth = [&] {
    mio.Step(2);
    float widest = 0;
    for (const auto* mesh : mio.GetApp().Scenes().FindAll<SkinnedMeshRenderer>()) {
      if (!mesh->Owner()->Name().starts_with("mouth")) continue;
      for (int shape = 0; shape < MouthShapes::Count; ++shape) {
        widest = std::max(widest, mesh->GetBlendShapeWeight(shape));
      }
    }
    return widest;
  };
  EXPECT_GE(widestMouth(), 10);
  ChooseQuality(mio, {"itemLipSync/toggle"});
  // Exactly 0: a mouth that was open when the setting went off has to close.
  EXPECT_EQ(widestMouth(), 0);
  ChooseQuality(mio, {"itemLipSync/toggle"});
  EXPECT_GE(widestMouth(), 10);
}

}  // namespace
}  // namespace Zorvan
