#pragma once

#include "velmora/platform/core/files/FileSaver.h"
#include "velmora/platform/device/InstallInfo.h"

#include <optional>

namespace velmora {

class IPlatformIdentification;

// The identification data that is stored between runs.
struct IdentificationData {
	std::shared_ptr<IPlatformPlayer> player;
	InstallInfo currentInstall;
	InstallInfo firstInstall;
	std::int64_t sessionCount = 0;
	// Unix time
	std::int64_t lastSessionStartTimestamp = 0;
	std::int64_t currentSessionStartTimestamp = 0;
};

// Reads and writes the identification data as a JSON file. A player referenced in several places is written once and
// restored as one shared object.
class IdentificationService {
public:
	explicit IdentificationService(std::shared_ptr<IFileSaver> fileSaver) : fileSaver(std::move(fileSaver)) {}

	// Returns false when writing fails. It may be tried again and again: the log tells of the first failure.
	bool StoreIdentificationData(const IdentificationData& data);
	// Empty when there is no file.
	std::optional<std::string> FetchIdentificationData() const;
	// The stored player's account id, or an empty text.
	std::string FetchAccountId() const;
	// Overwrites the fields that the text contains. Returns false and changes nothing when the text cannot be parsed.
	static bool LoadIdentificationData(const std::string& text, IdentificationData& data);
	// Logs what is missing.
	static bool VerifyIdentificationData(const IPlatformIdentification& identification);

private:
	const std::shared_ptr<IFileSaver> fileSaver;
	bool hasFailed = false;
};

} // namespace velmora
