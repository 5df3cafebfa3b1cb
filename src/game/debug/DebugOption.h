#pragma once

#include "velmora/base/records/TypeDescriptor.h"

#include <functional>

namespace critters {

// One entry of the debug panel: an action to run or a value to edit. An option refers to members of its container,
// which the panel keeps alive.
struct DebugOption {
	std::string category; // empty for the general category
	std::string name;
	std::function<void()> run = {}; // for actions

	// For values.
	const TypeDescriptor* descriptor = nullptr;
	std::function<std::string()> read = {};
	std::function<bool(std::string_view)> write = {}; // returns false and changes nothing if the text is invalid

	static DebugOption Action(std::string category, std::string name, std::function<void()> run) {
		return {std::move(category), std::move(name), std::move(run)};
	}
	template<class T>
	static DebugOption Value(std::string category, std::string name, T& field) {
		return Property<T>(
			std::move(category), std::move(name), [&field] { return field; },
			[&field](const T& value) { field = value; });
	}
	template<class T>
	static DebugOption Property(
		std::string category, std::string name, std::function<T()> get, std::function<void(const T&)> set) {
		return {std::move(category), std::move(name), {}, &DescriptorOf<T>::descriptor,
			[get = std::move(get)] {
				const T value = get();
				return WriteText(DescriptorOf<T>::descriptor, &value);
			},
			[set = std::move(set)](std::string_view text) {
				T value{};
				if (!ReadText(DescriptorOf<T>::descriptor, &value, text)) return false;
				set(value);
				return true;
			}};
	}
};

// A group of options in the debug panel.
class IDebugContainer {
public:
	virtual ~IDebugContainer() = default;
	virtual const char* name() const = 0;
	virtual std::vector<DebugOption> GetOptions() = 0;
};

} // namespace critters
