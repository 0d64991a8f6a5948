#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

struct Call;

enum class RelayService { Session, Chat, Voice };

// What the city vouches for and allows, for one account at one place. A ticket stands for it, and
// nothing that an app says counts in its stead. This is the only place that decides it.
struct Admission {
  // What somebody asks for.
  struct Wish {
    RelayService Service = RelayService::Session;
    // Which app, region and version: they meet only their like.
    std::vector<std::string> Kind;
    // The name of the place, as the app composes it.
    std::string Place;
    std::string Password;
  };

  // For the signed-in caller; HttpError 403 for one who may not enter.
  static Admission Of(Call& call, const Wish& wish);
  // Looks again at those who are connected, after a change that may matter to them: a new name, a
  // mute, a closed room. It can name the character or the place that is concerned.
  static void Review(Call& call, std::string_view concerned = {});
  // The same for one of them.
  void LookAgain(Call& call) const;
  // Who has registered the place as her own for now; empty for nobody.
  static std::string PerformerAt(Call& call, const std::string& place);
  // Whether the caller is there, or was until a moment ago. Where everybody is alone, the city knows
  // only what their apps have told.
  static bool IsInArea(const Call& call, std::int32_t areaId);

  // Of the same user at the same place, through the same service.
  bool IsOfSameVisit(const Admission& other) const {
    return Who.UserId == other.Who.UserId && Realm == other.Realm && Service == other.Service;
  }
  // Takes what the city thinks of the visit by now. Several phones may be on it.
  void Renew(Admission newer) {
    newer.Phone = std::move(Phone);
    *this = std::move(newer);
  }
  // For what holds there until the room closes.
  std::string Visit() const { return Place + ' ' + Opening; }
  bool MayModerate(const std::string& channel) const {
    return IsGameMaster || std::ranges::count(ModeratedChannels, channel) > 0;
  }

  RelayService Service = RelayService::Session;
  Messages::Identity Who;
  // As whom the account counts where seats are few (see Accounts.h).
  std::string Crowd;
  // Which of the account's phones has asked, as far as the city knows.
  std::string Phone;
  // Sessions, lobbies and channels of one realm are out of reach from any other, whatever names an
  // app asks for. Each place is one, and each opening of a room.
  std::string Realm;
  std::string Place;
  // Which opening of a room; empty elsewhere.
  std::string Opening;
  // Of a room.
  bool IsHost = false;
  // In one session; 0 where the city doesn't mind.
  std::int32_t MostPlayers = 0;
  // To whom the place belongs, or who looks after it, comes in however full it is.
  bool HasOwnSeat = false;
  // Characters, in order: where a place has several sessions, one comes to theirs. None is nobody.
  std::shared_ptr<const std::vector<std::string>> Friends;
  // In a forum one hears only those who look after it.
  bool IsListener = false;
  // Not heard and not read.
  bool IsMuted = false;
  bool IsGameMaster = false;
  // The moderator channels of the events that the user moderates.
  std::vector<std::string> ModeratedChannels;
};

}  // namespace Zorvan
