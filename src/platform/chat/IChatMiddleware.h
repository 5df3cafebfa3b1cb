#pragma once

#include "platform/chat/IChatMessage.h"

namespace Velmora {

// One stage of the pipeline that every incoming message passes, live or from the history. It runs on the main thread.
class IChatMiddleware {
public:
	virtual ~IChatMiddleware() = default;
	// False drops the message. It may be replaced; later stages and the observers then see the replacement.
	virtual bool Process(ChatMessagePtr& message) = 0;
};

} // namespace Velmora
