#pragma once

#include <optional>
#include <string>

namespace velmora {

// The file in which the device's and the player's identification are stored.
class PlatformIdentificationOptions {
public:
	static constexpr const char* DefaultIdentificationFileName = "PLATFORM_IDENTIFICATION_STORAGE.json";
	static constexpr const char* BuildersFileName = "platform_identification.json"; // of each platform that is built
	static std::string DefaultStoragePath();

	explicit PlatformIdentificationOptions(
		std::optional<std::string> platformIdentificationFileName = {}, std::optional<std::string> storagePath = {});

	const std::string& platformIdentificationFileName() const { return platformIdentificationFileName_; }
	const std::string& storagePath() const { return storagePath_; }

private:
	std::string platformIdentificationFileName_;
	std::string storagePath_;
};

} // namespace velmora
