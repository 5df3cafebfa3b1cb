#pragma once

#include "velmora/platform/chat/IChatMessage.h"

namespace velmora {

// One stage of the pipeline that every incoming message passes, live or from the history. It runs on the main thread.
class IChatMiddleware {
public:
	virtual ~IChatMiddleware() = default;
	// Return false to drop the message. A stage may replace the message; later stages and the observers get the
	// replacement.
	virtual bool Process(ChatMessagePtr& message) = 0;
};

} // namespace velmora
