/*
 * Has visitors hear one recorded song in a song room, with pictures of it from three screens.
 * Mio's reservation starts it, and the other steps follow the clock and the playing state of each
 * visitor's own archive model. The song runs on while dialogs are tapped and pictures taken, so
 * the order of the steps is also its timeline: begin, latecomer, support, result.
 */
#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/text/UserLanguage.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/SingingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio plays a recording for Riku, and Ai comes in the middle of it.
namespace {

constexpr std::int32_t TicketOfSupport = 7202;

// The most viewed one.
void PlayARecording(Visitor& host) {
  const auto ranking = host.Await([] {
    return NetworkClientKaraoke::Current().GetKaraokeArchiveRankingAsync(
        EnumKaraokeArchiveRankingType::VIEW, 1);
  });
  // The ranking must not be empty. This points into ranking, which outlives the reservation, since
  // Await holds the function until the answer is there.
  const KaraokeArchiveRankingItem& first = ranking.Ranking[0];
  host.Await([&] {
    return SongRoomOf(host).Reservations().ReserveAsync(
        first.CharacterId, first.MasterKaraokeSongId, {.UseGuide = true, .IsRankingMode = true},
        first.KaraokeArchiveRecordId);
  });
}

// A reservation alone is not enough: the guest's own song clock has to leave zero. It is asked for
// each visitor separately, because one app may start later than another.
void WaitForTheSinger(Visitor& guest) {
  guest.Until([&] { return SongRoomOf(guest).ArchiveModel().CurrentTimeMs() > 0; }, "the recording",
              60);
}

void WatchTogether(Tour& tour, Visitor& mio, Visitor& riku) {
  PlayARecording(mio);
  WaitForTheSinger(mio);
  WaitForTheSinger(riku);
  mio.Step(24);
  tour.Show("a-recording-plays", mio);
  tour.Show("a-recording-for-who-listens", riku);

  Visitor& ai = tour.Out().Arrive(SongRoom, {.Name = "アイ"});
  ai.StandAt({0.2f, 0, -1.2f}, 0);
  // Runs in Ai's app through In, and before the wait, so the picture already shows the song in
  // English.
  ai.In([] { UserLanguage().Set(SystemLanguage::English); });
  WaitForTheSinger(ai);
  tour.Show("who-comes-later", ai);
  riku.Tap("karaokeToggle");
  tour.Show("the-words-of-a-recording", riku);
}

void GiveTickets(Tour& tour, const Visitor& who, int count) {
  // Each ticket is dated one day before the last: a count of 12 gives one for today and goes back
  // to eleven days ago.
  for (int i = 0; i < count; ++i)
    tour.Out().Give(who, TicketOfSupport, {.At = tour.Out().Now().AddDays(-i)});
}

void SupportTheSinger(Tour& tour, Visitor& mio) {
  mio.Tap("likeButton");
  // The same button leads to two places: without tickets to a plain question, which is cancelled,
  // and after GiveTickets to the vote dialog.
  mio.Tap("supportButton");
  mio.WaitFor("OkCancelDialog(Clone)");
  tour.Show("without-a-ticket", mio);
  mio.Tap("cancelButton");
  GiveTickets(tour, mio, 12);
  mio.Tap("supportButton");
  mio.WaitFor("KaraokeVoteDialog(Clone)");
  mio.Tap("KaraokeVoteDialog(Clone)/plusButton");
  tour.Show("how-many-tickets", mio);
  // Both vote dialogs have a confirmButton, so the path says which one is meant.
  mio.Tap("KaraokeVoteDialog(Clone)/confirmButton");
  mio.WaitFor("KaraokeConfirmVoteDialog(Clone)");
  tour.Show("support-this-singer", mio);
  mio.Tap("KaraokeConfirmVoteDialog(Clone)/confirmButton");
  mio.WaitFor("OkCancelDialog(Clone)");
  tour.Show("supported", mio);
  mio.Tap("okButton");
}

void HearItOut(Tour& tour, Visitor& mio, Visitor& riku) {
  // The limit is far longer than the 60 for the beginning, since the rest of the song has to play
  // out.
  mio.Until([&] { return !SongRoomOf(mio).ArchiveModel().IsPlaying(); }, "the end", 300);
  mio.Step(4);  // The points are counted up.
  tour.Show("the-result-of-a-recording", mio);
  tour.Show("the-result-beside-the-words", riku);
}

}  // namespace

void Recordings(Tour& tour) {
  Visitor& mio = tour.Arrive(SongRoom, Mio);
  Visitor& riku = tour.Out().Arrive(SongRoom, Riku);
  mio.StandAt({-0.7f, 0, 0.5f}, 4);
  riku.StandAt({1.8f, 0, -0.4f}, -14);
  WatchTogether(tour, mio, riku);
  SupportTheSinger(tour, mio);
  HearItOut(tour, mio, riku);
}

}  // namespace Zorvan
