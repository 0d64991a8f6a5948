/*
 * Gives GnuTLS the certificate chain and key for each handshake and takes up changed files without
 * a restart. A thread calls Use, then each of its handshakes comes through Callback to Newest,
 * which compares the files' State with the last one and calls Read if it differs. A pair that
 * can't be used is complained about, and the last good one goes on serving.
 */
#include "city/server/Certificate.h"

#include <gnutls/abstract.h>
#include <gnutls/gnutls.h>
#include <sys/stat.h>

#include <stdexcept>

#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

constexpr unsigned LongestChain = 16;

thread_local Certificate* OfThisThread = nullptr;

// Copies nothing: the text has to outlive the datum. The const_cast is there only because the
// struct has no const pointer.
gnutls_datum_t BytesOf(const std::string& text) {
  return {reinterpret_cast<unsigned char*>(const_cast<char*>(text.data())),
          static_cast<unsigned>(text.size())};
}

// GnuTLS reports failure as a negative number; some of its calls return a count when they succeed.
void Require(int result) {
  if (result < 0) throw std::runtime_error(gnutls_strerror(result));
}

// Loads both into credentials that are thrown away, because that call compares the key with the
// certificate, which importing them separately does not. They are freed before Require may throw.
void RequireThatTheyFit(const gnutls_datum_t& certificate, const gnutls_datum_t& key) {
  gnutls_certificate_credentials_t both = nullptr;
  Require(gnutls_certificate_allocate_credentials(&both));
  const int result =
      gnutls_certificate_set_x509_key_mem(both, &certificate, &key, GNUTLS_X509_FMT_PEM);
  gnutls_certificate_free_credentials(both);
  Require(result);
}

}  // namespace

class Certificate::Pair {
 public:
  Pair(const std::string& certificateText, const std::string& keyText) {
    const gnutls_datum_t certificate = BytesOf(certificateText), key = BytesOf(keyText);
    RequireThatTheyFit(certificate, key);
    Require(gnutls_privkey_init(&Key));
    Require(gnutls_privkey_import_x509_raw(Key, &key, GNUTLS_X509_FMT_PEM, nullptr, 0));
    // Length goes in as the room in Chain, 16, and comes out as the number of certificates read,
    // which is how many the destructor releases.
    Require(
        gnutls_pcert_list_import_x509_raw(Chain, &Length, &certificate, GNUTLS_X509_FMT_PEM, 0));
  }
  ~Pair() {
    for (unsigned i = 0; i < Length; ++i) gnutls_pcert_deinit(&Chain[i]);
    gnutls_privkey_deinit(Key);
  }
  Pair(const Pair&) = delete;

  gnutls_pcert_st Chain[LongestChain] = {};
  unsigned Length = LongestChain;
  gnutls_privkey_t Key = nullptr;
};

// State is noted before Read, so a change between the two is found at the next handshake. What
// Read throws leaves the constructor, hence _pairs is never empty later.
Certificate::Certificate(std::string certificateFile, std::string keyFile, Complaint complaint)
    : _certificateFile(std::move(certificateFile)),
      _keyFile(std::move(keyFile)),
      _complaint(std::move(complaint)),
      _state(State()),
      _pairs{Read()} {}

Certificate::~Certificate() = default;

void Certificate::Use() {
  OfThisThread = this;
}

void* Certificate::Callback() {
  constexpr gnutls_certificate_retrieve_function2* answer =
      [](gnutls_session_t, const gnutls_datum_t*, int, const gnutls_pk_algorithm_t*, int,
         gnutls_pcert_st** chain, unsigned* length, gnutls_privkey_t* key) {
        // Use must have been called on this thread before. Chain and key stay the Pair's own,
        // which is why it has to outlive the handshake.
        const Pair& pair = OfThisThread->Newest();
        *chain = const_cast<gnutls_pcert_st*>(pair.Chain);
        *length = pair.Length;
        *key = pair.Key;
        return 0;
      };
  return reinterpret_cast<void*>(answer);
}

// Their rights count too: a new one may be unreadable at first.
std::string Certificate::State() const {
  std::string state;
  for (const std::string& path : {_certificateFile, _keyFile}) {
    struct stat file {};
    // If stat fails, the zeros remain, so a file that is gone also counts as a state of its own.
    stat(path.c_str(), &file);
    state += std::to_string(file.st_ino) + " " + std::to_string(file.st_ctim.tv_sec) + " " +
             std::to_string(file.st_ctim.tv_nsec) + "\n";
  }
  return state;
}

std::shared_ptr<const Certificate::Pair> Certificate::Read() const {
  const auto certificate = ReadFile(_certificateFile), key = ReadFile(_keyFile);
  if (!certificate)
    throw std::runtime_error("The certificate " + _certificateFile + " can't be read");
  if (!key) throw std::runtime_error("The certificate's key " + _keyFile + " can't be read");
  try {
    return std::make_shared<const Pair>(*certificate, *key);
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("The certificate " + _certificateFile +
                             " can't be used with the key " + _keyFile + ": " + error.what());
  }
}

const Certificate::Pair& Certificate::Newest() {
  try {
    // Before they are read: what changes meanwhile is read the next time.
    if (std::string state = State(); state != _state) {
      // Noted before Read may throw, so a bad pair is complained about once, not at each
      // handshake. If the certificate is replaced before its key, the first reading fails and the
      // key's change brings the next.
      _state = std::move(state);
      _pairs.push_back(Read());
    }
  } catch (const std::exception& error) {
    if (_complaint) _complaint(error.what());
  }
  return *_pairs.back();
}

}  // namespace Zorvan
