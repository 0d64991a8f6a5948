/*
 * Reads HTML in one pass into a flat list of parts. Text gathers in _text until a tag takes it: a
 * closing tag says what kind it was, an input takes it as its label, and other tags end it as
 * plain text. Blank text makes no part.
 */
#include "desktop/browser/WebPage.h"

#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using Kind = WebPage::Kind;

// A page is made at once. What lies behind is left out.
constexpr std::size_t LongestPage = 1 << 20, MostParts = 500;

// One pass without going back, so "&amp;lt;" becomes "&lt;" and not "<". Unknown entities stay as
// written.
std::string Unescape(std::string_view html) {
  constexpr std::pair<std::string_view, char> entities[] = {
      {"&lt;", '<'}, {"&gt;", '>'}, {"&quot;", '"'}, {"&amp;", '&'}};
  std::string text;
  while (!html.empty()) {
    std::size_t length = 1;
    char character = html.front();
    for (const auto& [entity, meaning] : entities) {
      if (!html.starts_with(entity)) continue;
      length = entity.size();
      character = meaning;
    }
    text += character;
    html.remove_prefix(length);
  }
  return text;
}

// The value of name="value" in a tag.
std::string Attribute(std::string_view tag, const std::string& name) {
  // The blank before the name keeps "data-name" from passing for "name".
  const std::string mark = " " + name + "=\"";
  const std::size_t at = tag.find(mark);
  if (at == std::string_view::npos) return "";
  tag.remove_prefix(at + mark.size());
  return Unescape(tag.substr(0, tag.find('"')));
}

// Good for one page, as Read moves _page out.
class Reader {
 public:
  WebPage Read(std::string_view html) {
    const std::size_t body = html.find("<body");
    if (body != std::string_view::npos) html.remove_prefix(body);
    html = html.substr(0, LongestPage);
    while (!html.empty() && _page.Parts.size() < MostParts) {
      const std::size_t open = std::min(html.find('<'), html.size());
      _text += Unescape(html.substr(0, open));
      html.remove_prefix(open);
      // Without a closing bracket the rest counts as the tag, and the min below keeps the step
      // within the text.
      const std::size_t close = std::min(html.find('>'), html.size());
      if (!html.empty()) ReadTag(html.substr(1, close - 1));
      html.remove_prefix(std::min(close + 1, html.size()));
    }
    Flush(Kind::Text);
    // Something is left when the loop stopped at MostParts.
    if (!html.empty()) _page.Parts.push_back({.Text = "…"});
    return std::move(_page);
  }

 private:
  void ReadTag(std::string_view tag) {
    const std::string_view name = tag.substr(0, tag.find(' '));
    // Returns before the flush below, so the text in front of it is still there for its label.
    if (name == "input") return ReadInput(tag);
    if (name == "/label") return EndLabel();
    if (name == "/h1" || name == "/h2") return Flush(Kind::Heading);
    if (name == "/button") return Flush(Kind::Submit);
    if (name == "/a") return Flush(Kind::Link);
    // Before the target changes, so that text in front of a link becomes a part of its own.
    Flush(Kind::Text);
    if (name == "form") _page.Action = Attribute(tag, "action");
    if (name == "img") {
      _page.Parts.push_back({.Type = Kind::Picture, .Target = Attribute(tag, "src")});
    }
    if (name == "a") _target = Attribute(tag, "href");
  }

  // A field has its label before it, a box behind it.
  void ReadInput(std::string_view tag) {
    const std::string type = Attribute(tag, "type");
    const Kind kind = type == "hidden"     ? Kind::Hidden
                      : type == "password" ? Kind::Password
                      : type == "checkbox" ? Kind::Box
                                           : Kind::Field;
    _page.Parts.push_back({kind, TakeText(), Attribute(tag, "name"), Attribute(tag, "value"), ""});
  }

  void EndLabel() {
    const bool isOfInput = !_page.Parts.empty() && !_page.Parts.back().Name.empty();
    if (!isOfInput) return Flush(Kind::Text);
    const std::string text = TakeText();
    // A field took its label already; the empty text behind it must not wipe that out.
    if (!text.empty()) _page.Parts.back().Text = text;
  }

  void Flush(Kind kind) {
    const std::string text = TakeText();
    if (text.empty()) return;
    _page.Parts.push_back(
        {.Type = kind, .Text = text, .Target = kind == Kind::Link ? _target : ""});
  }

  // Leaves _text empty for what follows.
  std::string TakeText() { return std::string(Utf8::Trim(std::exchange(_text, {}))); }

  WebPage _page;
  std::string _text;
  std::string _target;
};

}  // namespace

WebPage WebPage::Parse(std::string_view html) { return Reader().Read(html); }

}  // namespace Zorvan
