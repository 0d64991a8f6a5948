#pragma once

#include <optional>
#include <string>

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The four changes of the saved phrases, each from its question to the server's answer.
namespace TextEmoteUIFlow {

// The new list; none when nothing has changed.
using SavedList = std::optional<Text2EmoteListResponse>;

struct Text2EmoteEditResult {
  static Text2EmoteEditResult RequireRetry() { return {.isRequiredRetry = true}; }
  static Text2EmoteEditResult Result(SavedList response) {
    return {.response = std::move(response)};
  }

  // The user wants to speak or type the phrase again.
  bool isRequiredRetry = false;
  SavedList response;
};

Task<Text2EmoteEditResult> TextEmoteSave(std::string text);
Task<Text2EmoteEditResult> TextEmoteOverrite(Text2EmoteDetail targetData, std::string text);
Task<SavedList> TextEmoteEdit(Text2EmoteDetail data);
Task<SavedList> TextEmoteDelete(Text2EmoteDetail data);

}  // namespace TextEmoteUIFlow

}  // namespace Zorvan
