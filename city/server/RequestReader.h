#pragma once

#include <string>
#include <utility>
#include <vector>

namespace Zorvan {

struct HttpRequest;
struct OperationInfo;

// What stood in the braces of an operation's path, decoded.
using PathValues = std::vector<std::pair<std::string, std::string>>;

// Reads what a call carries, in its body, form, query or path, into the operation's request record.
// Throws HttpError 400 for what doesn't fit it.
void ReadRequest(const OperationInfo& operation, const HttpRequest& http, const PathValues& path,
                 void* record);

}  // namespace Zorvan
