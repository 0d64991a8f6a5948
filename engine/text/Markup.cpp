/*
 * Takes a text with tags apart into a flat list of items, each with an index into a list of
 * attributes, plus the links and one entry for each text unit. Reader walks the bytes once. At a
 * '<' it tries ReadTag, and what that refuses is read as ordinary characters. Open and Close
 * change stacks, counters or _now directly; Add then stores an item under the attributes that hold
 * at that moment. Items must be added before AddUnits moves on, since an item takes the coming
 * unit as its place.
 */
#include "engine/text/Markup.h"

#include <charconv>

#include "engine/text/Ascii.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// Counted from '<' to '>'. A longer stretch is text.
constexpr std::size_t MaxTagLength = 512;
// What one glyph and one cluster may cost, whoever wrote the text.
constexpr float MaxTaggedSize = 256;
// Joined characters beyond this many in a row get no item, but still their units.
constexpr int MaxJoinedCharacters = 24;
// Each byte takes a hundred until it is drawn.
constexpr std::size_t LongestShown = 64 << 10;

// Takes off one matching pair of either quote. A lone quote stays, as a pair needs two characters.
std::string_view Unquoted(std::string_view value) {
  const bool isQuoted = value.size() >= 2 && (value.front() == '"' || value.front() == '\'') &&
                        value.back() == value.front();
  return isQuoted ? value.substr(1, value.size() - 2) : value;
}

/// A tag taken apart: <name=value key=value …>, closing or not.
struct Tag {
  // Value and Rest point into the text that was read, so a tag must not outlive it; Name is a
  // copy.
  bool IsClosing = false;
  std::string Name;  // lower case
  std::string_view Value;
  std::string_view Rest;

  // From `sprite="set" name="a"` come the name sprite, the value set and the rest ` name="a"`.
  // From `link=my id` comes the value `my id` and no rest. Without a closing quote the value is
  // everything, quote included.
  explicit Tag(std::string_view body) {
    if (body.starts_with('/')) {
      IsClosing = true;
      body.remove_prefix(1);
    }
    const auto end = std::min(body.find_first_of("= "), body.size());
    Name = Ascii::Lower(body.substr(0, end));
    body.remove_prefix(end);
    if (body.starts_with('=')) {
      body.remove_prefix(1);
      // Only a quoted value can be followed by something else: ids may hold blanks.
      const bool isQuoted = body.starts_with('"');
      const auto close = isQuoted ? body.find('"', 1) : body.npos;
      Value = Unquoted(body.substr(0, close == body.npos ? close : close + 1));
      if (close != body.npos) Rest = body.substr(close + 1);
    } else {
      Rest = body;
    }
  }

  /// The value of ` key=value` behind the name.
  std::string_view Find(std::string_view key) const {
    // Goes on past matches that are only part of another word: in ` rename=x` the key name has no
    // blank before it. The rest of a tag starts with that blank, so a match at 0 never counts.
    for (auto at = Rest.find(key); at != Rest.npos; at = Rest.find(key, at + 1)) {
      const auto equals = at + key.size();
      if (at == 0 || Rest[at - 1] != ' ' || equals >= Rest.size() || Rest[equals] != '=') continue;
      const auto value = Rest.substr(equals + 1);
      // If the closing quote is missing, npos + 1 wraps to 0 and the value is empty.
      return Unquoted(
          value.substr(0, value.starts_with('"') ? value.find('"', 1) + 1 : value.find(' ')));
    }
    return {};
  }
};

struct Length {
  float Value;
  enum { Pixels, Em, Percent } Unit = Pixels;
  bool IsRelative;  // written with a sign

  // Accepts a number with px, em, % or nothing behind it; anything else gives no length, and the
  // tag stays text.
  static std::optional<Length> Parse(std::string_view text) {
    Length length{0, Pixels, text.starts_with('+') || text.starts_with('-')};
    // from_chars takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), length.Value);
    // from_chars also reads inf and nan, which would spoil every later measure.
    if (error != std::errc() || !std::isfinite(length.Value)) return std::nullopt;
    const std::string_view unit(end, std::size_t(text.data() + text.size() - end));
    if (unit == "em")
      length.Unit = Em;
    else if (unit == "%")
      length.Unit = Percent;
    else if (!unit.empty() && unit != "px")
      return std::nullopt;
    return length;
  }

  // With em 20 and whole 300, 1.5em is 30, 50% is 150 and a plain 12 stays 12.
  float In(float em, float whole) const {
    return Unit == Em ? Value * em : Unit == Percent ? Value / 100 * whole : Value;
  }
};

