/*
 * Lets characters put questions to NPCs, by voice or text, and hear the answers. ListenToQuestion
 * turns speech into text, and AnswerQuestion counts the question against the day's limit and finds
 * the answer's place in the NPC's knowledge. The reply carries an address built from NPC and
 * place, from which ReadAnswerAloud later finds the same sentence again and makes or fetches its
 * sound.
 */
#include <charconv>

#include "app/api/ops/npc/NpcApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/handlers/Limit.h"
#include "city/handlers/SpeechGuestOf.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/speech/SpeechService.h"
#include "city/store/Characters.h"
#include "city/store/CityDay.h"
#include "city/talk/Knowledge.h"
#include "city/talk/MainWords.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// An NPC counts only if it has both knowledge and a master row, so one without knowledge is
// treated as not found.
const MasterConversationNpc* FindTalker(const Call& call, std::int32_t id) {
  return call.Content.KnowledgeOf(id) ? FindId(call.Content.Master().MasterConversationNpcs, id)
                                      : nullptr;
}

// NPC 7 and place 3 give /npc/voice/7/3.ogg. The shape must fit the route registered below, and
// the same text is the key under which the sound is kept.
std::string VoiceAddress(std::int32_t npcId, std::int32_t place) {
  return "/npc/voice/" + std::to_string(npcId) + "/" + std::to_string(place) + ".ogg";
}

// None for somebody who answers without end.
std::optional<std::int32_t> QuestionsLeft(Call& call, const MasterConversationNpc& npc) {
  if (npc.LimitPlayNum < 1) return std::nullopt;
  // Only a row with today's number counts, so yesterday's questions use up nothing today.
  return RestOf(npc.LimitPlayNum,
                call.Db.Number("SELECT asked FROM npc_questions "
                               "WHERE character_id = ? AND npc_id = ? AND day = ?",
                               OwnCharacter(call), npc.Id, CityDay::NumberOf(call.Now)));
}

NpcConversationGetRemainResponse CountLeft(Call& call,
                                           const NpcConversationGetRemainRequest& request) {
  NpcConversationGetRemainResponse response;
  response.Result.Edit();
  for (const std::int32_t id : Distinct(request.MasterConversationNpcIds)) {
    // A place asks for all who live there: one who is lost must not turn the user out of it.
    if (const MasterConversationNpc* npc = FindTalker(call, id)) {
      response.Result.Add({id, QuestionsLeft(call, *npc)});
    }
  }
  return response;
}

// What was none of the questions that the NPC knows has an empty text.
NpcConversationSpeechToTextResponse ListenToQuestion(
    Call& call, const NpcConversationSpeechToTextRequest& request) {
  using Code = NpcConversationSpeechToTextResponseCode;
  const MasterConversationNpc* npc = FindTalker(call, request.MasterConversationNpcId);
  if (!npc) return {Code::CONVERSATION_NPC_NOT_FOUND};
  const std::shared_ptr<const Knowledge> knowledge = call.Content.KnowledgeOf(npc->Id);
  std::optional<std::string> heard;
  const SpeechGuest guest = SpeechGuestOf(call);
  // The result comes back through a captured reference, so the work has to be done when Aside
  // returns.
  call.Aside([&] {
    heard = call.Town.Speech().ToText(request.Speech.Data, knowledge->Questions(), guest);
  });
  // No value means that the speech service failed; an empty text is a valid result and goes to the
  // app.
  if (!heard) return {Code::OPENAI_API_TIMEOUT};
  return {.Text = *heard};
}

NpcConversationAskResponse AnswerQuestion(Call& call, const NpcConversationAskRequest& request) {
  using Code = NpcConversationAskResponseCode;
  const MasterConversationNpc* npc = FindTalker(call, request.MasterConversationNpcId);
  if (!npc) return {Code::CONVERSATION_NPC_NOT_FOUND};
  const std::string question(BeginningOf(request.Question.View()));
  // Checked before counting, so a refused question doesn't use one up.
  if (HasBannedWord(call, question)) return {Code::OPENAI_POLICY_VIORATION};
  const std::optional<std::int32_t> left = QuestionsLeft(call, *npc);
  // An NPC without a limit has no value here, which is not equal to 0, and so passes.
  if (left == 0) return {Code::EXHAUSTED_QUESTION_NUM};
  if (left) {
    // One row per character and NPC holds only the latest day. With 4 asked on day 10, another
    // question that day makes it 5, while the first on day 11 sets it back to 1. The old day is
    // still seen in the iif, although the same statement replaces it.
    call.Db.Run(
        "INSERT INTO npc_questions (character_id, npc_id, day, asked) VALUES (?1, ?2, ?3, 1) "
        "ON CONFLICT DO UPDATE SET asked = iif(day = ?3, asked + 1, 1), day = ?3",
        call.CharacterId, npc->Id, CityDay::NumberOf(call.Now));
  }
  const Knowledge& knowledge = *call.Content.KnowledgeOf(npc->Id);
  const int place = knowledge.AnswerTo(question);
  const Sentence* answer = knowledge.Answer(place);
  NpcConversationAskResponse response;
  // A question without an answer leaves text and address unset, but it has been counted all the
  // same.
  if (answer) {
    response.AnswerText = answer->Text;
    response.AnswerAudioUrl = call.BaseUrl + VoiceAddress(npc->Id, place);
  }
  // The number was read before this question was counted: with a limit of 5 and 2 asked before,
  // left is 3 and the reply says 2.
  if (left) response.Remain = *left - 1;
  return response;
}

std::int32_t NumberIn(const std::string& text) {
  std::int32_t number = -1;
  // Stops at the first character that is no digit, so 3.ogg gives 3. Text without a leading
  // number, or with one too large, leaves -1.
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

// Answers are read aloud when somebody wants to hear them, and kept from then on.
HttpResponse ReadAnswerAloud(Call& call, const PathValues& path) {
  const std::int32_t npc = NumberIn(path[0].second), place = NumberIn(path[1].second);
  const std::shared_ptr<const Knowledge> knowledge = call.Content.KnowledgeOf(npc);
  const Sentence* answer = knowledge ? knowledge->Answer(place) : nullptr;
  if (!answer) throw HttpError(404, "nobody says that");
  const std::string address = VoiceAddress(npc, place);
  // The address is rebuilt from the numbers, so different spellings of the same path find the same
  // kept sound.
  if (auto kept = call.Town.Host().Serve(call.Http, address)) return std::move(*kept);
  std::optional<std::string> sound;
  const SpeechGuest guest = SpeechGuestOf(call);
  call.Aside([&] {
    // The reading, where there is one, is spoken in place of the text that the app shows.
    const String& reading = answer->Reading.IsEmpty() ? answer->Text : answer->Reading;
    sound = call.Town.Speech().ToSpeech(reading, knowledge->Voice, guest);
  });
  // Thrown before anything is kept, so the next call tries again.
  if (!sound) throw HttpError(503, "the city is busy");
  call.Town.Host().Put(address, *sound);
  return HttpResponse::Answer(200, *sound, {{"Content-Type", "audio/ogg"}});
}

}  // namespace

void AddConversationHandlers(Handlers& handlers) {
  handlers.On(NpcApi::NpcConversationGetRemain, CountLeft);
  handlers.On(NpcApi::NpcConversationSpeechToText, ListenToQuestion, Effort::Speech, LargestSpeech);
  handlers.On(NpcApi::NpcConversationAsk, AnswerQuestion);
  handlers.OnPage(ApiMethod::Get, "/npc/voice/{npc}/{answer}", ReadAnswerAloud, Effort::Speech);
}

}  // namespace Zorvan
