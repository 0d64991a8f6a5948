#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

namespace Zorvan {

struct Text2EmoteDetail;
struct Text2EmoteListResponse;
struct Text2EmoteTranscribeResponse;

// The limits of the saved phrases, and what this device remembers of them.
namespace TextEmoteUtil {

std::int32_t textEmoteMaxWordCount();
std::int32_t textEmoteSavedNumber();
// Seconds.
float textEmoteRecordingTime();
DateTime textEmoteOpenAt();
DateTime textEmoteCloseAt();
bool isOpenFeature();

DateTime lastTextEmotePanelCloseAt();
void UpdateLastTextEmotePanelCloseAt();

// The most recent one last.
std::vector<std::string> recentUsedTemoteIds();
void SetRecentUsed(const std::string& textEmoteId);
// Forgets those that are no longer saved.
void RefleshRecentUsed(const Text2EmoteListResponse& response);
// Another user has phrases of their own.
void Forget();

// Mouths move while a phrase is shown.
void Speak(float seconds);
double speakFinishAt();
bool isSpeaking();

}  // namespace TextEmoteUtil

namespace Text2EmoteDetailExtensions {
// Saved since the panel was last closed.
bool IsNew(const Text2EmoteDetail& detail);
}  // namespace Text2EmoteDetailExtensions

namespace Text2EmoteTranscribeResponseExtensions {
// Cut to the longest phrase, but never through a character.
std::string TextEmoteText(const Text2EmoteTranscribeResponse& response);
}  // namespace Text2EmoteTranscribeResponseExtensions

}  // namespace Zorvan
