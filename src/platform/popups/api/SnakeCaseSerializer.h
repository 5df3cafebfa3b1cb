#pragma once

#include "base/records/Record.h"

namespace Velmora::Popups {

// Reads records from JSON whose members are named in snake case: "StartDate" is read from "start_date". A member that
// is listed with a small first letter has a JSON name of its own and keeps it; so do the keys of maps.
class SnakeCaseSerializer {
public:
	// Throws JsonException.
	template<class T>
	static T Deserialize(std::string_view data) {
		JsonValue json = JsonValue::Parse(data);
		T sample{};
		RenameMembers(json, DescriptorOf<T>::descriptor, &sample);
		return FromJson<T>(json);
	}

private:
	// Gives the members the names that the type lists. Those are found through an object of the type, the sample.
	static void RenameMembers(JsonValue& json, const TypeDescriptor& type, void* sample);
	static void RenameRecord(JsonValue& json, const TypeDescriptor& type, void* sample);
};

} // namespace Velmora::Popups
