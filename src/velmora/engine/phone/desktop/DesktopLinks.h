#pragma once

#include "velmora/engine/phone/Links.h"

namespace velmora {

// The desktop's deep links: the launch URL comes from the command line, and a test opens further ones.
class DesktopLinks : public ILinks {
public:
	explicit DesktopLinks(std::string launchAddress = {}) : launchAddress_(std::move(launchAddress)) {}

	void Open(const std::string& address) { opened_.Set(address); }

	std::string launchAddress() const override { return launchAddress_; }
	IEventBinder<std::string>& opened() override { return opened_; }

private:
	std::string launchAddress_;
	BindableEvent<std::string> opened_{true};
};

} // namespace velmora
