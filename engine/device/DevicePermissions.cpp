/*
 * Plays the permission dialog with prepared answers, remembers each result and posts it to the
 * caller.
 */
#include "engine/device/DevicePermissions.h"

namespace Zorvan {

bool DevicePermissions::IsGranted(const std::string& permission) const {
  const auto given = _given.find(permission);
  return given != _given.end() && given->second == PermissionAnswer::Granted;
}

void DevicePermissions::Request(const std::string& permission, Done done) {
  PermissionAnswer& given = _given.try_emplace(permission, PermissionAnswer::Denied).first->second;
  // A stored denial is asked again; any other stored answer is repeated without a new entry in
  // Asked.
  if (given == PermissionAnswer::Denied) {
    Asked.push_back(permission);
    const auto answer = Answers.find(permission);
    given = answer == Answers.end() ? PermissionAnswer::Granted : answer->second;
  }
  _post([done = std::move(done), answer = given] { done(answer); });
}

}  // namespace Zorvan
