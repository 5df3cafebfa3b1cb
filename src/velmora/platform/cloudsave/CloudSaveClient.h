#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/cloudsave/IPlatformCloudSaveInternal.h"

#include <mutex>

namespace velmora {

class IPlatformAccountManagerInternal;
class IPlatformIdentification;
class IPlatformNetworking;
enum class Repetition;

// The REST client of the cloud save service. Each call sends one request. Calls are allowed from any thread. When a
// request cannot be sent, for example before the player is authenticated, the error callback runs inside the call; all
// other results arrive on the main thread.
class CloudSaveClient : public Owned, public IPlatformCloudSaveInternal, public IDisposable {
public:
	CloudSaveClient(std::shared_ptr<IPlatformNetworking> networkClient, IPlatformIdentification& identification,
		std::shared_ptr<IPlatformAccountManagerInternal> accountManager);
	void Dispose() override { disposables.Dispose(); }

	void FetchDocument(const std::string& documentId, std::function<void(const CloudSaveDocument&)> success,
		ErrorCallback error) override;
	void PublishDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error,
		const std::string& accountId) override;
	void FetchPublicDocuments(const std::string& documentId, const std::vector<std::string>& accountIds,
		std::function<void(const std::vector<CloudSavePublicDocument>&)> success, ErrorCallback error) override;
	void PublishPublicDocument(const std::string& documentId, JsonValue document,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) override;

private:
	// If false, `error` was called with the reason.
	bool CanSend(const std::string& documentId, const ErrorCallback& error) const;
	// The body is the one of BodyWithPlayer.
	void Publish(const char* route, Repetition repetition, const std::string& documentId, JsonValue body,
		JsonValue document, std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error);
	std::string UrlOf(const char* route, const std::string& documentId) const;
	JsonValue BodyWithPlayer() const;
	std::string accountId() const;
	void SetAccountId(const std::string& accountId);

	const std::shared_ptr<IPlatformNetworking> networkClient;
	const std::shared_ptr<IPlatformAccountManagerInternal> accountManager;
	const std::string baseUrl;
	// Copied, since calls may come from any thread but the identification belongs to the main thread.
	const std::string tenantId;
	const std::string deviceId;
	mutable std::mutex accountIdLock;
	std::string accountId_;
	Disposables disposables;
};

} // namespace velmora
