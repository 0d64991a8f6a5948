/*
 * Keeps the list of devices that take notices, and lines up notices for them in the database;
 * nothing goes out over the network here. Send writes a row for each device of the receiver. The
 * methods that tell of something put together the words and the data, and several first check
 * whether they may: by friendship, by a deposit that limits how often, or by a record of what was
 * told before.
 */
#include "city/push/PushService.h"

#include "app/api/ops/user/UserApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/push/PushRecords.h"
#include "city/server/Call.h"
#include "city/server/LetOthersIn.h"
#include "city/store/Characters.h"
#include "city/store/Streams.h"
#include "city/store/Whereabouts.h"
#include "engine/json/Json.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// A token from PushTokenOf is a SHA-256 in hexadecimal, 64 characters long, so this leaves ample
// room.
constexpr std::size_t LongestToken = 200;
constexpr std::int64_t MostDevices = 5;
constexpr std::int64_t MostWaiting = 20;
constexpr TimeSpan QuietAfterRequest = TimeSpan::FromDays(1);

struct Wording {
  std::string Title;
  std::string Body;
};

// Some notices fill in only the data. Their title and body are then empty, and the kind and the
// values beside it say what has happened.
struct Message {
  Wording Japanese;
  Wording English;
  List<PushValue> Data;
};

// Devices are found through their sessions, so one whose session no longer exists gets nothing.
// The language belongs to the account, and whatever isn't English gets the Japanese words.
void Send(Call& call, std::string_view characterId, const Message& message) {
  for (const DatabaseRow& device :
       call.Db.All("SELECT token, language FROM push_devices JOIN sessions USING (token_hash) "
                   "JOIN accounts ON accounts.id = account_id WHERE character_id = ?",
                   characterId)) {
    const bool isEnglish = device.Int("language") == static_cast<int>(EnumSupportLanguage::en);
    const Wording& words = isEnglish ? message.English : message.Japanese;
    call.Db.Run("INSERT INTO push_messages (token, notice, sent_at) VALUES (?, ?, ?)",
                device.Text("token"), ToJson(PushNotice{words.Title, words.Body, message.Data}),
                call.Now);
    // Keeps the newest twenty for each device: if twenty were waiting, the insert above makes it
    // 21 and the oldest goes. SQLite takes an OFFSET only after a LIMIT, and -1 stands for none.
    call.Db.Run(
        "DELETE FROM push_messages WHERE id IN (SELECT id FROM push_messages WHERE token = ? "
        "ORDER BY id DESC LIMIT -1 OFFSET ?)",
        device.Text("token"), MostWaiting);
  }
}

// Strangers can't make a phone ring.
bool IsFriendOf(Call& call, std::string_view characterId) {
  // The receiver must have the caller as a friend; the row for the other direction isn't asked
  // for.
  return call.Db
      .First("SELECT 1 FROM friends WHERE character_id = ? AND friend_id = ?", characterId,
             call.CharacterId)
      .has_value();
}

}  // namespace

void PushService::Register(Call& call, std::string_view token, const std::string& sessionHash) {
  // A token that can't be used is passed over without an error, and what the session had
  // registered before stays.
  if (token.empty() || token.size() > LongestToken) return;
  // The session's device has a new token after each start; the old ones would push out those of the
  // account's other devices.
  call.Db.Run("DELETE FROM push_devices WHERE token_hash = ?", sessionHash);
  // What waited for the device's last user goes with the old row.
  call.Db.Run("REPLACE INTO push_devices (token, token_hash) VALUES (?, ?)", token, sessionHash);
  // Counts the devices over all sessions of the account. The one just registered has the newest id
  // and stays; with six, the one registered longest ago goes.
  call.Db.Run(
      "DELETE FROM push_devices WHERE id IN (SELECT id FROM push_devices JOIN sessions USING "
      "(token_hash) WHERE account_id = (SELECT account_id FROM sessions WHERE token_hash = ?) "
      "ORDER BY id DESC LIMIT -1 OFFSET ?)",
      sessionHash, MostDevices);
}

void PushService::TellOfRoomInvitation(Call& call, std::string_view guestId) {
  if (!IsFriendOf(call, guestId)) return;
  // Ten at once, and one more each half hour: a room that is opened again invites anew.
  constexpr int Price = 30;
  // The name of the deposit holds both sides, so inviting one guest often doesn't use up the
  // invitations for another.
  const std::string invitation = "invitation " + call.CharacterId + " " + std::string(guestId);
  if (!call.Town.Deposits().Take(invitation, call.Now, Price)) return;
  const std::string name = FindCharacter(call, call.CharacterId)->Text("name");
  Send(call, guestId,
       {.Japanese = {"マイルームへの招待", name + "さんからマイルームに招待されました。"},
        .English = {"An invitation", name + " invites you to their room."},
        .Data = {PushValue{"kind", "UserMyroomInvite"},
                 PushValue{"characterId", std::string(call.CharacterId)}}});
}

