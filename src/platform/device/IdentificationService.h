#pragma once

#include "platform/core/files/FileSaver.h"
#include "platform/device/InstallInfo.h"

#include <optional>

namespace Velmora {

class IPlatformIdentification;

// What the identification remembers from one run to the next.
struct IdentificationData {
	std::shared_ptr<IPlatformPlayer> player;
	InstallInfo currentInstall;
	InstallInfo firstInstall;
	std::int64_t sessionCount = 0;
	// When the previous and the present session began, in seconds since 1970.
	std::int64_t lastSessionStartTimestamp = 0;
	std::int64_t currentSessionStartTimestamp = 0;
};

// Keeps the identification's data in a file of JSON. A player who stands in several places of it is written once and
// comes back as one object.
class IdentificationService {
public:
	explicit IdentificationService(std::shared_ptr<IFileSaver> fileSaver) : fileSaver(std::move(fileSaver)) {}

	// False when the disk refuses.
	bool StoreIdentificationData(const IdentificationData& data);
	// Absent when there is none.
	std::optional<std::string> FetchIdentificationData() const;
	// Of the player whom the file remembers; empty when there is none.
	std::string FetchAccountId() const;
	// Changes what the text holds; false, and no change, when it cannot be read.
	static bool LoadIdentificationData(const std::string& text, IdentificationData& data);
	// Logs what is missing.
	static bool VerifyIdentificationData(const IPlatformIdentification& identification);

private:
	const std::shared_ptr<IFileSaver> fileSaver;
};

} // namespace Velmora