class Reader {
 public:
  // A box without a finite width counts as 0, so indents in percent become 0 and not infinite. The
  // style is kept by reference and must live as long as the reader.
  Reader(std::string_view text, const TextStyle& style, float size, float boxWidth)
      : _text(text), _style(style), _size(size), _boxWidth(std::isfinite(boxWidth) ? boxWidth : 0) {
    _now.Size = size;
    _now.Weight = style.Weight;
    _now.Italic = style.Italic;
    _now.Underline = style.Underline;
    // The first entry always exists, so that Attributes() can compare with the last one.
    _markup.Attributes.push_back(_now);
    const std::size_t length = std::min(text.size(), LongestShown);
    _markup.Characters.reserve(length);
    _markup.Items.reserve(length);
  }

  Markup Read() {
    while (_at < _text.size() && _at < LongestShown) {
      // ReadTag leaves _at alone when it refuses, so ReadCharacter then takes the '<' itself.
      if (_text[_at] != '<' || !_style.RichText || !ReadTag()) ReadCharacter();
    }
    // The text was cut off: the ellipsis stands for the remainder and gets a unit of its own at
    // the byte where reading stopped.
    if (_at < _text.size()) {
      Add({.Character = U'…'});
      _markup.Characters.push_back({.Byte = std::uint32_t(_at)});
    }
    // Links that nobody closed reach to the end.
    for (auto& link : _openLinks) CloseLink(link);
    // Stores what the last tags changed even if no item follows them.
    Attributes();
    return std::move(_markup);
  }

 private:
  // The index that the next unit will have.
  int Unit() const { return int(_markup.Characters.size()); }

  // Moves _at to `end`. A character from 0x10000 on gets two entries with the same byte, as it
  // takes two units in UTF-16. Tags get entries too, so positions count them.
  void AddUnits(std::size_t end, bool isTag) {
    while (_at < end) {
      const auto start = std::uint32_t(_at);
      const bool isPair = Utf8::Next(_text, _at) >= 0x10000;
      for (int i = 0; i <= isPair; ++i) {
        _markup.Characters.push_back({.Byte = start, .IsTag = isTag});
      }
    }
  }

  /// The index of the attributes that hold now.
  int Attributes() {
    // `<b></b>` sets the flag twice but ends where it began, so it adds no entry.
    if (_isChanged && _now != _markup.Attributes.back()) _markup.Attributes.push_back(_now);
    _isChanged = false;
    return int(_markup.Attributes.size()) - 1;
  }

  void Add(MarkupItem item) {
    item.Unit = Unit();
    item.Order = _order;
    item.Attributes = Attributes();
    // Spaces and indents do not count: they share the number of the next item that does.
    _order += item.Type != MarkupItem::Kind::Space && item.Type != MarkupItem::Kind::Indent;
    _markup.Items.push_back(std::move(item));
  }

  void ReadCharacter() {
    auto end = _at;
    char32_t c = Utf8::Next(_text, end);
    // Any character that is not joined starts the count again.
    _joined = Unicode::IsJoined(c) ? _joined + 1 : 0;
    // A carriage return falls through all cases below and gets no item, so CR LF makes one break.
    if (c == '\n' || c == '\v' || c == 0x2028 || c == 0x2029) {
      Add({.Type = MarkupItem::Kind::Break});
    } else if (c == '\t') {
      Add({.Character = ' '});
    } else if (c >= 0x20 && c != 0x7F && _joined <= MaxJoinedCharacters) {
      Add({.Character = c});
    }
    AddUnits(end, false);
  }

  bool ReadTag() {
    const auto end = _text.find_first_of("<>", _at + 1);
    // In `a < b <b>` the first '<' meets another one before any '>', so it is text.
    if (end == _text.npos || _text[end] == '<' || end - _at > MaxTagLength) return false;
    const Tag tag(_text.substr(_at + 1, end - _at - 1));
    // Behind <noparse> everything but its closing tag is text.
    if (_isRaw) {
      if (!tag.IsClosing || tag.Name != "noparse") return false;
      _isRaw = false;
    } else {
      const auto before = _now;
      if (!(tag.IsClosing ? Close(tag.Name) : Open(tag))) return false;
      // Compares instead of trusting the tag: many tags set what already holds.
      _isChanged |= before != _now;
    }
    AddUnits(end + 1, true);
    return true;
  }

