/*
 * Plays a performer's evenings through the city's API and checks what is kept of them: visits to
 * her room, gifts, income and the times she streamed. Riku performs and Mio is her guest; the
 * helpers turn a visit, a gift or a stream into requests an app would send. All of them share the
 * clock City.Now, which the tests move by hand, so the order of visits, pauses and streams decides
 * what the lists show.
 */
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/InPlace.h"

namespace Zorvan {

namespace {

class StreamHistoryTest : public PlayerFixture {
 protected:
  StreamHistoryTest() {
    // Riku has to be a performer before she sets up her room: others are refused a performer's
    // requests, as the last test shows for five of them.
    Operator.MakePerformer(Riku);
    Riku.Ask(LiverApi::LiverLiveRoomSet, {0, 1, 2});
    Riku.Ask(LiverApi::LiverPortalSet, {"弾き語り"});
  }

  // As an app that joins the session of the performer's room.
  void Visit(const Player& visitor, const std::string& place = "SESSION_PUBLIC_BUILDING_AREA_100101") {
    TicketTo(City.Town, visitor, place);
  }
  void Pass(double minutes) { City.Now = City.Now.AddMinutes(minutes); }
  LiverListenersResponse Listeners(EnumOrderType order = EnumOrderType::DESC) {
    return Riku.Ask(LiverApi::LiverListenersPost,
                    {0, 1000, EnumUserInteractionSortByType::LastVisitedAt, order});
  }
  void Send(std::int32_t masterItemId, std::int32_t package, Box<GiftMessageInfo> message = nullptr) {
    // The gift comes out of Mio's own things, so she buys the package first. It has to contain
    // masterItemId, and her balance has to cover it.
    Mio.Ask(ShopApi::ShopPurchasePost, {1, package, 1});
    EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, {EnumGiftSendType::LIVER, Mio.Item(masterItemId),
                                              Riku.Id, message})
                  .ResponseCode,
              GiftSendResponseCode::SUCCESS);
  }
  // For a performer who streams so long, with the signs of life of her app.
  void Stream(int minutes) {
    Riku.Ask(LiverApi::LiverStreamStartPost);
    for (int i = 0; i < minutes; ++i) {
      Pass(1);
      Riku.Ask(UserApi::UserHeartbeatPost);
    }
    Riku.Ask(LiverApi::LiverStreamEndPost);
  }
};

TEST_F(StreamHistoryTest, APerformerLearnsWhoCameAndWhatTheyGave) {
  // Of the five joins in this test two count as visits: Mio's first and hers during the stream, 33
  // minutes later. Riku's own does not count, nor does the one in the other area, and the return
  // after 3 minutes still belongs to the first.
  Visit(Mio);
  Visit(Riku);
  Visit(Mio, "SESSION_PUBLIC_MASTER_AREA_101");
  // A lost connection is no second visit.
  Pass(3);
  Visit(Mio);
  Pass(30);
  const InArea there(City.Town, Riku, "SESSION_PUBLIC_BUILDING_AREA_100101");
  Riku.Ask(LiverApi::LiverStreamStartPost);
  Visit(Mio);
  const std::int64_t lastVisit = City.Now.ToUnixMilliseconds();
  Pass(1);
  Operator.SetBalance(Mio, 1000);
  Send(7001, 7);
  Send(7003, 8, GiftMessageInfo{.Text = "おめでとう"});

  const auto listeners = Listeners();
  ASSERT_EQ(listeners.Summaries.size(), 1u);
  EXPECT_EQ(listeners.Visitors, 1);
  EXPECT_EQ(listeners.EL, 450);
  const LiverListenerSummary& mio = listeners.Summaries[0];
  EXPECT_EQ(mio.Name, "みお");
  EXPECT_EQ(mio.VisitCount, 2);
  EXPECT_EQ(mio.LastVisitedAt, lastVisit);
  EXPECT_EQ(mio.EL, 450);

  std::string log;
  for (const LiverHistory& entry :
       Riku.Ask(LiverApi::LiverListenerDetailPost, {Mio.Id, 0, 20}).Histories) {
    log += NameOf(entry.Type) + " " + entry.GiftedItemName.Str() + std::to_string(entry.EL) + "; ";
  }
  // Newest first: the gift of 300 was sent after that of 150, and a visit during a stream has a
  // type of its own.
  EXPECT_EQ(log, "SENDGIFT お祝いの花300; SENDGIFT 花束の舞150; VISITSTREAM 0; VISITAREA 0; ");

  // Somebody who has never been here is told as such.
  const auto summaries =
      Riku.Ask(LiverApi::LiverListenerSummariesPost, {{Riku.Id, Mio.Id, "nobody"}}).Visitors;
  ASSERT_EQ(summaries.size(), 2u);
  EXPECT_EQ(summaries[0].LastVisitedAt, 0);

  const auto incomes = Riku.Ask(LiverApi::LiverIncomeListPost, {0, 100}).Incomes;
  ASSERT_EQ(incomes.size(), 2u);
  EXPECT_EQ(incomes[0].FromCharacterName, "みお");
  EXPECT_EQ(incomes[0].Message, "おめでとう");
  EXPECT_EQ(incomes[0].EL, 300);
  EXPECT_EQ(incomes[1].Message, "");
}

