/*
 * Converts single values to and from plain strings, as needed for map keys, enumeration names and
 * numbers given as text. ReadText, WriteText and ExpectedText switch on the same kinds and must
 * stay in step: one parses, one prints, and one words what an error message expects. The
 * descriptors of JsonValue and DateTime are defined here because they need the complete types,
 * which TypeDescriptor.h just declares. The list helpers at the end do the address arithmetic for
 * lists whose element type is known only at run time.
 */
#include "velmora/base/json/Json.h"
#include "velmora/base/records/NumberDescriptors.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/DateTime.h"

namespace velmora {

namespace {

// Tries the signed type first and the unsigned one for what exceeds it, such as
// 18446744073709551615. StoreWhole then checks the range of the real kind, so "300" parses but is
// refused for a UInt8.
bool ReadWhole(TypeKind kind, void* value, std::string_view text) {
	std::int64_t number = 0;
	if (TryParse(text, number)) return StoreWhole(kind, value, number);
	std::uint64_t large = 0;
	return TryParse(text, large) && StoreWhole(kind, value, large);
}

template<class T>
std::string RangeText() {
	return Format("a whole number from {0} to {1}", std::numeric_limits<T>::min(), std::numeric_limits<T>::max());
}

std::string NamesText(const EnumInfo& names) {
	std::vector<std::string> texts;
	for (const EnumInfo::Value& each : names.values()) texts.emplace_back(each.name);
	constexpr std::size_t few = 12;
	// Up to 12 names are listed in full; from 13 on, the message names the enumeration instead, to
	// stay readable.
	return texts.size() > few ? Format("a name of {0}", names.name()) : "one of " + Join(texts, ", ");
}

bool ReadDate(void* value, std::string_view text) {
	DateTime& date = *static_cast<DateTime*>(value);
	if (!TryParse(text, date)) return false;
	// The search for a time zone starts at the first colon, because the hyphens of the date would
	// pass for an offset. 2025-01-31T12:00:00Z has a Z after it and keeps its zone, while
	// 2025-01-31T12:00:00 and a date without a time become unspecified.
	const std::size_t time = text.find(':');
	if (time == std::string_view::npos || text.find_first_of("Zz+-", time) == std::string_view::npos) {
		date = date.As(DateTimeKind::Unspecified);
	}
	return true;
}

} // namespace

// constinit guarantees that the descriptor is ready before any dynamic initializer runs, so static
// objects elsewhere can use it.
constinit const TypeDescriptor DescriptorOf<JsonValue>::descriptor{.kind = TypeKind::Json, .size = sizeof(JsonValue)};

constinit const TypeDescriptor DescriptorOf<DateTime>::descriptor = CustomDescriptor<DateTime>(
	&ReadDate, [](const void* value) { return static_cast<const DateTime*>(value)->ToText(); },
	"a date such as 2025-01-31T12:00:00Z");

bool ReadText(const TypeDescriptor& descriptor, void* value, std::string_view text) {
	switch (descriptor.kind) {
	case TypeKind::Bool: return TryParse(text, *static_cast<bool*>(value));
	case TypeKind::Float: return TryParse(text, *static_cast<float*>(value));
	case TypeKind::Double: return TryParse(text, *static_cast<double*>(value));
	case TypeKind::Text: *static_cast<std::string*>(value) = text; return true;
	case TypeKind::Enum: {
		std::int64_t number = 0;
		// An unknown name leaves the value unchanged, since storing comes after a successful
		// lookup.
		return descriptor.names().Find(text, number) && StoreWhole(descriptor.number, value, number);
	}
	case TypeKind::Custom: return descriptor.readText && descriptor.readText(value, text);
	// The text needs an object to be parsed into, so a new one is made first and replaces what was
	// held.
	case TypeKind::Optional: return ReadText(*descriptor.element, descriptor.create(value, nullptr), text);
	// Lists, sets, maps, records, pointers and JSON have no form as plain text, so the answer for
	// them is false.
	default: return IsWhole(descriptor.kind) && ReadWhole(descriptor.kind, value, text);
	}
}

std::string WriteText(const TypeDescriptor& descriptor, const void* value) {
	switch (descriptor.kind) {
	case TypeKind::Bool: return ToText(*static_cast<const bool*>(value));
	case TypeKind::Float: return ToText(*static_cast<const float*>(value));
	case TypeKind::Double: return ToText(*static_cast<const double*>(value));
	case TypeKind::Text: return *static_cast<const std::string*>(value);
	case TypeKind::Enum: return descriptor.names().NameOf(LoadWhole(descriptor.number, value));
	// LoadWhole returns a signed number; without the cast, large values would be printed as
	// negative.
	case TypeKind::UInt64: return ToText(static_cast<std::uint64_t>(LoadWhole(descriptor.kind, value)));
	case TypeKind::Custom: return descriptor.writeText ? descriptor.writeText(value) : std::string();
	case TypeKind::Optional: {
		const void* held = descriptor.target(const_cast<void*>(value));
		// An empty Optional and an Optional holding an empty text both give an empty string.
		return held ? WriteText(*descriptor.element, held) : std::string();
	}
	default: return IsWhole(descriptor.kind) ? ToText(LoadWhole(descriptor.kind, value)) : std::string();
	}
}

std::string ExpectedText(const TypeDescriptor& descriptor) {
	switch (descriptor.kind) {
	case TypeKind::Bool: return "true or false";
	case TypeKind::Float:
	case TypeKind::Double: return "a number";
	case TypeKind::Enum: return NamesText(descriptor.names());
	case TypeKind::Text: return "a text";
	case TypeKind::Json: return "any JSON";
	case TypeKind::List:
	case TypeKind::Array:
	case TypeKind::Set: return "an array";
	case TypeKind::Map:
	case TypeKind::Record: return "an object";
	case TypeKind::Pointer:
	// The holder itself is not mentioned, because the JSON shows the held value directly.
	case TypeKind::Optional: return ExpectedText(*descriptor.element);
	case TypeKind::Custom: return descriptor.expected;
	// The lambda is called with a value of the C++ type that matches the kind; its type alone
	// matters, as it selects the limits.
	default: return WithWholeType(descriptor.kind, []<class T>(T) { return RangeText<T>(); });
	}
}

// The index is not checked. The address holds until the list is resized.
void* ElementAt(const TypeDescriptor& list, void* value, std::size_t index) {
	return static_cast<std::byte*>(list.elements(value).first) + index * list.element->size;
}

void* AddElement(const TypeDescriptor& list, void* value) {
	// Taken before the resize, as the old count is the index of the new element.
	const std::size_t count = list.elements(value).count;
	list.resize(value, count + 1);
	return ElementAt(list, value, count);
}

} // namespace velmora
