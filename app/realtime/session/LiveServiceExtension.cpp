/*
 * Derives the chat channel names of a session and collects the avatars in it.
 */
#include "app/realtime/session/LiveServiceExtension.h"

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/session/SessionParam.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

std::string LiveServiceExtension::GetChatChannelName(const SessionRunner& runner,
                                                     const SessionParam& param) {
  // Shared chat goes by the place's id, so sessions with the same MasterId talk in one channel.
  // Otherwise each session name has its own.
  return param.TextChatShared ? param.Properties->MasterId : runner.Session().Name;
}

std::string LiveServiceExtension::GetGMChatChannelName(const SessionParam& param) {
  // The prefix keeps this channel apart from a shared one with the same MasterId. The properties
  // must be set.
  return std::string(CommandCodes::ChannelPrefix) + param.Properties->MasterId;
}

std::vector<NetworkAvatarModel*> LiveServiceExtension::GetAllAvatars(const SessionRunner& runner) {
  return runner.AllBehaviours<NetworkAvatarModel>();
}

}  // namespace Zorvan
