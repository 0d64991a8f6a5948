#pragma once

namespace Zorvan {

class MainSystem;

// Links that open the app, push messages, banners and their pages in the settings.
void AddNotificationsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
