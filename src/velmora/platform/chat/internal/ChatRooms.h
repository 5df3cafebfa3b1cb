#pragma once

#include "velmora/platform/chat/internal/ChatContext.h"

#include <set>

namespace velmora {

// The rooms' observers and the MQTT subscriptions that they need. The broker forgets subscriptions when the connection
// ends (clean session), so all rooms are joined again after every connect.
class ChatRooms : public Owned {
public:
	using Observer = std::shared_ptr<IChatRoomObserver>;

	explicit ChatRooms(std::shared_ptr<ChatContext> chat) : chat(std::move(chat)) {}

	Task<std::shared_ptr<IChatRoomSubscription>> Subscribe(
		std::string roomId, Observer observer, CancellationToken token);
	void Unsubscribe(std::string roomId, Observer observer);
	// A room that cannot be joined keeps its observers, and is tried again at the next Subscribe or Connect.
	Task<> RejoinAll();

	// Calls all current observers of the room. `callback` is the name used in logs.
	void Notify(const std::string& roomId, const char* callback, const std::function<void(IChatRoomObserver&)>& call);

private:
	struct TopicOperation;

	Task<Result<>> JoinChatRoom(std::string roomId, CancellationToken token);
	Task<Result<>> LeaveChatRoom(std::string roomId, CancellationToken token);
	Task<Result<>> Perform(TopicOperation operation, std::string roomId, CancellationToken token);
	Task<> Rejoin(std::string roomId);
	void Guard(const char* callback, const std::function<void()>& call) const;

	static const TopicOperation Joining;
	static const TopicOperation Leaving;

	const std::shared_ptr<ChatContext> chat;
	std::map<std::string, std::vector<Observer>> roomObservers; // never holds an empty list
	std::set<std::string> subscribedRooms;
	std::multiset<std::string> joinsInFlight;
};

} // namespace velmora
