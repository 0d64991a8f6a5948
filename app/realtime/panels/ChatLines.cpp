/*
 * Builds the player's outgoing chat lines and finds the mention at the start of incoming ones.
 * Both mention functions rely on FirstPiece to cut off the leading name and on WithoutMarks to
 * compare it with the player's.
 */
#include "app/realtime/panels/ChatLines.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/MaySpeakHere.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

// What the text may begin with is a name. The player's own is known, also where it has spaces.
std::string_view FirstPiece(std::string_view text) {
  const std::string& own = SignedIn::Character().Name.Value();
  const std::size_t marks = std::min(text.find_first_not_of(ChatLines::MentionMark), text.size());
  // The added space makes the name match at the end of the text and as a whole word. For a player
  // named Ann Lee, "@Ann Lee hi" gives "@Ann Lee"; for one named Ann, "@Anna hi" is no match and
  // is cut at the space, giving "@Anna".
  const bool isOwn = (std::string(text.substr(marks)) + ' ').starts_with(own + ' ');
  return text.substr(0, isOwn ? marks + own.size() : text.find(' '));
}

std::string_view WithoutMarks(std::string_view text) {
  while (text.starts_with(ChatLines::MentionMark)) text.remove_prefix(1);
  while (text.ends_with(ChatLines::MentionMark)) text.remove_suffix(1);
  return text;
}

}  // namespace

void ChatLines::Send(std::string message) {
  if (!MaySpeakHere()) return;
  const CharacterData& character = SignedIn::Character();
  const CharacterData::Image& icon = character.Icon.Value();
  LiveSessionManager::Instance()->Chat().Send(
      {.Sender = character.Name.Value(),
       .SenderId = character.ID,
       .Message = std::move(message),
       .IconPath = icon ? icon->Path : "",
       .TimestampEpoch = App::Current().Time().WallClock().Ticks()},
      true);
}

void ChatLines::TellOfBannedWord() {
  OkCancelDialog::Open({.Title = Texts::ErrorText(),
                        .Message = Texts::InvalidInputText(),
                        .OKButtonText = Texts::CloseText()});
}

bool ChatLines::IsMentionForMe(std::string_view message) {
  return FirstPiece(WithoutMarks(message)) == SignedIn::Character().Name.Value();
}

std::string ChatLines::ReplaceTag(std::string_view message, std::string_view tag,
                                  std::string_view tagForPlayer) {
  if (!message.starts_with(MentionMark)) return Plain(message);
  const std::string_view mention = FirstPiece(message);
  // Marks behind the name are dropped as well, so "@Ann@" still counts as a mention of Ann.
  const bool isPlayer = WithoutMarks(mention) == SignedIn::Character().Name.Value();
  const std::string tagged =
      StringExtensions::Format(isPlayer ? tagForPlayer : tag, {Plain(mention)});
  std::string shown;
  // The mention holds at least its mark, so each round shortens the message and the loop ends.
  // With the tag "[{0}]", "@Bo hi @Bo" becomes "[@Bo] hi [@Bo]".
  for (std::size_t at; (at = message.find(mention)) != std::string_view::npos;) {
    shown += Plain(message.substr(0, at)) + tagged;
    message.remove_prefix(at + mention.size());
  }
  return shown + Plain(message);
}

}  // namespace Zorvan
