/*
 * Makes up an evening from a seed, or reads and writes one as text. ByChance draws the deeds
 * person by person, adds troubles such as cuts, kills and a dying city, rounds the times and sorts
 * everything by time; ToText then writes the lines that Parse can read back. The draws share one
 * generator, so adding, dropping or moving one changes what follows for the same seed.
 */
#include "tests/evening/random/EveningPlan.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <sstream>

namespace Zorvan {

namespace {

using Choices = std::vector<double>;
// A verb comes as often as it stands here.
using Words = std::vector<std::string>;

const Words Anywhere{"walk", "walk",   "walk",   "walk", "emote", "emote", "emote", "say",
                     "say",  "say",    "group",  "group", "phrase", "turn", "menu", "mic",
                     "mic",  "volume", "pause", "away", "home",  "mute",  "unmute"};

const std::map<std::string, Words> OfPlace{
    {"plaza", {"use", "use", "use", "use", "use", "use", "use", "use", "gift", "gift"}},
    {"song", {"use", "use", "use", "use", "reserve", "reserve", "reserve", "reserve", "reserve",
              "reserve", "skip", "skip", "songvolume"}},
    {"small", {"reserve", "reserve", "reserve", "reserve", "reserve", "reserve", "skip", "skip"}},
    {"room", {"use", "use", "use", "use", "use", "use", "use", "use", "use"}},
    {"forum", {"use", "use", "use", "use", "use", "use", "use", "use"}},
    {"lane", {"walk", "walk", "clean", "clean", "clean", "clean", "clean", "clean"}},
    {"hall", {"walk", "walk"}}};

class Chance {
 public:
  explicit Chance(std::uint32_t seed) : _random(seed) {}

  double Between(double from, double to) {
    return std::uniform_real_distribution<>(from, to)(_random);
  }
  bool Is(double probability) { return Between(0, 1) < probability; }
  template <class T>
  const T& Of(const std::vector<T>& choices) {
    // The list must not be empty. The result is a reference into it, so one drawn from a braced
    // list has to be used or copied within the same statement.
    return choices[_random() % choices.size()];
  }
  // People do something every few seconds.
  double UntilNextDeed() { return std::exponential_distribution<>(1 / 3.5)(_random) + 0.1; }

