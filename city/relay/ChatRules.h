#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

struct Admission;
namespace Messages {
struct ChatLine;
}

// What the city lets people say, and what it makes of a moderator's word.
class ChatRules {
 public:
  using WordCheck = std::function<bool(std::string_view text)>;
  // A moderator's or a host's, which the relay sees to itself: their target's app may not obey.
  struct Order {
    enum class Kind { Kick, Mute, Unmute };

    Kind What;
    // A user's or a character's id, or CommandCodes::Everybody.
    std::string Target;
  };

  explicit ChatRules(WordCheck hasBannedWord) : _hasBannedWord(std::move(hasBannedWord)) {}

  // The text that the channel gets; none when it gets nothing.
  std::optional<std::string> Review(const Admission& sender, const Messages::ChatLine& line) const;
  bool IsClean(std::string_view text) const { return !_hasBannedWord(text); }

  // These two read what Review has let through.
  static std::optional<Order> OrderIn(const Admission& sender, const Messages::ChatLine& line);
  // Whether those who come later are told of it too. An old order would send them away again.
  static bool IsRemembered(const Admission& sender, const Messages::ChatLine& line);

 private:
  static std::optional<std::string> ReviewCommand(const Admission& sender,
                                                  const Messages::ChatLine& line);
  std::optional<std::string> ReviewTalk(const Admission& sender,
                                        const Messages::ChatLine& line) const;

  WordCheck _hasBannedWord;
};

}  // namespace Zorvan
