#pragma once

#include <type_traits>

#include "app/core/PrefsX.h"

namespace Zorvan {

// What the app keeps under a key: its value until it is written, and whether a change is saved at
// once. Each feature lists its own in the namespace Prefs, in a header such as UserPrefs.h.
//   inline constexpr Flag IsStealthState{"IsStealthState"};
//   if (!Prefs::IsStealthState.Get()) Prefs::IsStealthState.Set(true);
// A setting that screens show and others follow is a StoredValue over it.
template <class T>
struct Preference {
  // Lists have no default but the empty one.
  using Initial = std::conditional_t<std::is_trivially_copyable_v<T>, T, std::string_view>;

  const char* Key;
  Initial Default{};
  bool IsSavedAtOnce = true;

  T Get() const {
    if constexpr (std::is_same_v<T, bool>) {
      return PrefsX::GetBool(Key, Default);
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
      return PrefsX::GetInt(Key, Default);
    } else if constexpr (std::is_same_v<T, float>) {
      return PrefsX::GetFloat(Key, Default);
    } else if constexpr (std::is_same_v<T, DateTime>) {
      return PrefsX::GetDateTime(Key, Default);
    } else if constexpr (std::is_same_v<T, std::string>) {
      return PrefsX::GetString(Key, Default);
    } else if constexpr (std::is_same_v<T, std::vector<std::int32_t>>) {
      return PrefsX::GetIntList(Key);
    } else if constexpr (std::is_same_v<T, std::vector<std::int64_t>>) {
      return PrefsX::GetLongList(Key);
    } else {
      return PrefsX::GetStringList(Key);
    }
  }
  void Set(const T& value) const {
    if constexpr (std::is_same_v<T, bool>) {
      PrefsX::SetBool(Key, value);
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
      PrefsX::SetInt(Key, value);
    } else if constexpr (std::is_same_v<T, float>) {
      PrefsX::SetFloat(Key, value);
    } else if constexpr (std::is_same_v<T, DateTime>) {
      PrefsX::SetDateTime(Key, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
      PrefsX::SetString(Key, value);
    } else if constexpr (std::is_same_v<T, std::vector<std::int32_t>>) {
      PrefsX::SetIntList(Key, value);
    } else if constexpr (std::is_same_v<T, std::vector<std::int64_t>>) {
      PrefsX::SetLongList(Key, value);
    } else {
      PrefsX::SetStringList(Key, value);
    }
    if (IsSavedAtOnce) PrefsX::Save();
  }
  bool Exists() const { return PrefsX::HasKey(Key); }
  void Delete() const {
    PrefsX::DeleteKey(Key);
    if (IsSavedAtOnce) PrefsX::Save();
  }
};

namespace Prefs {

using Flag = Preference<bool>;
using Integer = Preference<std::int32_t>;
using Float = Preference<float>;
using Text = Preference<std::string>;
using IntList = Preference<std::vector<std::int32_t>>;

// For the last column.
inline constexpr bool SavedLater = false;

}  // namespace Prefs

}  // namespace Zorvan
