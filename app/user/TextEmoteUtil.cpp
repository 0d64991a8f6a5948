/*
 * Reads the limits and the opening period of text emotes from the master data, keeps the recently
 * used ids and the last closing of the panel in preferences, and times the current speech in
 * memory. Two clocks are in use: the server's time for dates, and the app's real time for speech.
 * The stored closing time decides which phrases IsNew reports.
 */
#include "app/user/TextEmoteUtil.h"

#include <algorithm>
#include <optional>

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/user/UserPrefs.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

struct Speech {
  double StartAt = 0, Length = 0;
};
const AppStatic<Speech> LastSpeech;

std::int32_t Setting(const char* key, std::int32_t defaultValue) {
  return MasterDataManager::Current().Basic->GetValueInt(key, defaultValue);
}

DateTime Date(const char* key) {
  // The far default works differently for the two dates: without an opening date the feature stays
  // closed, without a closing date it stays open.
  return MasterDataManager::Current().BasicText->GetDateTime(key,
                                                             DateTime(9999, 12, 31, 23, 59, 59));
}

}  // namespace

std::int32_t TextEmoteUtil::textEmoteMaxWordCount() {
  return Setting("TEXT_EMOTE_MAX_WORD_COUNT", 5);
}

std::int32_t TextEmoteUtil::textEmoteSavedNumber() {
  return Setting("TEXT_EMOTE_SAVED_NUMBER", 10);
}

float TextEmoteUtil::textEmoteRecordingTime() {
  // The setting is in milliseconds. The float divisor keeps fractions, so 1500 gives 1.5 and not
  // 1.
  return Setting("TEXT_EMOTE_RECORDING_TIME", 2000) / 1000.f;
}

DateTime TextEmoteUtil::textEmoteOpenAt() {
  return Date("TEXT_EMOTE_OPEN_AT");
}

DateTime TextEmoteUtil::textEmoteCloseAt() {
  return Date("TEXT_EMOTE_CLOSE_AT");
}

bool TextEmoteUtil::isOpenFeature() {
  const DateTime now = ServerDateTime::Now();
  // Both ends are exclusive: at the very moment of opening or closing the feature is closed.
  return textEmoteOpenAt() < now && now < textEmoteCloseAt();
}

DateTime TextEmoteUtil::lastTextEmotePanelCloseAt() {
  return Prefs::LastTextEmotePanelOpenAt.Get();
}

void TextEmoteUtil::UpdateLastTextEmotePanelCloseAt() {
  Prefs::LastTextEmotePanelOpenAt.Set(ServerDateTime::Now());
}

std::vector<std::string> TextEmoteUtil::recentUsedTemoteIds() {
  std::vector<std::string> ids = Prefs::RecentUsedTemoteIds.Get();
  std::erase(ids, "");
  return ids;
}

void TextEmoteUtil::SetRecentUsed(const std::string& textEmoteId) {
  std::vector<std::string> ids = recentUsedTemoteIds();
  // Removing the id first keeps it from standing twice and moves it to the end: a, b, c becomes b,
  // c, a when a is used.
  std::erase(ids, textEmoteId);
  ids.push_back(textEmoteId);
  Prefs::RecentUsedTemoteIds.Set(ids);
}

void TextEmoteUtil::RefleshRecentUsed(const Text2EmoteListResponse& response) {
  std::vector<std::string> ids = recentUsedTemoteIds();
  // The ids are compared as text, and those that remain keep their order. An empty response
  // therefore empties the list.
  std::erase_if(ids, [&](const std::string& id) {
    return std::ranges::none_of(response.Details, [&](const Text2EmoteDetail& detail) {
      return detail.Id.ToString() == id;
    });
  });
  Prefs::RecentUsedTemoteIds.Set(ids);
}

void TextEmoteUtil::Forget() {
  Prefs::RecentUsedTemoteIds.Delete();
  Prefs::LastTextEmotePanelOpenAt.Delete();
}

// Only one speech is remembered, so a new one replaces the old one even if that had not finished.
void TextEmoteUtil::Speak(float seconds) {
  *LastSpeech = {App::Current().Time().RealTime(), seconds};
}

double TextEmoteUtil::speakFinishAt() {
  return LastSpeech->StartAt + LastSpeech->Length;
}

bool TextEmoteUtil::isSpeaking() {
  const double now = App::Current().Time().RealTime();
  // Started at 10 with a length of 2, it counts as speaking after 10 and before 12. With a length
  // of 0 it never does.
  return LastSpeech->StartAt < now && now < speakFinishAt();
}

bool Text2EmoteDetailExtensions::IsNew(const Text2EmoteDetail& detail) {
  const std::optional<DateTime> createdAt = DateTime::Parse(std::string(detail.CreatedAt));
  // A creation date that can't be parsed makes the phrase not new.
  return createdAt && *createdAt > TextEmoteUtil::lastTextEmotePanelCloseAt();
}

std::string Text2EmoteTranscribeResponseExtensions::TextEmoteText(
    const Text2EmoteTranscribeResponse& response) {
  const std::string text = response.Text;
  // The limit counts characters but substr counts bytes, and a UTF-8 character can take several,
  // so the limit is turned into a byte position first.
  return text.substr(0, Utf8::BytePosition(text, TextEmoteUtil::textEmoteMaxWordCount()));
}

}  // namespace Zorvan
