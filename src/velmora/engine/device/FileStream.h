#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

// An open file for streamed reading or writing. The destructor closes it. Failures throw FileException.
class FileStream {
public:
	FileStream() = default;
	~FileStream();
	FileStream(FileStream&& other) noexcept;
	FileStream& operator=(FileStream&& other) noexcept;

	// At most so many bytes; empty at the end of the file.
	std::string Read(std::size_t count);
	void Write(std::string_view bytes);
	// fsync: returns once everything written is on the disk, where it survives a power cut.
	void Sync();
	// Counted from the beginning.
	void Seek(std::int64_t position);
	std::int64_t position() const;
	std::int64_t length() const;
	bool isOpen() const { return file >= 0; }
	void Close();

private:
	friend class Files;
	FileStream(int file, std::string path) : file(file), path(std::move(path)) {}

	int file = -1;
	std::string path;
};

} // namespace velmora
