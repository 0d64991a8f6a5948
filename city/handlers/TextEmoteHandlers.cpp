/*
 * Answers the four text emote calls: listing, saving, deleting and transcribing. The first three
 * work on the phrases table, and changes and deletions name the calling character beside the
 * phrase's id, so somebody else's id matches no row. Saving and deleting end by reading the list
 * back, so the app learns the new state from the same response. Transcribing touches no table and
 * asks the town's speech service.
 */
#include "app/api/ops/textemote/Text2EmoteApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/Setting.h"
#include "city/content/UserText.h"
#include "city/handlers/SpeechGuestOf.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/speech/SpeechService.h"
#include "city/store/Characters.h"
#include "city/store/Paging.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

using Code = Text2EmoteResponseCode;

Text2EmoteListResponse ListPhrases(Call& call, Paging page) {
  Text2EmoteListResponse response;
  for (const DatabaseRow& phrase :
       call.Db.All("SELECT * FROM phrases WHERE character_id = ? ORDER BY id LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    response.Details.Add(
        {phrase.Number("id"), phrase.Text("value"), phrase.Date("created_at").Format("O")});
  }
  return response;
}

// An id of 0 asks for a new one.
Text2EmoteListResponse SavePhrase(Call& call, const Text2EmoteSaveRequest& request) {
  // The text is judged before the id is looked at, so a new phrase and a changed one keep the same
  // rules.
  if (!IsName(request.Value, Setting(call.Content, "TEXT_EMOTE_MAX_WORD_COUNT", 5))) {
    return {.ResponseCode = Code::_900301};
  }
  if (HasBannedWord(call, request.Value)) return {.ResponseCode = Code::_900302};
  const std::int64_t id = request.Id ? request.Id->ToInt64() : 0;
  if (id) {
    if (!call.Db.Run("UPDATE phrases SET value = ? WHERE id = ? AND character_id = ?",
                     request.Value, id, call.CharacterId)) {
      return {.ResponseCode = Code::_900304};
    }
    return ListPhrases(call, {0, 0});
  }
  // Only a new phrase counts against the limit; a change has returned above, so a full list can
  // still be edited. With a limit of 10, the tenth phrase is saved and the eleventh refused.
  if (call.Db.Number("SELECT count(*) FROM phrases WHERE character_id = ?", OwnCharacter(call)) >=
      Setting(call.Content, "TEXT_EMOTE_SAVED_NUMBER", 10)) {
    return {.ResponseCode = Code::_900303};
  }
  call.Db.Run("INSERT INTO phrases (character_id, value, created_at) VALUES (?, ?, ?)",
              call.CharacterId, request.Value, call.Now);
  return ListPhrases(call, {0, 0});
}

Text2EmoteListResponse DeletePhrase(Call& call, const Text2EmoteDeleteRequest& request) {
  if (!call.Db.Run("DELETE FROM phrases WHERE id = ? AND character_id = ?", request.Id.ToInt64(),
                   call.CharacterId)) {
    return {.ResponseCode = Code::_900304};
  }
  return ListPhrases(call, {0, 0});
}

// What was not understood has an empty text.
Text2EmoteTranscribeResponse Listen(Call& call, const Text2EmoteTranscribeRequest& request) {
  std::optional<std::string> heard;
  const SpeechGuest guest = SpeechGuestOf(call);
  // The guest is worked out before this, and the lambda uses no database. Its result comes out
  // through heard.
  call.Aside([&] {
    heard = call.Town.Speech().ToText(request.Audio.Data, call.Content.SpokenPhrases, guest);
  });
  // No value is a failure with a code of its own, while an empty string goes out as an ordinary
  // response.
  if (!heard) return {.ResponseCode = Code::_900305};
  return {.Text = *heard};
}

}  // namespace

void AddTextEmoteHandlers(Handlers& handlers) {
  handlers.On(Text2EmoteApi::Text2EmoteListPost,
              [](Call& call, const Text2EmoteListRequest& request) {
                return ListPhrases(call, {request.Offset, request.Limit});
              });
  handlers.On(Text2EmoteApi::Text2EmoteSavePost, SavePhrase);
  handlers.On(Text2EmoteApi::Text2EmoteDeletePost, DeletePhrase);
  handlers.On(Text2EmoteApi::Text2EmoteTranscribePost, Listen, Effort::Speech, LargestSpeech);
}

}  // namespace Zorvan
