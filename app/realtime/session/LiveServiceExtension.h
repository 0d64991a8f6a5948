#pragma once

#include <string>
#include <vector>

namespace Zorvan {

class NetworkAvatarModel;
class SessionRunner;
struct SessionParam;

namespace LiveServiceExtension {

std::string GetChatChannelName(const SessionRunner& runner, const SessionParam& param);
std::string GetGMChatChannelName(const SessionParam& param);
// Bots too, and those who are no members yet.
std::vector<NetworkAvatarModel*> GetAllAvatars(const SessionRunner& runner);

}  // namespace LiveServiceExtension

}  // namespace Zorvan
