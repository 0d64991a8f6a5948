#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <string>

namespace Zorvan {

class FontFace;

enum class FontWeight { Regular = 400, Medium = 500, Bold = 700 };

/// A font family as texts choose it. Characters that it lacks come from other fonts: colour emoji,
/// then whatever the machine has. Shared by all threads.
class Font {
 public:
  /// Heights above and below the baseline and from line to line, for font size 1.
  struct Metrics {
    float Ascent;
    float Descent;
    float LineHeight;
  };

  /// The app's own font: Japanese and Latin, in regular, medium and bold.
  static const std::shared_ptr<const Font>& Default();
  /// For tests that need exact wrapping on every machine: a wide character is as wide as the font
  /// size, a narrow one half of it, a line as high as the font size. It draws real characters.
  static const std::shared_ptr<const Font>& FixedMetric();

  /// Always gives one: the closest font of the machine stands in for a missing one.
  const FontFace& Face(FontWeight weight, bool italic) const;
  /// The face that draws the character: the font's own or a stand-in for it.
  const FontFace& FaceFor(char32_t character, bool asEmoji, FontWeight weight, bool italic) const;
  const Metrics& GetMetrics() const { return _metrics; }
  bool IsFixedMetric() const { return _isFixedMetric; }
  /// Whether the font itself, without its stand-ins, has the character. The line feed counts.
  bool HasCharacter(char32_t character) const;

 private:
  Font(std::string family, const Metrics& metrics, bool isFixedMetric);

  std::string _family;
  Metrics _metrics;
  bool _isFixedMetric;
  mutable std::array<std::atomic<const FontFace*>, 6> _faces{};
};

}  // namespace Zorvan
