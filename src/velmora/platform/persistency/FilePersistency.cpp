/*
 * Keeps one serialized object in one file by passing bytes between the serializer and the file
 * functions.
 */
#include "velmora/platform/persistency/FilePersistency.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Files.h"

namespace velmora {

FilePersistency::FilePersistency(std::string filepath, std::shared_ptr<const ISerializer> serializer)
	: filepath(std::move(filepath)), serializer(std::move(serializer)) {
	// The parameters have been moved from, so the check has to read the members through this.
	if (IsValid(this->filepath) && this->serializer) return;
	throw InvalidFilePersistencyParametersException(
		Format("Error trying to create new FilePersistency with parameters: filepath: `{0}`, serializer: `{1}`",
			this->filepath, this->serializer ? this->serializer->ToText() : std::string()));
}

bool FilePersistency::IsValid(std::string_view filepath) { return !filepath.empty() && !filepath.contains('\0'); }

void FilePersistency::Delete() { Files::Delete(filepath); }

void FilePersistency::ReadInto(const TypeDescriptor& descriptor, void* object) const {
	// A missing file leaves the object untouched. Read passes in an empty optional, so its caller
	// gets an empty result instead of an exception.
	if (Files::Exists(filepath)) serializer->Read(descriptor, object, Files::ReadAllBytes(filepath));
}

void FilePersistency::WriteFrom(const TypeDescriptor& descriptor, const void* object) {
	Files::WriteAllBytes(filepath, serializer->Write(descriptor, object));
}

} // namespace velmora
