/*
 * Turns the address a guest types into service settings, a folder for the phone's data and
 * redirected pages. The constructor refuses what it can't use, and the methods build on the two
 * spellings it stores.
 */
#include "desktop/CityAddress.h"

#include <filesystem>

#include "desktop/StartError.h"
#include "engine/http/Url.h"
#include "engine/store/Hash.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

std::string FolderName(const std::string& url) {
  // The hash covers the whole address, so two ports of one host get two folders.
  return EscapeUriData(Url::Parse(url).Host()) + "-" + Sha256Hex(url).substr(0, 16);
}

}  // namespace

CityAddress::CityAddress(const std::string& url) {
  const Url parts = Url::Parse(url);
  if ((parts.Scheme != "http" && parts.Scheme != "https") || parts.Host().empty()) {
    throw StartError("A city's address looks like http://192.168.0.5:8080",
                     "街のアドレスは http://192.168.0.5:8080 のように書いてください。");
  }
  _url = parts.Site();
  _formerUrl = parts.Scheme + "://" + Ascii::Lower(parts.Authority);
}

ZorvanServiceSettings CityAddress::Settings() const {
  return {.EnvironmentName = "Local", .APIUrl = _url, .S3Url = _url};
}

std::string CityAddress::FolderIn(const std::string& phones) const {
  const std::filesystem::path folder = std::filesystem::path(phones) / FolderName(_url);
  const std::filesystem::path former = std::filesystem::path(phones) / FolderName(_formerUrl);
  std::error_code isMissing;
  // A folder under the former name is taken over once. On a first visit there is none, and the
  // error code keeps rename from throwing.
  if (!std::filesystem::exists(folder)) std::filesystem::rename(former, folder, isMissing);
  return folder.string();
}

std::string CityAddress::Redirect(const std::string& page) const {
  Url url = Url::Parse(page);
  if (!url.Host().ends_with(".zorvan.example")) return page;
  const Url city = Url::Parse(_url);
  // Path and query stay as they were.
  url.Scheme = city.Scheme;
  url.Authority = city.Authority;
  return url.ToString();
}

}  // namespace Zorvan
