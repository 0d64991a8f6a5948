/*
 * Keeps a text with emoji tags as it was given and hands the base text a copy in which the
 * complete tags have become sprite tags. NextEmoji finds a tag and ReplaceEmoji rebuilds the text
 * around it, for showing, for plain reading and for counting positions. The last two start from
 * the kept text, so it has to come in through SetCustomText, not SetText.
 */
#include "app/ui/rich/CustomText.h"

#include "engine/text/TextLayout.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr std::string_view Begin = "<emoji>";
constexpr std::string_view End = "</emoji>";

struct Emoji {
  std::size_t Start = std::string_view::npos;
  std::string_view Name;

  explicit operator bool() const { return Start != std::string_view::npos; }
  std::size_t Size() const { return Begin.size() + Name.size() + End.size(); }
};

// A name holds no other tag.
Emoji NextEmoji(std::string_view text, std::size_t from) {
  for (std::size_t start; (start = text.find(Begin, from)) != std::string_view::npos;) {
    const std::size_t name = start + Begin.size();
    const std::size_t end = text.find('<', name);
    if (end == std::string_view::npos) break;
    if (text.substr(end).starts_with(End)) return {start, text.substr(name, end - name)};
    // Goes on at the '<' itself and not behind it, since it may open the next emoji; an opening
    // tag that is never closed stays in the text as it is.
    from = end;
  }
  return {};
}

std::string ReplaceEmoji(std::string_view text,
                         const std::function<std::string(std::string_view)>& by) {
  std::string result;
  std::size_t from = 0;
  while (const Emoji emoji = NextEmoji(text, from)) {
    result += text.substr(from, emoji.Start - from);
    result += by(emoji.Name);
    from = emoji.Start + emoji.Size();
  }
  result += text.substr(from);
  return result;
}

std::string PictureTag(std::string_view name) { return "<sprite=" + std::string(name) + ">"; }

}  // namespace

void CustomText::SetCustomText(std::string text) {
  _customText = std::move(text);
  SetText(ReplaceEmoji(_customText, PictureTag));
}

void CustomText::SetIconAtlas(IconAtlas atlas) {
  TextStyle style = Style();
  style.Sprites = std::move(atlas);
  SetStyle(std::move(style));
}

bool CustomText::IsSingleEmoji(std::string_view text) {
  const Emoji emoji = NextEmoji(text, 0);
  return emoji && emoji.Start == 0 && emoji.Size() == text.size();
}

std::string CustomText::GetPlainText() const {
  return TextLayout::PlainText(ReplaceEmoji(_customText, [](std::string_view) { return "　"; }));
}

int CustomText::ShownPosition(int position) const {
  // Counts what the part before the position turns into. For the letter a, an emoji named x and
  // the letter b, position 17, just before b, becomes 11: the 16 units of the emoji shrink to a
  // sprite tag of 10.
  const std::string_view before = Utf8::Utf16Substring(_customText, 0, position);
  return static_cast<int>(Utf8::Utf16Length(ReplaceEmoji(before, PictureTag)));
}

}  // namespace Zorvan
