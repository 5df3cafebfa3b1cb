/*
 * Streams records into a JSON array: text gathers in a buffer that begins with the opening
 * brackets, goes to the file in blocks, and Close adds the rest with the closing brackets.
 */
#include "velmora/platform/playtest/cache/FrameDataFile.h"

#include "velmora/engine/device/Files.h"

namespace velmora::Playtests {

static constexpr std::size_t BufferSize = 64 * 1024;

FrameDataFile::FrameDataFile(const std::string& path) {
	if (Files::Exists(path)) throw FileException("The file " + path + " exists already.");
	file = Files::Create(path);
}

void FrameDataFile::Append(const JsonValue& record) {
	// The comma precedes every record but the first, so the last one needs no correction.
	buffer += std::exchange(isEmpty, false) ? "\n    " : ",\n    ";
	buffer += record.Write(JsonStyle::Indented);
	if (buffer.size() >= BufferSize) file.Write(std::exchange(buffer, {}));
}

void FrameDataFile::Close() {
	file.Write(buffer + (isEmpty ? "]\n}" : "\n  ]\n}"));
	file.Close();
}

} // namespace velmora::Playtests
