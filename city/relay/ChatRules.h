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

// What the city lets people say.
class ChatRules {
 public:
  using WordCheck = std::function<bool(std::string_view text)>;

  explicit ChatRules(WordCheck hasBannedWord) : _hasBannedWord(std::move(hasBannedWord)) {}

  // The text that the channel gets; none when it gets nothing.
  std::optional<std::string> Review(const Admission& sender, const Messages::ChatLine& line) const;
  static bool MayModerate(const Admission& sender, const std::string& channel);
  // Whether those who come later are told of it too.
  static bool IsRemembered(const Messages::ChatLine& line);

 private:
  static std::optional<std::string> ReviewCommand(const Admission& sender,
                                                  const Messages::ChatLine& line);
  std::optional<std::string> ReviewTalk(const Admission& sender,
                                        const Messages::ChatLine& line) const;

  WordCheck _hasBannedWord;
};

}  // namespace Zorvan
