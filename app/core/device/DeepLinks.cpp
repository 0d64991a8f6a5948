/*
 * Passes the device's links on to the app's subscribers and answers questions about the latest
 * link and page straight from the device.
 */
#include "app/core/device/DeepLinks.h"

#include "engine/core/AppStatic.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

DeviceLinks& Links() { return *Platform::Current().Device().Links; }

const AppStatic<std::shared_ptr<Subject<std::string>>> Activated{[] {
  auto subject = std::make_shared<Subject<std::string>>();
  // The callback shares ownership of the subject and makes the remembered app current while
  // subscribers run.
  Links().OnLink = [subject, app = &App::Current()](const std::string& url) {
    const App::Scope scope(*app);
    subject->Publish(url);
  };
  return subject;
}};

}  // namespace

Stream<std::string>& DeepLinks::OnActivated() { return **Activated; }

const std::string& DeepLinks::Current() { return Links().Last(); }
const std::string& DeepLinks::CurrentPage() { return Links().LastPage(); }

std::string DeepLinks::WithoutQuery(const std::string& url) {
  // Without either mark the search gives npos and the whole link stays; "a?b#c" gives "a".
  return url.substr(0, url.find_first_of("?#"));
}

}  // namespace Zorvan
