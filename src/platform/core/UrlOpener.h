#pragma once

#include <string>

namespace Velmora {

// Lets services send the player to an address.
class IUrlOpener {
public:
	virtual ~IUrlOpener() = default;
	virtual void OpenUrl(const std::string& url) = 0;
};

// Opens web and mail addresses with the device, outside the app.
class EngineUrlOpener : public IUrlOpener {
public:
	void OpenUrl(const std::string& url) override;
};

} // namespace Velmora
