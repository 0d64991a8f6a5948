#pragma once

namespace Zorvan {

class MainSystem;

// The friend list, the user search and invitations.
void AddFriendsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
