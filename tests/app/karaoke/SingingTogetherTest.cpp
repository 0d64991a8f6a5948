/*
 * Puts several simulated guests into one shared karaoke room and measures whether a listener sees
 * the words where the voice they hear is, whether a latecomer picks up in the middle, and whether
 * the queue goes on after a skipped or refused song. A component joins the synchronizers of the
 * live session to objects that each guest has alone, then drives them once per frame. Opening it
 * takes several awaits, so the fixture hands a room out only when its flag says that everything is
 * in place. The measurement records what the listener's audio source plays and looks for the same
 * samples in the song's file.
 */
#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/karaoke/sing/KaraokeSongModel.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/platform/InProject.h"
#include "engine/platform/Platform.h"
#include "engine/store/ReadFile.h"
#include "engine/voice/VoiceSpeaker.h"
#include "tests/app/realtime/MeetingTest.h"

namespace Zorvan {

namespace {

// What a room of the Song House does for each of its guests.
class SongRoom : public Component {
 public:
  Task<> OpenAsync() {
    const CancelToken token = LifeToken();
    const auto session = LiveSessionManager::Instance();
    const auto queue =
        co_await session->SpawnIfNotExistAsync<NetworkKaraokeReservationSynchronizer>(
            KaraokeKeys::Reservations, token);
    const auto timer = co_await session->SpawnIfNotExistAsync<NetworkReconnectTimeSynchronizer>(
        KaraokeKeys::ReconnectTime, token);
    Clock = co_await session->SpawnIfNotExistAsync<NetworkKaraokeLyricTimeSynchronizer>(
        KaraokeKeys::LyricTime, token);
    Clock->Follow(queue.Get());
    Machine = Owner()->Add<Karaoke>();
    Machine->SetVoiceManager(session->Voice());
    co_await Machine->InitAsync(true, false, token);
    const auto settings = std::make_shared<KaraokeSongSetting>(0, 0);
    settings->Init();
    Queue->Setup(queue.Get());
    Reconnect->Setup(timer.Get(), Clock.Get(), queue.Get());
    Model->Init(Machine, Reconnect, Queue, settings);
    // These handlers are in place before the model gets the clock, so an event that the clock sets
    // off finds its listeners. The success of a start is also what begins the loading of the audio
    // here.
    Model->OnStartSongSuccess().Subscribe(this, [this] { Model->SetupAudioAsync().Forget(); });
    Model->OnShowResultView().Subscribe(this, [this](const auto& result) { Result = result; });
    Model->OnFinishSong().Subscribe(this, [this] { ++FinishedSongs; });
    Model->SetupNetworkSynchronizer(Clock.Get());
    // Stays the last step: by now every object that OnEachFrame uses has been filled and
    // initialised.
    IsOpen = true;
  }
  void OnEachFrame() override {
    // Frames pass during the awaits of OpenAsync, and until its middle Machine is still null.
    if (!IsOpen) return;
    Queue->Update();
    Reconnect->Update();
    Machine->OnUpdate();
    Model->OnUpdate();
  }
  void OnDestroyed() override { Model->Dispose(); }

