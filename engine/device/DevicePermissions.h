#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

enum class PermissionAnswer { Granted, Denied, DeniedForGood };

// Permissions by their platform names ("android.permission.CAMERA"). The user grants what is asked
// unless Answers says otherwise.
class DevicePermissions {
 public:
  using Done = std::function<void(PermissionAnswer)>;

  explicit DevicePermissions(DevicePost post) : _post(std::move(post)) {}
  virtual ~DevicePermissions() = default;

  virtual bool IsGranted(const std::string& permission) const;
  // A permission that was granted, or denied for good, is answered without asking the user.
  virtual void Request(const std::string& permission, Done done);

  std::map<std::string, PermissionAnswer> Answers;
  // What the user was asked, in order.
  std::vector<std::string> Asked;

 private:
  DevicePost _post;
  std::map<std::string, PermissionAnswer> _given;
};

}  // namespace Zorvan