 private:
  std::mt19937 _random;
};

// What a verb is about, and for how long.
void FillIn(Deed& deed, const Choices& hotThings, Chance& chance) {
  // A verb without a line here keeps A and B at 0, so a gift drawn by chance goes to the first
  // person.
  const std::string& verb = deed.What;
  if (verb == "use") deed.A = chance.Of(hotThings);
  if (verb == "walk") deed.A = chance.Of<double>({0, 1, 2, 3}), deed.B = chance.Between(0.2, 2);
  if (verb == "emote") deed.A = chance.Of<double>({1, 2, 3, 6, 7, 10, 23, 41});
  if (verb == "say") deed.A = std::floor(chance.Between(0, 900));
  if (verb == "volume" || verb == "songvolume") deed.A = chance.Of<double>({.2, .5, .8, 1});
  if (verb == "pause") deed.B = chance.Of<double>({1, 3, 10, 25});
  if (verb == "menu") deed.B = chance.Of<double>({.5, 2, 5});
  if (verb == "mute" || verb == "unmute") deed.A = chance.Of<double>({0, 1, 2, 3});
  if (verb == "away" || verb == "home") {
    deed.A = chance.Of<double>({0, 1, 2, 3, 4});
    deed.B = chance.Of<double>({.5, 3, 8, 15});
  }
}

double InHundredths(double value) {
  // ToText writes six significant digits by the stream's default, so a time such as 123.4567
  // becomes 123.46 here and reads back unchanged.
  return std::round(value * 100) / 100;
}

}  // namespace

EveningPlan EveningPlan::ByChance(const std::string& place, std::uint32_t seed, double seconds) {
  Chance chance(seed);
  const bool isByNight = place == "lane" || place == "hall";
  const int mostPeople = place == "small" ? 4 : 5;
  EveningPlan plan{
      place, std::min(chance.Of<int>({3, 4, 4, 5}), mostPeople), isByNight ? 19 : 12, seed, {}};
  const auto add = [&](double at, int who, const char* what, double a, double b) {
    plan.Deeds.push_back({InHundredths(at), who, what, a, InHundredths(b)});
  };
  // The place's own verbs come on top of the common ones: at the plaza 8 of 33 entries are use and
  // 2 are gift. A place that isn't in the table throws std::out_of_range here.
  Words verbs = OfPlace.at(place);
  verbs.insert(verbs.end(), Anywhere.begin(), Anywhere.end());
  Choices hotThings;
  // Four numbers from 0 to 39, drawn once and shared by everybody, so that people often reach for
  // the same things.
  for (int i = 0; i < 4; ++i) hotThings.push_back(std::floor(chance.Between(0, 40)));

  for (int who = 0; who < plan.People; ++who) {
    for (double at = chance.Between(0, 3); at < seconds; at += chance.UntilNextDeed()) {
      Deed deed{at, who, chance.Of(verbs)};
      FillIn(deed, hotThings, chance);
      add(deed.At, who, deed.What.c_str(), deed.A, deed.B);
    }
    // Milliseconds each way, and lost packets in a hundred.
    add(0, who, "line", chance.Of<double>({0, 50, 100, 200, 300}),
        chance.Of<double>({0, 0, 3, 5, 10}));
    // Up to three cuts, with B between 0.8 and 48. Their starts are drawn apart from each other,
    // so they may overlap.
    for (int cuts = chance.Of<int>({0, 1, 1, 2, 3}); cuts > 0; --cuts) {
      add(chance.Between(0, seconds), who, "cut", 0,
          chance.Of<double>({1, 2, 5, 7, 9, 12, 20, 33, 40}) * chance.Between(0.8, 1.2));
    }
    if (chance.Is(.35)) {
      add(chance.Between(0, seconds), who, "kill", 0, chance.Of<double>({1, 5, 15}));
    }
  }
  if (chance.Is(.35)) {
    // seconds has to be at least 5 here, or the range is turned round, which the distribution
    // doesn't allow.
    add(chance.Between(5, seconds), 0, "city", chance.Of<double>({0, 1}),
        chance.Of<double>({2, 6, 12, 25}));
  }
  if (chance.Is(.35)) add(chance.Between(0, seconds), 0, "stranger", 0, 0);
  // Stable, so deeds of the same moment keep the order in which they were added.
  std::ranges::stable_sort(plan.Deeds, {}, &Deed::At);
  return plan;
}

EveningPlan EveningPlan::Parse(const std::string& text) {
  EveningPlan plan;
  std::istringstream lines(text);
  std::string place, word;
  std::getline(lines, place);
  std::istringstream(place) >> word >> plan.Place >> plan.People >> plan.Hour >> plan.Chances;
  for (Deed deed; lines >> deed.At >> deed.Who >> deed.What >> deed.A >> deed.B;) {
    plan.Deeds.push_back(deed);
  }
  // Reading stops at the first field that doesn't fit, which is fine only at the end of the text:
  // "5.1 1 use x 0" stops at the x with text left over and is refused.
  if (word != "place" || !OfPlace.contains(plan.Place) || !lines.eof() || plan.People < 1)
    throw std::invalid_argument("no plan of an evening: " + text);
  return plan;
}

std::string EveningPlan::ToText() const {
  std::ostringstream text;
  text << "place " << Place << ' ' << People << ' ' << Hour << ' ' << Chances << '\n';
  for (const Deed& deed : Deeds) {
    text << deed.At << ' ' << deed.Who << ' ' << deed.What << ' ' << deed.A << ' ' << deed.B
         << '\n';
  }
  return text.str();
}

}  // namespace Zorvan
