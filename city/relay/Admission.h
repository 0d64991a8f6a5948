#pragma once

#include <string>
#include <vector>

namespace Zorvan {

enum class RelayService { Session, Chat, Voice };

// What the city has found out about a user whom it lets in; a ticket stands for it.
struct Admission {
  RelayService Service = RelayService::Session;
  std::string UserId;
  std::string CharacterId;
  // Sessions, lobbies and channels of one realm are out of reach from any other, whatever names
  // an app asks for. A place that not everybody may enter is a realm of its own.
  std::string Realm;
  bool MayCreateSession = true;
  bool IsGameMaster = false;
  // The moderator channels of the events that the user moderates.
  std::vector<std::string> ModeratedChannels;
};

}  // namespace Zorvan
