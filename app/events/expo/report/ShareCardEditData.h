#pragma once

#include <optional>
#include <string>

#include "engine/core/Task.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct MasterShareCard;

// A report that the user is working on, as it lies in the app's data: their words, and for each
// place of the page a picture as the Base64 of its PNG, or an empty text.
struct ShareCardEditData {
  RECORD(ShareCardEditData, (String, Message, WireKey("Message")),
         (List<String>, UserImages, WireKey("UserImages")));
};

// The two files of a report: the work, and the picture that was made of it last.
struct ShareCardFiles {
  // None when it is missing, or no report.
  static Task<std::optional<ShareCardEditData>> ReadWorkAsync(const MasterShareCard& card);
  static void WriteWork(const MasterShareCard& card, const ShareCardEditData& work);

  static bool HasPicture(const MasterShareCard& card);
  static Task<> WritePictureAsync(const MasterShareCard& card, std::string png);
};

}  // namespace Zorvan
