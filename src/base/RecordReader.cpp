#include "base/Format.h"
#include "base/Numbers.h"
#include "base/Record.h"
#include "base/ShapeNumbers.h"
#include "base/Text.h"

#include <algorithm>
#include <cmath>

namespace {

struct Rules {
	NumberRule numbers = NumberRule::Plain;
	EnumRule enums = EnumRule::Number;
};

// The way from the outermost value to the one being read. It is only looked at when something fails.
struct Place {
	const Place* outer = nullptr;
	std::string_view name;
	std::size_t index = 0; // for elements, which have no name
};

std::string PathTo(const Place& place) {
	if (!place.outer) return {};
	const std::string path = PathTo(*place.outer);
	if (place.name.data() == nullptr) return Format("{0}[{1}]", path, place.index);
	return path.empty() ? std::string(place.name) : path + "." + std::string(place.name);
}

// Walks a well-formed JSON text to the value at a place.
class PlaceFinder {
public:
	explicit PlaceFinder(std::string_view text) : text(text) {}

	std::size_t LineOf(const Place& place) {
		GoTo(place);
		return 1 + static_cast<std::size_t>(std::ranges::count(text.substr(0, at), '\n'));
	}

private:
	char Next() const { return at < text.size() ? text[at] : '\0'; }

	void GoTo(const Place& place) {
		if (place.outer) {
			GoTo(*place.outer);
			++at;
		}
		SkipBlanks();
		std::size_t index = 0;
		while (place.outer && Next() != ']' && Next() != '}' && Next() != '\0') {
			const std::string_view name = place.name.data() ? TakeName() : std::string_view();
			if (place.name.data() ? name == place.name : index == place.index) return;
			SkipValue();
			++index;
		}
	}

	std::string_view TakeName() {
		const std::size_t begin = at + 1;
		SkipText();
		const std::string_view name = text.substr(begin, at - begin - 1);
		SkipBlanks();
		++at;
		SkipBlanks();
		return name;
	}

	// With the comma behind it.
	void SkipValue() {
		int depth = 0;
		while (at < text.size()) {
			const char next = text[at];
			if (next == '"') {
				SkipText();
				continue;
			}
			if (depth == 0 && (next == ',' || next == ']' || next == '}')) break;
			depth += next == '[' || next == '{' ? 1 : next == ']' || next == '}' ? -1 : 0;
			++at;
		}
		if (Next() == ',') {
			++at;
			SkipBlanks();
		}
	}

	void SkipText() {
		for (++at; at < text.size() && text[at] != '"'; ++at) at += text[at] == '\\';
		++at;
	}

	void SkipBlanks() { at = std::min(text.find_first_not_of(" \t\r\n", at), text.size()); }

	const std::string_view text;
	std::size_t at = 0;
};

std::string FoundText(const JsonValue& json) {
	if (!json.IsText() && !json.IsNumber()) return std::string(json.kindText());
	constexpr std::size_t enough = 40;
	const std::string text = json.Write();
	return Utf16Length(text) > enough ? std::string(Utf16Prefix(text, enough)) + "..." : text;
}

class RecordReader {
public:
	explicit RecordReader(std::string_view source) : source(source) {}

