#pragma once

#include <sys/types.h>

#include <condition_variable>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "city/performers/PerformerRow.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class City;
struct MasterMeegree;
struct PlaceName;

// The city's own performers are ordinary accounts that are on the air by the clock. While somebody is
// on the same floor, an app without a screen plays each of them, as a program of its own. Who has a
// meet-and-greet comes as soon as a guest does.
class CityPerformers {
 public:
  // The program is the app. It finds the city at the address: the name in the URL may lead to a router
  // that lets nobody back in, or nowhere.
  CityPerformers(City& city, std::string cityUrl, std::string program,
                 std::string address = "127.0.0.1");
  ~CityPerformers();
  CityPerformers(const CityPerformers&) = delete;

  // From now on by itself; without the program nobody could be met, and so nobody performs.
  void Begin();
  // What it does every few seconds.
  void Update();

 private:
  struct Performer {
    PerformerRow Row;
    std::string UserId;
    std::string CharacterId;
    bool IsOnAir = false;
    DateTime NextSign;
    // Somebody was near.
    DateTime LastGuest;
    // One that has failed is not tried again at once.
    DateTime NextStart;
    // The spawn point of the room in which she meets her guests; 0 while she doesn't.
    std::int32_t Booth = 0;
    // When her last song is over at the latest; none while she is not asked to take leave.
    std::optional<DateTime> LeavesBy;
    // Of the app that plays her; 0 while none does.
    pid_t App = 0;
  };

  struct LoginKey {
    std::string Key, Password;
  };

  struct Meeting {
    // None while nobody has come.
    const MasterMeegree* Event = nullptr;
    std::int32_t AreaId = 0;
  };

  void Run();
  void SignUp(Performer& performer);
  std::string CreateCharacter(const Performer& performer);
  LoginKey NewKey(const Performer& performer);
  void Update(Performer& performer, DateTime now);
  bool MeetsGuests(Performer& performer, DateTime now);
  Meeting MeetingWithGuests(const Performer& performer, DateTime now) const;
  Meeting MeetingAt(const PlaceName& place, DateTime now) const;
  bool IsOneOfThem(const std::string& userId) const;
  void GiveTicket(const Performer& performer, const MasterMeegree& meeting, DateTime now);
  bool IsRoomTaken(const Performer& performer, DateTime now) const;
  bool HasGuests(const Performer& performer) const;
  bool TakesLeave(Performer& performer, DateTime now) const;
  void KeepOnAir(Performer& performer, DateTime now);
  void BeginStream(const Performer& performer, DateTime now);
  void GoOffAir(Performer& performer);
  std::string FolderOf(const Performer& performer) const;
  void StartApp(Performer& performer);
  void EndApp(Performer& performer);

  City& _city;
  const std::string _url;
  const std::string _program;
  const std::string _address;
  std::vector<Performer> _performers;
  std::mutex _mutex;
  std::condition_variable _ending;
  bool _isEnding = false;
  std::thread _thread;
};

}  // namespace Zorvan
