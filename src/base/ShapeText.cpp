#include "base/DateTime.h"
#include "base/Format.h"
#include "base/Json.h"
#include "base/Numbers.h"
#include "base/ShapeNumbers.h"
#include "base/Text.h"

namespace {

bool ReadWhole(ShapeKind kind, void* value, std::string_view text) {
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
	return texts.size() > few ? Format("a name of {0}", names.name()) : "one of " + Join(texts, ", ");
}

bool ReadDate(void* value, std::string_view text) {
	DateTime& date = *static_cast<DateTime*>(value);
	if (!TryParse(text, date)) return false;
	const std::size_t time = text.find(':');
	if (time == std::string_view::npos || text.find_first_of("Zz+-", time) == std::string_view::npos) {
		date = date.As(DateTimeKind::Unspecified);
	}
	return true;
}

} // namespace

constinit const Shape ShapeOf<JsonValue>::shape{.kind = ShapeKind::Json, .size = sizeof(JsonValue)};

constinit const Shape ShapeOf<DateTime>::shape = CustomShape<DateTime>(
	&ReadDate, [](const void* value) { return static_cast<const DateTime*>(value)->ToText(); },
	"a date such as 2025-01-31T12:00:00Z");

bool ReadText(const Shape& shape, void* value, std::string_view text) {
	switch (shape.kind) {
	case ShapeKind::Bool: return TryParse(text, *static_cast<bool*>(value));
	case ShapeKind::Float: return TryParse(text, *static_cast<float*>(value));
	case ShapeKind::Double: return TryParse(text, *static_cast<double*>(value));
	case ShapeKind::Text: *static_cast<std::string*>(value) = text; return true;
	case ShapeKind::Enum: {
		std::int64_t number = 0;
		return shape.names().Find(text, number) && StoreWhole(shape.number, value, number);
	}
	case ShapeKind::Custom: return shape.readText && shape.readText(value, text);
	case ShapeKind::Optional: return ReadText(*shape.element, shape.create(value, nullptr), text);
	default: return IsWhole(shape.kind) && ReadWhole(shape.kind, value, text);
	}
}

std::string WriteText(const Shape& shape, const void* value) {
	switch (shape.kind) {
	case ShapeKind::Bool: return ToText(*static_cast<const bool*>(value));
	case ShapeKind::Float: return ToText(*static_cast<const float*>(value));
	case ShapeKind::Double: return ToText(*static_cast<const double*>(value));
	case ShapeKind::Text: return *static_cast<const std::string*>(value);
	case ShapeKind::Enum: return shape.names().NameOf(LoadWhole(shape.number, value));
	case ShapeKind::UInt64: return ToText(static_cast<std::uint64_t>(LoadWhole(shape.kind, value)));
	case ShapeKind::Custom: return shape.writeText ? shape.writeText(value) : std::string();
	case ShapeKind::Optional: {
		const void* held = shape.target(const_cast<void*>(value));
		return held ? WriteText(*shape.element, held) : std::string();
	}
	default: return IsWhole(shape.kind) ? ToText(LoadWhole(shape.kind, value)) : std::string();
	}
}

std::string ExpectedText(const Shape& shape) {
	switch (shape.kind) {
	case ShapeKind::Bool: return "true or false";
	case ShapeKind::Float:
	case ShapeKind::Double: return "a number";
	case ShapeKind::Enum: return NamesText(shape.names());
	case ShapeKind::Text: return "a text";
	case ShapeKind::Json: return "any JSON";
	case ShapeKind::List:
	case ShapeKind::Array:
	case ShapeKind::Set: return "an array";
	case ShapeKind::Map:
	case ShapeKind::Record: return "an object";
	case ShapeKind::Pointer:
	case ShapeKind::Optional: return ExpectedText(*shape.element);
	case ShapeKind::Custom: return shape.expected;
	default: return WithWholeType(shape.kind, []<class T>(T) { return RangeText<T>(); });
	}
}

void* ElementAt(const Shape& list, void* value, std::size_t index) {
	return static_cast<std::byte*>(list.elements(value).first) + index * list.element->size;
}

void* AddElement(const Shape& list, void* value) {
	const std::size_t count = list.elements(value).count;
	list.resize(value, count + 1);
	return ElementAt(list, value, count);
}