  // Returns whether the tag is understood; if not, its characters appear as text. Tags that can do
  // without a value come first, all below the check for an empty one need it.
  bool Open(const Tag& tag) {
    const auto& name = tag.Name;
    if (name.starts_with('#')) return tag.Value.empty() && Push(_colors, Color::Parse(name));
    if (name == "b") return Count(_bold, 1);
    if (name == "i") return Count(_italic, 1);
    if (name == "u") return Count(_underline, 1);
    if (name == "s") return Count(_strike, 1);
    if (name == "br") return Add({.Type = MarkupItem::Kind::Break}), true;
    if (name == "noparse") return _isRaw = true;
    if (name == "link") return OpenLink(tag.Value);
    if (name == "sprite") return AddPicture(tag);
    if (tag.Value.empty()) return false;
    if (name == "color") return Push(_colors, Color::Parse(tag.Value));
    if (name == "mark") return Push(_marks, Color::Parse(tag.Value));
    if (name == "alpha") return SetAlpha(tag.Value);
    if (name == "align") return OpenAlignment(tag.Value);
    const auto length = Length::Parse(tag.Value);
    if (!length) return false;
    // The em is the size that holds here, so the same tag measures more inside a larger size.
    const float em = _now.Size, pixels = length->In(em, em);
    // Counts from the basic size, not from the enclosing tag. With a basic size of 20, +4 gives
    // 24, 150% gives 30 and 2em gives 40. The sign makes a step only with pixels. The limit is
    // 256, or twice the basic size if that is more.
    if (name == "size") {
      const bool isStep = length->IsRelative && length->Unit == Length::Pixels;
      const float size = length->In(_size, _size) + (isStep ? _size : 0);
      return Push(_sizes, std::optional(std::clamp(size, 0.f, std::max(MaxTaggedSize, 2 * _size))));
    }
    if (name == "font-weight") return Push(_weights, std::optional(NearestWeight(length->Value)));
    if (name == "cspace") return _now.Spacing = pixels, true;
    if (name == "mspace") return _now.Monospace = pixels, true;
    if (name == "voffset") return _now.Raise = pixels, true;
    if (name == "rotate") return _now.Rotation = length->Value, true;
    if (name == "space") {
      return Add({.Type = MarkupItem::Kind::Space, .Amount = pixels}), true;
    }
    if (name == "indent") {
      _now.Indent = length->In(em, _boxWidth);
      // Add stores the attributes at once, before ReadTag could notice the change, so the flag
      // must be set here.
      _isChanged = true;
      return Add({.Type = MarkupItem::Kind::Indent, .Amount = _now.Indent}), true;
    }
    if (name == "line-indent") return _now.LineIndent = length->In(em, _boxWidth), true;
    if (name == "line-height") {
      const auto& font = _style.Font ? *_style.Font : *Font::Default();
      // A percentage refers to the font's own line height: at size 20 and a LineHeight of 1.5, 80%
      // gives 24.
      return _now.LineHeight = length->In(em, em * font.GetMetrics().LineHeight), true;
    }
    return false;
  }

  /// A closing tag without an opening one changes nothing, but is no text either.
  bool Close(const std::string& name) {
    if (name == "b") return Count(_bold, -1);
    if (name == "i") return Count(_italic, -1);
    if (name == "u") return Count(_underline, -1);
    if (name == "s") return Count(_strike, -1);
    if (name == "color") return Pop(_colors);
    if (name == "mark") return Pop(_marks);
    if (name == "size") return Pop(_sizes);
    if (name == "font-weight") return Pop(_weights);
    if (name == "align") return Pop(_alignments);
    // From here to line-height there is no stack: closing returns to the default, not to the value
    // of an outer tag.
    if (name == "alpha") return _now.Alpha = 1, true;
    if (name == "cspace") return _now.Spacing = 0, true;
    if (name == "mspace") return _now.Monospace.reset(), true;
    if (name == "voffset") return _now.Raise = 0, true;
    if (name == "rotate") return _now.Rotation = 0, true;
    if (name == "indent") return _now.Indent = 0, true;
    if (name == "line-indent") return _now.LineIndent = 0, true;
    if (name == "line-height") return _now.LineHeight.reset(), true;
    if (name == "link") {
      // Closes the link opened last. CloseLink moves its content out, so the empty shell must be
      // popped afterwards.
      if (!_openLinks.empty()) CloseLink(_openLinks.back());
      if (!_openLinks.empty()) _openLinks.pop_back();
      return true;
    }
    return name == "noparse" || name == "space" || name == "sprite" || name == "br";
  }

  template <class T>
  bool Push(std::vector<T>& stack, const std::optional<T>& value) {
    // An unreadable value refuses the tag and changes nothing.
    if (!value) return false;
    stack.push_back(*value);
    return Refresh();
  }

