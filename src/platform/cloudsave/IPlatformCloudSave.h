#pragma once

#include "base/json/Json.h"

#include <cstdint>
#include <functional>
#include <string>

namespace Velmora {

// Times are the service's, in milliseconds.

struct CloudSaveDocument {
	std::string documentId;
	std::int64_t timestampInMilliseconds = 0;
	JsonValue data;
};

struct CloudPublishDocumentResponse {
	std::string documentId;
	std::int64_t timestampInMilliseconds = 0;
};

struct CloudSaveError {
	std::int32_t errorCode = 0; // 404: there is no such document
	std::string errorMessage;
};

// Documents of the signed-in player, kept by the cloud-save service. Exactly one of the two callbacks is called, once:
// at once or later, on any thread.
class IPlatformCloudSave {
public:
	using ErrorCallback = std::function<void(const CloudSaveError&)>;

	virtual ~IPlatformCloudSave() = default;
	virtual void FetchDocument(
		const std::string& documentId, std::function<void(const CloudSaveDocument&)> success, ErrorCallback error) = 0;
	// Replaces the stored document.
	virtual void PublishDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) = 0;
};

} // namespace Velmora
