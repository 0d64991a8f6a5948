#include "app/avatar/character/CharacterAvatar.h"
#include "app/core/PrefsX.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/animation/Animator.h"
#include "tests/app/realtime/MeetingTest.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Stage = 910, Pumpkin = 7211, Bat = 7212;

// The flat square, with the rules of the street.
class HalloweenPlayerTest : public MeetingTest {
 protected:
  HalloweenPlayerTest()
      : MeetingTest([](AllMasterdata& master) {
          AddPlace(master, Stage, EnumAreaType::HALLOWEEN2023_STAGE);
        }) {}

  Visitor& Enter(const VisitorProfile& profile = {}) { return Arrive(profile, Stage); }

  static HalloweenPlayer& Of(const LiveCharacter& character) {
    return *character.Get<HalloweenPlayer>();
  }
  static HalloweenPlayer& Own(Visitor& visitor) { return *visitor.Player()->Get<HalloweenPlayer>(); }
  // The cleaners that somebody has on their back, in this app.
  static std::string Carried(const SceneObject& member) {
    std::string names;
    for (const HalloweenGadget* gadget : member.AllInChildren<HalloweenGadget>())
      names += gadget->Name().substr(0, gadget->Name().find('(')) + " ";
    return names;
  }
  static void WaitToCarry(Visitor& watcher, const SceneObject& member, const std::string& cleaner) {
    watcher.Until([&] { return Carried(member) == cleaner + " "; }, cleaner, 10);
  }
  static AnimatorName State(const CharacterBase& character) {
    return character.CharacterAvatar->Animator->CurrentState().Name;
  }
};

TEST_F(HalloweenPlayerTest, EverybodySeesWhatTheOthersCarry) {
  Visitor& mio = Enter();
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner01");
  Visitor& riku = Enter({.Name = "リク"});
  NetworkAvatarModel& mioForRiku = WaitToSee(riku, mio);
  WaitToCarry(riku, *mioForRiku.Owner(), "VaccumCleaner01");

  mio.In([&] { Own(mio).SetEquipItem(Pumpkin); });
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner02");
  WaitToCarry(riku, *mioForRiku.Owner(), "VaccumCleaner02");
  Visitor& yuna = Enter({.Name = "ユナ"});
  WaitToCarry(yuna, *WaitToSee(yuna, mio).Owner(), "VaccumCleaner02");
}

TEST_F(HalloweenPlayerTest, OfTwoCleanersChosenQuicklyTheLastOneStays) {
  Visitor& mio = Enter();
  mio.In([&] {
    Own(mio).SetEquipItem(Pumpkin);
    Own(mio).SetEquipItem(Bat);
  });
  mio.Step(3);
  EXPECT_EQ(Carried(*mio.Player()->Owner()), "VaccumCleaner03 ");
}

}  // namespace
}  // namespace Zorvan
