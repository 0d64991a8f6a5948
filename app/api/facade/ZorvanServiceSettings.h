#pragma once

#include <string>

namespace Zorvan {

// Where the service lives. The addresses come with the build or the start of the app and have no
// slash at their end.
struct ZorvanServiceSettings {
  std::string EnvironmentName = "Production";
  std::string APIUrl;
  // The host of static content.
  std::string S3Url;
  // Changing it makes the enciphered files of earlier runs unreadable.
  std::string LocalFilePassPhrase = "LocalFilesOfOrlix";
  // What the attribution service issued for this app.
  std::string AttributionAppToken;
  std::string AttributionUserIdEventToken;

  std::string ServiceStatusAddress() const {
    return S3Url + "/service/from11000/service_status.json";
  }
  std::string MaintenanceInfoAddress() const {
    return S3Url + "/service/from11000/maintenance_info.json";
  }
  std::string TermsOfServiceVersionAddress() const {
    return S3Url + "/service/terms_of_service_version.json";
  }

  static ZorvanServiceSettings& Current();
};

}  // namespace Zorvan
