/*
 * Turns a line of chat into JSON text and back. Serialize() writes the object itself, while
 * Deserialize() reads it through a record and gives nothing for text that does not parse.
 */
#include "app/realtime/chat/ChatPayload.h"

#include "engine/json/Json.h"

namespace Zorvan {

struct ChatPayloadJson {
  // These keys must match the ones that Serialize() writes by hand.
  RECORD(ChatPayloadJson, (String, Sender, WireKey("Sender")),
         (String, SenderId, WireKey("SenderId")), (String, Message, WireKey("Message")),
         (String, IconPath, WireKey("IconPath")),
         (int64_t, TimestampEpoch, WireKey("TimestampEpoch")));
};

// By hand, because a record leaves out what is empty, and all five keys must be there.
std::string ChatPayload::Serialize(const ChatPayload& payload) {
  std::string json = "{";
  for (const auto& [key, text] : {std::pair{"Sender", &payload.Sender},
                                  {"SenderId", &payload.SenderId},
                                  {"Message", &payload.Message},
                                  {"IconPath", &payload.IconPath}}) {
    AppendJsonText(json, key);
    json += ':';
    AppendJsonText(json, *text);
    json += ',';
  }
  // The number comes last and without quotes, so every text before it can end in a comma.
  return json + "\"TimestampEpoch\":" + std::to_string(payload.TimestampEpoch) + "}";
}

std::optional<ChatPayload> ChatPayload::Deserialize(std::string_view text) {
  // Compared before parsing, since the mask is no JSON and would come back as nullopt.
  if (text == MaskedText) return ChatPayload{.InvalidChat = true};
  try {
    const auto json = FromJson<ChatPayloadJson>(text);
    return ChatPayload{json.Sender.Str(), json.SenderId.Str(), json.Message.Str(),
                       json.IconPath.Str(), json.TimestampEpoch};
  } catch (const JsonError&) {
    return std::nullopt;
  }
}

}  // namespace Zorvan
