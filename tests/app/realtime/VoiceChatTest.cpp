/*
 * Measures what one app plays of another app's microphone, and checks the switch, the speaking
 * mark and the notices that go with it. Meet signs in the listener, lets the talker open the
 * microphone, brings both to one place and taps the sound output, where the highest level of
 * either side is kept. Listen takes one reading from that tap, so a test changes something and
 * then listens again. Mio, Riku and the levels are set up by Meet alone: tests that do without it
 * bring their own visitor and must not touch them.
 */
#include <cmath>

#include "app/audio/SoundManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/LiveMicrophone.h"
#include "app/realtime/voice/NetworkAvatarVoiceModel.h"
#include "app/realtime/voice/RoundTripTimeWatcher.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/UserSettings.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/device/DevicePermissions.h"
#include "engine/voice/VoiceSpeaker.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr const char* MicrophoneButton = "LiveMicrophone/button";

// Riku talks, Mio listens; she stands at the origin and looks north.
class VoiceChatTest : public MeetingTest {
 protected:
  struct Level {
    float Left = 0, Right = 0;
  };

  VoiceChatTest()
      : MeetingTest([](AllMasterdata& master) {
          // The distances are the same in all areas, so the places in the tests have a known
          // meaning: 4 is just past the near limit of 3, 24 is still inside, and 33 is beyond the
          // far limit of 30.
          for (MasterArea& area : master.MasterAreas.Edit()) {
            area.VoiceMinDistance = 3;
            area.VoiceMaxDistance = 30;
          }
        }) {}

  void Meet(const VisitorProfile& talker = {.Name = "リク"}) {
    Mio = &Out.SignIn();
    Riku = &Arrive(talker);
    Riku->Tap(MicrophoneButton);
    // Opening the microphone for the first time brings up the volume dialog, which has to be
    // confirmed. Later presses in the same login do not show it.
    Riku->Tap("VolumeAdjustmentDialog(Clone)/okButton");
    Say(0.3f);
    Mio->GoTo(TestPlace);
    // Mark follows Riku's avatar as Mio's app sees it, so a change has to cross the network before
    // it shows here.
    WaitToSee(*Mio, *Riku)
        .Get<NetworkAvatarVoiceModel>()
        ->VoiceStateObservable()
        .Subscribe(Mio->Player(), [this](VoiceState state) { Mark = state; });
    Platform::Current().Audio().Output().Add([heard = _heard](std::span<const float> block) {
      // The samples are interleaved, left before right. The peaks can only rise here, and Listen
      // resets them.
      for (std::size_t i = 0; i < block.size(); i += 2) {
        heard->Left = std::max(heard->Left, std::abs(block[i]));
        heard->Right = std::max(heard->Right, std::abs(block[i + 1]));
      }
    });
  }
  void Say(float loudness) {
    Riku->In([&] {
      Platform::Current().Microphone().SetSignal([loudness](double seconds) {
        // A tone of about 1400 / 6.28 = 223 Hz with a wavering phase. Loudness 0 leaves the
        // microphone open but silent, which is not the same as switched off.
        return loudness *
               static_cast<float>(std::sin(seconds * (1400 + 60 * std::sin(seconds * 9))));
      });
    });
  }
  Level Listen() {
    // The first second lets the sound from before run out. Without it an old peak could enter the
    // reading.
    Mio->Step(1);
    *_heard = {};
    Mio->Step(0.3);
    return *_heard;
  }
  Level ListenTo(Vector3 place) {
    Riku->StandAt(place);
    return Listen();
  }

  Visitor *Mio, *Riku;
  VoiceState Mark = VoiceState::Off;

 private:
  const std::shared_ptr<Level> _heard = std::make_shared<Level>();
};

TEST_F(VoiceChatTest, AVoiceComesFromWhereItsSpeakerStandsAndFades) {
  Meet();
  const Level right = ListenTo({4, 0, 0});
  EXPECT_GT(right.Right, 0.03f);
  EXPECT_GT(right.Right, right.Left * 2);
  // Six times as far away and on the other side: the louder ear changes, and even that one gets
  // less than half of before.
  const Level left = ListenTo({-24, 0, 0});
  EXPECT_GT(left.Left, left.Right * 2);
  EXPECT_LT(left.Left, right.Right / 2);
  EXPECT_LT(ListenTo({-33, 0, 0}).Left, 0.001f);
}

