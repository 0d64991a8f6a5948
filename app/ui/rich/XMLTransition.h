#pragma once

#include <functional>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

struct XMLLink;

// What taps in a rich text lead to.
namespace XMLTransition {

using Prepare = std::function<Task<>()>;

void OpenURL(const std::string& url);
// `prepare` runs to its end first, where there is one.
Task<> ChangeScene(std::string sceneName, Prepare prepare = nullptr);
// A row that has both a page and a scene leads nowhere.
bool Leads(const XMLLink& link);
void FollowRow(const XMLLink& link, Prepare prepare = nullptr);

}  // namespace XMLTransition

}  // namespace Zorvan
