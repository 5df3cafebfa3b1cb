#pragma once

#include "velmora/platform/chat/internal/ChatRooms.h"

namespace velmora {

// The handle returned by Subscribe. It holds only weak references, so an observer may store its own subscription.
class ChatRoomSubscription : public IChatRoomSubscription {
public:
	ChatRoomSubscription(std::weak_ptr<ChatRooms> rooms, std::string roomId, std::weak_ptr<IChatRoomObserver> observer)
		: rooms(std::move(rooms)), roomId_(std::move(roomId)), observer(std::move(observer)) {}

	const std::string& roomId() const override { return roomId_; }
	bool isActive() const override { return !isDisposed; }

	void Dispose() override {
		// Set before the call, since OnRoomLeft may dispose this handle again or destroy it.
		if (std::exchange(isDisposed, true)) return;
		const auto registry = rooms.lock();
		if (const auto registered = observer.lock(); registry && registered) registry->Unsubscribe(roomId_, registered);
	}

private:
	const std::weak_ptr<ChatRooms> rooms;
	const std::string roomId_;
	const std::weak_ptr<IChatRoomObserver> observer;
	bool isDisposed = false;
};

} // namespace velmora