  bool IsOpen = false;
  Karaoke* Machine = nullptr;
  Ref<NetworkKaraokeLyricTimeSynchronizer> Clock;
  const std::shared_ptr<KaraokeReservationManager> Queue =
      std::make_shared<KaraokeReservationManager>();
  const std::shared_ptr<KaraokeSingerReconnectHandler> Reconnect =
      std::make_shared<KaraokeSingerReconnectHandler>();
  const std::shared_ptr<KaraokeSongModel> Model = std::make_shared<KaraokeSongModel>();
  // Empty until a result view is announced, which is how a test tells a skipped song from one sung
  // to its end.
  std::optional<KaraokeSongModelBase::ShownResult> Result;
  int FinishedSongs = 0;
};

class SingingTogetherTest : public MeetingTest {
 protected:
  SongRoom& OpenRoom(Visitor& person) {
    SongRoom* room = person.In([] { return SceneObject::Create("Song room")->Add<SongRoom>(); });
    person.In([room] { room->OpenAsync().Forget(); });
    person.Until([room] { return room->IsOpen; }, "the karaoke room");
    return *room;
  }
  // The default song has to be the one whose file WordsBesideSound reads, or the comparison finds
  // nothing. A number of at least 1 means only that the queue took the wish; the song itself may
  // still be refused at its start.
  void Reserve(Visitor& person, SongRoom& room, bool isRated, std::int32_t song = 4) {
    const auto place = person.In([&] {
      return room.Queue->ReserveAsync(SignedIn::Character().ID, song, {.IsRankingMode = isRated}, "");
    });
    person.Until([&] { return !place.IsPending(); }, "the reservation");
    EXPECT_GE(place.Result().ReserveNumber, 1) << place.Result().Error;
  }
};

// How many milliseconds the words are ahead of the music that one hears.
int WordsBesideSound(Visitor& listener, SongRoom& room, AudioSource& voice) {
  constexpr int Hop = AudioMixer::Rate / 1000, Most = 300;  // 1 ms, 300 ms
  const auto heard = std::make_shared<std::vector<float>>();
  // Folds left and right into one value, so the block has to hold whole pairs. The filter shares
  // ownership of the buffer, which therefore lives as long as the filter does.
  const int tap = voice.AddFilter([heard](std::span<const float> block) {
    for (std::size_t i = 0; i < block.size(); i += 2) heard->push_back(block[i] + block[i + 1]);
  });
  listener.Step(4);
  voice.RemoveFilter(tap);
  // Read right after the last recorded sample, so both name the same moment. The clock counts in
  // milliseconds.
  const double end = room.Clock->DrawTime() / 1000.0;

  const auto song = DecodeAudio(*ReadFile(InBundles("/Default/Android/Songs/1004.ogg")), "song");
  // Samples, not their loudness: a beat repeats too often, and a garbled song has one too.
  const auto wave = [](std::span<const float> samples) {
    std::vector<double> steps;
    for (std::size_t i = 0; i + Hop <= samples.size(); i += Hop) {
      double sum = 0;
      for (const float sample : samples.subspan(i, Hop)) sum += sample;
      steps.push_back(sum);
    }
    return steps;
  };
  const std::vector<double> there = wave(*heard);
  // Where the recording would begin in the song if words and sound agreed. At 48,000 samples a
  // second, an end of 16 s and 4 s heard give 768,000 - 192,000 = 576,000. Song and mixer need the
  // same rate for this.
  const int first = static_cast<int>(end * song->Rate()) - static_cast<int>(heard->size());
  std::vector<float> sides((heard->size() + 2 * Most * Hop) * 2), played;
  song->Read(sides, first - Most * Hop);
  for (std::size_t i = 0; i < sides.size(); i += 2) played.push_back(sides[i] + sides[i + 1]);
  const std::vector<double> sung = wave(played);
  int best = 0;
  double highest = 0;
  // The excerpt has Most steps more on either side, so 4,000 recorded steps meet 4,600 sung ones
  // and the last index, 3,999 + 600, still fits.
  for (int shift = 0; shift <= 2 * Most; ++shift) {
    double likeness = 0;
    for (std::size_t i = 0; i < there.size(); ++i) likeness += there[i] * sung[i + shift];
    // Silence never beats 0, so best stays 0 and the result is 300, far outside what the test
    // allows.
    if (likeness > highest) highest = likeness, best = shift;
  }
  // A match in the middle, at 300, means agreement. A match at 250 means that the sound is 50 ms
  // behind the words, and gives 50.
  return Most - best;
}

TEST_F(SingingTogetherTest, EverybodySeesTheWordsWhereTheSingerIsAndTheQueueGoesOn) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  WaitToSee(riku, mio);
  mio.Tap("LiveMicrophone/button");
  mio.Tap("VolumeAdjustmentDialog(Clone)/okButton");
  SongRoom& hers = OpenRoom(mio);
  SongRoom& his = OpenRoom(riku);
  Reserve(mio, hers, true);
  Reserve(riku, his, false);
  EXPECT_EQ(hers.Queue->AllReservations().size(), 2u);

  riku.Until([&] { return his.Model->IsPlaying() && his.Machine->TelopObject(); }, "the song", 30);
  mio.Until([&] { return hers.Machine->DrawTime() > 0; }, "the singer", 30);
  EXPECT_TRUE(mio.In([&] { return hers.Model->IsSinger(); }));
  EXPECT_TRUE(riku.In([&] { return his.Model->IsMuteMic(); }));
  mio.Until([&] { return hers.Machine->DrawTime() > 12'000; }, "the song to get loud");
  // Without the written return type the lambda would return a copy of the source, and the filter
  // would not sit on the one that plays.
  AudioSource& voice = riku.In([&]() -> AudioSource& {
    return Known(riku, mio)->GetInChildren<VoiceSpeaker>(true)->Source();
  });
  EXPECT_LT(std::abs(WordsBesideSound(riku, his, voice)), 50);
  // Whoever comes in the middle follows from there.
  Visitor& ai = Arrive({.Name = "アイ"});
  SongRoom& third = OpenRoom(ai);
  ai.Until([&] { return third.Machine->TelopObject() != nullptr; }, "the words", 30);
  ai.Step(1);
  EXPECT_NEAR(static_cast<double>(third.Clock->DrawTime()), his.Clock->DrawTime(), 60);

  // Her skip takes one of the two reservations away, so his is the only one left when he becomes
  // the singer.
  mio.In([&] { hers.Model->SkipAsync().Forget(); });
  riku.Until([&] { return his.Model->IsSinger(); }, "his own song", 30);
  EXPECT_EQ(his.Queue->AllReservations().size(), 1u);
  EXPECT_FALSE(hers.Result) << "a skipped song has no result";
}

// The refusal comes after the reservation, which Reserve still expects to succeed. The singer has
// to be told of the end first, and then the queue has to let the entry go.
TEST_F(SingingTogetherTest, ASongThatTheServerRefusesEndsForItsSinger) {
  Visitor& mio = Arrive();
  SongRoom& room = OpenRoom(mio);
  constexpr std::int32_t NoSong = 4711;
  Reserve(mio, room, false, NoSong);
  mio.Until([&] { return room.FinishedSongs > 0; }, "the end of the song", 30);
  mio.Until([&] { return room.Queue->AllReservations().empty(); }, "the queue to go on");
}

}  // namespace
}  // namespace Zorvan