TEST_F(StreamHistoryTest, StreamsAreKeptByTheDaysInJapan) {
  // 23:50 there.
  City.Now = DateTime(2026, 4, 30, 14, 50, 0, 0, DateTime::Kind::Utc);
  Riku.SignIn("りく");
  Riku.Ask(LiverApi::LiverLiveRoomSet, {0, 1, 2});
  Riku.Ask(LiverApi::LiverPortalSet, {"おやすみ前"});
  // In Japan the first stream runs from 23:50 to 0:10 and the second from 0:10 to 0:15, though
  // both lie on 30 April in UTC. A stream belongs whole to the day it began: 20 * 60 = 1200
  // seconds on the 30th, 5 * 60 = 300 on 1 May.
  Stream(20);
  Stream(5);
  const auto month = [&](int year, int number) {
    std::string days;
    const auto answer = Riku.Ask(LiverApi::LiverStreamHistoriesPost, {year, number});
    for (const LiverStreamHistorySummaryData& day : answer.Summaries) {
      days += std::to_string(day.Date.Day()) + ":" + day.Histories[0].PortalText.Str() +
              std::to_string(day.TotalStreamSeconds) + " ";
    }
    return days + std::to_string(answer.TotalStreamSeconds);
  };
  EXPECT_EQ(month(2026, 4), "30:おやすみ前1200 1200");
  EXPECT_EQ(month(2026, 5), "1:おやすみ前300 300");
  EXPECT_EQ(month(2025, 12), "0");
  // A month that does not exist is answered like one without streams.
  EXPECT_EQ(month(2026, 13), "0");
}

TEST_F(StreamHistoryTest, AStreamCanBeNamedWhileItRuns) {
  // This stream is over before the new text is set, so it keeps the old one. The running one takes
  // the new text, and the line break within the word goes without leaving a space.
  Stream(1);
  Riku.Ask(LiverApi::LiverStreamStartPost);
  // As the app breaks it for the door.
  Riku.Ask(LiverApi::LiverPortalSet, {"Songs for a r\nainy night"});
  const auto today = Riku.Ask(LiverApi::LiverStreamHistoriesPost, {2026, 4}).Summaries[0].Histories;
  ASSERT_EQ(today.size(), 2u);
  EXPECT_EQ(today[0].PortalText, "弾き語り");
  EXPECT_EQ(today[1].PortalText, "Songs for a rainy night");
}

TEST_F(StreamHistoryTest, GoingOnAndOffAllTheTimeFillsNothingUp) {
  for (int i = 0; i < 20; ++i) {
    Riku.Ask(LiverApi::LiverStreamStartPost);
    // 0.01 minutes are 0.6 seconds; twenty streams as short as that may leave two rows at most.
    Pass(0.01);
    Riku.Ask(LiverApi::LiverStreamEndPost);
  }
  City.Town.Edit([](Database& db) { EXPECT_LE(db.Number("SELECT count(*) FROM streams"), 2); });
}

TEST_F(StreamHistoryTest, NobodyElseLearnsAnyOfIt) {
  using Code = LiverResponseCode;
  EXPECT_EQ(Mio.Ask(LiverApi::LiverListenersPost,
                    {0, 1000, EnumUserInteractionSortByType::EL, EnumOrderType::ASC})
                .ResponseCode,
            Code::_300101);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverListenerSummariesPost, {{Riku.Id}}).ResponseCode, Code::_300101);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverListenerDetailPost, {Riku.Id, 0, 20}).ResponseCode,
            Code::_300101);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverStreamHistoriesPost, {2026, 4}).ResponseCode,
            LiverStreamHistoriesResponseCode::INVALID_LIVER);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverIncomeListPost, {0, 9}).ResponseCode,
            LiverIncomeListResponseCode::INVALID_LIVER);
}

}  // namespace

}  // namespace Zorvan
