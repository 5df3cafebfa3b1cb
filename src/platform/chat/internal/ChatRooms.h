#pragma once

#include "platform/chat/internal/ChatContext.h"

namespace Velmora {

// The observers of each room, and the broker subscriptions that they need. The registry outlives connections, whereas
// the broker forgets a clean session's subscriptions; so each new connection joins the rooms again.
class ChatRooms : public Owned {
public:
	using Observer = std::shared_ptr<IChatRoomObserver>;

	explicit ChatRooms(std::shared_ptr<ChatContext> chat) : chat(std::move(chat)) {}

	Task<std::shared_ptr<IChatRoomSubscription>> Subscribe(
		std::string roomId, Observer observer, CancellationToken token);
	void Unsubscribe(std::string roomId, Observer observer);
	// A room that cannot be joined keeps its observers. The next Subscribe or connection tries it again.
	Task<> RejoinAll();

	// Calls the room's observers as they stand now. The callback's name is for the log.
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
	std::map<std::string, std::vector<Observer>> roomObservers; // no list is empty
	std::set<std::string> subscribedRooms;
	std::multiset<std::string> joinsInFlight;
};

} // namespace Velmora
