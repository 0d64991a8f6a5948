/*
 * Compares a description of what apps send each other with a stored copy, so that a change to it
 * cannot pass unnoticed.
 */
#include <fstream>

#include "app/realtime/avatars/LiveCustomEvent.h"
#include "engine/platform/InProject.h"
#include "engine/realtime/SharedLayout.h"
#include "tests/app/realtime/SessionFixture.h"

namespace Zorvan {
namespace {

class ProtocolTest : public SessionFixture {};

// Apps that differ in it would misread each other without a word.
TEST_F(ProtocolTest, WhatAppsShareChangesOnlyWithItsNumber) {
  const std::string path = InProject("/tests/app/realtime/protocol.txt");
  std::ifstream file(path);
  // A file that cannot be opened reads as empty, which then counts as a difference.
  const std::string kept{std::istreambuf_iterator<char>(file), {}};
  const std::string now = AddPhone(Mio).In([] {
    auto* events = SceneObject::Create("events")->Add<LiveCustomEvent>();
    // The number is part of the text, so raising it also calls for a new stored copy.
    return "protocol " + std::to_string(RelayLimits::ProtocolVersion) + "\n" +
           SharedLayout::OfMessages() + SharedLayout::OfTemplates() + "To the session\n" +
           SharedLayout::Of(*events);
  });
  if (now == kept) return;
  const std::string fresh = testing::TempDir() + "protocol.txt";
  // Written to the temporary folder, leaving the stored copy for a person to replace.
  std::ofstream(fresh) << now;
  ADD_FAILURE()
      << "What apps send each other is another than in " << path
      << ". Raise RelayLimits::ProtocolVersion, unless that has been done since apps were "
         "last given out, and put "
      << fresh << " in its place.";
}

}  // namespace
}  // namespace Zorvan
