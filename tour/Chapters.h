/*
 * Declares the chapters of the tour and lists them in one table, a title beside the function that
 * plays it. A chapter works on the Tour it is handed and returns nothing. A new one needs a
 * declaration, a definition and a row: without the row it compiles but is missing from Chapters,
 * and without the definition the program doesn't link. The declarations keep the order of the
 * rows.
 */
#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

// Naming the class is enough for references; a file that calls its methods includes tour/Tour.h.
class Tour;

// For chapters that begin in the city: a new guest's way there, without pictures.
void ArriveAsGuest(Tour& tour);
// The same for a new user of the ID service.
void ArriveWithId(Tour& tour, const std::string& account);
// Somebody else, as the running app learns of them from the city.
void ShowAvatarOf(Tour& tour, const std::string& characterId, std::string_view picture);

// From here on the functions are chapters with a row in the table; the three above are helpers
// without one.
void NewGuest(Tour& tour);
void IdServiceUser(Tour& tour);
void RefusedDownload(Tour& tour);
void SideMenuAndSettings(Tour& tour);
// Ends with the app's interface hidden and the screen in landscape.
void AvatarLineUp(Tour& tour);
void Walking(Tour& tour);
void HomeLight(Tour& tour);
void Home(Tour& tour);
void Friends(Tour& tour);
void Furnishing(Tour& tour);
void Places(Tour& tour);
void Scenery(Tour& tour);
void Doors(Tour& tour);
void MoveMenu(Tour& tour);
void Maps(Tour& tour);
void Meeting(Tour& tour);
void MeetingOverTheNetwork(Tour& tour);
void Moderating(Tour& tour);
void Profiles(Tour& tour);
void OwnProfile(Tour& tour);
void News(Tour& tour);
void LinksAndBanners(Tour& tour);
void Things(Tour& tour);
void EmotesTogether(Tour& tour);
void SayingPhrases(Tour& tour);
void Photos(Tour& tour);
void WorldEffects(Tour& tour);
void Films(Tour& tour);
// Shows paintings in the city; the app's widgets and built-in dialogs are the matter of Gallery,
// further down.
void ArtGallery(Tour& tour);
void Talk(Tour& tour);
void Npcs(Tour& tour);
void Streams(Tour& tour);
void Gifts(Tour& tour);
void Shopping(Tour& tour);
void ItemBox(Tour& tour);
// Leaves more than pictures behind: the exported zip and its contents go to the tour's folder. It
// also ends with another guest signed in than the one who made the avatar.
void AvatarEditor(Tour& tour);
void Rewards(Tour& tour);
void SongHouseVisit(Tour& tour);
void ChoosingSongs(Tour& tour);
void Singing(Tour& tour);
void Recordings(Tour& tour);
void SoloBooth(Tour& tour);
// Finds recordings in lists, going by the titles; SoloBooth makes one, and in Recordings three
// people watch one together.
void RecordingLists(Tour& tour);
void WordsOfAllSongs(Tour& tour);
void LanternHall(Tour& tour);
void EventPlans(Tour& tour);
void ForumEvening(Tour& tour);
void MeetAndGreet(Tour& tour);
void ExpoVisit(Tour& tour);
// Sets the city's date itself, since the hall it visits depends on the day of the week.
void Aquarium(Tour& tour);
void PavilionGames(Tour& tour);
void StampReport(Tour& tour);
void Presentation(Tour& tour);
void ExpoTutorial(Tour& tour);
void TopicRoulette(Tour& tour);
void RiddleRooms(Tour& tour);
void HalloweenNight(Tour& tour);
void Gallery(Tour& tour);

