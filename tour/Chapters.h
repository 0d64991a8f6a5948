#pragma once

namespace Zorvan {

class Tour;

// For chapters that begin in the city: a new guest's way there, without pictures.
void ArriveAsGuest(Tour& tour);

void NewGuest(Tour& tour);
void ReturningGuest(Tour& tour);
void IdServiceUser(Tour& tour);
void Maintenance(Tour& tour);
void ForcedUpdate(Tour& tour);
void RefusedDownload(Tour& tour);
void SideMenuAndSettings(Tour& tour);
void AvatarLineUp(Tour& tour);
void Walking(Tour& tour);
void WorldEffects(Tour& tour);
void AvatarEditor(Tour& tour);
void Gallery(Tour& tour);

struct Chapter {
  const char* Title;
  void (*Play)(Tour& tour);
};
// In the order in which the tour plays them.
constexpr Chapter Chapters[] = {
    {"A new user comes to the city as a guest", NewGuest},
    {"The guest comes back another day", ReturningGuest},
    {"The city is closed for maintenance", Maintenance},
    {"The app is too old for the city", ForcedUpdate},
    {"A user signs in with the ID service", IdServiceUser},
    {"A user does not want the download", RefusedDownload},
    {"The side menu and the settings, upright and turned", SideMenuAndSettings},
    {"A line-up of avatars", AvatarLineUp},
    {"An avatar walks, runs, cheers and sits down", Walking},
    {"Effects in the world: a mirror, signs, a crowd, a balloon", WorldEffects},
    {"The avatar editor: at registration, and later for other clothes", AvatarEditor},
    {"All widgets and built-in dialogs, in both languages", Gallery},
};

}  // namespace Zorvan
