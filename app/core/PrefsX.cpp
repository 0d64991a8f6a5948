/*
 * Brings typed values into the forms the platform's store takes, whole numbers, floats and texts,
 * and back again. Bools become whole numbers; longs and dates become decimal text; vectors and
 * lists become one joined text. Setters change the store only, and Save makes the changes last.
 * What a getter does with unreadable text depends on the type: numbers and number lists fall back
 * to the default, dates and bool arrays throw. DeleteAll also tells its subscribers.
 */
#include "app/core/PrefsX.h"

#include <optional>
#include <stdexcept>

#include "app/core/util/StringExtensions.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/platform/Platform.h"
#include "engine/record/Number.h"
#include "engine/store/PreferenceStore.h"
#include "engine/text/Utf8.h"

namespace Zorvan::PrefsX {

namespace {

using StringExtensions::Split;

// Stored lists are split at this character, so with another one "3|7" would be a single part that
// is no number.
constexpr char Separator = '|';

const AppStatic<Subject<>> AllDeleted;

// Asked for on each call, so no reference to the store is kept here.
PreferenceStore& Store() { return Platform::Current().Preferences(); }

// Join picks among these overloads by the type of the elements, so a new kind of list needs one of
// its own.
std::string ToText(std::int32_t value) { return std::to_string(value); }
std::string ToText(std::int64_t value) { return std::to_string(value); }
// std::to_string would keep six decimals only and turn 0.0000001 into 0.000000.
std::string ToText(float value) { return ShortestText(value); }
std::string ToText(const std::string& value) { return value; }
std::string ToText(bool value) { return value ? "True" : "False"; }

// Puts a separator after every value and then cuts those at the end: {1, 2} becomes "1|2|" and
// then "1|2".
template <class TValues>
std::string Join(const TValues& values, char separator) {
  std::string text;
  for (const auto& value : values) (text += ToText(value)) += separator;
  // With nothing but separators, or no text at all, the search gives npos; adding 1 wraps to 0 and
  // leaves an empty text.
  text.resize(text.find_last_not_of(separator) + 1);
  return text;
}

template <class T>
std::vector<T> GetNumbers(std::string_view key, const std::vector<T>& defaultValue) {
  if (!HasKey(key)) return defaultValue;
  std::vector<T> values;
  for (const std::string& part : Split(GetString(key), Separator)) {
    const std::optional<T> value = StringExtensions::ParseNumber<T>(part);
    // One bad part gives up the whole list: "3|x|7" yields the default, not {3}.
    if (!value) return defaultValue;
    values.push_back(*value);
  }
  return values;
}

}  // namespace

// The default passes through as 0 or 1, and any stored number but 0 counts as true.
bool GetBool(std::string_view key, bool defaultValue) { return GetInt(key, defaultValue) != 0; }
std::int32_t GetInt(std::string_view key, std::int32_t defaultValue) {
  return Store().GetInt(key, defaultValue);
}
std::int64_t GetLong(std::string_view key, std::int64_t defaultValue) {
  // Kept as text because GetInt has only 32 bits. Text that can't be read gives the default,
  // without an exception.
  return StringExtensions::ToInt64(GetString(key), defaultValue);
}
float GetFloat(std::string_view key, float defaultValue) {
  return Store().GetFloat(key, defaultValue);
}
std::string GetString(std::string_view key, std::string_view defaultValue) {
  return Store().GetString(key, defaultValue);
}

DateTime GetDateTime(std::string_view key, DateTime defaultValue) {
  // The default goes in as text too, so a missing key parses like a stored date and only bad
  // stored text can throw.
  const auto ticks = StringExtensions::ParseNumber<std::int64_t>(
      GetString(key, std::to_string(defaultValue.Ticks())));
  if (!ticks) throw std::runtime_error("a stored date that is no number");
  return DateTime(*ticks);
}

Vector3 GetVector3(std::string_view key, Vector3 defaultValue) {
  const std::vector<float> values = GetFloatList(key);
  // Fewer than three numbers, as with a missing key, give the default; numbers after the third are
  // ignored.
  return values.size() < 3 ? defaultValue : Vector3{values[0], values[1], values[2]};
}

std::vector<std::int32_t> GetIntList(std::string_view key,
                                     const std::vector<std::int32_t>& defaultValue) {
  return GetNumbers(key, defaultValue);
}
std::vector<std::int64_t> GetLongList(std::string_view key,
                                      const std::vector<std::int64_t>& defaultValue) {
  return GetNumbers(key, defaultValue);
}
std::vector<float> GetFloatList(std::string_view key, const std::vector<float>& defaultValue) {
  return GetNumbers(key, defaultValue);
}

std::vector<std::string> GetStringList(std::string_view key,
                                       const std::vector<std::string>& defaultValue) {
  return HasKey(key) ? Split(GetString(key), '\n') : defaultValue;
}

std::vector<bool> GetBoolArray(std::string_view key, bool defaultValue, std::size_t defaultSize) {
  // A missing key gives the default repeated: true with a size of 3 yields three times true.
  if (!HasKey(key)) return std::vector<bool>(defaultSize, defaultValue);
  std::vector<bool> values;
  for (const std::string& part : Split(GetString(key), Separator)) {
    // Spaces around a word and its case don't matter, so the "True" that ToText writes is matched
    // here.
    const std::string text = Utf8::Fold(Utf8::Trim(part));
    if (text != "true" && text != "false") {
      throw std::runtime_error("a stored array with something else than True and False");
    }
    values.push_back(text == "true");
  }
  return values;
}

void SetBool(std::string_view key, bool value) { SetInt(key, value); }
void SetInt(std::string_view key, std::int32_t value) { Store().SetInt(key, value); }
void SetLong(std::string_view key, std::int64_t value) { SetString(key, std::to_string(value)); }
void SetFloat(std::string_view key, float value) { Store().SetFloat(key, value); }
void SetString(std::string_view key, std::string_view value) { Store().SetString(key, value); }
void SetDateTime(std::string_view key, DateTime value) { SetLong(key, value.Ticks()); }
void SetVector3(std::string_view key, Vector3 value) {
  // The order X, Y, Z is the one GetVector3 reads by position.
  SetFloatList(key, {value.X, value.Y, value.Z});
}
void SetIntList(std::string_view key, const std::vector<std::int32_t>& values) {
  SetString(key, Join(values, Separator));
}
void SetLongList(std::string_view key, const std::vector<std::int64_t>& values) {
  SetString(key, Join(values, Separator));
}
void SetFloatList(std::string_view key, const std::vector<float>& values) {
  SetString(key, Join(values, Separator));
}
void SetStringList(std::string_view key, const std::vector<std::string>& values, char separator) {
  // GetStringList splits at line feeds only, so a list written with another separator comes back
  // in one piece.
  SetString(key, Join(values, separator));
}

bool SetBoolArray(std::string_view key, const std::vector<bool>& values) {
  // The key is left alone, so an array stored earlier stays readable.
  if (values.empty()) return false;
  return RunGuarded([&] { SetString(key, Join(values, Separator)); });
}

bool HasKey(std::string_view key) { return Store().HasKey(key); }
// Tells no subscriber; only DeleteAll does that.
void DeleteKey(std::string_view key) { Store().DeleteKey(key); }
void DeleteAll() {
  Store().DeleteAll();
  // Comes after the deletion, so a subscriber that reads its preference again gets the default.
  AllDeleted->Publish();
}
Stream<Unit>& AllDeletedObservable() {
  return *AllDeleted;
}
// A full disk must not end what the user is doing: the changes stay for the next time.
void Save() {
  // Callers such as Preference::Set return normally even when saving failed, and the failure is
  // only reported. Exceptions of other kinds still reach them.
  try {
    Store().Save();
  } catch (const std::runtime_error&) {
    App::Current().ReportFailure(std::current_exception());
  }
}

}  // namespace Zorvan::PrefsX