  template <class T>
  bool Pop(std::vector<T>& stack) {
    if (!stack.empty()) stack.pop_back();
    return Refresh();
  }

  bool Count(int& nesting, int by) {
    // Stops at 0, or a stray </b> would cancel the next <b>.
    nesting = std::max(0, nesting + by);
    return Refresh();
  }

  // Works out anew all that stacks and counters decide, and leaves fields such as Alpha and
  // Spacing alone. It returns true so that callers can pass it on as their answer.
  bool Refresh() {
    const auto top = [](const auto& stack) {
      return stack.empty() ? std::nullopt : std::optional(stack.back());
    };
    _now.Color = top(_colors);
    _now.Mark = top(_marks);
    _now.Size = top(_sizes).value_or(_size);
    // <b> wins over any font-weight, whichever is the inner one.
    _now.Weight = _bold > 0 ? FontWeight::Bold : top(_weights).value_or(_style.Weight);
    // A closing tag cannot take away what the style itself asks for.
    _now.Italic = _italic > 0 || _style.Italic;
    _now.Underline = _underline > 0 || _style.Underline;
    _now.StrikeThrough = _strike > 0;
    _now.Alignment = top(_alignments);
    return true;
  }

  // The borders lie halfway between the weights: 450 is already medium and 600 bold.
  static FontWeight NearestWeight(float weight) {
    return weight < 450   ? FontWeight::Regular
           : weight < 600 ? FontWeight::Medium
                          : FontWeight::Bold;
  }

  // Takes exactly two digits, with or without '#'. They become the end of a black colour, `#80`
  // turning into 00000080, of which only the alpha is used.
  bool SetAlpha(std::string_view value) {
    if (value.starts_with('#')) value.remove_prefix(1);
    const auto color =
        value.size() == 2 ? Color::Parse("000000" + std::string(value)) : std::nullopt;
    if (color) _now.Alpha = color->A;
    return color.has_value();
  }

  bool OpenAlignment(std::string_view value) {
    constexpr std::pair<std::string_view, HorizontalAlignment> names[] = {
        {"left", HorizontalAlignment::Left},
        {"center", HorizontalAlignment::Center},
        {"right", HorizontalAlignment::Right},
        {"justified", HorizontalAlignment::Justified}};
    for (const auto& [name, alignment] : names) {
      // Unlike the tag's name, the value keeps its case, so `Left` is refused.
      if (name == value) return Push(_alignments, std::optional(alignment));
    }
    return false;
  }

  bool OpenLink(std::string_view id) {
    // Runs before the tag's own units are added, so the link's range includes its opening tag but
    // not its closing one.
    _openLinks.push_back({std::string(id), Unit(), 0});
    return true;
  }

  void CloseLink(MarkupLink& link) {
    link.Count = Unit() - link.First;
    // Links are listed in the order of closing, the inner one first.
    _markup.Links.push_back(std::move(link));
  }

  /// <sprite=name>, <sprite="set" name="name"> and <sprite="set" index=1>.
  bool AddPicture(const Tag& tag) {
    auto name = tag.Find("name");
    if (name.empty()) name = tag.Find("index");
    if (name.empty()) name = tag.Value;
    if (name.empty()) return false;
    auto picture = _style.Sprites ? _style.Sprites(name) : nullptr;
    if (picture) Add({.Type = MarkupItem::Kind::Picture, .Picture = std::move(picture)});
    // A name without a picture still swallows the tag and draws nothing; only a tag that names
    // none stays text.
    return true;
  }

  std::string_view _text;
  const TextStyle& _style;
  float _size;
  float _boxWidth;
  std::size_t _at = 0;
  int _order = 0;
  int _joined = 0;
  bool _isRaw = false;
  bool _isChanged = false;
  // What the next item will get. Refresh overwrites part of it, so tags with a stack or counter
  // must change those instead.
  TextAttributes _now;
  int _bold = 0, _italic = 0, _underline = 0, _strike = 0;
  std::vector<Color> _colors, _marks;
  std::vector<float> _sizes;
  std::vector<FontWeight> _weights;
  std::vector<HorizontalAlignment> _alignments;
  std::vector<MarkupLink> _openLinks;
  Markup _markup;
};

}  // namespace

// `size` is the basic size to which closing the last <size> returns; `boxWidth` serves only
// indents in percent.
Markup Markup::Read(std::string_view text, const TextStyle& style, float size, float boxWidth) {
  return Reader(text, style, size, boxWidth).Read();
}

}  // namespace Zorvan
