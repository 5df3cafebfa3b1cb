#pragma once

#include <memory>
#include <utility>

namespace velmora {

// Base class of the process-wide singletons that stand for the machine rather than the game: the device, its files, its
// network, a phone's services. Access one as `Device::Current()`. The first use creates the default instance; a test
// substitutes a fake with Use. It survives a restart of the game, since the device does.
//
// T supplies the default through a static `std::shared_ptr<T> MakeDefault()`.
template<class T>
class ProcessWide {
public:
	static T& Current() { return *Slot(); }
	static std::shared_ptr<T> CurrentShared() { return Slot(); }

	// Returns the previous instance, to be restored later. Not thread-safe.
	static std::shared_ptr<T> Use(std::shared_ptr<T> instance) { return std::exchange(Slot(), std::move(instance)); }

private:
	static std::shared_ptr<T>& Slot() {
		static std::shared_ptr<T> slot = T::MakeDefault();
		return slot;
	}
};

} // namespace velmora
