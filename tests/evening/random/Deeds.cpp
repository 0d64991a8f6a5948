/*
 * Carries out one planned deed for one person as a coroutine, partly by tapping controls and
 * partly by calling the app directly. CarryOut first clears the screen and brings the person back
 * to the place, then handles gifts and mutes, which need a second person, and looks up the other
 * verbs in a table. Many steps ask for whatever app is current, so the tasks have to run in the
 * scope of that person's phone.
 */
#include "tests/evening/random/Deeds.h"

#include <cmath>
#include <map>

#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/City.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/platform/Platform.h"
#include "engine/ui/InputField.h"
#include "tour/CityOperator.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Bouquet = 7001, Song = 4, Dance = 7, WalkingEmote = 41;
constexpr std::int32_t Elsewhere[] = {10401, 10201, 10501, 20101, 10301};
constexpr Key Ways[] = {Key::W, Key::S, Key::A, Key::D};

// --- By hand.

Task<> PlayFromPanelAsync(Reveller& who, std::string page, std::string emote) {
  // The two names are taken by value so that they live in the coroutine: the group verb builds one
  // as a temporary, which is gone while the taps are still under way.
  co_await who.TapAsync("EmoteButton/button");
  co_await who.Wait(0.6);
  co_await who.TapAsync(page);
  co_await who.Wait(0.3);
  co_await who.TapAsync(emote);
  co_await who.Wait(0.5);
  co_await who.TapAsync("closeButton");
}

Task<> EmoteAsync(Reveller& who, std::int32_t emote) {
  if (emote == WalkingEmote) {
    // This one goes through the panel. The others are played on the character directly, and
    // without a character nothing happens.
    co_await PlayFromPanelAsync(who, "actionCameraToggle", "emote41/button");
  } else if (const Ref<CharacterBase> player = who.Phone().Player()) {
    player->EmoteExecute(emote);
    co_await who.Wait(0.3);
  }
}

Task<> TypeLineAsync(Reveller& who, std::string line) {
  co_await who.TapAsync("chatInput");
  co_await who.Wait(0.2);
  // A line that found no way stands there again.
  if (auto* field = who.Phone().Find<InputField>("chatInput")) field->SetText("");
  Input::Current().FeedText(line);
  co_await who.Wait(0.1);
}

// By its button, or in a window where that lies elsewhere, as one leaves anything.
Task<> SwitchCommentsAsync(Reveller& who, bool isOn) {
  // The negation binds before the comparison, so this loops while the comments are not yet as
  // wanted: with isOn true and no chatInput it reads true == true and goes on. After four attempts
  // it gives up.
  for (int attempts = 0; attempts < 4 && !who.Phone().Find("chatInput") == isOn; ++attempts) {
    if (who.Phone().CanPress("LiveChatToggle/button")) {
      co_await who.TapAsync("LiveChatToggle/button");
    } else {
      co_await who.PressKeyAsync(Key::Escape);
    }
    co_await who.Wait(0.8);
  }
}

// A place has either the area's panel or the comments of a live show.
Task<> SayAsync(Reveller& who, std::string line) {
  Visitor& phone = who.Phone();
  if (phone.Find("openChatButton") || phone.Find("closeChatButton")) {
    co_await who.TapAsync("openChatButton");
    co_await who.Wait(0.7);
    if (phone.CanPress("chatInput")) {
      co_await TypeLineAsync(who, line);
      co_await who.TapAsync("sendButton");
    }
    co_await who.Wait(0.3);
    co_await who.TapAsync("closeChatButton");
    co_await who.Wait(0.4);
  } else if (phone.Find("LiveChatToggle/button")) {
    co_await SwitchCommentsAsync(who, true);
    if (phone.CanPress("chatInput")) {
      co_await TypeLineAsync(who, line);
      co_await who.PressKeyAsync(Key::Enter);
      // An empty line gives the keys back for walking.
      co_await who.PressKeyAsync(Key::Enter);
    }
    co_await SwitchCommentsAsync(who, false);
  }
}

Task<> LookIntoMenuAsync(Reveller& who, double seconds) {
  co_await who.TapAsync(MenuButton);
  co_await who.Wait(seconds);
  co_await who.TapAsync("header/closeButton");
  co_await who.Wait(0.6);
}

Task<> SwitchMicrophoneAsync(Reveller& who) {
  co_await who.TapAsync("LiveMicrophone/button");
  co_await who.Wait(0.4);
  co_await who.TapAsync("VolumeAdjustmentDialog(Clone)/okButton");
  Hum(who, 0.3f);
}

// --- Going away, and back.

Task<> GoAwayAsync(Reveller& who, std::int32_t spawnPoint, double seconds) {
  // If no way can be built, the person stays, waits and goes on to ComeAsync all the same. The
  // question about downloads is switched off, as no step of this deed would answer it.
  if (const auto way = WarpParamsBuilder::TryBuildWarpParam(spawnPoint))
    way->Go({.NeedConfirmAssetDownload = false});
  co_await who.Wait(seconds);
  co_await who.ComeAsync(60);
}

Task<> GoHomeAsync(Reveller& who, double seconds) {
  MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
  co_await who.Wait(seconds);
  co_await who.ComeAsync(60);
}

// --- With the others.

Task<> GiveBouquetAsync(const Reveller& who, const Reveller& to, City* city) {
  // A gift to oneself, or without a city to issue the item, is passed over.
  if (&to == &who || !city) co_return;
  // The operator hands out a bouquet for each gift and its id is what gets sent, so the giver
  // needs none beforehand.
  const std::string id = CityOperator(*city).Give(who, Bouquet);
  co_await NetworkClient::Current().SendLiverGiftAsync(
      to.CharacterId, ItemDetails{.ItemId = id, .MasterItemId = Bouquet}, nullptr,
      RequestLevel::Block);
}

