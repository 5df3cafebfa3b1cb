#pragma once

#include "velmora/engine/net/Http.h"

namespace velmora::LocalizationInternal {

// Reads files through file:// URLs, which also work for files inside a phone's app package.
class FileUtils {
public:
	// Both fields are empty when the file does not exist.
	struct Contents {
		std::optional<std::string> text;
		std::optional<std::string> error;
	};

	static std::string AppendFileProtocol(const std::string& path);

	static Task<Contents> ReadWithTask(std::string path);
	// Blocks until the file is read.
	static Contents ReadWithLoop(const std::string& path);
	// Calls back at an update point, unless the returned request is released before.
	[[nodiscard]] static HttpRequest ReadWithAsyncOperation(
		const std::string& path, std::function<void(const Contents&)> onComplete);
};

} // namespace velmora::LocalizationInternal