void PushService::TellOfFriendRequest(Call& call, std::string_view receiverId) {
  // Else asking, taking it back and asking again would go on and on before the other's eyes.
  call.Db.Run("DELETE FROM told_requests WHERE told_at <= ?", call.Now - QuietAfterRequest);
  // Rows older than a day were deleted just before, so one that is found means that this receiver
  // was told within the last day.
  if (call.Db.First("SELECT 1 FROM told_requests WHERE from_id = ? AND to_id = ?", call.CharacterId,
                    receiverId)) {
    return;
  }
  // Thirty at once, and one more every ten minutes: nobody makes everybody's phone ring.
  constexpr int Price = 10;
  // Asked only after the look at earlier requests, so a repeated one costs nothing. The name holds
  // only the sender, so the limit spans all receivers.
  if (!call.Town.Deposits().Take("friend request " + call.CharacterId, call.Now, Price)) return;
  // Written only once the deposit has allowed it; a request that was held back can still be told
  // of later.
  call.Db.Run("INSERT INTO told_requests (from_id, to_id, told_at) VALUES (?, ?, ?)",
              call.CharacterId, receiverId, call.Now);
  const std::string name = FindCharacter(call, call.CharacterId)->Text("name");
  Send(call, receiverId,
       {.Data = {PushValue{"kind", "FriendRequest"}, PushValue{"name", name},
                 PushValue{"characterId", std::string(call.CharacterId)}}});
}

void PushService::TellOfFriendship(Call& call, std::string_view receiverId) {
  const std::string name = FindCharacter(call, call.CharacterId)->Text("name");
  Send(call, receiverId,
       {.Japanese = {"フレンド承認", name + "さんとフレンドになりました。"},
        .English = {"A new friend", "You and " + name + " are friends now."},
        .Data = {PushValue{"kind", "FriendRequestApproved"}}});
}

void PushService::TellOfPresent(Call& call, std::string_view receiverId) {
  if (!IsFriendOf(call, receiverId)) return;
  Send(call, receiverId,
       {.Data = {PushValue{"kind", "Present"},
                 PushValue{"name", FindCharacter(call, call.CharacterId)->Text("name")}}});
}

void PushService::TellOfPhoto(Call& call, std::string_view receiverId) {
  const std::string name = FindCharacter(call, call.CharacterId)->Text("name");
  Send(call, receiverId,
       {.Japanese = {"記念写真が届きました",
                     name + "さんの記念写真が届きました。アイテムBOXの「マイルーム」にあります。"},
        .English = {"Your photo has come",
                    "Your photo of " + name + " has come. It is in the item box, under “My room”."},
        .Data = {PushValue{"kind", "Present"}, PushValue{"name", name}}});
}

void PushService::TellOfPrize(Call& call, std::string_view receiverId, std::int32_t masterItemId,
                              const std::string& how, const std::string& howEn) {
  const MasterItem* prize = FindId(call.Content.Master().MasterItems, masterItemId);
  // An item that isn't in the tables has no name to tell, so no notice is sent.
  if (!prize) return;
  const std::string name = prize->Name.Str(), nameEn = prize->NameEn.Str();
  // The texts in how and howEn stand right before the item's name, so they must be parts of a
  // sentence that fit there.
  Send(call, receiverId,
       {.Japanese = {"プレゼント", how + "「" + name + "」を手に入れました。アイテムBOXにあります。"},
        .English = {"A present",
                    "You have won " + howEn + " “" + nameEn + "”. It is in your item box."},
        .Data = {PushValue{"kind", "Present"}, PushValue{"name", name}}});
}

void PushService::TellFansOfStream(Call& call) {
  const auto self = Streams::IsNews(call) ? CallingPerformer(call) : std::nullopt;
  // A stream that fails one of these checks isn't marked as told, so a later call can still tell
  // the fans.
  if (!self || !IsOnAir(*self) || !Whereabouts::Of(call, *self).IsKnown()) return;
  // Marked before the loop, since others get their turn during it, and a second call for the same
  // stream would tell everybody again.
  Streams::SetTold(call);
  const std::string name = self->Text("name"), userId = self->Text("user_id");
  const Message message{
      .Japanese = {"配信がはじまりました", name + "さんが配信中です。会いに行きましょう！"},
      .English = {"Live now", name + " has begun to stream. Come and watch!"},
      .Data = {PushValue{"kind", "LiverStreamStart"}, PushValue{"userId", userId}}};
  constexpr int AtOnce = 50;
  int told = 0;
  for (const DatabaseRow& fan : call.Db.All(
           "SELECT fan_id FROM fans WHERE performer_id = ? AND is_notified", call.CharacterId)) {
    Send(call, fan.Text("fan_id"), message);
    // With 120 fans, others get a turn twice: after the 50th and after the 100th.
    if (++told % AtOnce == 0) LetOthersIn(call);
  }
}

}  // namespace Zorvan
