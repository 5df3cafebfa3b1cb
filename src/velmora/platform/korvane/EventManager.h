#pragma once

#include "velmora/platform/korvane/KorvaneErrors.h"

#include <functional>
#include <map>
#include <mutex>

namespace velmora {

// Matches responses to pending requests by id, and push messages to subscriptions by route. Unknown ids and routes are
// ignored. Each request gets at most one result. Thread-safe; callbacks run without holding the lock.
class EventManager {
public:
	using BodyCallback = std::function<void(const std::string& body)>;
	using ErrorCallback = std::function<void(const KorvaneError& error)>;

	// Does nothing if `id` is 0.
	void AddCallBack(std::uint32_t id, BodyCallback callback, ErrorCallback errorCallback);
	void InvokeCallBack(std::uint32_t id, const std::string& data);
	void InvokeErrorCallBack(std::uint32_t id, const KorvaneError& error);
	void ClearCallbacks(std::uint32_t id) { Take(id); }

	void AddOnRouteEvent(const std::string& route, BodyCallback callback);
	void RemoveOnRouteEvent(const std::string& route);
	void InvokeOnEvent(const std::string& route, const std::string& data);

	// Fails all pending requests, oldest first, and removes all subscriptions.
	void Dispose();

private:
	struct PendingRequest {
		BodyCallback callback;
		ErrorCallback errorCallback;
	};

	PendingRequest Take(std::uint32_t id);

	std::mutex mutex;
	std::map<std::uint32_t, PendingRequest> pendingRequests;
	std::map<std::string, std::vector<BodyCallback>> subscriptions;
};

} // namespace velmora
