#pragma once

#include <string>

namespace velmora {

// Reads and writes one text file.
class IFileSaver {
public:
	virtual ~IFileSaver() = default;
	virtual bool Exists() const = 0;
	virtual std::string Read() const = 0;
	virtual void Write(const std::string& content) = 0;
	// Copies the file aside. Called before a damaged file is overwritten.
	virtual void KeepBackup() = 0;
};

// Writes atomically: a reader finds either the old text or the new one, even after a crash or a power cut.
class FileSaver : public IFileSaver {
public:
	FileSaver(std::string fileName, std::string filePath)
		: fileName(std::move(fileName)), filePath(std::move(filePath)) {}

	bool Exists() const override;
	std::string Read() const override;
	void Write(const std::string& content) override;
	void KeepBackup() override;
	std::string fullPath() const;

private:
	std::string fileName;
	std::string filePath;
};

} // namespace velmora
