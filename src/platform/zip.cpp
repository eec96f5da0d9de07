/*
 * Reads and writes zip archives in memory through libzip. Opening lists names and sizes and checks
 * them against the limits before anything is unpacked; `entry` then unpacks one entry into a
 * buffer of the listed size. In both directions libzip only borrows the content it is given, which
 * must live as long as the archive uses it.
 */
#include "platform/zip.h"

#include <zip.h>

#include "platform/bad_document.h"
#include "platform/owned.h"

namespace zizod {
namespace {

constexpr int64_t MOST_ENTRIES = 100'000;
constexpr uint64_t LARGEST_ENTRY = 256 << 20, LARGEST_TOTAL = uint64_t(4) << 30;

using Source = Owned<zip_source_t, zip_source_free>;
using Archive = Owned<zip_t, zip_discard>;

Archive open(const Source& source, int flags, const std::string& name) {
    zip_error_t error;
    zip_error_init(&error);
    const Owned<zip_error_t, zip_error_fini> reported(&error);
    Archive archive(zip_open_from_source(source.get(), flags, &error));
    if (!archive) throw BadDocument(name, zip_error_strerror(&error));
    // Freeing the archive drops that reference and `source` drops its own, so there must be two.
    // The second also lets `writeZip` read the target after closing the archive.
    zip_source_keep(source.get()); // The archive has taken over one reference.
    return archive;
}

} // namespace

// `bytes` stands before `archive` and so is destroyed after it, as the archive still points into
// them.
struct Zip::Reader {
    Bytes bytes;
    std::string name;
    Archive archive = {};
    std::vector<std::string> names = {};
    std::vector<uint64_t> sizes = {};
};

Zip::Zip(Bytes archive, std::string name) : reader_(std::make_unique<Reader>(std::move(archive), std::move(name))) {
    if (reader_->bytes.empty()) throw BadDocument(reader_->name, "empty file");
    const Source source(zip_source_buffer_create(reader_->bytes.data(), reader_->bytes.size(), 0, nullptr));
    reader_->archive = open(source, ZIP_RDONLY, reader_->name);
    const int64_t count = zip_get_num_entries(reader_->archive.get(), 0);
    if (count > MOST_ENTRIES) throw BadDocument(reader_->name, "too many entries");
    uint64_t total = 0;
    for (int64_t index = 0; index < count; ++index) {
        zip_stat_t entry;
        if (zip_stat_index(reader_->archive.get(), index, 0, &entry) != 0)
            throw BadDocument(reader_->name, zip_strerror(reader_->archive.get()));
        total += entry.size;
        // Testing the single size also covers a sum that wraps round: from 4 GiB at most, only an
        // entry far above 256 MiB could make it wrap.
        if (entry.size > LARGEST_ENTRY || total > LARGEST_TOTAL)
            throw BadDocument(reader_->name, "unpacks to too much");
        reader_->names.emplace_back(entry.name);
        reader_->sizes.push_back(entry.size);
    }
}

Zip::~Zip() = default;

const std::vector<std::string>& Zip::names() const { return reader_->names; }

Bytes Zip::entry(size_t index) {
    const std::string place = reader_->name + ": " + reader_->names.at(index);
    const Owned<zip_file_t, zip_fclose> file(zip_fopen_index(reader_->archive.get(), index, 0));
    if (!file) throw BadDocument(place, zip_strerror(reader_->archive.get()));
    Bytes content(reader_->sizes[index], '\0');
    const auto got = zip_fread(file.get(), content.data(), content.size());
    // Only a read at the end makes the library compare the checksum.
    char surplus = 0;
    // Fewer bytes than listed, a byte too many or a wrong checksum all end here. An empty entry
    // passes, with 0 from both reads.
    if (got != int64_t(content.size()) || zip_fread(file.get(), &surplus, 1) != 0) throw BadDocument(place, "damaged");
    return content;
}

Bytes writeZip(const std::vector<std::pair<std::string, Bytes>>& entries) {
    const Source target(zip_source_buffer_create(nullptr, 0, 0, nullptr));
    Archive archive = open(target, ZIP_TRUNCATE, "new zip archive");
    for (const auto& [name, content] : entries) {
        // Only refers to `content`, which is read when the archive is closed.
        Source source(zip_source_buffer(archive.get(), content.data(), content.size(), 0));
        const auto index = zip_file_add(archive.get(), name.c_str(), source.get(), ZIP_FL_ENC_UTF_8);
        if (index < 0) throw BadDocument(name, zip_strerror(archive.get()));
        // The archive owns the source only once adding has worked; on a failure, such as a name
        // used twice, `source` must still free it.
        source.release();
        zip_set_file_compression(archive.get(), index, ZIP_CM_DEFLATE, 1);
    }
    if (zip_close(archive.get()) != 0) throw BadDocument("new zip archive", zip_strerror(archive.get()));
    // Closing has freed the archive; had it failed, `archive` would still have to discard it.
    archive.release();

    zip_stat_t written;
    if (zip_source_stat(target.get(), &written) != 0 || zip_source_open(target.get()) != 0) return {};
    Bytes bytes(written.size, '\0');
    zip_source_read(target.get(), bytes.data(), bytes.size());
    zip_source_close(target.get());
    return bytes;
}

} // namespace zizod
