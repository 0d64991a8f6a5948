#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Zorvan {

// What a server shows its callers for HTTPS. Its two PEM files are read again when they change,
// since a certificate is renewed every few weeks.
class Certificate {
 public:
  // Of what keeps it from being renewed.
  using Complaint = std::function<void(const std::string&)>;

  // Throws std::runtime_error when the files can't be read or don't belong together. Later the
  // former ones stay in use then.
  Certificate(std::string certificateFile, std::string keyFile, Complaint complaint);
  ~Certificate();
  Certificate(const Certificate&) = delete;

  // From now on the handshakes of this thread show it.
  void Use();
  // What the library calls for each handshake. It says nothing of the server, hence Use.
  static void* Callback();

 private:
  class Pair;

  std::string State() const;
  std::shared_ptr<const Pair> Read() const;
  const Pair& Newest();

  const std::string _certificateFile, _keyFile;
  const Complaint _complaint;
  std::string _state;
  // Handshakes that are under way still use the older ones.
  std::vector<std::shared_ptr<const Pair>> _pairs;
};

}  // namespace Zorvan
