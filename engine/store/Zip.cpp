/*
 * Writes and reads zip archives in memory through libzip, with failures turned into exceptions by
 * Require. WriteZip fills a buffer through an archive, closes the archive and reads the finished
 * bytes back from the buffer. ReadZip lays a source over the given bytes and unpacks one entry
 * after another.
 */
#include "engine/store/Zip.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

namespace Zorvan {

namespace {

using Source = std::unique_ptr<zip_source_t, decltype(&zip_source_free)>;
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

void Require(bool isDone) {
  if (!isDone) throw std::runtime_error("no whole zip archive");
}

// The archive takes a reference of its own to the source.
Archive Open(const Source& source, int flags) {
  Require(source != nullptr);
  Archive archive(zip_open_from_source(source.get(), flags, nullptr), zip_discard);
  Require(archive != nullptr);
  // Closing or discarding the archive gives up one reference. This second one keeps the source
  // alive for the caller's guard, and lets WriteZip read the buffer after closing.
  zip_source_keep(source.get());
  return archive;
}

}  // namespace

std::string WriteZip(const std::vector<ZipEntry>& entries) {
  const Source memory(zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
  Archive archive = Open(memory, ZIP_TRUNCATE);
  for (const ZipEntry& entry : entries) {
    // The source only points at the entry's bytes, which are read in zip_close, so `entries` must
    // stay unchanged until then.
    Source content(zip_source_buffer(archive.get(), entry.Bytes.data(), entry.Bytes.size(), 0),
                   zip_source_free);
    Require(content && zip_file_add(archive.get(), entry.Name.c_str(), content.get(), 0) >= 0);
    // Once added, the content belongs to the archive, and the guard would free it a second time.
    content.release();
  }
  Require(zip_close(archive.get()) == 0);
  // A successful zip_close has freed the archive; after a failed one the guard still discards it.
  archive.release();

  zip_stat_t written;
  Require(zip_source_stat(memory.get(), &written) == 0 && zip_source_open(memory.get()) == 0);
  std::string bytes(written.size, '\0');
  const zip_int64_t read = zip_source_read(memory.get(), bytes.data(), bytes.size());
  zip_source_close(memory.get());
  Require(read == std::ssize(bytes));
  return bytes;
}

std::vector<ZipEntry> ReadZip(std::string_view bytes, std::size_t mostBytes) {
  const Source memory(zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr),
                      zip_source_free);
  const Archive archive = Open(memory, ZIP_RDONLY);
  std::vector<ZipEntry> entries;
  for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
    zip_stat_t about;
    // The stated size is checked before memory is taken for it, against what earlier entries left
    // over. With 100 bytes allowed, entries of 60 and 50 fail at the second, as only 40 remain.
    Require(zip_stat_index(archive.get(), i, 0, &about) == 0 && about.size <= mostBytes);
    mostBytes -= about.size;
    ZipEntry entry{about.name, std::string(about.size, '\0')};
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(
        zip_fopen_index(archive.get(), i, 0), zip_fclose);
    Require(file &&
            zip_fread(file.get(), entry.Bytes.data(), about.size) == std::ssize(entry.Bytes));
    entries.push_back(std::move(entry));
  }
  return entries;
}

}  // namespace Zorvan
