#pragma once

#include <set>
#include <string_view>

namespace Zorvan {

class MainSystem;

// The keys of all templates that come with the app. The build lists them.
extern const std::set<std::string_view> OwnTemplates;

// The default layout of a screen whose template is lost lacks what the code looks for. So the screen
// is refused as one that can't be read; but not what everybody passes on the way in.
void RefuseLostTemplates(MainSystem& mainSystem);

// To the user: nothing else would say why a press leads nowhere.
void TellOfUnreadableTemplate();

}  // namespace Zorvan
