#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Stream.h"
#include "engine/math/Vector3.h"
#include "engine/time/DateTime.h"

// Typed values in the preference store, in the form in which they have always been stored. Under
// which keys tells a Preference. A write lasts once the store is saved: the AndSave forms do so at
// once, and the app does when it goes to the background.
namespace Zorvan::PrefsX {

bool GetBool(std::string_view key, bool defaultValue = false);
std::int32_t GetInt(std::string_view key, std::int32_t defaultValue = 0);
std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);
float GetFloat(std::string_view key, float defaultValue = 0);
std::string GetString(std::string_view key, std::string_view defaultValue = {});
// Throws std::runtime_error when the stored text is no date.
DateTime GetDateTime(std::string_view key, DateTime defaultValue = {});
Vector3 GetVector3(std::string_view key, Vector3 defaultValue = {});
// The default, never a part of the list, when something in it can't be read. An empty list was
// stored like one that can't be read.
std::vector<std::int32_t> GetIntList(std::string_view key,
                                     const std::vector<std::int32_t>& defaultValue = {});
std::vector<std::int64_t> GetLongList(std::string_view key,
                                      const std::vector<std::int64_t>& defaultValue = {});
std::vector<float> GetFloatList(std::string_view key, const std::vector<float>& defaultValue = {});
// Split at line feeds: an empty list comes back as one empty text.
std::vector<std::string> GetStringList(std::string_view key,
                                       const std::vector<std::string>& defaultValue = {});
// Throws std::runtime_error when the stored text holds something else.
std::vector<bool> GetBoolArray(std::string_view key, bool defaultValue = false,
                               std::size_t defaultSize = 0);

void SetBool(std::string_view key, bool value);
void SetInt(std::string_view key, std::int32_t value);
void SetLong(std::string_view key, std::int64_t value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);
void SetDateTime(std::string_view key, DateTime value);
void SetVector3(std::string_view key, Vector3 value);
void SetIntList(std::string_view key, const std::vector<std::int32_t>& values);
void SetLongList(std::string_view key, const std::vector<std::int64_t>& values);
void SetFloatList(std::string_view key, const std::vector<float>& values);
// Empty texts at the end are lost.
void SetStringList(std::string_view key, const std::vector<std::string>& values,
                   char separator = '\n');
// An empty array is not written: false.
bool SetBoolArray(std::string_view key, const std::vector<bool>& values);

bool HasKey(std::string_view key);
void DeleteKey(std::string_view key);
// Every preference of the app. Whoever holds one in memory hears of it.
void DeleteAll();
Stream<Unit>& AllDeletedObservable();
void Save();

// Each write has a form that makes it last at once: SetIntAndSave(key, value).
#define ZORVAN_AND_SAVE(operation)                     \
  template <class... TArgs>                            \
  void operation##AndSave(const TArgs&... arguments) { \
    operation(arguments...);                           \
    Save();                                            \
  }
ZORVAN_AND_SAVE(SetBool)
ZORVAN_AND_SAVE(SetInt)
ZORVAN_AND_SAVE(SetLong)
ZORVAN_AND_SAVE(SetFloat)
ZORVAN_AND_SAVE(SetString)
ZORVAN_AND_SAVE(SetDateTime)
ZORVAN_AND_SAVE(SetVector3)
ZORVAN_AND_SAVE(SetIntList)
ZORVAN_AND_SAVE(SetLongList)
ZORVAN_AND_SAVE(SetFloatList)
ZORVAN_AND_SAVE(SetStringList)
ZORVAN_AND_SAVE(DeleteKey)
ZORVAN_AND_SAVE(DeleteAll)
#undef ZORVAN_AND_SAVE

}  // namespace Zorvan::PrefsX
