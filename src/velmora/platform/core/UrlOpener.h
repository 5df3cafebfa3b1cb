#pragma once

#include <string>

namespace velmora {

// Opens URLs, as an interface that tests can replace.
class IUrlOpener {
public:
	virtual ~IUrlOpener() = default;
	virtual void OpenUrl(const std::string& url) = 0;
};

// Opens web and mail URLs in the device's own apps, outside the game.
class EngineUrlOpener : public IUrlOpener {
public:
	void OpenUrl(const std::string& url) override;
};

} // namespace velmora
