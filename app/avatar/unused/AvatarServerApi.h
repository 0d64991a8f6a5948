#pragma once

#include <optional>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

struct HttpRequest;

// Base of the two questions to the outside server of avatar assets.
class IAvatarServerApi {
 public:
  // What the app has.
  std::string CheckVersion = "0";
  bool IsSuccess = false;

 protected:
  static void CreateRequestHeader(HttpRequest& request);
  // None unless the server answers 200 with a result.
  template <class TResponse>
  static Task<std::optional<TResponse>> AskAsync(std::string path, std::string body,
                                                 CancelToken token);
  bool IsNewer(std::string_view serverVersion) const;
};

class CAvatarServerCheckasset : public IAvatarServerApi {
 public:
  bool IsNewAsset = false;
  std::string DownloadUrl;

  Task<> ApiCheckasset(CancelToken token = {});
};

class CAvatarServerCheckver : public IAvatarServerApi {
 public:
  bool IsNewAppli = false;

  Task<> ApiCheckver(CancelToken token = {});
};

}  // namespace Zorvan
