#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Zorvan {

struct HttpRequest;
struct OperationInfo;

// What stood in the braces of an operation's path, decoded.
using PathValues = std::vector<std::pair<std::string, std::string>>;

// What a call carries in its body, form, query or path, as the operation's request record. Throws
// HttpError 400 for what doesn't fit it.
std::shared_ptr<void> ReadRequest(const OperationInfo& operation, const HttpRequest& http,
                                  const PathValues& path);

}  // namespace Zorvan
