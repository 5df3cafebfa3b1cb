/*
 * Joins a room's topic for its first observer and leaves it when the last one is removed.
 * roomObservers holds who gets the callbacks, subscribedRooms the rooms that are joined or being
 * rejoined, and joinsInFlight the joins that Subscribe is still waiting for. Other calls can
 * change all three during a co_await, so the order of updates around each wait matters. Joining
 * and leaving both run through Perform, which returns errors as Results: Subscribe throws them,
 * Rejoin unmarks the room, and Unsubscribe ignores them.
 */
#include "velmora/platform/chat/internal/ChatRooms.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/platform/chat/internal/ChatRoomSubscription.h"

namespace velmora {

// The differences between joining and leaving a room.
struct ChatRooms::TopicOperation {
	// A member pointer, so that Perform can run either operation with the same error handling.
	Task<> (MqttClient::*send)(std::string topic, CancellationToken token);
	const char* name;
	const char* cancelled;
	const char* failed;

	ChatException::Context ContextOf(const std::string& roomId) const {
		return {{"operation", name}, {"roomId", roomId}};
	}
};

const ChatRooms::TopicOperation ChatRooms::Joining{
	&MqttClient::Subscribe, "JoinChatRoom", "Join chat room was cancelled", "Failed to join chat room "};
const ChatRooms::TopicOperation ChatRooms::Leaving{
	&MqttClient::Unsubscribe, "LeaveChatRoom", "Leave chat room was cancelled", "Failed to leave chat room "};

namespace {

void Require(bool condition, const char* message, const char* operation, const char* parameter) {
	if (condition) return;
	throw ChatException(
		ChatErrorType::InvalidInput, message, nullptr, {{"operation", operation}, {"parameter", parameter}});
}

// MQTT wildcards would subscribe to other rooms. So would a topic that is cut off at a NUL character.
bool NamesOneRoom(const std::string& roomId) {
	return roomId.find_first_of("+#") == roomId.npos && !roomId.contains('\0');
}

} // namespace

Task<std::shared_ptr<IChatRoomSubscription>> ChatRooms::Subscribe(
	std::string roomId, Observer observer, CancellationToken token) {
	Require(observer != nullptr, "Observer cannot be null", "Subscribe", "observer");
	Require(!IsBlank(roomId), "Room ID cannot be null or empty", "Subscribe", "roomId");
	Require(NamesOneRoom(roomId), "Room ID cannot contain wildcards", "Subscribe", "roomId");

	// Decided before the wait, so two overlapping calls for a new room both join it, and both
	// observers get OnRoomJoined.
	const bool joins = !subscribedRooms.contains(roomId);
	if (joins) {
		const Result<> joined = co_await JoinChatRoom(roomId, token);
		if (!joined.IsSuccessful())
			throw ChatException(ChatErrorType::NetworkError,
				"Failed to automatically join room '" + roomId + "' when subscribing observer", joined.exception(),
				{{"operation", "Subscribe"}, {"roomId", roomId}});
		// Recorded only after success, so that the next Subscribe tries again after a failed join.
		subscribedRooms.insert(roomId);
		chat->logger->LogDebug("Automatically joined room '" + roomId + "' via Subscribe");
	}
	// The entry is created after the join, since a failed one would otherwise leave an empty list
	// behind.
	std::vector<Observer>& observers = roomObservers[roomId];
	observers.push_back(observer);
	chat->logger->LogDebug("Added observer to room '{0}'. Total observers: {1}", {}, {roomId, observers.size()});
	if (joins) Guard("OnRoomJoined", [&] { observer->OnRoomJoined(roomId); });
	co_return std::make_shared<ChatRoomSubscription>(WeakFrom(this), roomId, observer);
}

// Takes copies, because OnRoomLeft may destroy the subscription whose room id was passed in.
void ChatRooms::Unsubscribe(std::string roomId, Observer observer) {
	Require(observer != nullptr, "Observer cannot be null", "Unsubscribe", "observer");
	const auto room = roomObservers.find(roomId);
	if (room == roomObservers.end()) {
		chat->logger->LogDebug("Attempted to unsubscribe from room '" + roomId + "' but no observers exist");
		return;
	}
	std::vector<Observer>& observers = room->second;
	// Removes a single entry: an observer that subscribed twice is listed twice and needs two
	// calls to be gone.
	if (const auto first = std::ranges::find(observers, observer); first != observers.end()) observers.erase(first);
	chat->logger->LogDebug(
		"Removed observer from room '{0}'. Remaining observers: {1}", {}, {roomId, observers.size()});
	if (!observers.empty()) return;

	// `observers` and `room` are invalid from here on. The state is complete before OnRoomLeft
	// runs, so the observer may subscribe again from there.
	roomObservers.erase(room);
	// The room was not joined, for example after a failed rejoin, so there is nothing to leave and
	// no OnRoomLeft.
	if (subscribedRooms.erase(roomId) == 0) return;
	// A join is still in flight. The leave would reach the broker after it and undo it.
	if (!joinsInFlight.contains(roomId)) LeaveChatRoom(roomId, {}).Forget();
	chat->logger->LogDebug("Automatically left room '" + roomId + "' (no more observers)");
	Guard("OnRoomLeft", [&] { observer->OnRoomLeft(roomId); });
}

Task<> ChatRooms::RejoinAll() {
	std::vector<Task<>> joins;
	// The tasks are collected first, so that the map is not iterated across a wait, during which
	// Subscribe or Unsubscribe could change it.
	for (const auto& [roomId, observers] : roomObservers) joins.push_back(Rejoin(roomId));
	for (Task<>& join : joins) co_await join;
}

void ChatRooms::Notify(
	const std::string& roomId, const char* callback, const std::function<void(IChatRoomObserver&)>& call) {
	const auto room = roomObservers.find(roomId);
	if (room == roomObservers.end()) return;
	// Callbacks may subscribe or unsubscribe, which would invalidate an iteration over the live
	// list. An observer removed during the round is still called in it, and the copy keeps it
	// alive until then.
	const std::vector<Observer> snapshot = room->second;
	for (const Observer& observer : snapshot) Guard(callback, [&] { call(*observer); });
}

Task<Result<>> ChatRooms::JoinChatRoom(std::string roomId, CancellationToken token) {
	if (!chat->isConnected())
		co_return ChatFailure(ChatErrorType::NotConnected, "ChatClient is not connected", Joining.ContextOf(roomId));
	// Erasing by iterator removes just this join's entry. Erasing by room id would also remove
	// those of overlapping joins, and Unsubscribe would then send its leave too early.
	const auto inFlight = joinsInFlight.insert(roomId);
	const ScopeExit ended([&] { joinsInFlight.erase(inFlight); });
	co_return co_await Perform(Joining, roomId, token);
}

Task<Result<>> ChatRooms::LeaveChatRoom(std::string roomId, CancellationToken token) {
	if (!chat->isConnected())
		co_return ChatFailure(ChatErrorType::NotConnected, "Not connected", Leaving.ContextOf(roomId));
	co_return co_await Perform(Leaving, roomId, token);
}

Task<Result<>> ChatRooms::Perform(TopicOperation operation, std::string roomId, CancellationToken token) {
	// Ends the wait when either the caller or the chat's lifecycle cancels.
	const CancellationSource linked({token, chat->lifecycle.token()});
	try {
		co_await std::invoke(operation.send, *chat->mqtt, chat->GetTopicFromRoomId(roomId), linked.token());
		co_return Result<>::Success();
	} catch (const Cancelled&) {
		co_return ChatFailure(ChatErrorType::OperationCancelled, operation.cancelled, operation.ContextOf(roomId));
	} catch (const std::exception& failure) {
		const std::string message = operation.failed + roomId;
		chat->logger->LogError(message + " - " + failure.what());
		co_return ChatFailure(
			ChatErrorType::NetworkError, message, operation.ContextOf(roomId), std::current_exception());
	}
}

Task<> ChatRooms::Rejoin(std::string roomId) {
	// Marked before the wait, so that a Subscribe in the meantime does not join a second time and
	// the last Unsubscribe still sends a leave. The mark is taken back on failure, so the next
	// Subscribe joins again.
	subscribedRooms.insert(roomId);
	const Result<> joined = co_await Perform(Joining, roomId, {});
	if (!joined.IsSuccessful()) subscribedRooms.erase(roomId);
}

// Keeps an observer's exception from skipping the remaining observers or failing a Subscribe that
// has already joined. Only types derived from std::exception are caught.
void ChatRooms::Guard(const char* callback, const std::function<void()>& call) const {
	try {
		call();
	} catch (const std::exception& failure) {
		chat->logger->LogError(Format("Observer threw exception in {0}: {1}", callback, failure.what()));
	}
}

} // namespace velmora