TEST_F(VoiceChatTest, TwiceAsFarIsAboutHalfAsLoud) {
  Meet();
  const float near = ListenTo({6, 0, 0}).Right;
  // Half would be 0.5; the limit of 0.6 leaves some room for the waver of the signal.
  EXPECT_LT(ListenTo({12, 0, 0}).Right, 0.6f * near);
}

TEST_F(VoiceChatTest, WhoStreamsIsHeardInTheLastRow) {
  Meet({.Name = "リク", .IsPerformer = true});
  const float talk = ListenTo({12, 0, 0}).Right;
  // Set in the talker's app and measured in the listener's, so the state has to travel first;
  // hence the step before listening.
  Riku->In([] { UserSettings::Current().IsLiveStreamingState.Set(true); });
  Mio->Step(1);
  EXPECT_GT(Listen().Right, 2 * talk);
  Riku->In([] { UserSettings::Current().IsLiveStreamingState.Set(false); });
  Mio->Step(1);
  EXPECT_NEAR(Listen().Right, talk, 0.3f * talk);
}

TEST_F(VoiceChatTest, AGameMasterIsHeardEverywhereOnlyWhileOne) {
  Meet({.IsGameMaster = true});
  // At 33 an ordinary voice is silent. This one stands on the left and is heard on the right too.
  EXPECT_GT(ListenTo({-33, 0, 0}).Right, 0.03f);
  // Only the authority changes. Riku stays where he is, so the silence afterwards comes from the
  // distance that counts again.
  Riku->In([] { SignedIn::Character().RemoveAuthority(SystemAuthority::GM); });
  EXPECT_LT(Listen().Left, 0.001f);
}

TEST_F(VoiceChatTest, TheMarkFollowsVoiceAndSwitchAlsoIntoTheNextPlace) {
  Meet();
  Listen();
  EXPECT_EQ(Mark, VoiceState::Speaking);
  // Three states are told apart: a sound with the switch on, silence with the switch on, and the
  // switch off.
  Say(0);
  Listen();
  EXPECT_EQ(Mark, VoiceState::On);
  Say(0.3f);
  Riku->Tap(MicrophoneButton);
  EXPECT_LT(Listen().Left, 0.001f);
  EXPECT_EQ(Mark, VoiceState::Off);

  Riku->Tap(MicrophoneButton);
  Riku->Step(1);
  EXPECT_FALSE(Riku->Find("VolumeAdjustmentDialog(Clone)"));
  // Nobody presses the switch after the move, so the open microphone must have come along.
  Riku->GoTo(OtherPlace);
  Mio->GoTo(OtherPlace);
  EXPECT_GT(Listen().Left, 0.03f);
}

TEST_F(VoiceChatTest, WhoIsHeardInSpiteOfAQuietMicrophoneIsSeenToSpeak) {
  Meet();
  VoiceState own = VoiceState::Off;
  Known(*Riku, *Riku)->Get<NetworkAvatarVoiceModel>()->VoiceStateObservable().Subscribe(
      Riku->Player(), [&](VoiceState state) { own = state; });
  Riku->In([] {
    Platform::Current().Microphone().SetSignal([](double seconds) {
      // The fifth power narrows the wave to short peaks: they reach 0.04, but the effective level
      // is only about 0.02, against 0.21 for the usual signal of 0.3.
      const double wave = std::sin(seconds * (1400 + 60 * std::sin(seconds * 9)));
      return 0.04f * static_cast<float>(std::pow(wave, 5));
    });
  });
  Mio->Step(5);
  EXPECT_GT(Listen().Left, 0.03f);
  EXPECT_EQ(Mark, VoiceState::Speaking);
  EXPECT_EQ(own, VoiceState::Speaking);
}

TEST_F(VoiceChatTest, WhoComesAfterALogoutFindsTheMicrophoneShut) {
  Meet();
  EXPECT_GT(Listen().Left, 0.03f);
  for (const char* control : {MenuButton, "SideMenuSettingButton/button", "logoutButton",
                              "OkCancelDialog(Clone)/okButton"}) {
    // Each control stands on a screen that the one before has opened, so the screen must be at
    // rest before the next tap.
    Riku->Tap(control);
    AwaitRest(*Riku);
  }
  Riku->WaitFor("guestLoginButton");
  EXPECT_FALSE(Riku->In([] { return Platform::Current().Microphone().IsListenedTo(); }));

  Riku->Step(1);
  Riku->LogInAsGuest({.Name = "ソラ"});
  Riku->GoTo(TestPlace);
  WaitToSee(*Mio, *Riku);
  // The signal still sounds at 0.3 from Meet, so the silence here is the work of the switch. The
  // tap below brings the voice back.
  EXPECT_LT(Listen().Left, 0.001f);
  Riku->Tap(MicrophoneButton);
  EXPECT_GT(Listen().Left, 0.03f);
}

