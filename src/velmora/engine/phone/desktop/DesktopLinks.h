#pragma once

#include "velmora/engine/phone/Links.h"

namespace velmora {

// The desktop's deep links: the launch URL comes from the command line, and a test opens further ones.
class DesktopLinks : public ILinks {
public:
	explicit DesktopLinks(std::string launchAddress = {}) {
		if (!launchAddress.empty()) unhandled_.push_back(std::move(launchAddress));
	}

	void Open(std::string address) {
		// Nobody may handle them.
		if (unhandled_.size() == MaxUnhandled) unhandled_.erase(unhandled_.begin());
		unhandled_.push_back(std::move(address));
		opened_.Trigger();
	}

	std::vector<std::string>& unhandled() override { return unhandled_; }
	IEventBinder<>& opened() override { return opened_; }

private:
	static constexpr std::size_t MaxUnhandled = 100;

	std::vector<std::string> unhandled_;
	BindableEvent<> opened_;
};

} // namespace velmora
