/*
 * Carries the bodies for talking to an NPC: how many questions remain, speech turned into text,
 * and a question with its answer. A spoken question takes two calls, as the text from the first
 * has to be sent as Question in the second. Codes are numbered per operation, so
 * CONVERSATION_NPC_NOT_FOUND is 470001, 470101 or 470201.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct NpcConversationGetRemainRequest {
  RECORD(NpcConversationGetRemainRequest, (List<int32_t>, MasterConversationNpcIds, Required));
};

// Names its NPC, so results can be matched by id instead of by their order in the request.
struct NpcConversationGetRemainResponseResult {
  RECORD(NpcConversationGetRemainResponseResult,
         (int32_t, MasterConversationNpcId, Required),
         (std::optional<int32_t>, Remain));  // absent where the NPC sets no limit
};

RESPONSE_CODE(NpcConversationGetRemainResponseCode, 0x1771A036, (SUCCESS, 0),
              (CONVERSATION_NPC_NOT_FOUND, 470001));

struct NpcConversationGetRemainResponse {
  RECORD(NpcConversationGetRemainResponse,
         (NpcConversationGetRemainResponseCode, ResponseCode, Required),
         (List<NpcConversationGetRemainResponseResult>, Result));
};

struct NpcConversationAskRequest {
  RECORD(NpcConversationAskRequest,
         (int32_t, MasterConversationNpcId, Required),
         (String, Question, Required));
};

// The names are used as spelt, VIORATION included.
RESPONSE_CODE(NpcConversationAskResponseCode, 0xD048FA04, (SUCCESS, 0),
              (CONVERSATION_NPC_NOT_FOUND, 470201), (EXHAUSTED_QUESTION_NUM, 470202),
              (OPENAI_API_TIMEOUT, 470203), (OPENAI_POLICY_VIORATION, 470204));

// Remain is optional here too, so test it before use and don't read a missing value as 0.
struct NpcConversationAskResponse {
  RECORD(NpcConversationAskResponse,
         (NpcConversationAskResponseCode, ResponseCode, Required),
         (String, AnswerText),
         (String, AnswerAudioUrl),
         (std::optional<int32_t>, Remain));
};

struct NpcConversationSpeechToTextRequest {
  RECORD(NpcConversationSpeechToTextRequest,
         (int32_t, MasterConversationNpcId, Required),
         (FileData, Speech, Required));
};

// Has no code for exhausted questions; only asking reports that.
RESPONSE_CODE(NpcConversationSpeechToTextResponseCode, 0xD40FF412, (SUCCESS, 0),
              (CONVERSATION_NPC_NOT_FOUND, 470101), (OPENAI_API_TIMEOUT, 470102));

struct NpcConversationSpeechToTextResponse {
  RECORD(NpcConversationSpeechToTextResponse,
         (NpcConversationSpeechToTextResponseCode, ResponseCode, Required),
         (String, Text));
};

}  // namespace Zorvan
