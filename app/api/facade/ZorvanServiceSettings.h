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
  std::string RoomInviteTrackerToken = "m4zr8bty";
  // Its links hand a deep link to the app. Where none is named the city plays the service.
  std::string AttributionLinkUrl;
  std::string DeepLinkHost = "open";
  // Outside services for avatars. Where none is named the city plays it.
  std::string AvatarServerUrl;
  std::string AvatarServerToken;
  std::string AvatarUploadUrl;
  // A prepared archive, for trying the upload without the export.
  std::string DebugAvatarZipUrl;

  std::string AttributionLinkAddress() const {
    return AttributionLinkUrl.empty() ? APIUrl + "/open" : AttributionLinkUrl;
  }
  std::string AvatarServerAddress() const {
    return AvatarServerUrl.empty() ? APIUrl + "/avatar-server" : AvatarServerUrl;
  }
  std::string AvatarUploadAddress() const {
    return AvatarUploadUrl.empty() ? APIUrl + "/avatar-service" : AvatarUploadUrl;
  }
  std::string ServiceStatusAddress() const {
    return S3Url + "/service/from11000/service_status.json";
  }
  std::string MaintenanceInfoAddress() const {
    return S3Url + "/service/from11000/maintenance_info.json";
  }
  std::string TermsOfServiceVersionAddress() const {
    return S3Url + "/service/terms_of_service_version.json";
  }

  // Where this app finds a picture of the city that another app has named; empty for none. A stranger
  // must not choose which machine all others call, and a friend may know the city by another address.
  std::string InOwnCity(const std::string& address) const;

  static ZorvanServiceSettings& Current();
};

}  // namespace Zorvan
