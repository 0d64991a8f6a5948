#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "city/server/FileVersions.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"
#include "engine/store/FileSlice.h"

namespace Zorvan {

// Serves files as they are, in whole or in ranges: the service documents, the asset catalogue and
// its bundles, uploaded pictures.
class StaticHost {
 public:
  // Files below the folder are found under the address; the longest fitting address counts.
  void AddFolder(std::string address, std::string folder);

  // Takes the place of a file; without bytes the address is missing until Restore.
  void Put(std::string address, std::optional<std::string> bytes);
  void Restore(std::string_view address);

  // The address of what lies here as it is now. Whoever asks there for the rest of a file that has
  // been replaced finds nothing.
  std::string WithVersion(const std::string& address) const;

  // None when there is nothing at this address.
  std::optional<HttpResponse> Serve(const HttpRequest& request, const std::string& address) const;
  // A file that lies elsewhere, or the range of it that was asked for.
  static HttpResponse Send(const FileSlice& file, const HttpRequest& request,
                           const std::string& type);

 private:
  std::optional<FileSlice> FindFile(const std::string& address) const;

  mutable FileVersions _versions;
  mutable std::mutex _mutex;
  std::map<std::string, std::string> _folders;
  std::map<std::string, std::optional<std::string>, std::less<>> _documents;
};

}  // namespace Zorvan
