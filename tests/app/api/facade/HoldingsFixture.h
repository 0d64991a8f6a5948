#pragma once

#include <deque>

#include "app/user/holdings/CharacterHoldings.h"
#include "tests/app/api/facade/MasterDataFixture.h"

namespace Zorvan {

// A signed-in player whose holdings follow the answers of a server that answers by path.
class HoldingsFixture : public MasterDataFixture {
 protected:
  using Strings = std::vector<std::string>;
  using Numbers = std::vector<std::int32_t>;

  HoldingsFixture() {
    Server = [this](const HttpRequest& request) {
      std::deque<std::string>& answers = Answers[PathOf(request)];
      if (answers.empty()) return HttpResponse::Answer(200, R"({"responseCode":"0"})");
      const std::string answer = answers.front();
      if (answers.size() > 1) answers.pop_front();
      return HttpResponse::Answer(200, answer);
    };
  }

  // The bodies that were sent to a path.
  Strings Sent(std::string path) const {
    Strings bodies;
    for (const HttpRequest& request : Requests) {
      if (PathOf(request) == path) bodies.push_back(request.Body.value_or(""));
    }
    return bodies;
  }

  // The last answer of a path is given again and again; without any it is an empty success.
  std::map<std::string, std::deque<std::string>> Answers;
  CharacterHoldings& Holdings = State.Owned;
};

}  // namespace Zorvan
