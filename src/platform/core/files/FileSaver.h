#pragma once

#include <string>

namespace Velmora {

// One text file.
class IFileSaver {
public:
	virtual ~IFileSaver() = default;
	virtual bool Exists() const = 0;
	virtual std::string Read() const = 0;
	virtual void Write(const std::string& content) = 0;
	// Keeps the present text aside, before a file that cannot be used is replaced.
	virtual void KeepBackup() = 0;
};

// Replaces the file as a whole: whoever reads it, also after a crash or a power cut, finds the old text or the new one.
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

} // namespace Velmora
