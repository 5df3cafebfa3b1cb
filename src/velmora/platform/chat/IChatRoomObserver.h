#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/chat/IChatMessage.h"

namespace velmora {

// Receives the events of one room. An observer may subscribe and unsubscribe inside its callbacks. Exceptions that it
// throws are logged.
class IChatRoomObserver {
public:
	virtual ~IChatRoomObserver() = default;

	virtual void OnMessageReceived(const ChatMessagePtr& message) = 0;
	// Called only on the observer whose Subscribe joined the room.
	virtual void OnRoomJoined(const std::string& roomId) = 0;
	// Called only on the observer whose Unsubscribe left the room.
	virtual void OnRoomLeft(const std::string& roomId) = 0;
	// A message of the local player had no text, or was dropped by the middlewares or by moderation.
	virtual void OnMessageBlocked(const ChatMessagePtr& message, BlockReason reason) = 0;
};

// An observer's subscription. Dispose it to unsubscribe.
class IChatRoomSubscription : public IDisposable {
public:
	virtual const std::string& roomId() const = 0;
	virtual bool isActive() const = 0;
};

} // namespace velmora
