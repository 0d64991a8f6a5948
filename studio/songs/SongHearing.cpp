/*
 * Measures a finished recording against the song it was made from. `LoudnessOfSections` cuts the
 * heard power at the section borders, and `Hear` combines its result with peak, tone balance and
 * stereo width into a `Review`. Whatever misses its limit is written down as a fault with its
 * value, and the checks go on, so one pass reports them together.
 */
#include "studio/songs/SongHearing.h"

#include <algorithm>
#include <cmath>

#include "studio/songs/Mastering.h"

namespace Zorvan::Studio::Band {

namespace {

double LikenessOfSides(const Stereo& wave) {
  // The tiny starting values keep silence from dividing by zero, so it scores 0. Equal sides come
  // out near 1 and sides of opposite sign near -1. Every seventh sample is enough to compare.
  double both = 0, left = 1e-9, right = 1e-9;
  for (std::size_t i = 0; i < wave.Size(); i += 7) {
    both += wave.Left[i] * wave.Right[i];
    left += wave.Left[i] * wave.Left[i];
    right += wave.Right[i] * wave.Right[i];
  }
  return both / std::sqrt(left * right);
}

bool IsSungAt(const Song& song, double seconds) {
  return std::ranges::any_of(song.Sung, [&](const Note& note) {
    // True if a note sounds anywhere in the 0.2 seconds from `seconds` on, so a stretch in which a
    // note is just beginning counts as sung.
    return song.Seconds(note.At) < seconds + 0.2 && song.Seconds(note.End()) > seconds;
  });
}

}  // namespace

std::vector<double> LoudnessOfSections(const Song& song, const Stereo& wave) {
  const std::vector<double> tenths = HeardPower(wave);
  std::vector<double> sections;
  for (std::size_t i = 0; i < song.Sections.size(); ++i) {
    const bool isLast = i + 1 == song.Sections.size();
    const double end = isLast ? song.Beats() : song.Sections[i + 1].At;
    // Power comes in tenths of a second: a section from 12.34 s to 20.08 s takes entries 123 to
    // 199. `to` is capped in case the wave is shorter than the song.
    const auto from = static_cast<std::size_t>(song.Seconds(song.Sections[i].At) * 10);
    const auto to = std::min(tenths.size(), static_cast<std::size_t>(song.Seconds(end) * 10));
    double power = 1e-9;
    // Dividing inside the loop gives the mean and never divides by zero, since an empty stretch
    // does not enter it. The starting 1e-9 keeps the logarithm finite: silence reads about -90.7.
    for (std::size_t tenth = from; tenth < to; ++tenth) power += tenths[tenth] / (to - from);
    sections.push_back(-0.691 + 10 * std::log10(power));
  }
  return sections;
}

Review Hear(const Song& song, const Stereo& wave) {
  constexpr std::size_t twoKilohertz = 5;
  Review review;
  review.Loudness = Loudness(wave);
  review.Peak = TruePeak(wave);
  const std::vector<double> sections = LoudnessOfSections(song, wave);
  review.Range = std::ranges::max(sections) - std::ranges::min(sections);
  // A music box may have no bass; a song may not.
  for (const float off : CompareWithRecord(wave)) {
    // In a loop a band that is too quiet has a negative value and cannot raise the maximum, which
    // starts at 0; in other songs both directions count.
    review.Farthest = std::max<double>(review.Farthest, song.IsLoop ? off : std::abs(off));
  }
  review.Likeness = LikenessOfSides(wave);

  const auto require = [&](bool isRight, const std::string& fault, double value) {
    if (!isRight) review.Faults.push_back(fault + " " + std::to_string(value));
  };
  // With the default target of -16 this lets through what lies between -16.7 and -15.3.
  require(std::abs(review.Loudness - song.Loudness()) < 0.7,
          "not as loud as it should be:", review.Loudness);
  require(review.Peak < -1, "peaks too high:", review.Peak);
  require(review.Farthest < 6, "an octave is far off the average record:", review.Farthest);
  require(review.Likeness > 0.3 && review.Likeness < 0.97, "left and right:", review.Likeness);
  // A piece without singing is not judged on room or range; its `Room` stays 0, though `Range` is
  // filled in.
  if (song.Sung.empty()) return review;

  const auto isSung = [&](double seconds) { return IsSungAt(song, seconds); };
  // Compares just the stretches with singing. The sign is turned, so a band 2 dB quieter than the
  // record gives a room of 2.
  review.Room = -CompareWithRecord(wave, isSung)[twoKilohertz];
  require(review.Room > 1.5, "no room for the singer:", review.Room);
  require(review.Range > 3, "all sections are equally loud:", review.Range);
  return review;
}

}  // namespace Zorvan::Studio::Band