Task<> MuteAsync(const Reveller& who, const Reveller& other, bool isMuted) {
  if (&other == &who) co_return;
  NetworkClientLiver& calls = NetworkClientLiver::Current();
  const bool isDone = co_await(isMuted ? calls.RequestMuteSetAsync(other.UserId)
                                       : calls.RequestMuteUnsetAsync(other.UserId));
  // Raised only when the request succeeded, so the app isn't told of a change that didn't take.
  if (isDone) LiveCustomEvent::InvokeMuteUserEvent();
}

Task<> ReserveSongAsync(Reveller& who) {
  // Not awaited: the deed ends after its short wait whether or not the reservation has been
  // answered.
  if (KaraokeRoomMainView* room = SongRoomOf(who))
    room->Reservations().ReserveAsync(SignedIn::Character().ID, Song, {}, "").Forget();
  co_await who.Wait(0.3);
}

Task<> SkipSongAsync(Reveller& who) {
  const KaraokeRoomMainView* room = SongRoomOf(who);
  // Only a singer's app skips. CheckSongs relies on this when it asks everybody to skip at once.
  if (room && room->SongModel() && room->SongModel()->IsSinger())
    room->SongModel()->SkipAsync().Forget();
  co_await who.Wait(0.3);
}

Task<> Done() {
  co_return;
}

using Verb = Task<> (*)(Reveller& who, const Deed& deed);

const std::map<std::string, Verb> Verbs{
    {"walk", [](Reveller& who, const Deed& deed) {
       // A picks the key, 0 to 3 for W, S, A and D, and wraps round beyond that; B is how long it
       // is held.
       return who.PressKeyAsync(Ways[static_cast<int>(deed.A) % 4], deed.B);
     }},
    {"use", [](Reveller& who, const Deed& deed) { return who.UseAsync(static_cast<int>(deed.A)); }},
    {"emote", [](Reveller& who, const Deed& deed) {
       return EmoteAsync(who, static_cast<std::int32_t>(deed.A));
     }},
    {"group", [](Reveller& who, const Deed&) {
       return PlayFromPanelAsync(who, "danceCameraToggle",
                                 "emote" + std::to_string(Dance) + "/button");
     }},
    {"phrase", [](Reveller& who, const Deed&) {
       if (const Ref<CharacterBase> player = who.Phone().Player()) player->TextEmoteExecute("やあ");
       return Done();
     }},
    {"say", [](Reveller& who, const Deed& deed) {
       return SayAsync(who, "line " + std::to_string(static_cast<int>(deed.A)));
     }},
    {"mic", [](Reveller& who, const Deed&) { return SwitchMicrophoneAsync(who); }},
    {"menu", [](Reveller& who, const Deed& deed) { return LookIntoMenuAsync(who, deed.B); }},
    {"turn", [](Reveller& who, const Deed&) { return who.TapAsync("ScreenRotateButton/button"); }},
    {"volume", [](Reveller&, const Deed& deed) {
       SoundManager::Current().VoiceSettings.Volume.Set(static_cast<float>(deed.A));
       return Done();
     }},
    {"songvolume", [](Reveller&, const Deed& deed) {
       LiveSessionManager::Instance()->Voice().LiverSpeakerVolume.Set(static_cast<float>(deed.A));
       return Done();
     }},
    {"clean", [](Reveller& who, const Deed&) { return who.TapAsync("cleanerButton/button"); }},
    {"reserve", [](Reveller& who, const Deed&) { return ReserveSongAsync(who); }},
    {"skip", [](Reveller& who, const Deed&) { return SkipSongAsync(who); }},
    {"away", [](Reveller& who, const Deed& deed) {
       return GoAwayAsync(who, Elsewhere[static_cast<int>(deed.A) % 5], deed.B);
     }},
    {"home", [](Reveller& who, const Deed& deed) { return GoHomeAsync(who, deed.B); }}};

}  // namespace

Task<> CarryOut(Deed deed, Reveller& who, Revellers& all, City* city) {
  co_await who.ClearScreenAsync();
  co_await who.ComeAsync(60);
  // If the person still isn't there after ComeAsync, the deed is dropped without a complaint.
  if (!who.IsThere()) co_return;
  // A wraps round the number of people: with three of them, an A of 3 means person 0. When that is
  // the doer, gifts and mutes do nothing.
  const Reveller& other = all[static_cast<std::size_t>(deed.A) % all.size()];
  if (deed.What == "gift") {
    co_await GiveBouquetAsync(who, other, city);
  } else if (deed.What == "mute" || deed.What == "unmute") {
    co_await MuteAsync(who, other, deed.What == "mute");
  } else {
    // at throws std::out_of_range for a verb the table lacks, such as pause, cut or kill, so the
    // caller has to deal with those itself.
    co_await Verbs.at(deed.What)(who, deed);
  }
}

void Hum(Reveller& who, float loudness) {
  who.Phone().In([&] {
    // A tone whose pitch wobbles and whose peaks stay within loudness, so 0 gives silence. The
    // loudness is captured by value because the signal is still called after Hum has returned.
    Platform::Current().Microphone().SetSignal([loudness](double seconds) {
      return loudness *
             static_cast<float>(std::sin(seconds * (1400 + 60 * std::sin(seconds * 9))));
    });
  });
}

KaraokeRoomMainView* SongRoomOf(Reveller& who) {
  return who.Phone().In([] {
    return MainSystem::Instance()->ViewManager->GetMainView<KaraokeRoomMainView>();
  });
}

}  // namespace Zorvan