TEST_F(VoiceChatTest, VolumesFollowTheSettingsAndTheChosenPerformer) {
  Meet();
  IVoiceSessionManager& voice = Sessions(*Mio).Voice();
  VoiceSoundSettings& settings = SoundManager::Current().VoiceSettings;
  VoiceSpeaker& speaker = *voice.TryGetRemoteSpeaker(Known(*Mio, *Riku)->Id());
  settings.Volume.Set(0.5f);
  // Has no effect yet, since nobody has been chosen. The speaker takes this volume while its
  // player is the chosen one, and the general volume otherwise: 0.5, then 0.9, then 0.5 again
  // after -1.
  voice.LiverSpeakerVolume.Set(0.9f);
  EXPECT_EQ(speaker.Source().Volume(), 0.5f);
  voice.LiverPlayerId.Set(Sessions(*Riku).Runner()->LocalPlayer());
  EXPECT_EQ(speaker.Source().Volume(), 0.9f);
  voice.LiverPlayerId.Set(-1);
  EXPECT_EQ(speaker.Source().Volume(), 0.5f);

  for (SoundSettings* off : std::initializer_list<SoundSettings*>{
           &settings, &SoundManager::Current().VolumeAdjustmentSetting.MasterAdjustmentSettings}) {
    // Listened to at the start of both rounds, which also shows that switching the first setting
    // on again has brought the voice back.
    EXPECT_GT(Listen().Left, 0.01f);
    off->IsOn.Set(false);
    EXPECT_LT(Listen().Left, 0.001f);
    off->IsOn.Set(true);
  }
}

TEST_F(VoiceChatTest, WithoutThePermissionTheSwitchStaysOffAndSaysWhy) {
  Visitor& mio = Out.SignIn();
  *Platform::Current().Device().Permissions = DevicePermissions({});
  mio.GoTo(TestPlace);
  mio.Tap(MicrophoneButton);
  mio.WaitForText("[マイク]をオンにしてください");
  mio.Tap("okButton");
  mio.WaitUntilGone("okButton");
  // The switch and the device are checked apart: a switch that shows off would be worth little if
  // the microphone were listened to.
  EXPECT_FALSE(GlobalUIManager::Current().GetGlobalControl<LiveMicrophone>()->IsOn());
  EXPECT_FALSE(Platform::Current().Microphone().IsListenedTo());
}

TEST_F(VoiceChatTest, WhoPlugsInAMicrophoneCanUseItAtTheNextPress) {
  Visitor& mio = Arrive();
  MicrophoneDevice& microphone = mio.In([]() -> auto& { return Platform::Current().Microphone(); });
  microphone.IsPluggedIn = false;
  // Pressed twice without a microphone, so that the second press is shown to tell the same as the
  // first and to leave nothing stuck.
  for (const bool isNew : {true, false}) {
    mio.Tap(MicrophoneButton);
    mio.WaitForText(mio.In([] { return Texts::MicrophoneNotFoundText(); }));
    EXPECT_EQ(Sessions(mio).Voice().RecorderState(), RecorderState::Unauthorized) << isNew;
    mio.Tap("okButton");
    AwaitRest(mio);
  }
  microphone.IsPluggedIn = true;
  mio.Tap(MicrophoneButton);
  EXPECT_SOON(mio, Sessions(mio).Voice().RecorderState() == RecorderState::Unmute);
}

TEST_F(VoiceChatTest, ASlowLineIsToldOnceAndNotRightAway) {
  Visitor& mio = Arrive();
  Weather(mio).Delay = 0.3;
  mio.Step(12);
  EXPECT_FALSE(mio.IsTextShown("通信が不安定"));
  // The notice has to come between 12 and 18 seconds after the line has become slow.
  mio.Until([&] { return mio.IsTextShown("通信が不安定"); }, "the notice", 6);
  mio.Tap("okButton");
  mio.Step(20);
  EXPECT_FALSE(mio.IsTextShown("通信が不安定"));
}

}  // namespace

}  // namespace Zorvan