	void Read(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const;

private:
	[[noreturn]] void Fail(const Place& place, std::string problem) const {
		throw JsonException(std::move(problem), PathTo(place), source.empty() ? 0 : PlaceFinder(source).LineOf(place));
	}
	[[noreturn]] void Unfit(const Shape& shape, const JsonValue& json, const Place& place) const {
		Fail(place, Format("expected {0}, found {1}", ExpectedText(shape), FoundText(json)));
	}

	void ReadFlag(const Shape& shape, bool& value, const JsonValue& json, NumberRule rule, const Place& place) const;
	void ReadWhole(const Shape& shape, void* value, const JsonValue& json, NumberRule rule, const Place& place) const;
	void ReadFraction(
		const Shape& shape, void* value, const JsonValue& json, NumberRule rule, const Place& place) const;
	void ReadEnum(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const;
	void ReadFlags(const Shape& shape, void* value, const JsonValue& json, const Place& place) const;
	void ReadNameList(const Shape& shape, void* value, const JsonValue& json, const Place& place) const;
	std::string NamesIn(const Shape& shape, const JsonValue& json, const Place& place) const;
	void ReadString(const Shape& shape, std::string& value, const JsonValue& json, const Place& place) const;
	void ReadCustom(const Shape& shape, void* value, const JsonValue& json, const Place& place) const;
	void ReadList(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const;
	void ReadSet(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const;
	void ReadMap(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const;
	void ReadHeld(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const;
	void ReadRecord(const Shape& shape, void* value, const JsonValue& json, const Place& place) const;
	void ReadMember(const Member& member, void* field, const JsonValue& json, const Place& place) const;
	void CheckRequired(const MemberTable& table, const JsonValue& json, const Place& place) const;

	const std::string_view source; // empty when there is no text to name lines of
};

void RecordReader::Read(const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const {
	switch (shape.kind) {
	case ShapeKind::Bool: return ReadFlag(shape, *static_cast<bool*>(value), json, rules.numbers, place);
	case ShapeKind::Float:
	case ShapeKind::Double: return ReadFraction(shape, value, json, rules.numbers, place);
	case ShapeKind::Enum: return ReadEnum(shape, value, json, rules, place);
	case ShapeKind::Text: return ReadString(shape, *static_cast<std::string*>(value), json, place);
	case ShapeKind::Json: *static_cast<JsonValue*>(value) = json; return;
	case ShapeKind::List:
	case ShapeKind::Array: return ReadList(shape, value, json, rules, place);
	case ShapeKind::Set: return ReadSet(shape, value, json, rules, place);
	case ShapeKind::Map: return ReadMap(shape, value, json, rules, place);
	case ShapeKind::Record: return ReadRecord(shape, value, json, place);
	case ShapeKind::Pointer:
	case ShapeKind::Optional: return ReadHeld(shape, value, json, rules, place);
	case ShapeKind::Custom: return ReadCustom(shape, value, json, place);
	default: return ReadWhole(shape, value, json, rules.numbers, place);
	}
}

void RecordReader::ReadFlag(
	const Shape& shape, bool& value, const JsonValue& json, NumberRule rule, const Place& place) const {
	if (json.IsBool()) {
		value = json.AsBool();
		return;
	}
	if (rule != NumberRule::Balance) {
		std::int64_t number = 0;
		if (json.IsWhole()) {
			value = json.AsNumber() != 0;
			return;
		}
		if (json.IsText() && TryParse(json.AsText(), value)) return;
		if (json.IsText() && TryParse(json.AsText(), number)) {
			value = number != 0;
			return;
		}
	}
	if (rule == NumberRule::Plain) Unfit(shape, json, place);
	value = false;
}

bool StoreJsonWhole(ShapeKind kind, void* value, const JsonValue& json) {
	return json.kind() == JsonValue::Kind::Unsigned ? StoreWhole(kind, value, json.AsUnsigned())
													: StoreWhole(kind, value, json.AsInteger());
}

// For numbers without a fraction.
bool StoreDouble(ShapeKind kind, void* value, double number) {
	constexpr double limit = 9223372036854775808.0;
	if (number >= -limit && number < limit) return StoreWhole(kind, value, static_cast<std::int64_t>(number));
	return number >= limit && number < 2 * limit && StoreWhole(kind, value, static_cast<std::uint64_t>(number));
}

void RecordReader::ReadWhole(
	const Shape& shape, void* value, const JsonValue& json, NumberRule rule, const Place& place) const {
	if (json.IsWhole()) {
		if (!StoreJsonWhole(shape.kind, value, json)) Unfit(shape, json, place);
		return;
	}
	if (json.IsNumber() && rule != NumberRule::Plain &&
		!(rule == NumberRule::Lenient && shape.kind == ShapeKind::UInt8)) {
		const double number = json.AsNumber();
		if (!StoreDouble(
				shape.kind, value, rule == NumberRule::Balance ? std::nearbyint(number) : std::trunc(number))) {
			Unfit(shape, json, place);
		}
		return;
	}
	if (json.IsText() && rule != NumberRule::Balance && ReadText(shape, value, json.AsText())) return;
	if (rule == NumberRule::Plain) Unfit(shape, json, place);
	StoreWhole(shape.kind, value, 0);
}

void RecordReader::ReadFraction(
	const Shape& shape, void* value, const JsonValue& json, NumberRule rule, const Place& place) const {
	double number = 0;
	const bool known = json.IsNumber() ||
		(json.IsText() && rule != NumberRule::Balance && TryParse(json.AsText(), number));
	if (json.IsNumber()) number = json.AsNumber();
	const bool fits = shape.kind == ShapeKind::Double || !std::isfinite(number) ||
		std::isfinite(static_cast<float>(number));
	if (!fits || (!known && rule == NumberRule::Plain)) Unfit(shape, json, place);
	if (shape.kind == ShapeKind::Double)
		*static_cast<double*>(value) = number;
	else
		*static_cast<float*>(value) = static_cast<float>(number);
}

// What stands for one or more names: a text, or a number as its digits.
std::string RecordReader::NamesIn(const Shape& shape, const JsonValue& json, const Place& place) const {
	if (json.IsText()) return json.AsText();
	if (!json.IsNumber() && !json.IsBool()) Unfit(shape, json, place);
	return json.Write();
}

void RecordReader::ReadEnum(
	const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const {
	if (rules.enums == EnumRule::StringFlags) return ReadFlags(shape, value, json, place);
	std::int64_t number = 0;
	if (rules.enums == EnumRule::SafeStringEnum) {
		const std::string name = NamesIn(shape, json, place);
		shape.names().Find(name, number);
		if (shape.number == ShapeKind::Int8) Fail(place, Format("Failed to parse enum flags: {0} : {1}", name, number));
		if (!StoreWhole(shape.number, value, number)) StoreWhole(shape.number, value, 0);
		return;
	}
	if (json.IsWhole()) {
		if (!StoreJsonWhole(shape.number, value, json)) Unfit(shape, json, place);
		return;
	}
	if (json.IsText() && ReadText(shape, value, json.AsText())) return;
	if (rules.numbers == NumberRule::Plain) Unfit(shape, json, place);
	StoreWhole(shape.number, value, 0);
}

void RecordReader::ReadFlags(const Shape& shape, void* value, const JsonValue& json, const Place& place) const {
	const std::string names = NamesIn(shape, json, place);
	std::uint64_t flags = 0;
	for (const std::string& name : Split(names, ",")) {
		std::int64_t flag = 0;
		// A number counts even when the enumeration has no room for it, and then fails below.
		if (!TryParse(name, flag)) shape.names().Find(name, flag);
		flags |= static_cast<std::uint64_t>(flag);
	}
	if (!StoreWhole(shape.number, value, flags)) {
		Fail(place, Format("Failed to parse enum flags: {0} : {1}", names, flags));
	}
}

void RecordReader::ReadNameList(const Shape& shape, void* value, const JsonValue& json, const Place& place) const {
	shape.resize(value, 0);
	if (json.IsNull()) return;
	for (const std::string& name : Split(NamesIn(*shape.element, json, place), ",")) {
		std::int64_t number = 0;
		if (shape.element->names().Find(name, number)) {
			StoreWhole(shape.element->number, AddElement(shape, value), number);
		}
	}
}

void RecordReader::ReadString(const Shape& shape, std::string& value, const JsonValue& json, const Place& place) const {
	if (json.IsText())
		value = json.AsText();
	else if (json.IsNull())
		value.clear();
	else if (json.IsNumber() || json.IsBool())
		value = json.Write();
	else
		Unfit(shape, json, place);
}

void RecordReader::ReadCustom(const Shape& shape, void* value, const JsonValue& json, const Place& place) const {
	// An address may be empty, and so may be absent. A date may not.
	const bool isText = json.IsText() || json.IsNull();
	const std::string_view text = json.IsText() ? std::string_view(json.AsText()) : std::string_view();
	const bool read = shape.readJson ? shape.readJson(value, json)
									 : isText && shape.readText && shape.readText(value, text);
	if (!read) Unfit(shape, json, place);
}

void RecordReader::ReadList(
	const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const {
	if (rules.enums == EnumRule::StringFlagsList) return ReadNameList(shape, value, json, place);
	if (!json.IsArray() && !json.IsNull()) Unfit(shape, json, place);
	if (json.IsNull() || shape.kind == ShapeKind::Array) shape.resize(value, 0);
	const std::size_t present = shape.elements(value).count;
	shape.resize(value, present + json.size());
	for (std::size_t i = 0; i < json.size(); ++i) {
		Read(*shape.element, ElementAt(shape, value, present + i), json.items()[i], rules, {&place, {}, i});
	}
}

void RecordReader::ReadSet(
	const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const {
	if (json.IsNull()) return shape.clear(value);
	if (!json.IsArray()) Unfit(shape, json, place);
	for (std::size_t i = 0; i < json.size(); ++i) {
		const Place entry{&place, {}, i};
		if (shape.key->kind == ShapeKind::Text) {
			std::string key;
			ReadString(*shape.key, key, json.items()[i], entry);
			shape.put(value, &key);
		} else {
			std::int64_t key = 0;
			Read(*shape.key, &key, json.items()[i], rules, entry);
			shape.put(value, &key);
		}
	}
}

// So that nothing of the earlier value mixes with the next; simple values are overwritten anyway.
void Empty(const Shape& shape, void* value) {
	if (shape.resize)
		shape.resize(value, 0);
	else if (shape.clear)
		shape.clear(value);
}

void RecordReader::ReadMap(
	const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const {
	if (json.IsNull()) return shape.clear(value);
	if (!json.IsObject()) Unfit(shape, json, place);
	for (const JsonMember& member : json.members()) {
		const Place entry{&place, member.name};
		std::int64_t number = 0;
		const void* key = &member.name;
		if (shape.key->kind != ShapeKind::Text) {
			if (!ReadText(*shape.key, &number, member.name)) {
				Fail(entry, Format("the name must be {0}", ExpectedText(*shape.key)));
			}
			key = &number;
		}
		void* held = shape.find(value, key);
		if (held)
			Empty(*shape.element, held);
		else
			held = shape.put(value, key);
		Read(*shape.element, held, member.value, rules, entry);
	}
}

void RecordReader::ReadHeld(
	const Shape& shape, void* value, const JsonValue& json, Rules rules, const Place& place) const {
	if (json.IsNull()) return shape.clear(value);
	void* held = shape.target(value);
	if (!held) held = shape.create(value, &json);
	if (!held) Fail(place, "no object can be made for this");
	Read(*shape.element, held, json, rules, place);
}

void RecordReader::ReadRecord(const Shape& shape, void* value, const JsonValue& json, const Place& place) const {
	if (json.IsNull() && shape.clear) return shape.clear(value);
	if (!json.IsObject()) Unfit(shape, json, place);
	const MemberTable& table = shape.table(value);
	const std::vector<Member>& members = table.members();
	std::size_t next = 0; // members mostly come in their declared order
	for (const JsonMember& given : json.members()) {
		const Member* member = next < members.size() && members[next].name == given.name ? &members[next]
																						 : table.Find(given.name);
		if (!member || (member->name != given.name && json.Find(member->name))) continue;
		next = static_cast<std::size_t>(member - members.data()) + 1;
		if (!member->readOnly) ReadMember(*member, member->In(value), given.value, {&place, given.name});
	}
	if (table.hasRequired()) CheckRequired(table, json, place);
}

void RecordReader::ReadMember(const Member& member, void* field, const JsonValue& json, const Place& place) const {
	const Rules rules{member.numbers, member.enums};
	if (!member.asText || !json.IsText()) return Read(*member.shape, field, json, rules, place);
	const std::string& text = json.AsText();
	try {
		RecordReader(text).Read(*member.shape, field, JsonValue::Parse(text), rules, {});
	} catch (const JsonException& error) {
		Fail(place, Format("in the JSON kept as text, {0}", error.message()));
	}
}

void RecordReader::CheckRequired(const MemberTable& table, const JsonValue& json, const Place& place) const {
	for (const Member& member : table.members()) {
		const bool given = !member.required || !json[member.name].IsNull() ||
			std::ranges::any_of(json.members(),
				[&](const JsonMember& other) { return !other.value.IsNull() && table.Find(other.name) == &member; });
		if (!given) Fail(place, Format("{0} is missing", member.name));
	}
}

} // namespace

void ReadValue(const Shape& shape, void* value, const JsonValue& json) {
	RecordReader({}).Read(shape, value, json, {}, {});
}

void ReadJsonText(const Shape& shape, void* value, std::string_view text) {
	RecordReader(text).Read(shape, value, JsonValue::Parse(text), {}, {});
}
