/*
 * Keeps the callbacks of pending requests and route subscriptions behind one mutex. Callbacks are
 * taken or copied out under the lock and called after it is released, so they may call back into
 * this object without a deadlock.
 */
#include "velmora/platform/korvane/EventManager.h"

#include "velmora/engine/Log.h"

namespace velmora {

void EventManager::AddCallBack(std::uint32_t id, BodyCallback callback, ErrorCallback errorCallback) {
	if (id == 0) return;
	const std::lock_guard lock(mutex);
	// try_emplace leaves an existing entry as it is, so the earlier request with this id still
	// gets its result.
	if (!pendingRequests.try_emplace(id, std::move(callback), std::move(errorCallback)).second)
		throw ArgumentException(Format("The request id {0} is in use", id));
}

void EventManager::InvokeCallBack(std::uint32_t id, const std::string& data) {
	if (const BodyCallback callback = Take(id).callback) callback(data);
}

void EventManager::InvokeErrorCallBack(std::uint32_t id, const KorvaneError& error) {
	if (const ErrorCallback callback = Take(id).errorCallback) callback(error);
}

void EventManager::AddOnRouteEvent(const std::string& route, BodyCallback callback) {
	const std::lock_guard lock(mutex);
	subscriptions[route].push_back(std::move(callback));
}

void EventManager::RemoveOnRouteEvent(const std::string& route) {
	const std::lock_guard lock(mutex);
	subscriptions.erase(route);
}

void EventManager::InvokeOnEvent(const std::string& route, const std::string& data) {
	std::unique_lock lock(mutex);
	const auto found = subscriptions.find(route);
	if (found == subscriptions.end()) return;
	// A copy, since a callback may change the subscriptions. One removed during this loop is still
	// called this time.
	const std::vector<BodyCallback> snapshot = found->second;
	lock.unlock();
	for (const BodyCallback& callback : snapshot) callback(data);
}

void EventManager::Dispose() {
	std::unique_lock lock(mutex);
	// Emptying the map first means that a late response finds no entry and cannot give a request a
	// second result.
	const auto abandoned = std::exchange(pendingRequests, {});
	subscriptions.clear();
	lock.unlock();
	for (const auto& [id, request] : abandoned) {
		if (!request.errorCallback) continue;
		Log::Guard("failing a request", [&] { request.errorCallback({"KRV-LIB-INT", "korvane exited"}); });
	}
}

// Finds and removes in one step under the lock, so if a response and an error race, one gets the
// request and the other gets empty callbacks, which are skipped.
EventManager::PendingRequest EventManager::Take(std::uint32_t id) {
	const std::lock_guard lock(mutex);
	auto node = pendingRequests.extract(id);
	return node ? std::move(node.mapped()) : PendingRequest();
}

} // namespace velmora
