#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// The documents that the host of static content keeps about the service.

// The lowest version that the app must have on a platform.
struct ApplicationVersion {
  RECORD(ApplicationVersion, (String, OS, WireKey("OS")), (String, Version));
};

struct ApplicationModules {
  RECORD(ApplicationModules, (String, Module), (int32_t, Status), (List<String>, Apis));
};

struct ApplicationUrls {
  RECORD(ApplicationUrls, (String, Ja));
};

struct ApplicationUrlsCountryType {
  RECORD(ApplicationUrlsCountryType,
         (Box<ApplicationUrls>, Maintenance),
         (Box<ApplicationUrls>, Faq),
         (Box<ApplicationUrls>, Request));
};

struct ZorvanServiceStatus {
  RECORD(ZorvanServiceStatus,
         (List<ApplicationVersion>, Versions, WireKey("application_version")),
         (int32_t, RunningStatus, WireKey("application_running")),
         (List<ApplicationModules>, Modules, WireKey("application_modules")),
         (Box<ApplicationUrlsCountryType>, Urls, WireKey("application_urls")));
};

struct InfoText {
  RECORD(InfoText, (String, Ja), (String, En));
};

struct ZorvanMaintenanceInfo {
  RECORD(ZorvanMaintenanceInfo, (Box<InfoText>, MaintenanceInfo, WireKey("text")));
};

struct TermsOfServiceVersion {
  RECORD(TermsOfServiceVersion, (String, Version, Required));
};

}  // namespace Zorvan
