/*
 * Packs a folder's files into one archive with libzip. Adding a file only registers it as a
 * source; the contents are read and compressed in zip_close, so the files must stay in place until
 * then.
 */
#include "velmora/platform/playtest/cache/ZipArchive.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/device/Files.h"

#include <zip.h>

namespace velmora::Playtests {

namespace {

bool AddFile(zip_t* archive, const std::string& path) {
	zip_source_t* source = zip_source_file(archive, path.c_str(), 0, 0);
	if (!source) return false;
	if (zip_file_add(archive, Files::NameOf(path).c_str(), source, ZIP_FL_ENC_UTF_8) >= 0) return true;
	// The archive takes ownership of the source only when adding succeeds, so it is freed here
	// after a failure.
	zip_source_free(source);
	return false;
}

} // namespace

void ZipFolder(const std::string& folder, const std::string& archivePath) {
	const std::vector<std::string> files = Files::FilesIn(folder);
	zip_t* archive = zip_open(archivePath.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
	if (!archive) throw FileException("Cannot create " + archivePath);
	const auto add = [archive](const std::string& file) { return AddFile(archive, file); };
	// zip_close writes to a temporary file and renames it.
	if (std::ranges::all_of(files, add) && zip_close(archive) == 0) return;
	// The text belongs to the archive and must be copied before zip_discard, which frees the
	// handle that a failed zip_close leaves open.
	const std::string reason = zip_strerror(archive);
	zip_discard(archive);
	throw FileException("Cannot write " + archivePath + ": " + reason);
}

} // namespace velmora::Playtests
