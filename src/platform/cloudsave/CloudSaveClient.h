#pragma once

#include "base/events/Disposables.h"
#include "platform/cloudsave/IPlatformCloudSaveInternal.h"

#include <mutex>

namespace Velmora {

class IPlatformAccountManagerInternal;
class IPlatformIdentification;
class IPlatformNetworking;

// The REST client of the cloud-save service: one request for each call, with the time-out and retries of the platform's
// networking. Any thread may call. A call that cannot be made, as before the player is authenticated, fails inside the
// call; every other outcome comes on the main thread.
class CloudSaveClient : public Owned, public IPlatformCloudSaveInternal, public IDisposable {
public:
	CloudSaveClient(std::shared_ptr<IPlatformNetworking> networkClient, IPlatformIdentification& identification,
		std::shared_ptr<IPlatformAccountManagerInternal> accountManager);
	void Dispose() override { disposables.Dispose(); }

	void FetchDocument(const std::string& documentId, std::function<void(const CloudSaveDocument&)> success,
		ErrorCallback error) override;
	void PublishDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) override;
	void FetchPublicDocuments(const std::string& documentId, const std::vector<std::string>& accountIds,
		std::function<void(const std::vector<CloudSavePublicDocument>&)> success, ErrorCallback error) override;
	void PublishPublicDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) override;

private:
	// Tells the error callback why not.
	bool CanSend(const std::string& documentId, const ErrorCallback& error) const;
	void Publish(const char* route, const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error);
	std::string UrlOf(const char* route, const std::string& documentId) const;
	JsonValue BodyWithPlayer() const;
	std::string accountId() const;
	void SetAccountId(const std::string& accountId);

	const std::shared_ptr<IPlatformNetworking> networkClient;
	const std::shared_ptr<IPlatformAccountManagerInternal> accountManager;
	const std::string baseUrl;
	// Copies, because the identification belongs to the main thread.
	const std::string tenantId;
	const std::string deviceId;
	mutable std::mutex accountIdLock;
	std::string accountId_;
	Disposables disposables;
};

} // namespace Velmora
