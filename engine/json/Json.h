#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/record/Record.h"

namespace Zorvan {

// A text that is no JSON, or not the JSON of the record that was asked for.
class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

enum class JsonStyle { Compact, Indented };

std::string WriteJson(const RecordInfo& info, const void* record, JsonStyle style);
void ReadJson(std::string_view json, const RecordInfo& info, void* record);

template <IsRecord T>
std::string ToJson(const T& record, JsonStyle style = JsonStyle::Compact) {
  return WriteJson(T::Info(), &record, style);
}

template <IsRecord T>
T FromJson(std::string_view json) {
  T record;
  ReadJson(json, T::Info(), &record);
  return record;
}

// Escapes a text and puts it in double quotes.
void AppendJsonText(std::string& json, std::string_view text);

}  // namespace Zorvan
