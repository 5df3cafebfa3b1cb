#pragma once

#include "engine/net/Http.h"

namespace Velmora::LocalizationInternal {

// Reads files through file URLs, which also reach into an app's package, where no file call does.
class FileUtils {
public:
	// Both are absent when the file is missing.
	struct Contents {
		std::optional<std::string> text;
		std::optional<std::string> error;
	};

	static std::string AppendFileProtocol(const std::string& path);

	static Task<Contents> ReadWithTask(std::string path);
	// Blocks until the file has been read.
	static Contents ReadWithLoop(const std::string& path);
	// Calls back at an update point, unless the request was released before.
	[[nodiscard]] static HttpRequest ReadWithAsyncOperation(
		const std::string& path, std::function<void(const Contents&)> onComplete);
};

} // namespace Velmora::LocalizationInternal
