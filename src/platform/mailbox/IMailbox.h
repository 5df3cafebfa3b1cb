#pragma once

#include "base/collections/OrderedMap.h"
#include "base/records/Members.h"
#include "engine/tasks/Task.h"
#include "platform/core/Result.h"

namespace Velmora {

using MailResources = OrderedMap<std::string, JsonValue>;

struct MailboxOptions {
	std::string mailboxProjectIdOverride{}; // empty: the tenant id
};

// What news items and claims share. Two are the same when id, type and release are.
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

// A grant to one player.
struct Claim : MailboxItem {};

// A news item for all players of a project.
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
};

struct ClaimsResponse {
	std::vector<Claim> claims;
};

// What every failed result of the mailbox holds. It has a status when a response was the cause.
class MailboxException : public Exception {
public:
	explicit MailboxException(std::string message, std::optional<std::int32_t> httpStatusCode = {})
		: Exception(std::move(message)), httpStatusCode(httpStatusCode) {}
	const char* typeName() const noexcept override { return "MailboxException"; }
	std::string ToText() const;

	std::optional<std::int32_t> httpStatusCode;
};

// The news of the game and the grants that wait for the player. Nothing is cached, filtered or sorted: each call is one
// request.
class IMailbox {
public:
	virtual ~IMailbox() = default;
	virtual Task<Result<MailsResponse>> GetMails() = 0;
	virtual Task<Result<ClaimsResponse>> GetClaims() = 0;
	virtual Task<Result<>> MarkAsClaimed(std::string claimId) = 0;
};

// For the platform's own services.
class IMailboxInternal : public IMailbox {
public:
	// Gives the claims that the service made.
	virtual Task<Result<ClaimsResponse>> AddClaim(
		std::string message, MailResources resources, std::string sourceName, std::string sourceId) = 0;
};

} // namespace Velmora
