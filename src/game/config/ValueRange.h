#pragma once

#include "velmora/base/records/Record.h"

namespace critters {

// Looks at all members of a record, however deep. Each number must lie in the range, which none that is no number (NaN)
// does, and each enumeration must have a value of this version: others can be read, but mean nothing here.
class ValueRange {
public:
	ValueRange(double least, double most) : least(least), most(most) {}

	// Throws an ArgumentException that names the member.
	template<class T>
	void Check(const T& record) const {
		Check(DescriptorOf<T>::descriptor, const_cast<T*>(&record), {});
	}

private:
	void Check(const TypeDescriptor& type, void* value, std::string_view member) const;
	void CheckNumber(double number, std::string_view member) const;
	void CheckCustom(const TypeDescriptor& type, const void* value, std::string_view member) const;

	const double least;
	const double most;
};

} // namespace critters
