#pragma once

#include <string>
#include <utility>

namespace Zorvan {

// What a user asks to be let into, and with which password.
struct AuthParam {
  AuthParam() = default;
  AuthParam(std::string sessionName, std::string password, int masterDataVersion)
      : SessionName(std::move(sessionName)),
        Password(std::move(password)),
        MasterDataVersion(std::to_string(masterDataVersion)) {}
  friend bool operator==(const AuthParam&, const AuthParam&) = default;

  std::string SessionName;
  std::string Password;
  std::string MasterDataVersion = "0";
};

}  // namespace Zorvan
