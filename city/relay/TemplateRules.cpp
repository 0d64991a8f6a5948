#include "city/relay/TemplateRules.h"

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "app/room/visit/NetworkRoomModel.h"
#include "app/user/SystemAuthority.h"
#include "app/world/moderation/display/NetworkDisplayModel.h"
#include "city/relay/Admission.h"
#include "city/relay/SongRoom.h"

namespace Zorvan {

namespace {

bool IsHost(const Admission& member) {
  return member.IsHost;
}

bool IsGameMaster(const Admission& member) {
  return member.IsGameMaster;
}

bool LooksAfterArea(const Admission& member) {
  return SystemAuthorityExtensions::Intersect(static_cast<SystemAuthority>(member.Who.Marks),
                                              SystemAuthority::AreaManager);
}

// Apps show a gift over the sender's head, before the receiver's has seen it.
TemplateRules Body() {
  return {.Stays = TemplateRules::Stay::Never, .ConfirmedCalls = {"RPC_GiftSent"}, .IsBody = true};
}

TemplateRules UnseenBody() {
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

std::map<std::string_view, TemplateRules> AllTemplateRules(const RelaySession& session) {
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
