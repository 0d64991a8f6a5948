#include "engine/text/Font.h"

#include <fontconfig/fontconfig.h>

#include <algorithm>
#include <mutex>

#include "engine/text/FontFace.h"
#include "engine/text/Unicode.h"

// Fontconfig keeps its lists to the end: others in the process, such as a window's frame, use them.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig";
}
extern "C" const char* __lsan_default_options() {
  return "print_suppressions=0";
}
// There only in a program that looks for leaks.
extern "C" [[gnu::weak]] void __lsan_disable();
extern "C" [[gnu::weak]] void __lsan_enable();

namespace Zorvan {

namespace {

struct DeletePattern {
  void operator()(FcPattern* pattern) const { FcPatternDestroy(pattern); }
};
using Pattern = std::unique_ptr<FcPattern, DeletePattern>;

/// The font files of this machine. They are the same for every app in the process and never change,
/// so their faces and caches are shared.
class Machine {
 public:
  static Machine& Get() {
    static Machine machine;
    return machine;
  }

  const FontFace& Find(const std::string& family, FontWeight weight, bool italic) {
    const std::lock_guard lock(_lock);
    Pattern wanted(FcPatternCreate());
    FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    const double fcWeight = FcWeightFromOpenTypeDouble(double(weight));
    FcPatternAddDouble(wanted.get(), FC_WEIGHT, fcWeight);
    const auto found = Match(wanted.get());
    double foundWeight = fcWeight;
    if (found) FcPatternGetDouble(found.get(), FC_WEIGHT, 0, &foundWeight);
    FontFace::Imitation imitation;
    if (foundWeight < fcWeight) imitation.Embolden = weight == FontWeight::Bold ? 0.03f : 0.014f;
    if (italic) imitation.Slant = 0.2f;
    return Open(found.get(), imitation);
  }

  const FontFace& Emoji() {
    const std::lock_guard lock(_lock);
    if (!_emoji) {
      Pattern wanted(FcPatternCreate());
      FcPatternAddString(wanted.get(), FC_FAMILY,
                         reinterpret_cast<const FcChar8*>("Noto Color Emoji"));
      // Emoji fonts draw larger than the letters beside them.
      _emoji = &Open(Match(wanted.get()).get(), {.Scale = 0.92f});
    }
    return *_emoji;
  }

  /// Any font that has the character, or none.
  const FontFace* StandIn(char32_t character) {
    const std::lock_guard lock(_lock);
    if (const auto known = _standIns.find(character); known != _standIns.end()) {
      return known->second;
    }
    auto& face = _standIns[character];
    for (const auto& [other, opened] : _standIns) {
      if (opened && opened->Has(character)) return face = opened;
    }
    // A match weighs every font of the machine, and a text may be full of what none has.
    if (!IsInAnyFont(character)) return nullptr;
    Pattern wanted(FcPatternCreate());
    auto* characters = FcCharSetCreate();
    FcCharSetAddChar(characters, character);
    FcPatternAddCharSet(wanted.get(), FC_CHARSET, characters);
    FcPatternAddBool(wanted.get(), FC_SCALABLE, FcTrue);
    FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>("sans-serif"));
    FcCharSetDestroy(characters);
    if (const auto found = Match(wanted.get())) {
      const auto& opened = Open(found.get(), {});
      if (opened.Has(character)) face = &opened;
    }
    return face;
  }

 private:
  // The lists find their parts by distances, which look like leaks. To tell by their makers' names
  // that they are none takes a second at each program's end.
  Machine() {
    if (__lsan_disable) __lsan_disable();
    FcInit();
    if (__lsan_enable) __lsan_enable();
  }

  static bool IsInAnyFont(char32_t character) {
    const FcFontSet* fonts = FcConfigGetFonts(nullptr, FcSetSystem);
    return fonts && std::any_of(fonts->fonts, fonts->fonts + fonts->nfont, [&](FcPattern* font) {
             FcCharSet* characters = nullptr;
             return FcPatternGetCharSet(font, FC_CHARSET, 0, &characters) == FcResultMatch &&
                    FcCharSetHasChar(characters, character);
           });
  }

  static Pattern Match(FcPattern* wanted) {
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    return Pattern(FcFontMatch(nullptr, wanted, &result));
  }

  const FontFace& Open(FcPattern* found, const FontFace::Imitation& imitation) {
    FcChar8* file = nullptr;
    int index = 0;
    if (found) {
      FcPatternGetString(found, FC_FILE, 0, &file);
      FcPatternGetInteger(found, FC_INDEX, 0, &index);
    }
    const std::string path = file ? reinterpret_cast<const char*>(file) : "";
    // The upper half of the index names an instance of a variable font, which only FreeType reads.
    const auto key = path + ":" + std::to_string(index) + ":" + std::to_string(imitation.Embolden) +
                     ":" + std::to_string(imitation.Slant) + ":" + std::to_string(imitation.Scale);
    auto& face = _faces[key];
    if (!face) face = std::make_unique<FontFace>(path, index & 0xFFFF, imitation);
    return *face;
  }

  std::mutex _lock;
  std::map<std::string, std::unique_ptr<FontFace>> _faces;
  std::unordered_map<char32_t, const FontFace*> _standIns;
  const FontFace* _emoji = nullptr;
};

}  // namespace

Font::Font(std::string family, const Metrics& metrics, bool isFixedMetric)
    : _family(std::move(family)), _metrics(metrics), _isFixedMetric(isFixedMetric) {}

const std::shared_ptr<const Font>& Font::Default() {
  // Heights chosen so that letters and kanji stand in the middle of their line.
  static const std::shared_ptr<const Font> font(
      new Font("Noto Sans CJK JP", {.Ascent = 1.08f, .Descent = 0.32f, .LineHeight = 1.4f}, false));
  return font;
}

const std::shared_ptr<const Font>& Font::FixedMetric() {
  static const std::shared_ptr<const Font> font(new Font(
      "Noto Sans Mono CJK JP", {.Ascent = 0.88f, .Descent = 0.12f, .LineHeight = 1}, true));
  return font;
}

const FontFace& Font::Face(FontWeight weight, bool italic) const {
  const int kind = weight == FontWeight::Regular ? 0 : weight == FontWeight::Medium ? 1 : 2;
  auto& face = _faces[std::size_t(kind * 2 + italic)];
  if (!face) face = &Machine::Get().Find(_family, weight, italic);
  return *face;
}

const FontFace& Font::FaceFor(char32_t character, bool asEmoji, FontWeight weight,
                              bool italic) const {
  const auto& own = Face(weight, italic);
  if (character < 0x80 && !asEmoji) return own;
  if (asEmoji || Unicode::IsEmoji(character)) {
    if (const auto& emoji = Machine::Get().Emoji(); emoji.Has(character)) return emoji;
  }
  if (own.Has(character)) return own;
  if (const auto& emoji = Machine::Get().Emoji(); emoji.Has(character)) return emoji;
  const auto* standIn = Machine::Get().StandIn(character);
  return standIn ? *standIn : own;
}

bool Font::HasCharacter(char32_t character) const {
  return character == '\n' || Face(FontWeight::Regular, false).Has(character);
}

}  // namespace Zorvan
