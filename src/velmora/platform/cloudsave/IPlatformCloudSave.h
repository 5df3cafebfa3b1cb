#pragma once

#include "velmora/base/json/Json.h"
#include "velmora/base/records/Members.h"
#include "velmora/platform/core/PlatformError.h"

#include <functional>

namespace velmora {

// A JSON document stored for a player. Timestamps are Unix time by the service's clock.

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

// errorCode 404: the document does not exist.
using CloudSaveError = PlatformError;

// Stores JSON documents of the signed-in player in the cloud. Until the platform is disposed, each call runs exactly
// one of its callbacks, possibly before it returns and on any thread.
class IPlatformCloudSave {
public:
	using ErrorCallback = std::function<void(const CloudSaveError&)>;

	virtual ~IPlatformCloudSave() = default;
	virtual void FetchDocument(
		const std::string& documentId, std::function<void(const CloudSaveDocument&)> success, ErrorCallback error) = 0;
	// Replaces the stored document. With an account id, the document is dropped if another player has signed in
	// meanwhile: that player's document must not be replaced by one that was prepared before.
	virtual void PublishDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error,
		const std::string& accountId = {}) = 0;
};

} // namespace velmora