// A row of the table. Both members point to things that last as long as the program, a string
// literal and a function, so the table can be constexpr and nothing has to be freed.
struct Chapter {
  const char* Title;
  // A plain function pointer carries no state, so a lambda that captures something can't stand
  // here; what a chapter needs comes from its own code or from the Tour.
  void (*Play)(Tour& tour);
};
// Each begins with a new phone and a new city, and plays beside the others.
constexpr Chapter Chapters[] = {
    {"A new guest comes, comes back, and finds the city closed and the app too old", NewGuest},
    {"A user signs in with the ID service", IdServiceUser},
    {"A user does not want the download", RefusedDownload},
    {"The side menu and the settings, upright and turned", SideMenuAndSettings},
    {"A line-up of avatars", AvatarLineUp},
    {"An avatar walks, runs, cheers and sits down", Walking},
    {"The own room in every light, by day and by night, upright and turned", HomeLight},
    {"At home: the cat, a visit, the door to the city", Home},
    {"Friends: found by search, refused, approved, visited and parted", Friends},
    {"Furnishing: the room editor, a restart, a performer's room", Furnishing},
    {"Every place by day and by night, upright and turned", Places},
    {"Scenery: the simple picture, the lowest quality, a jukebox", Scenery},
    {"On foot through every door: gates, tips, the lift and the tower", Doors},
    {"The move menu leads to every place", MoveMenu},
    {"The maps: a spot is found by its marker, another by warp", Maps},
    {"People meet, chat, speak and part; one loses the connection", Meeting},
    {"Two meet over real sockets", MeetingOverTheNetwork},
    {"A game master mutes, kicks and transfers", Moderating},
    {"Profiles: a tap on somebody, fans, links, the member list", Profiles},
    {"The own profile gets pictures and links, and somebody else sees them", OwnProfile},
    {"The news: tabs, pages, read marks and the count in the menu", News},
    {"Links lead to a friend, a room and the plaza; banners tell what is new", LinksAndBanners},
    {"Things to use: a bench for two, displays, a window, a lamp, a bed", Things},
    {"Emotes: alone, step by step and together", EmotesTogether},
    {"Emotes with words: typed and spoken phrases", SayingPhrases},
    {"Photos: a selfie of two, the album, the picture folder", Photos},
    {"Effects in the world: a mirror, signs, a crowd, a balloon", WorldEffects},
    {"Screens in the plaza: a film, a poster and what floats, week by week", Films},
    {"The art gallery: a hall of paintings, each worth a look from close by", ArtGallery},
    {"Questions asked aloud, in both languages, and answered by voice", Talk},
    {"The people of the city: a lamplighter, a riddle, a stall, a fortune", Npcs},
    {"Streams: a performer takes a room and goes live, and is found", Streams},
    {"Gifts for a performer: flowers with a message, a bouquet, an answer", Gifts},
    {"The shop: tried on, bought, worn, placed and played; a pack of eL", Shopping},
    {"The item box: presents, giving to a friend, badges", ItemBox},
    {"The avatar editor: at registration, and later for other clothes", AvatarEditor},
    {"Rewards: login bonuses, draws, stamps, an exchange, fortune slips, a campaign", Rewards},
    {"The Song House: the front desk, its rooms, and two sing in turn for a third", SongHouseVisit},
    {"Finding a song: modes, search, a song's page, the ranking", ChoosingSongs},
    {"Singing: words, melody, queue, result, a mic test, clapping", Singing},
    {"Recordings: three people watch one together", Recordings},
    {"Alone in the booth: a song is recorded, uploaded, ranked and watched by three", SoloBooth},
    {"Recordings: found in the ranking and by name, and one's own", RecordingLists},
    {"The words of all the city's songs", WordsOfAllSongs},
    {"The Lantern Hall: a show, from three places, and a call that all answer", LanternHall},
    {"A game master plans an event at the forum; announcements greet at home", EventPlans},
    {"An evening at the forum: a film for all, a moderator on the stage, its cameras", ForumEvening},
    {"A meet-and-greet: waiting, meeting the performer, bringing presents", MeetAndGreet},
    {"The Expo on a Saturday: its halls, terraces and rooms, by day and by night", ExpoVisit},
    {"The aquarium: fish of many kinds by day and by night, and their names", Aquarium},
    {"The railway pavilion: a line is inspected, a turtle is freed", PavilionGames},
    {"All stamps of the Expo, and a newspaper with own photos, made and shared", StampReport},
    {"The Expo's stage: two speakers, a film, questions, and what others answered", Presentation},
    {"The guided tour of the Expo: a film, a professor, a binder and the first stamp", ExpoTutorial},
    {"The roulette: three people spin for something to talk about", TopicRoulette},
    {"Two riddles: one is solved by asking, the other one isn't", RiddleRooms},
    {"Pumpkin Lane: two clean up at night, and want another round", HalloweenNight},
    {"All widgets and built-in dialogs, in both languages", Gallery},
};

}  // namespace Zorvan
