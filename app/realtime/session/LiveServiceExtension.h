#pragma once

#include <string>

namespace Zorvan {

class SessionRunner;
struct SessionParam;

namespace LiveServiceExtension {

std::string GetChatChannelName(const SessionRunner& runner, const SessionParam& param);
std::string GetGMChatChannelName(const SessionParam& param);
// LATER(realtime): GetAllAvatars(runner) is runner.AllBehaviours<NetworkAvatarModel>().

}  // namespace LiveServiceExtension

}  // namespace Zorvan
