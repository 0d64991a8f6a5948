/*
 * Follows the ties between a performer and the audience: fans and their notifications, mutes,
 * gifts and the profile. Riku is made a performer by Operator and Mio is the audience. Some calls
 * are made before that step to show that they are refused, so it can't simply be moved to the top
 * of each test.
 */
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

using FanTest = PlayerFixture;

TEST_F(FanTest, AFanIsCountedOnceAndTakesHerSwitchAlongWhenSheLeaves) {
  // Puts what the asker sees into letters: L for a performer, F when the asker is a fan, N when
  // notifications are on. F and N belong to the asker, so Riku sees only L on the same row.
  const auto state = [](Player& asker, Player& about) {
    const auto row = asker.Ask(CharacterApi::CharacterCheckIsLiver, {{about.Id}}).Characters[0];
    return std::string() + (row.IsLiver ? "L" : "") + (row.IAmFan ? "F" : "") +
           (row.IsEnableNotification ? "N" : "");
  };
  const auto fans = [&] { return Mio.Ask(LiverApi::LiverGetPost, {Riku.UserId}).Liver->Followers; };
  EXPECT_EQ(Mio.Ask(LiverApi::LiverFanSet, {Riku.UserId}).ResponseCode,
            LiverFanSetResponseCode::NOT_LIVER);
  Operator.MakePerformer(Riku);
  EXPECT_EQ(Riku.Ask(LiverApi::LiverFanSet, {Riku.UserId}).ResponseCode,
            LiverFanSetResponseCode::TARGET_IS_ME);
  // The switch is part of being a fan, so it can't be turned on before.
  EXPECT_EQ(Mio.Ask(LiverApi::LiverFanNotificationOnPost, {Riku.UserId}).ResponseCode,
            LiverFanNotificationOnResponseCode::NOT_EXIST_FAN);

  Mio.Ask(LiverApi::LiverFanSet, {Riku.UserId});
  EXPECT_EQ(state(Mio, Riku), "LF");
  Mio.Ask(LiverApi::LiverFanNotificationOnPost, {Riku.UserId});
  // Becoming a fan again must neither reset the switch nor count a second follower.
  Mio.Ask(LiverApi::LiverFanSet, {Riku.UserId});
  EXPECT_EQ(state(Mio, Riku), "LFN");
  EXPECT_EQ(state(Riku, Riku), "L");
  EXPECT_EQ(state(Riku, Mio), "");
  EXPECT_EQ(fans(), 1);

  Mio.Ask(LiverApi::LiverFanUnset, {Riku.UserId});
  // The switch goes together with the fan, so no N is left behind.
  EXPECT_EQ(state(Mio, Riku), "L");
  EXPECT_EQ(fans(), 0);
}

TEST_F(FanTest, APerformersMuteHoldsInHerRoomAlone) {
  EXPECT_EQ(Riku.Ask(LiverApi::LiverMuteSetPost, {Mio.UserId}).ResponseCode,
            LiverMuteSetResponseCode::INVALID_LIVER);
  Operator.MakePerformer(Riku);
  // Muting oneself is answered just like muting somebody who doesn't exist.
  for (const std::string& nobody : {Riku.UserId, std::string("nobody")}) {
    EXPECT_EQ(Riku.Ask(LiverApi::LiverMuteSetPost, {nobody}).ResponseCode,
              LiverMuteSetResponseCode::NOT_FOUND_USER);
  }
  const std::int64_t room = Riku.Ask(LiverApi::LiverLiveRoomSet, {0, 1, 2}).BuildingArea->Id;
  const auto isMute = [&](std::int64_t in) {
    return Mio.Ask(CharacterApi::CharacterCheckIsMutePost, {{}, in, {Mio.Id}}).Characters[0].IsMute;
  };
  Riku.Ask(LiverApi::LiverMuteSetPost, {Mio.UserId});
  EXPECT_TRUE(isMute(room));
  // The mute is tied to the room's id, and any other id isn't affected.
  EXPECT_FALSE(isMute(room + 1));
  const auto muted = Riku.Ask(LiverApi::LiverMuteListPost, {10, 0}).MuteUsers;
  ASSERT_EQ(muted.size(), 1u);
  EXPECT_EQ(muted[0].CharacterName, "みお");

  Riku.Ask(LiverApi::LiverMuteUnsetPost, {muted[0].UserId});
  EXPECT_FALSE(isMute(room));
}

TEST_F(FanTest, NoGiftComesFromWhomAPerformerHasMuted) {
  Operator.MakePerformer(Riku);
  const GiftSendRequest gift{EnumGiftSendType::LIVER, Operator.Give(Mio, 7002), Riku.Id};
  Riku.Ask(LiverApi::LiverMuteSetPost, {Mio.UserId});
  // The answer doesn't mention the mute but says that there is no such character.
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, gift).ResponseCode,
            GiftSendResponseCode::NOT_EXIST_CHARACTER);
  Riku.Ask(LiverApi::LiverMuteUnsetPost, {Mio.UserId});
  // The same item is sent again, so the refused gift didn't use it up.
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, gift).ResponseCode, GiftSendResponseCode::SUCCESS);
}

TEST_F(FanTest, AProfileTellsWhoIsOnlineAndWhoStreams) {
  const auto profile = [&] {
    return *Mio.Ask(CharacterApi::CharacterGetProfileDetailPost, {Riku.Id}).CharacterPublicProfile;
  };
  Operator.MakePerformer(Riku);
  Riku.Ask(LiverApi::LiverLiveRoomSet, {0, 1, 2});
  EXPECT_FALSE(profile().IsStreaming);
  Riku.Ask(LiverApi::LiverStreamStartPost);
  EXPECT_TRUE(profile().IsStreaming);
  // Riku's last request was the start of the stream. Ten minutes later Riku still counts as
  // online, after fifteen no more, and Mio's looking at the profile doesn't prolong it.
  City.Now = City.Now + TimeSpan::FromMinutes(10);
  EXPECT_NE(profile().CharacterStatus, 0);
  City.Now = City.Now + TimeSpan::FromMinutes(5);
  EXPECT_EQ(profile().CharacterStatus, 0);
}

}  // namespace

}  // namespace Zorvan
