/*
 * Builds the table that says, for each template listed, who may hold an object, what becomes of it
 * and which calls need confirming. Small predicates on a member serve as MayHave, and the rules of
 * unseen bodies and bots start as copies of Body, so a change there reaches them too.
 * AllTemplateRules makes a new table at each call, while FindSessionCallRules looks into a single
 * one that lasts as long as the program.
 */
#include "city/relay/TemplateRules.h"

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "app/room/visit/NetworkRoomModel.h"
#include "app/user/SystemAuthority.h"
#include "app/world/moderation/display/NetworkDisplayModel.h"
#include "city/relay/RelayMember.h"
#include "city/relay/SongRoom.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// Like the next two, it reads through Admitted, so it may be asked only of a member who has been
// let in.
bool IsHost(const RelayMember& member) {
  return member.Admitted->IsHost;
}

bool IsGameMaster(const RelayMember& member) {
  return member.Admitted->IsGameMaster;
}

bool LooksAfterArea(const RelayMember& member) {
  return SystemAuthorityExtensions::Intersect(
      static_cast<SystemAuthority>(member.Admitted->Who.Marks), SystemAuthority::AreaManager);
}

// Apps show a gift over the sender's head, before the receiver's has seen it.
TemplateRules Body() {
  return {.Stays = TemplateRules::Stay::Never, .ConfirmedCalls = {"RPC_GiftSent"}, .IsBody = true};
}

TemplateRules UnseenBody() {
  // The copy brings IsBody, Stays and ConfirmedCalls along, so an unseen body still counts as a
  // member's one body.
  TemplateRules rules = Body();
  rules.SeenAs = AvatarKeys::Normal;
  return rules;
}

TemplateRules Bot() {
  TemplateRules rules = Body();
  rules.MayHave = IsGameMaster;
  return rules;
}

}  // namespace

const SessionCallRules* FindSessionCallRules(std::uint32_t nameHash) {
  using enum SessionCallRules::Part;
  using enum SessionCallRules::Topic;
  // Filled at the first call and not changed afterwards, so the pointers handed out stay valid.
  // The caller's hash has to come from the same Crc32.
  static const std::map<std::uint32_t, SessionCallRules> rules{
      {Crc32("RPC_InteractablePermissionRequestEvent"), {Question, Seat}},
      {Crc32("RPC_InteractablePermissionReturnEvent"), {Withdrawal, Seat}},
      {Crc32("RPC_InteractablePermissionGrantEvent"), {Yes, Seat}},
      {Crc32("RPC_InteractablePermissionRejectEvent"), {No, Seat}},
      {Crc32("RPC_InteractableStateEvent"), {Word, Switch}},
      {Crc32("RPC_InteractableStateResponseEvent"), {Word, AllSwitches}},
      {Crc32("RPC_RouletteStateRequestEvent"), {Question, Wheel}},
      {Crc32("RPC_RouletteStateResponseEvent"), {Yes, Wheel}}};
  const auto found = rules.find(nameHash);
  return found == rules.end() ? nullptr : &found->second;
}

std::map<std::string_view, TemplateRules> AllTemplateRules(const RelaySession& session) {
  // The four karaoke templates share this one room, and with it one turn and one count of calls.
  // It keeps a reference to the session.
  const auto songRoom = std::make_shared<SongRoom>(session);
  return {
      {AvatarKeys::Normal, Body()},
      {AvatarKeys::Stealth, UnseenBody()},
      {AvatarKeys::Bot, Bot()},
      // Its lamps.
      {NetworkRoomModel::TemplateKey, {.MayHave = IsHost}},
      {NetworkDisplayModel::TemplateKey, {.MayHave = LooksAfterArea}},
      {KaraokeKeys::Reservations, SongRoom::RulesOf(songRoom, KaraokeKeys::Reservations)},
      {KaraokeKeys::ReconnectTime, SongRoom::RulesOf(songRoom, KaraokeKeys::ReconnectTime)},
      {KaraokeKeys::LyricTime, SongRoom::RulesOf(songRoom, KaraokeKeys::LyricTime)},
      {KaraokeKeys::ArchiveTime, SongRoom::RulesOf(songRoom, KaraokeKeys::ArchiveTime)},
  };
}

}  // namespace Zorvan
