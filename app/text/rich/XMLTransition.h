#pragma once

#include <string>

namespace Zorvan {

struct XMLLink;

// What taps in a rich text lead to.
namespace XMLTransition {

void OpenURL(const std::string& url);
void ChangeScene(const std::string& sceneName);
// A row that has both a page and a scene leads nowhere.
void FollowRow(const XMLLink& link);

}  // namespace XMLTransition

}  // namespace Zorvan
