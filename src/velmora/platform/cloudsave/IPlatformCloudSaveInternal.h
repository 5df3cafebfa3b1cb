#pragma once

#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

#include <vector>

namespace velmora {

struct CloudSavePublicDocument {
	std::string accountId;
	JsonValue data;

	void List(Members& m) { m("accountId", accountId)("data", data); }
};

// Adds public documents, which every signed-in player may read. For the platform's own services.
class IPlatformCloudSaveInternal : public IPlatformCloudSave {
public:
	// The result leaves out accounts that have no such document.
	virtual void FetchPublicDocuments(const std::string& documentId, const std::vector<std::string>& accountIds,
		std::function<void(const std::vector<CloudSavePublicDocument>&)> success, ErrorCallback error) = 0;
	virtual void PublishPublicDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) = 0;
};

} // namespace velmora
