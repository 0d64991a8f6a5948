#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Zorvan {

class ChatSessionManager;

// Sends commands on the moderator channel; without a connection they are dropped.
//   SendCommandProcessor::Send(CommandCodes::GmMove, userId, {sessionName, spawnPointId});
class SendCommandProcessor {
 public:
  using Args = std::vector<std::string>;

  class Sender {
   public:
    virtual ~Sender() = default;
    virtual std::string CommandCode() const = 0;
    // It is asked to send also without a connection.
    virtual bool AllowLocalSend() const { return false; }
    virtual void Send(ChatSessionManager& chat, const std::string& targetUserId,
                      const Args& args) = 0;

   protected:
    // "CODE:target:argument", which receivers carry out.
    std::string ColonForm(const std::string& targetUserId, const Args& args = {}) const;
    // "/rpc CODE target argument", to be forwarded.
    std::string RequestForm(const std::string& targetUserId, const Args& args) const;
  };

  // Adds the moderators' senders; other features add their own.
  static void Init();
  static void Add(std::unique_ptr<Sender> sender);
  static void Send(const std::string& cmdCode, const std::string& targetUserId,
                   const Args& args = {});
};

}  // namespace Zorvan
