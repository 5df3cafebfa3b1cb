#pragma once

#include <string>

namespace Velmora {

// Tells which lines belong to one run of the app.
class ISessionIDProvider {
public:
	virtual ~ISessionIDProvider() = default;
	virtual std::string GetSessionID() = 0;
};

// One random id for the whole process, restarts of the game included.
class SessionIDProvider : public ISessionIDProvider {
public:
	std::string GetSessionID() override;
};

} // namespace Velmora
