#pragma once

#include "velmora/base/records/Record.h"

namespace velmora::Popups {

// Parses JSON with snake_case names: the member "StartDate" is read from "start_date". Members listed with a lower-case
// initial have an explicit JSON name and are not converted, nor are map keys.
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
	// Renames the JSON members to the names that the type lists. These can only be read from an object, the sample.
	static void RenameMembers(JsonValue& json, const TypeDescriptor& type, void* sample);
	static void RenameRecord(JsonValue& json, const TypeDescriptor& type, void* sample);
};

} // namespace velmora::Popups
