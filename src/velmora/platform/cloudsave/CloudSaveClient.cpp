#include "velmora/platform/cloudsave/CloudSaveClient.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/IPlatformNetworking.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

namespace {

constexpr std::int32_t PlayerChanged = 0;
constexpr std::int32_t BadRequest = 400;
constexpr std::int32_t UnreadableResponse = 500;

// Required, so that an incomplete response is an error and not taken for an empty document.
struct GetDocumentResponse {
	CloudSaveDocument document;
	void List(Members& m) { m("document", document).Required(); }
};

struct GetPublicDocumentResponse {
	std::vector<CloudSavePublicDocument> documents;
	void List(Members& m) { m("documents", documents).Required(); }
};

struct PublishDocumentResponse : CloudPublishDocumentResponse {
	void List(Members& m) {
		CloudPublishDocumentResponse::List(m);
		m.Required(); // the timestamp
	}
};

CloudSaveError ErrorOf(const std::string& message, std::int32_t statusCode) {
	return {statusCode, Format("{0} ({1})", message, statusCode)};
}

// Calls either onReply or `error`, depending on the response.
template<class Reply, class OnReply>
IPlatformNetworking::Callback<Reply> Receive(OnReply onReply, IPlatformCloudSave::ErrorCallback error) {
	return [onReply = std::move(onReply), error = std::move(error)](IPlatformNetworkResponse<Reply>& response) {
		if (response.error) return Answer(error, ErrorOf(response.error->message, StatusOfService(response)));
		if (!response.data) return Answer(error, ErrorOf("Unreadable response", UnreadableResponse));
		onReply(*response.data);
	};
}

} // namespace

CloudSaveClient::CloudSaveClient(std::shared_ptr<IPlatformNetworking> networkClient,
	IPlatformIdentification& identification, std::shared_ptr<IPlatformAccountManagerInternal> accountManager)
	: networkClient(std::move(networkClient)),
	  accountManager(std::move(accountManager)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::cloudSaveHost)),
	  tenantId(identification.tenantId()),
	  deviceId(identification.deviceId()),
	  accountId_(identification.player()->accountId()) {
	disposables.Add(identification.playerUpdated().Bind(
		this, [this](const std::shared_ptr<IPlatformPlayer>& player) { SetAccountId(player->accountId()); }));
}

void CloudSaveClient::FetchDocument(
	const std::string& documentId, std::function<void(const CloudSaveDocument&)> success, ErrorCallback error) {
	if (!CanSend(documentId, error)) return;
	networkClient->SendRequest<GetDocumentResponse>(HTTPMethod::Get, UrlOf("/documents/", documentId), {}, {},
		{{"tenant_id", PercentEncoded(tenantId)}, {"account_id", PercentEncoded(accountId())}},
		{{"Cache-Control", "no-cache"}},
		Receive<GetDocumentResponse>(
			[success](const GetDocumentResponse& reply) { Answer(success, reply.document); }, error));
}

void CloudSaveClient::FetchPublicDocuments(const std::string& documentId, const std::vector<std::string>& accountIds,
	std::function<void(const std::vector<CloudSavePublicDocument>&)> success, ErrorCallback error) {
	if (!CanSend(documentId, error)) return;
	JsonValue body = BodyWithPlayer();
	body["public_account_ids"] = ToJsonValue(accountIds);
	const bool hasOwn = std::ranges::count(accountIds, accountId()) > 0;
	networkClient->SendRequest<GetPublicDocumentResponse>(
		{.method = HTTPMethod::Post,
			.url = UrlOf("/get-public-documents/", documentId),
			.body = std::move(body),
			.shows = hasOwn ? UrlOf("/public-documents/", documentId) : "",
			.repetition = Repetition::IsHarmless},
		Receive<GetPublicDocumentResponse>(
			[success](const GetPublicDocumentResponse& reply) { Answer(success, reply.documents); }, error));
}

void CloudSaveClient::PublishDocument(const std::string& documentId, JsonValue document,
	std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error,
	const std::string& accountId) {
	JsonValue body = BodyWithPlayer();
	if (!accountId.empty() && body["account_id"] != accountId)
		return Answer(error, {PlayerChanged, "The player has changed"});
	Publish("/documents/", Repetition::UndoesOthers, documentId, std::move(body), std::move(document),
		std::move(success), std::move(error));
}

void CloudSaveClient::PublishPublicDocument(const std::string& documentId, JsonValue document,
	std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) {
	Publish("/public-documents/", Repetition::IsHarmless, documentId, BodyWithPlayer(), std::move(document),
		std::move(success), std::move(error));
}

void CloudSaveClient::Publish(const char* route, Repetition repetition, const std::string& documentId, JsonValue body,
	JsonValue document, std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error) {
	if (!CanSend(documentId, error)) return;
	body["device_id"] = deviceId;
	body["document"] = std::move(document);
	const std::string url = UrlOf(route, documentId);
	networkClient->SendRequest<PublishDocumentResponse>(
		{.method = HTTPMethod::Post, .url = url, .body = std::move(body), .resource = url, .repetition = repetition},
		Receive<PublishDocumentResponse>(
			[success](const CloudPublishDocumentResponse& reply) { Answer(success, reply); }, error));
}

bool CloudSaveClient::CanSend(const std::string& documentId, const ErrorCallback& error) const {
	if (accountManager->authenticationStatus() != AuthenticationStatus::Authenticated) {
		Answer(error,
			{BadRequest, "Cloud Save didn't finish initialization because the player is not yet authenticated."});
		return false;
	}
	if (IsDotSegment(documentId)) {
		Answer(error, ErrorOf("Invalid document id", BadRequest));
		return false;
	}
	return true;
}

std::string CloudSaveClient::UrlOf(const char* route, const std::string& documentId) const {
	return baseUrl + route + PathSegment(documentId);
}

JsonValue CloudSaveClient::BodyWithPlayer() const {
	JsonValue body;
	body["tenant_id"] = tenantId;
	body["account_id"] = accountId();
	return body;
}

std::string CloudSaveClient::accountId() const {
	const std::lock_guard lock(accountIdLock);
	return accountId_;
}

void CloudSaveClient::SetAccountId(const std::string& accountId) {
	const std::lock_guard lock(accountIdLock);
	accountId_ = accountId;
}

} // namespace velmora
