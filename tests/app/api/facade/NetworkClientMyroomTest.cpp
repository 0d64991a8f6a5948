/*
 * Checks the calls that open, keep alive and furnish a player's room, together with the stored
 * preference for whether the room is open. Exact request bodies are compared, and refusals are
 * tried at different request levels to see which ones raise a dialog.
 */
#include "app/api/ops/myroom/MyroomObject.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/user/UserPrefs.h"
#include "tests/app/api/facade/MasterDataFixture.h"

namespace Zorvan {
namespace {

using NetworkClientMyroomTest = MasterDataFixture;

TEST_F(NetworkClientMyroomTest, TheAppRemembersWhetherTheRoomIsOpen) {
  // The answer says OPEN whatever was asked, so the preference checked below must follow the
  // requested visibility and not the answer's.
  const auto set = [&](EnumMyroomVisibility visibility, std::string code, RequestLevel level) {
    Serve(R"({"responseCode":")" + code + R"(","roomId":"r","roomName":"","visibility":"OPEN",)" +
          R"("capacity":5,"validFrom":0})");
    return Finish(Client->RequestMyRoomPublicSetVisibility("r", visibility, "p", level));
  };
  using enum EnumMyroomVisibility;
  EXPECT_EQ(set(SECURED, "0", RequestLevel::Block), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.back().Body,
            R"({"visibility":"SECURED","roomId":"r","password":"p","roomName":"roomname",)"
            R"("capacity":5,"validFrom":0})");
  EXPECT_TRUE(Prefs::IsMyRoomPublishing.Get());
  // A refused closing leaves the room marked as open, and at the Silent level no dialog appears.
  EXPECT_EQ(set(CLOSED, "200001", RequestLevel::Silent), TaskStatus::Canceled);
  EXPECT_TRUE(Prefs::IsMyRoomPublishing.Get());
  EXPECT_TRUE(Dialogs.Questions.empty());
  EXPECT_EQ(set(CLOSED, "0", RequestLevel::Silent), TaskStatus::Succeeded);
  EXPECT_FALSE(Prefs::IsMyRoomPublishing.Get());
}

TEST_F(NetworkClientMyroomTest, OnlyASilentHeartbeatMayBeRefused) {
  Serve(R"({"responseCode":"200001"})");
  // Without a level the refused heartbeat still succeeds quietly; with Block the same code cancels
  // it and asks one question.
  EXPECT_EQ(Finish(Client->RequestMyRoomPublicHostHeartBeat("r")), TaskStatus::Succeeded);
  EXPECT_TRUE(Dialogs.Questions.empty());
  EXPECT_EQ(Finish(Client->RequestMyRoomPublicHostHeartBeat("r", RequestLevel::Block)),
            TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
}

TEST_F(NetworkClientMyroomTest, AnEmptiedRoomIsSavedAsEmpty) {
  Serve(R"({"responseCode":"0"})");
  // An empty list must be written as [], since the body has to tell the server that nothing is
  // left.
  EXPECT_EQ(Finish(Client->RequestUpdateObject("r", {})), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.back().Body, R"({"customRoomId":"r","objects":[],"style":null})");
}

}  // namespace
}  // namespace Zorvan
