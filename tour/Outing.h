#pragma once

#include <memory>
#include <vector>

#include "city/City.h"
#include "tour/CityOperator.h"
#include "tour/Visitor.h"

namespace Zorvan {

// A city in memory and the people who are out in it; their apps step together. The first one's is
// the current app: code for another runs `In` it.
//   Outing outing;
//   Visitor& mio = outing.Arrive(10101);
//   Visitor& riku = outing.Arrive(10101, {.Name = "リク"});
//   outing.MakeFriends(mio, riku);
class Outing : public CityOperator {
 public:
  // The demo city, unless another content is given. It is noon there.
  explicit Outing(std::shared_ptr<const CityContent> content = nullptr);
  ~Outing();

  // Somebody new: at the title, or at a spawn point.
  Visitor& SignIn(const VisitorProfile& profile = {});
  Visitor& Arrive(std::int32_t spawnPointId, const VisitorProfile& profile = {});

  City& Town() { return _town; }
  // The city's clock runs with the apps. They hear of a jump at once; a place shows another time of
  // day when it is entered again.
  DateTime Now() const;
  void SetTime(DateTime time);
  // To the next time that the clocks of the phones show this hour: it is dark there at 19.
  void SetHour(int hour);
  // The same for the clocks of the city: what opens in the evening is open at 19.
  void SetCityHour(int hour);

  // Closes the apps and tells what has failed in them unnoticed.
  std::vector<std::string> End();

 private:
  struct Attendee {
    std::unique_ptr<Visitor> Person;
    std::unique_ptr<App::Scope> BackToFirst;
  };

  double SecondsPassed() const;

  DateTime _start;
  // Before the city, which asks for the time while it is made.
  std::vector<Attendee> _attendees;
  City _town;
};

}  // namespace Zorvan
