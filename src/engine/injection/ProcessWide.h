#pragma once

#include <memory>
#include <utility>

// Base of what exists once in the process and is not the game's: the device, its files and its network, the services of
// a phone. Everybody reaches it as `Device::Current()`. The first use makes the instance that belongs to this machine;
// a test puts another in its place. It survives a restart of the game, since the device does.
//
// T states how it is made by a static `std::shared_ptr<T> MakeDefault()`.
template<class T>
class ProcessWide {
public:
	static T& Current() { return *Slot(); }
	static std::shared_ptr<T> CurrentShared() { return Slot(); }

	// Returns the former instance, to be put back later. Nobody else may use the service meanwhile.
	static std::shared_ptr<T> Use(std::shared_ptr<T> instance) { return std::exchange(Slot(), std::move(instance)); }

private:
	static std::shared_ptr<T>& Slot() {
		static std::shared_ptr<T> slot = T::MakeDefault();
		return slot;
	}
};
