#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

// A short link and its content: an action id and a payload, both defined by the game.
struct DeepLink {
	std::string actionId;
	std::string shortId;
	std::string creatorAccountId;
	std::string domain;
	std::string shortLink;
	std::string payloadString;
	std::int32_t expirationTimestamp = 0; // Unix seconds

	// Throws JsonException when the payload cannot be parsed as T.
	template<class T>
	T Payload() const {
		return FromJson<T>(payloadString);
	}
};

struct ShortLink {
	std::string url;
	DateTime expirationDate;
};

struct Attribution {
	std::string trackerId;
	std::string payload;
	DeepLink originatingDeepLink;
};

// By default, links use the first configured domain and never expire.
struct LinkOptions {
	std::optional<std::string> domain{};
	std::int32_t secondsToExpire = 0;
};

// Passes data between players through short links. GenerateLink creates a link for an action and a payload; when a
// player opens the app through it, the payload is fetched and delivered to the action's subscribers. Payloads are
// untrusted: one that cannot be parsed is dropped. Main thread only.
class IDeepLinkService : public IDisposable {
public:
	virtual IEventBinder<DeepLink>& onDeepLink() = 0;
	// For attribution services. The platform itself never raises it.
	virtual IEventBinder<std::optional<Attribution>>& onAttribution() = 0;
	std::optional<Attribution> attribution() { return onAttribution().value(); }

	// The payload of the action's latest link since the platform was built, if any.
	template<class T>
	std::optional<T> GetSessionParameter(const std::string& actionId) {
		std::optional<T> payload;
		ReadSessionLink(actionId, [&](const DeepLink& link) { payload = link.Payload<T>(); });
		return payload;
	}
	// Called for every later link of this action.
	template<class T>
	Token Subscribe(std::string actionId, Callback<T> callback) {
		return SubscribeToLinks(std::move(actionId), [callback](const DeepLink& link) { callback(link.Payload<T>()); });
	}

	template<class T>
	Task<Result<DeepLink>> GenerateLink(std::string actionId, const T& payload, LinkOptions options = {}) {
		return CreateLink(std::move(actionId), ToJson(payload), std::move(options));
	}
	template<class T>
	void GenerateLink(std::string actionId, const T& payload, LinkOptions options, Callback<ShortLink> success,
		Callback<std::string> failure) {
		Report(GenerateLink(std::move(actionId), payload, std::move(options)), std::move(success), std::move(failure))
			.Forget();
	}

protected:
	virtual void ReadSessionLink(const std::string& actionId, const Callback<DeepLink>& read) = 0;
	virtual Token SubscribeToLinks(std::string actionId, Callback<DeepLink> read) = 0;
	virtual Task<Result<DeepLink>> CreateLink(std::string actionId, std::string payload, LinkOptions options) = 0;

private:
	static Task<> Report(Task<Result<DeepLink>> creation, Callback<ShortLink> success, Callback<std::string> failure);
};

} // namespace velmora
