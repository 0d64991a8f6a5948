#include "engine/assets/Element.h"

#include <charconv>

namespace Zorvan {

namespace {

template <class T>
bool ReadNumber(std::string_view text, T& value) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

ElementBase::ElementBase(Component* owner, std::string_view name)
    : _name(name.substr(name.find_first_not_of('_'))) {
  owner->_elements.push_back(this);
}

bool ReadTuned(std::string_view text, float& value) { return ReadNumber(text, value); }
bool ReadTuned(std::string_view text, double& value) { return ReadNumber(text, value); }
bool ReadTuned(std::string_view text, int& value) { return ReadNumber(text, value); }
bool ReadTuned(std::string_view text, bool& value) {
  value = text == "true";
  return value || text == "false";
}
bool ReadTuned(std::string_view text, std::string& value) {
  value = text;
  return true;
}

}  // namespace Zorvan
