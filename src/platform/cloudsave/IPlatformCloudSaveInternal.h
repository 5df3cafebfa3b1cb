#pragma once

#include "platform/cloudsave/IPlatformCloudSave.h"

#include <vector>

namespace Velmora {

struct CloudSavePublicDocument {
	std::string accountId;
	JsonValue data;

	void List(Members& m) { m("accountId", accountId)("data", data); }
};

// Adds the public documents, which any signed-in player may read. Only the platform's own services use them.
class IPlatformCloudSaveInternal : public IPlatformCloudSave {
public:
	// Accounts without such a document are left out.
	virtual void FetchPublicDocuments(const std::string& documentId, const std::vector<std::string>& accountIds,
		std::function<void(const std::vector<CloudSavePublicDocument>&)> success, ErrorCallback error) = 0;
	virtual void PublishPublicDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) = 0;
};

} // namespace Velmora
