#pragma once

#include <any>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Zorvan {

// Fields and functions of a class that others reach by name, also private ones.
//   members.Add("playTime", &JSRexText::playTime);
//   if (const auto playTime = members.Find<float>("playTime")) text.*playTime = 3;
template <class TClass>
class NamedMembers {
 public:
  template <class T>
  void Add(std::string_view name, T TClass::* member) {
    _members.emplace(name, member);
  }

  // None when there is no such member of this type.
  template <class T>
  T TClass::* Find(std::string_view name) const {
    const auto found = _members.find(name);
    if (found == _members.end()) return nullptr;
    const auto* member = std::any_cast<T TClass::*>(&found->second);
    return member ? *member : nullptr;
  }

  // For those that must be there.
  template <class T>
  T TClass::* Get(std::string_view name) const {
    if (const auto member = Find<T>(name)) return member;
    throw std::runtime_error("the library has no member " + std::string(name));
  }

 private:
  std::map<std::string, std::any, std::less<>> _members;
};

}  // namespace Zorvan
