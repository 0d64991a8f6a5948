#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

enum class IdCampaignReceiveResponseCode : std::int32_t;
struct LoginBonus;
struct RealtimeSessionIdPatternResponse;
struct SystemFlagData;
struct SystemFlagDetail;
struct SystemInformationDetail;
struct SystemInformations;
struct SystemMasterdataGetResponse;
struct SystemMasterdataGetVersionUpdateTextResponse;

// Flags, notices, master data, links, login bonus and realtime-session ids.
class NetworkClientSystem : protected NetworkClientCore {
 public:
  static NetworkClientSystem& Current();

  // Flags that the server keeps for the user; the app's own table follows both calls.
  Task<List<SystemFlagDetail>> RequestSystemFlagGet(std::vector<String> flags,
                                                    CancelToken token = {});
  Task<> RequestSystemFlagSet(std::vector<SystemFlagData> flags, CancelToken token = {});
  Task<> RequestSystemFlagSet(SystemFlagData flag, CancelToken token = {});

  // Notices for everybody, and those of a signed-in user.
  Task<List<SystemInformations>> RequestSystemInformationList(int32_t offset, int32_t limit,
                                                              CancelToken token = {});
  Task<Box<SystemInformationDetail>> RequestSystemInformationGet(int64_t id,
                                                                 CancelToken token = {});
  Task<List<SystemInformations>> RequestInformationList(int32_t offset, int32_t limit,
                                                        bool isSilent, CancelToken token = {},
                                                        RequestLevel level = RequestLevel::Block);
  Task<Box<SystemInformationDetail>> RequestInformationGet(int64_t id, CancelToken token = {});

  Task<DateTime> RequestSystemTimeGet();
  Task<SystemMasterdataGetResponse> RequestMasterDataAsync(CancelToken token = {});
  // While the user does something else, who hears nothing of it either if it fails.
  Task<SystemMasterdataGetResponse> RequestMasterDataUnseenAsync();
  Task<SystemMasterdataGetVersionUpdateTextResponse> RequestMasterDataVersionErrorMessageAsync(
      CancelToken token = {});

  // A short address that leads to the given one, and one that leads to a row of the master data.
  Task<std::string> GetSystemLinkShort(String url, CancelToken token = {});
  Task<std::string> RequestLinkRedirectUrlPublishAsync(int32_t masterLinkRedirectUrlId,
                                                       CancelToken token = {});

  // Receives the bonuses that are due, or only tells which they are.
  Task<List<LoginBonus>> RequestLoginBonus(CancelToken token = {});
  Task<List<int32_t>> CheckLoginBonus(CancelToken token = {});
  Task<IdCampaignReceiveResponseCode> RequestIdCampaignReceive(int32_t masterIdCampaignId,
                                                               CancelToken token = {});

  Task<> ReportRealtimeSessionIdAsync(String sessionName, CancelToken token = {});
  Task<RealtimeSessionIdPatternResponse> GetRealtimeSessionIdPatternAsync(String sessionName,
                                                                          CancelToken token = {});
};

}  // namespace Zorvan
