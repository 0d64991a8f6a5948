#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct HealthCheckResponseResult {
  RECORD(HealthCheckResponseResult, (String, Name), (String, Status));
};

RESPONSE_CODE(HealthCheckResponseCode, 0xD79C8D60, (_0, 0), (_1, 1));

struct HealthCheckResponse {
  RECORD(HealthCheckResponse,
         (HealthCheckResponseCode, ResponseCode, Required),
         (List<HealthCheckResponseResult>, Result));
};

RESPONSE_CODE(HealthCheckMaintenanceResponseCode, 0x1250A449, (_0, 0), (_1006, 1006),
              (_1031, 1031));

struct HealthCheckMaintenanceResponse {
  RECORD(HealthCheckMaintenanceResponse,
         (HealthCheckMaintenanceResponseCode, ResponseCode, Required));
};

struct HealthApi {
  API_GROUP(HealthApi);
  OPERATION(HealthCheckGet, Get, "/health/check", Open, NoRequest, HealthCheckResponse);
  OPERATION(HealthCheckMaintenanceGet, Get, "/health/maintenance", Open, NoRequest,
            HealthCheckMaintenanceResponse);
};

}  // namespace Zorvan
