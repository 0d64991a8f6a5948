#pragma once

#include <cstdint>

namespace Zorvan {

enum class UserRoleType : std::int32_t { User = 0, GM = 1, Rec = 2, VR = 3 };

// The role of the signed-in user.
namespace UserUtility {

bool IsNormalUser();
bool IsGM();
bool IsRec();
bool IsVR();

}  // namespace UserUtility

}  // namespace Zorvan
