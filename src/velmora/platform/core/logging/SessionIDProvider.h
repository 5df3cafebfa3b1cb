#pragma once

#include <string>

namespace velmora {

// Gives the session id that groups the log lines of one run of the app.
class ISessionIDProvider {
public:
	virtual ~ISessionIDProvider() = default;
	virtual std::string GetSessionID() = 0;
};

// One random id per process. It stays the same when the game restarts inside the process.
class SessionIDProvider : public ISessionIDProvider {
public:
	std::string GetSessionID() override;
};

} // namespace velmora
