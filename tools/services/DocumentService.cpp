/*
 * Stores and returns JSON documents in one map, whose keys combine visibility, account and
 * document id. Writes and private reads first check that the account named in the request is the
 * caller's, and then build the key from the caller's own id. Public documents can be read for
 * several accounts in one request.
 */
#include "services/DocumentService.h"

#include "velmora/base/time/DateTime.h"

namespace {

// Document "save" of account "a1" has the keys "private/a1/save" and "public/a1/save", so the
// private and the public one are stored apart.
std::string KeyOf(DocumentService::Visibility visibility, const std::string& accountId, const std::string& id) {
	return (visibility == DocumentService::Visibility::Public ? "public/" : "private/") + accountId + "/" + id;
}

} // namespace

void DocumentService::AddRoutes(Router& router) {
	router.Add("GET", "/documents/{id}", std::bind_front(&DocumentService::Fetch, this));
	router.Add("POST", "/documents/{id}", std::bind_front(&DocumentService::Publish, this, Visibility::Private));
	router.Add("POST", "/get-public-documents/{id}", std::bind_front(&DocumentService::FetchPublic, this));
	router.Add("POST", "/public-documents/{id}", std::bind_front(&DocumentService::Publish, this, Visibility::Public));
}

std::optional<LocalDocument> DocumentService::Find(
	Visibility visibility, const std::string& accountId, const std::string& id) const {
	const LocalDocument* document = state.Find(KeyOf(visibility, accountId, id));
	return document ? std::optional(*document) : std::nullopt;
}

std::int64_t DocumentService::Store(
	Visibility visibility, const std::string& accountId, const std::string& id, JsonValue data) {
	LocalDocument& document = state[KeyOf(visibility, accountId, id)];
	// Takes the clock's time unless that would not exceed the previous timestamp: after 1000, a
	// clock at 1000 or 990 gives 1001. A new document starts from 0, so the clock decides.
	document = {std::max(DateTime::UtcNow().unixMilliseconds(), document.timestamp + 1), std::move(data)};
	return document.timestamp;
}

ServerResponse DocumentService::Fetch(const Call& call) const {
	call.RequireOwn(call.Parameter("account_id"));
	const std::optional<LocalDocument> document = Find(Visibility::Private, call.playerId, call.Argument("id"));
	if (!document) throw HttpError{404, "no such document"};
	JsonValue reply;
	reply["document"] = ToJsonValue(*document);
	reply["document"]["documentId"] = call.Argument("id");
	return JsonResponse(reply);
}

ServerResponse DocumentService::FetchPublic(const Call& call) const {
	const JsonValue body = call.Body();
	JsonValue reply;
	reply["documents"] = JsonValue::Array();
	for (const JsonValue& accountId : body["public_account_ids"].items()) {
		const auto document = Find(Visibility::Public, accountId.AsText(), call.Argument("id"));
		// Accounts without this document are skipped, so the reply can hold fewer entries than the
		// request has ids.
		if (!document) continue;
		JsonValue& entry = reply["documents"].Add({});
		entry["accountId"] = accountId;
		entry["data"] = document->data;
	}
	return JsonResponse(reply);
}

ServerResponse DocumentService::Publish(Visibility visibility, const Call& call) {
	const JsonValue body = call.Body();
	call.RequireOwn(body["account_id"].AsText());
	JsonValue reply;
	reply["documentId"] = call.Argument("id");
	reply["timestampMilli"] = Store(visibility, call.playerId, call.Argument("id"), body["document"]);
	return JsonResponse(reply);
}
