#pragma once

#include "engine/tasks/Task.h"
#include "platform/core/Result.h"

namespace google::protobuf {
class Message;
}

namespace Velmora {

// The player's connection with the game server.
class IMetagameConnection {
public:
	using Message = google::protobuf::Message;

	virtual ~IMetagameConnection() = default;
	virtual bool isConnected() const = 0;
	virtual Task<Result<>> Connect(CancellationToken cancellationToken) = 0;
	virtual void Disconnect(bool isForceful) = 0;
	// Fills the given response. What the server answers with an error fails with a MetagameServerError.
	virtual Task<Result<>> Request(
		std::string route, std::shared_ptr<const Message> parameters, std::shared_ptr<Message> response) = 0;
};

} // namespace Velmora
