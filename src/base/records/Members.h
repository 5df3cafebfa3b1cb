#pragma once

#include "base/records/TypeDescriptor.h"

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

// How JSON becomes numbers, per member.
//                fraction into a whole number   text            other kinds
//     Plain      error                          parsed or error error
//     Balance    halves to even                 0               0
//     Lenient    cut (a byte: 0)                parsed or 0     0
// A number outside the member's range is always an error.
enum class NumberRule : std::uint8_t { Plain, Balance, Lenient };

// How an enumeration stands in JSON.
enum class EnumRule : std::uint8_t {
	// As its number; names are read as well.
	Number,
	// As its name; an unknown name is an error.
	Name,
	// As its name; an unknown name gives 0.
	SafeStringEnum,
	// A flag set as "Fire,Water"; unknown names add nothing.
	StringFlags,
	// A list of enumerations as "Fire,Water" in one text; unknown names are skipped.
	StringFlagsList,
};

struct Member {
	std::string_view name;
	const TypeDescriptor* descriptor = nullptr;
	std::int32_t offset = 0;
	NumberRule numbers = NumberRule::Plain;
	EnumRule enums = EnumRule::Number;
	bool required = false;               // JSON without it, or with null, is unreadable
	bool optional = false;               // templates may leave the reference empty
	bool omitEmpty = false;              // not written while absent or empty
	bool omitDefault = false;            // not written while absent, empty, 0 or false
	bool readOnly = false;               // written, ignored when read
	bool asText = false;                 // its JSON is kept inside a JSON text
	const JsonValue* constant = nullptr; // written as this; there is no field

	void* In(void* record) const { return static_cast<char*>(record) + offset; }
	const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

// Names, places and shapes of a record's members, in their declared order.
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

// Records and scene components list their members with this, once for reading, writing, copying, comparing and
// templates alike:
//     void List(Members& m) { m("Id", id).Required()("Speed", speed).OmitDefault()("Traits", traits); }
// A mark applies to the member before it. Names must be constant texts. List is called for one object of the class, so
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
	// A pointer to an interface (or a list or map of such) that is read as the class T.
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
	Members& ReadOnly();
	Members& Text();

	Members& Balance();
	Members& Lenient();

	Members& AsName();
	Members& SafeStringEnum();
	Members& StringFlags();
	Members& StringFlagsList();

	// Reads and writes the member in a form of its own. The shape must be one for the field's type.
	Members& Through(const TypeDescriptor& form);

private:
	friend class MemberTable;
	Members(MemberTable& table, const void* sample) : table_(table), sample_(static_cast<const char*>(sample)) {}
	Members& Add(const char* name, const void* field, const TypeDescriptor& descriptor);
	Member& last() { return table_.members_.back(); }

	MemberTable& table_;
	const char* sample_;
};
