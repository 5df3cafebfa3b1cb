#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

using MailResources = OrderedMap<std::string, JsonValue>;

struct MailboxOptions {
	std::string mailboxProjectIdOverride{}; // by default the tenant id
};

// Common fields of news items and claims. Items are equal if id, type and release are equal.
struct MailboxItem {
	std::string id;
	std::string type;
	std::int64_t releaseEpoch = 0;
	std::string message;
	MailResources resources;
	bool claimed = false;

	bool operator==(const MailboxItem& other) const {
		return id == other.id && type == other.type && releaseEpoch == other.releaseEpoch;
	}
	friend std::uint32_t KeyHash(const MailboxItem& item) {
		return (HashOfKey(item.id) * 397 ^ HashOfKey(item.type)) * 397 ^ HashOfKey(item.releaseEpoch);
	}
	void List(Members& m) {
		m("id", id)("type", type)("releaseEpoch", releaseEpoch)("message", message)("resources", resources)(
			"claimed", claimed);
	}
};

// A reward for one player, to be claimed.
struct Claim : MailboxItem {};

// A news item for all players of the game.
struct Mail : MailboxItem {
	std::string title;
	OrderedMap<std::string, JsonValue> metadata;
	OrderedMap<std::string, std::string> values;

	void List(Members& m) {
		MailboxItem::List(m);
		m("title", title)("metadata", metadata)("values", values);
	}
};

struct MailsResponse {
	std::vector<Mail> items;

	void List(Members& m) { m("items", items); }
};

struct ClaimsResponse {
	std::vector<Claim> claims;

	void List(Members& m) { m("claims", claims); }
};

// The error of a failed mailbox operation. httpStatusCode is set if there was a response.
class MailboxException : public Exception {
public:
	explicit MailboxException(std::string message, std::optional<std::int32_t> httpStatusCode = {})
		: Exception(std::move(message)), httpStatusCode(httpStatusCode) {}
	const char* typeName() const noexcept override { return "MailboxException"; }
	std::string ToText() const;

	std::optional<std::int32_t> httpStatusCode;
};

// The player's mailbox: news items and claimable rewards. Nothing is cached, filtered or sorted; each call sends a
// request. A successful response that cannot be read, such as the web page of a hotel's network, counts as an empty
// list.
class IMailbox {
public:
	virtual ~IMailbox() = default;
	virtual Task<Result<MailsResponse>> GetMails() = 0;
	virtual Task<Result<ClaimsResponse>> GetClaims() = 0;
	virtual Task<Result<>> MarkAsClaimed(std::string claimId) = 0;
};

// Additional functions for the platform's own services.
class IMailboxInternal : public IMailbox {
public:
	// Returns the claims that were created.
	virtual Task<Result<ClaimsResponse>> AddClaim(
		std::string message, MailResources resources, std::string sourceName, std::string sourceId) = 0;
};

} // namespace velmora
