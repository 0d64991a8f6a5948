#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

struct Admission;
struct SharedSongResult;
namespace Messages {
struct ChatLine;
}

// What the city lets people say, and what it makes of a moderator's word.
class ChatRules {
 public:
  using WordCheck = std::function<bool(std::string_view text)>;
  // A moderator's or a host's, which the relay sees to itself: their target's app may not obey.
  struct Order {
    enum class Kind { Kick, Mute, Unmute, Find };

    Kind What;
    // A user's or a character's id, or CommandCodes::Everybody.
    std::string Target;
  };

  ChatRules(WordCheck hasBannedWord, std::size_t longestPhrase)
      : _hasBannedWord(std::move(hasBannedWord)), _longestPhrase(longestPhrase) {}

  // The text that the channel gets; none when it gets nothing.
  std::optional<std::string> Review(const Admission& sender, const Messages::ChatLine& line) const;
  // For a bubble over somebody's head.
  bool IsPhrase(std::string_view text) const;

  // These two read what Review has let through.
  static std::optional<Order> OrderIn(const Admission& sender, const Messages::ChatLine& line);
  // None in another command.
  static std::optional<SharedSongResult> SongResultIn(const Messages::ChatLine& line);
  // Whether those who come later are told of it too. An old order would send them away again.
  static bool IsRemembered(const Admission& sender, const Messages::ChatLine& line);

 private:
  static std::optional<std::string> ReviewCommand(const Admission& sender,
                                                  const Messages::ChatLine& line);
  std::optional<std::string> ReviewTalk(const Admission& sender,
                                        const Messages::ChatLine& line) const;

  WordCheck _hasBannedWord;
  std::size_t _longestPhrase;
};

}  // namespace Zorvan
