#pragma once

#include "base/Owned.h"
#include "platform/chat/IChatMessage.h"

namespace Velmora {

// Hears what happens in a room. An observer may subscribe and unsubscribe inside its callbacks; what it throws is
// logged.
class IChatRoomObserver {
public:
	virtual ~IChatRoomObserver() = default;

	virtual void OnMessageReceived(const ChatMessagePtr& message) = 0;
	// Only for the observer whose Subscribe made the client join.
	virtual void OnRoomJoined(const std::string& roomId) = 0;
	// Only for the observer whose Unsubscribe made the client leave.
	virtual void OnRoomLeft(const std::string& roomId) = 0;
	// The pipeline dropped a message of the local player.
	virtual void OnMessageBlocked(const ChatMessagePtr& message, BlockReason reason) = 0;
};

// One registration of an observer. Disposing it unsubscribes, once.
class IChatRoomSubscription : public IDisposable {
public:
	virtual const std::string& roomId() const = 0;
	virtual bool isActive() const = 0;
};

} // namespace Velmora
