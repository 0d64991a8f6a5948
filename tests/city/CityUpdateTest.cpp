#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <string>

#include "engine/platform/InProject.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

namespace {

// A host has a clone of a small city, and what it came from has gone on.
class CityUpdateTest : public testing::Test {
 protected:
  void SetUp() override {
    ASSERT_TRUE(Run(R"(
      git init --quiet --initial-branch main origin; cd origin
      mkdir -p city/content scripts build/fast
      for tool in scripts/setup scripts/build build/fast/zorvan_city_server; do
        printf '#!/bin/sh\n' > $tool; chmod +x $tool
      done
      printf 'id | price\n1 | 100\n2 | 200\n' > city/content/shop.txt
      echo Welcome > city/content/welcome.xml
      git add .; git commit --quiet --message old
      git clone --quiet . ../host
      printf 'id | price\n1 | 110\n2 | 220\n' > city/content/shop.txt
      echo Hello > city/content/welcome.xml
      git commit --quiet --all --message new)"));
    ASSERT_TRUE(Run("cd host; sed -i 's/100/50/' city/content/shop.txt"));
  }

  // Fails with the first command that does. No city of this machine is restarted.
  bool Run(const std::string& commands) const {
    std::ofstream(_folder / "script") << R"(set -e
      export GIT_AUTHOR_NAME=a GIT_AUTHOR_EMAIL=a GIT_COMMITTER_NAME=a GIT_COMMITTER_EMAIL=a
      systemctl() { false; }; export -f systemctl
      update() { bash ")" << InProject("/city/update.sh") << R"(" > ../told 2>&1; }
      )" << commands;
    return std::system(("cd '" + _folder.Path() + "' && bash script").c_str()) == 0;
  }

 private:
  const TemporaryFolder _folder;
};

TEST_F(CityUpdateTest, TheHostsRowsMoveToATableOfTheirOwn) {
  EXPECT_TRUE(Run(R"(cd host; update
    cmp city/content/shop.txt ../origin/city/content/shop.txt
    printf 'id | price\n1 | 50\n' | cmp - city/content/own/shop.txt)"));
}

TEST_F(CityUpdateTest, WhatTheHostHasCommentedOutMovesToo) {
  EXPECT_TRUE(Run(R"(cd host; printf '# 3 | last year\n' >> city/content/shop.txt; update
    cmp city/content/shop.txt ../origin/city/content/shop.txt
    printf 'id | price\n1 | 50\n# 3 | last year\n' | cmp - city/content/own/shop.txt)"));
}

TEST_F(CityUpdateTest, WhoHasATableOfTheirOwnIsToldToAddTheRows) {
  EXPECT_TRUE(Run(R"(cd host; mkdir city/content/own; echo 'id | price' > city/content/own/shop.txt
    if update; then exit 1; fi
    grep --quiet 'city/content/own/shop.txt exists' ../told
    grep --quiet 50 city/content/shop.txt)"));
}

// A table laid over ours keeps what it doesn't say.
TEST_F(CityUpdateTest, WhatTheHostHasTakenAwayStaysAway) {
  for (const char* change : {"s/^2 .*/# &/", "s/200//"}) {
    EXPECT_TRUE(Run(std::string("cd host; git checkout --quiet .\nsed -i '") + change +
                    R"(' city/content/shop.txt
      git diff > ../before
      if update; then exit 1; fi
      git diff | cmp - ../before
      [ ! -e city/content/own/shop.txt ]
      grep --quiet 'The city stays as it is' ../told)"));
  }
}

TEST_F(CityUpdateTest, WhereBothHaveChangedATextAllStaysAsItWas) {
  EXPECT_TRUE(Run(R"(cd host; echo Hi > city/content/welcome.xml; git diff > ../before
    if update; then exit 1; fi
    git diff | cmp - ../before
    [ ! -e city/content/own/shop.txt ]
    grep --quiet 'The city stays as it is' ../told)"));
}

TEST_F(CityUpdateTest, TheOpenCityBeginsAnewWithoutAPassword) {
  EXPECT_TRUE(Run(R"(cd host; sleep 20 & export city=$!
    systemctl() { [ $1 = is-active ] || echo $city; }; export -f systemctl
    sudo() { false; }; export -f sudo
    update
    if wait $city; then exit 1; fi)"));
}

TEST_F(CityUpdateTest, WhatTheHostMayNotEndIsRestartedWithThePassword) {
  for (const char* city : {"0", "", "999999999"}) {
    EXPECT_TRUE(Run(std::string("cd host; export city=") + city + R"(
      systemctl() { [ $1 = is-active ] || echo $city; }; export -f systemctl
      sudo() { echo "$@" > ../asked; }; export -f sudo
      rm -f ../asked; setsid --wait bash -c "$(declare -f update); update"
      grep --quiet 'systemctl restart zorvan' ../asked)"))
        << city;
  }
}

}  // namespace

}  // namespace Zorvan
