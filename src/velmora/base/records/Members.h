#pragma once

#include "velmora/base/records/TypeDescriptor.h"

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

namespace velmora {

// How a member's numbers are deserialized.
//                fraction into an integer       string          other kinds
//     Plain      error                          parsed or error error
//     Balance    rounded half to even           0               0
//     Lenient    truncated (a byte: 0)          parsed or 0     0
// A number outside the member's range is always an error.
enum class NumberRule : std::uint8_t { Plain, Balance, Lenient };

// How an enumeration is serialized.
enum class EnumRule : std::uint8_t {
	// As its number; names are read as well.
	Number,
	// As its name; an unknown name is an error.
	Name,
	// As its name; an unknown name gives 0.
	SafeStringEnum,
	// A flag set as "Fire,Water"; unknown names add nothing.
	StringFlags,
	// A list of enumerations as one string, "Fire,Water"; unknown names are skipped.
	StringFlagsList,
};

// One reflected field of a record: its name, type, offset and serialization options.
struct Member {
	std::string_view name;
	const TypeDescriptor* descriptor = nullptr;
	std::int32_t offset = 0;
	NumberRule numbers = NumberRule::Plain;
	EnumRule enums = EnumRule::Number;
	bool required = false;               // missing or null is an error
	bool optional = false;               // templates may leave the reference empty
	bool omitEmpty = false;              // not written while absent or empty
	bool omitDefault = false;            // not written while absent, empty, 0 or false
	bool readOnly = false;               // written, ignored when read
	bool asText = false;                 // serialized as a string that contains JSON
	const JsonValue* constant = nullptr; // written as this; there is no field

	void* In(void* record) const { return static_cast<char*>(record) + offset; }
	const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

// The reflection table of a record class: names, offsets and type descriptors of its members, in declared order.
class MemberTable {
public:
	MemberTable(void* sample, TableSource::ListFunction list);
	~MemberTable();
	MemberTable(const MemberTable&) = delete;
	MemberTable& operator=(const MemberTable&) = delete;

	const std::vector<Member>& members() const { return members_; }
	bool hasRequired() const { return hasRequired_; }
	// By exact name, else by an older name, else ignoring case. Null when there is none.
	const Member* Find(std::string_view name) const;

private:
	friend class Members;
	std::vector<Member> members_;
	std::vector<std::pair<std::string_view, std::size_t>> oldNames_;
	std::vector<std::unique_ptr<const JsonValue>> constants_;
	bool hasRequired_ = false;
};

// The builder with which records and scene components declare their fields. One declaration serves serialization,
// copying, comparison and templates:
//     void List(Members& m) { m("Id", id).Required()("Speed", speed).OmitDefault()("Traits", traits); }
// An option applies to the member before it. Names must be string literals. List is called for one object per class, so
// it must not depend on the object's state. A derived class calls its base's List first.
class Members {
public:
	template<class T>
	Members& operator()(const char* name, T& field) {
		return Add(name, &field, DescriptorOf<T>::descriptor);
	}
	// For templates: the reference may stay empty.
	template<class T>
	Members& Optional(const char* name, T& field) {
		return Add(name, &field, DescriptorOf<T>::descriptor).Optional();
	}
	// A pointer to an interface (or a list or map of such pointers) that is deserialized as the class T.
	template<class T, class Field>
	Members& As(const char* name, Field& field) {
		return Add(name, &field, DescribeAs<Field, T>::descriptor);
	}
	// Written with this value, ignored when read.
	Members& Constant(const char* name, const JsonValue& value);

	Members& Optional();
	Members& Required();
	Members& OldName(const char* name); // repeat it for several
	Members& OmitEmpty();
	Members& OmitDefault();
	Members& Text();

	Members& Balance();
	Members& Lenient();

	Members& AsName();
	Members& SafeStringEnum();
	Members& StringFlags();
	Members& StringFlagsList();

	// Serializes the member through a custom descriptor, which must be one for the field's type.
	Members& Through(const TypeDescriptor& form);

private:
	friend class MemberTable;
	Members(MemberTable& table, const void* sample) : table_(table), sample_(static_cast<const char*>(sample)) {}
	Members& Add(const char* name, const void* field, const TypeDescriptor& descriptor);
	Member& last() { return table_.members_.back(); }

	MemberTable& table_;
	const char* sample_;
};

} // namespace velmora
