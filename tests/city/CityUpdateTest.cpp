/*
 * Runs the city's update and send scripts against throwaway folders and checks the files they
 * leave and the words they say. SetUp builds a git origin, a host clone that lags one commit
 * behind and a price the host has changed; a test then passes shell text to Run and judges by its
 * exit status. Runs share nothing but the files in the temporary folder, since a new bash starts
 * there each time. Shell functions stand in for systemctl, sudo, ssh and sleep, so no real service
 * or server is touched. Host names given in various forms are checked too.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <string>

#include "city/HostNameOption.h"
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
      cp "$project/city/restart.sh" "$project/city/send.sh" city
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
    // Row 1 now differs on both sides, 50 here and 110 in origin, while row 2 has changed in
    // origin alone.
    ASSERT_TRUE(Run("cd host; sed -i 's/100/50/' city/content/shop.txt"));
  }

  // Fails with the first command that does. No city of this machine is restarted.
  bool Run(const std::string& commands) const {
    // The stream is a temporary, so the script is written and closed before bash reads it. Under
    // set -e an update that ought to fail has to stand in an if, or the script would end there.
    // update writes to ../told, so it is called from a folder directly below the temporary one.
    std::ofstream(_folder / "script") << R"(set -e
      export GIT_AUTHOR_NAME=a GIT_AUTHOR_EMAIL=a GIT_COMMITTER_NAME=a GIT_COMMITTER_EMAIL=a
      systemctl() { false; }; export -f systemctl
      project=')" << InProject("") << R"('
      update() { bash "$project/city/update.sh" > ../told 2>&1; }
      )" << commands;
    return std::system(("cd '" + _folder.Path() + "' && bash script").c_str()) == 0;
  }

 private:
  const TemporaryFolder _folder;
};

TEST_F(CityUpdateTest, TheHostsRowsMoveToATableOfTheirOwn) {
  // The host's table ends up the same as origin's, and the own table holds the header and the
  // changed row, not row 2, which the host never touched.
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
  // The first change makes "# 2 | 200" of row 2, the second leaves its price empty. An own table
  // could express neither, so the update has to refuse. The checkout drops the change of the round
  // before, and the price of 50 with it.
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
  // The 50 in shop.txt could move by itself, but the clash in welcome.xml must hold that back too:
  // the diff stays the same and no own table appears.
  EXPECT_TRUE(Run(R"(cd host; echo Hi > city/content/welcome.xml; git diff > ../before
    if update; then exit 1; fi
    git diff | cmp - ../before
    [ ! -e city/content/own/shop.txt ]
    grep --quiet 'The city stays as it is' ../told)"));
}

TEST_F(CityUpdateTest, ACopiedFolderIsUpdatedToo) {
  // As in a copied folder, the time of the file no longer fits what git's index has noted, though
  // its content is the same. This must not count as a change by the host.
  EXPECT_TRUE(Run(R"(cd host; git checkout --quiet .
    touch --date yesterday city/content/welcome.xml; update
    cmp city/content/welcome.xml ../origin/city/content/welcome.xml)"));
}

// The city is open as a service. What it says and does after an update stands in two files.
constexpr char WithService[] = R"(cd host
  echo 1 > ../opening; echo running > ../state; echo 'The city is open.' > ../words
  systemctl() {
    case "$*" in
      is-active*) echo active ;;
      *MainPID*) echo "$process" ;;
      *InvocationID*) cat ../opening ;;
      *SubState*) if grep --quiet 1 ../opening; then echo running; else cat ../state; fi ;;
    esac
  }
  journalctl() { cat ../words; }
  sudo() { echo "$@" > ../asked; echo 2 > ../opening; }
  sleep() { command sleep .1; }
  export -f systemctl journalctl sudo sleep
)";

TEST_F(CityUpdateTest, TheOpenCityBeginsAnewWithoutAPassword) {
  // A background shell plays the server. On TERM it writes 2 to ../opening, which the false
  // systemctl then reports as a new InvocationID. If no signal comes it ends by itself after about
  // 20 seconds, 200 rounds of .1.
  const std::string city = std::string(WithService) + R"(
    (trap 'echo 2 > ../opening; exit' TERM; for _ in {1..200}; do sleep; done) & export process=$!
    )";
  EXPECT_TRUE(Run(city + R"(update
    [ ! -e ../asked ]
    grep --quiet 'The city is open' ../told)"));
  // The state file is read once ../opening no longer holds 1, so the city looks well before the
  // restart and broken after it. The update must then fail and pass on what the journal says.
  EXPECT_TRUE(Run(city + R"(echo auto-restart > ../state; echo 'Port 80 is taken' > ../words
    if update; then exit 1; fi
    grep --quiet 'Port 80 is taken' ../told)"));
}

TEST_F(CityUpdateTest, WhatTheHostMayNotEndIsRestartedWithThePassword) {
  // None of these names a process that can be ended. Signalling process 0 would hit the caller's
  // whole group, so setsid gives the update a group of its own, away from the test. The new bash
  // gets update and project as text, because neither is exported.
  for (const char* process : {"0", "", "999999999"}) {
    EXPECT_TRUE(Run(std::string(WithService) + "export process=" + process + R"(
      rm -f ../asked; setsid --wait bash -c "$(declare -f update); project='$project'; update"
      grep --quiet 'systemctl restart zorvan' ../asked)"))
        << process;
  }
}

TEST(HostNameOptionTest, ACityOpensWithWhateverHasOnceBeenItsName) {
  // Case, a final dot, the port, the scheme and a slash make no difference to the name.
  for (const char* given : {"City.Example.", "city.example:8080", "http://city.example/"}) {
    EXPECT_EQ(HostNameIn(given), "city.example") << given;
  }
  for (const char* given : {"", "bücher.example", "my city", "[::1]:80"}) {
    EXPECT_EQ(HostNameIn(given), "") << given;
  }
}

// The city goes to a server, which the folder "server" plays.
class CitySendTest : public CityUpdateTest {
 protected:
  void SetUp() override {
    CityUpdateTest::SetUp();
    // The base has to come first, as it makes host. The first Send then gives every test a server
    // with a whole copy.
    ASSERT_TRUE(Run(R"(cd host; mkdir -p assets build/bundles build/art/.host ../server
      echo 1 > build/bundles/catalog; echo old > build/bundles/old; touch build/fast/zorvan)"));
    ASSERT_TRUE(Send());
  }

  // An hour is over as soon as there is a file of that name.
  bool Send(const std::string& line = "cat") const {
    // What send.sh pipes to ssh passes through the given shell command, where "cat" changes
    // nothing. The false ssh runs the remote command here, with the host's path turned into the
    // server's. The false sleep also ends once host is gone, so that no waiting process outlives
    // the temporary folder.
    return Run(R"(cd host; line() { )" + line + R"(; }
      ssh() { line | bash -c "${2/"$PWD"/"$PWD/../server"}"; }
      sleep() { while [ -e ../host ] && [ ! -e ../hour ]; do command sleep .1; done; }
      export -f ssh sleep line
      city/send.sh SERVER > ../told 2>&1)");
  }
};

TEST_F(CitySendTest, WhatEarlierCopiesBroughtGoesWhenNobodyFetchesItAnyMore) {
  ASSERT_TRUE(Run(R"(mkdir server/city/content/own server/city/host
    echo mine | tee server/city/content/own/shop.txt server/city/host/film > server/city.db
    cd host; rm build/bundles/old; echo 2 > build/bundles/catalog; echo new > build/bundles/new)"));
  ASSERT_TRUE(Send());
  // The old bundle outlasts the copy until the hour is over. What the server has of its own, the
  // table, the film and the database, still says "mine" three times at the end.
  EXPECT_TRUE(Run(R"(cd server
    cat build/bundles/{catalog,new,old} | cmp - <(printf '2\nnew\nold\n')
    touch ../hour; timeout 20 bash -c 'while [ -e build/bundles/old ]; do sleep .1; done'
    diff -r ../host/build build
    cat city/{content/own/shop.txt,host/film} city.db | cmp - <(yes mine | head -3))"));
}

TEST_F(CitySendTest, ACopyThatBreaksOffChangesNothing) {
  ASSERT_TRUE(Run("cp -r server before; echo 2 > host/build/bundles/catalog"));
  // This leaves a well-formed archive with one file missing, which unpacks without an error, so
  // the server has to notice the gap in another way.
  const char* withoutLast = "tar -f - --ignore-zeros --delete build/fast/zorvan_city_server";
  for (const char* line : {"head -c 0", "head -c 3000", withoutLast}) {
    EXPECT_FALSE(Send(line));
    EXPECT_TRUE(Run("diff -r before server; grep --quiet 'Not all has come' told")) << line;
  }
}

// While the server reads slowly, somebody works in the folder.
TEST_F(CitySendTest, AFileMayChangeWhileItIsPackedButNoneMayBeMissing) {
  ASSERT_TRUE(Run("head -c 1M /dev/zero > host/build/bundles/catalog"));
  // The catalog of 1M is far larger than a pipe holds, so the packer is still within it when 500K
  // have passed. The server gets the size it had at the start, without the added line.
  const std::string untilWithinTheCatalog = "head -c 500K; ";
  EXPECT_TRUE(Send(untilWithinTheCatalog + "echo more >> build/bundles/catalog; cat"));
  EXPECT_TRUE(Run(R"(grep --quiet 'catalog: file changed' told
    head -c 1M /dev/zero | cmp - server/build/bundles/catalog
    cp -r server before; echo 2 > host/city/content/welcome.xml)"));
  // This needs the catalog to be packed before build/fast/zorvan, as a file already read could go
  // unnoticed.
  EXPECT_FALSE(Send(untilWithinTheCatalog + "rm build/fast/zorvan; cat"));
  EXPECT_TRUE(Run("diff -r before server; grep --quiet 'Not all has come' told"));
}

}  // namespace

}  // namespace Zorvan
