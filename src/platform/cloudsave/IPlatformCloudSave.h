#pragma once

#include "base/json/Json.h"
#include "base/records/Members.h"
#include "platform/core/PlatformError.h"

#include <functional>

namespace Velmora {

// Times are the service's, in milliseconds.

struct CloudSaveDocument {
	std::string documentId;
	std::int64_t timestampInMilliseconds = 0;
	JsonValue data;

	void List(Members& m) { m("documentId", documentId)("timestampMilli", timestampInMilliseconds)("data", data); }
};

struct CloudPublishDocumentResponse {
	std::string documentId;
	std::int64_t timestampInMilliseconds = 0;

	void List(Members& m) { m("documentId", documentId)("timestampMilli", timestampInMilliseconds); }
};

// The code 404 means that there is no such document.
using CloudSaveError = PlatformError;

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
