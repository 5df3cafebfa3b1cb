/*
 * Fills values in memory from parsed JSON, guided by their descriptors. Both entry points call
 * Read, which switches on the kind of the target and comes back to itself for elements, map
 * values, held objects and record members. The rules for numbers and enumerations pass down
 * unchanged through lists, sets, maps and holders, until a record sets new ones for its members. A
 * chain of JsonPath nodes on the stack grows with the recursion, and Fail turns it into a path and
 * a line number. The first mismatch throws, and what was stored before it stays in the target.
 */
#include "velmora/base/records/NumberDescriptors.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <cmath>

namespace velmora {

namespace {

// How leniently a value is read. The defaults hold for the root, and ReadMember takes the rules of
// nested values from their member.
struct Rules {
	NumberRule numbers = NumberRule::Plain;
	EnumRule enums = EnumRule::Number;
};

// The path from the root to the value being read, as a linked list on the stack. Only error messages use it.
struct JsonPath {
	// Null marks the root, where PathTo and GoTo end their recursion.
	const JsonPath* outer = nullptr;
	std::string_view name;
	std::size_t index = 0; // for elements, which have no name
};

// Builds the text from the root outwards: the member "items", its element 2 and that element's
// member "name" give "items[2].name".
std::string PathTo(const JsonPath& path) {
	if (!path.outer) return {};
	const std::string outer = PathTo(*path.outer);
	// An element is told from a member by a null data pointer, not by an empty name, because "" is
	// a valid name in JSON.
	if (path.name.data() == nullptr) return Format("{0}[{1}]", outer, path.index);
	return outer.empty() ? std::string(path.name) : outer + "." + std::string(path.name);
}

// Scans well-formed JSON text for the value at a path, to report its line number.
class LineFinder {
public:
	explicit LineFinder(std::string_view text) : text(text) {}

	// The search starts at the current position and leaves it at the value, so a finder serves a
	// single lookup. Lines count from 1.
	std::size_t LineOf(const JsonPath& path) {
		GoTo(path);
		return 1 + static_cast<std::size_t>(std::ranges::count(text.substr(0, at), '\n'));
	}

private:
	// The end of the text reads as '\0', so callers can compare the next character without a
	// bounds check.
	char Next() const { return at < text.size() ? text[at] : '\0'; }

	// Finds the enclosing value first, which leaves the position on its opening bracket; the
	// increment then steps inside. From there it walks over the siblings until the name or index
	// matches. For the root, it just skips the leading blanks.
	void GoTo(const JsonPath& path) {
		if (path.outer) {
			GoTo(*path.outer);
			++at;
		}
		SkipBlanks();
		std::size_t index = 0;
		// If nothing matches, the position stays at the closing bracket, and the error is reported
		// on that line.
		while (path.outer && Next() != ']' && Next() != '}' && Next() != '\0') {
			const std::string_view name = path.name.data() ? TakeName() : std::string_view();
			if (path.name.data() ? name == path.name : index == path.index) return;
			SkipValue();
			++index;
		}
	}

	// Expects the position on the opening quote and leaves it on the value after the colon. In
	// "id": 5 the quote is at 0, the name begins at 1 and SkipText stops at 4, so the name has 4 -
	// 1 - 1 = 2 characters.
	std::string_view TakeName() {
		const std::size_t begin = at + 1;
		SkipText();
		const std::string_view name = text.substr(begin, at - begin - 1);
		SkipBlanks();
		++at;
		SkipBlanks();
		return name;
	}

	// Skips the trailing comma too.
	void SkipValue() {
		int depth = 0;
		while (at < text.size()) {
			const char next = text[at];
			if (next == '"') {
				// Texts are skipped whole, so that brackets and commas inside them are not taken
				// for structure.
				SkipText();
				continue;
			}
			// At depth 0 these characters belong to the enclosing value. The bracket that closes
			// the skipped value itself is met at depth 1, so it does not stop the loop early.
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
		// A backslash moves one character further, so that an escaped quote does not end the text.
		for (++at; at < text.size() && text[at] != '"'; ++at) at += text[at] == '\\';
		++at;
	}

	// When nothing but blanks remain, the search returns npos, which min turns into the end of the
	// text.
	void SkipBlanks() { at = std::min(text.find_first_not_of(" \t\r\n", at), text.size()); }

	const std::string_view text;
	std::size_t at = 0;
};

// Describes the offending value for a message. Texts and numbers are shown as JSON, cut to 40
// units so that a long text cannot swamp the message; other kinds are shown by the name of their
// kind.
std::string FoundText(const JsonValue& json) {
	if (!json.IsText() && !json.IsNumber()) return std::string(json.kindText());
	constexpr std::size_t enough = 40;
	const std::string text = json.Write();
	return Utf16Length(text) > enough ? std::string(Utf16Prefix(text, enough)) + "..." : text;
}

// Deserializes a JsonValue into a value of any type, guided by its descriptor.
class RecordReader {
public:
	explicit RecordReader(std::string_view source) : source(source) {}

	void Read(
		const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const;

private:
	// The source is scanned for the line here, on failure, so successful reading spends no time on
	// positions. Without a source the line is 0.
	[[noreturn]] void Fail(const JsonPath& path, std::string problem) const {
		throw JsonException(std::move(problem), PathTo(path), source.empty() ? 0 : LineFinder(source).LineOf(path));
	}
	[[noreturn]] void Unfit(const TypeDescriptor& descriptor, const JsonValue& json, const JsonPath& path) const {
		Fail(path, Format("expected {0}, found {1}", ExpectedText(descriptor), FoundText(json)));
	}

	void ReadFlag(const TypeDescriptor& descriptor, bool& value, const JsonValue& json, NumberRule rule,
		const JsonPath& path) const;
	void ReadWhole(const TypeDescriptor& descriptor, void* value, const JsonValue& json, NumberRule rule,
		const JsonPath& path) const;
	void ReadFraction(const TypeDescriptor& descriptor, void* value, const JsonValue& json, NumberRule rule,
		const JsonPath& path) const;
	void ReadEnum(
		const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const;
	void ReadFlags(const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const;
	void ReadNameList(const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const;
	std::string NamesIn(const TypeDescriptor& descriptor, const JsonValue& json, const JsonPath& path) const;
	void ReadString(
		const TypeDescriptor& descriptor, std::string& value, const JsonValue& json, const JsonPath& path) const;
	void ReadCustom(const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const;
	void ReadList(
		const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const;
	void ReadSet(
		const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const;
	void ReadMap(
		const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const;
	void ReadHeld(
		const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const;
	void ReadRecord(const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const;
	void ReadMember(const Member& member, void* field, const JsonValue& json, const JsonPath& path) const;
	void CheckRequired(const MemberTable& table, const JsonValue& json, const JsonPath& path) const;

	const std::string_view source; // for line numbers in errors; may be empty
};

// The casts are unchecked: the value must be a live object of exactly the type that the descriptor
// describes. Texts, custom values and records take no rules, so they are read in the same way
// whatever the member asks for.
void RecordReader::Read(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const {
	switch (descriptor.kind) {
	case TypeKind::Bool: return ReadFlag(descriptor, *static_cast<bool*>(value), json, rules.numbers, path);
	case TypeKind::Float:
	case TypeKind::Double: return ReadFraction(descriptor, value, json, rules.numbers, path);
	case TypeKind::Enum: return ReadEnum(descriptor, value, json, rules, path);
	case TypeKind::Text: return ReadString(descriptor, *static_cast<std::string*>(value), json, path);
	case TypeKind::Json: *static_cast<JsonValue*>(value) = json; return;
	case TypeKind::List:
	case TypeKind::Array: return ReadList(descriptor, value, json, rules, path);
	case TypeKind::Set: return ReadSet(descriptor, value, json, rules, path);
	case TypeKind::Map: return ReadMap(descriptor, value, json, rules, path);
	case TypeKind::Record: return ReadRecord(descriptor, value, json, path);
	case TypeKind::Pointer:
	case TypeKind::Optional: return ReadHeld(descriptor, value, json, rules, path);
	case TypeKind::Custom: return ReadCustom(descriptor, value, json, path);
	// The kinds left over are the whole numbers, from Int8 to UInt64.
	default: return ReadWhole(descriptor, value, json, rules.numbers, path);
	}
}

// A JSON bool is taken under any rule. Except under Balance, a whole number counts as true unless
// it is 0, and a text is tried as a bool and then as a number, so "2" can give true. What remains
// fails under Plain and becomes false under the other rules.
void RecordReader::ReadFlag(
	const TypeDescriptor& descriptor, bool& value, const JsonValue& json, NumberRule rule, const JsonPath& path) const {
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
	if (rule == NumberRule::Plain) Unfit(descriptor, json, path);
	value = false;
}

// Unsigned numbers take their own path because those above 9223372036854775807 do not fit the
// signed one. The result is false when the target kind cannot hold the number.
bool StoreJsonWhole(TypeKind kind, void* value, const JsonValue& json) {
	return json.kind() == JsonValue::Kind::Unsigned ? StoreWhole(kind, value, json.AsUnsigned())
													: StoreWhole(kind, value, json.AsInteger());
}

// For numbers without a fraction.
bool StoreDouble(TypeKind kind, void* value, double number) {
	// This is 2^63. Converting a double outside the range of the integer type is undefined, so the
	// range is tested before each cast. -2^63 still fits the signed type, 2^63 itself goes to the
	// unsigned one, and 2^64 is refused. NaN fails all the comparisons and is refused too.
	constexpr double limit = 9223372036854775808.0;
	if (number >= -limit && number < limit) return StoreWhole(kind, value, static_cast<std::int64_t>(number));
	return number >= limit && number < 2 * limit && StoreWhole(kind, value, static_cast<std::uint64_t>(number));
}

void RecordReader::ReadWhole(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, NumberRule rule, const JsonPath& path) const {
	// A whole number out of the target's range fails under every rule; it is neither clamped nor
	// replaced by 0.
	if (json.IsWhole()) {
		if (!StoreJsonWhole(descriptor.kind, value, json)) Unfit(descriptor, json, path);
		return;
	}
	// Under Lenient, a UInt8 is left out here and ends as 0 below, so 2.7 gives 0 for a UInt8 but
	// 2 for an Int32.
	if (json.IsNumber() && rule != NumberRule::Plain &&
		!(rule == NumberRule::Lenient && descriptor.kind == TypeKind::UInt8)) {
		const double number = json.AsNumber();
		// Balance rounds to the nearest, with ties to even in the default rounding mode: 2.5 gives
		// 2 and 3.5 gives 4. The other rules cut the fraction off, so -2.7 gives -2.
		if (!StoreDouble(
				descriptor.kind, value, rule == NumberRule::Balance ? std::nearbyint(number) : std::trunc(number))) {
			Unfit(descriptor, json, path);
		}
		return;
	}
	// Balance does not look into texts, so "5" becomes 0 there.
	if (json.IsText() && rule != NumberRule::Balance && ReadText(descriptor, value, json.AsText())) return;
	if (rule == NumberRule::Plain) Unfit(descriptor, json, path);
	StoreWhole(descriptor.kind, value, 0);
}

void RecordReader::ReadFraction(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, NumberRule rule, const JsonPath& path) const {
	// The 0 remains for null, a bool, an array or an object, which rules other than Plain accept.
	double number = 0;
	const bool known = json.IsNumber() ||
		(json.IsText() && rule != NumberRule::Balance && TryParse(json.AsText(), number));
	if (json.IsNumber()) number = json.AsNumber();
	// A finite number that would turn into infinity as a float, such as 1e300, is refused under
	// every rule. Numbers that are already infinite or NaN pass.
	const bool fits = descriptor.kind == TypeKind::Double || !std::isfinite(number) ||
		std::isfinite(static_cast<float>(number));
	if (!fits || (!known && rule == NumberRule::Plain)) Unfit(descriptor, json, path);
	if (descriptor.kind == TypeKind::Double)
		*static_cast<double*>(value) = number;
	else
		*static_cast<float*>(value) = static_cast<float>(number);
}

// One or more enumerator names: a string as it is, a number as its digits.
std::string RecordReader::NamesIn(const TypeDescriptor& descriptor, const JsonValue& json, const JsonPath& path) const {
	if (json.IsText()) return json.AsText();
	// A bool passes as the word true or false, which leaves null, arrays and objects to fail.
	if (!json.IsNumber() && !json.IsBool()) Unfit(descriptor, json, path);
	return json.Write();
}

void RecordReader::ReadEnum(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const {
	if (rules.enums == EnumRule::StringFlags) return ReadFlags(descriptor, value, json, path);
	std::int64_t number = 0;
	// Under this rule the result of Find is ignored, so an unknown name raises no error by itself.
	// Int8 enumerations are refused whatever the name, and a number that does not fit the
	// underlying type is replaced by 0.
	if (rules.enums == EnumRule::SafeStringEnum) {
		const std::string name = NamesIn(descriptor, json, path);
		descriptor.names().Find(name, number);
		if (descriptor.number == TypeKind::Int8)
			Fail(path, Format("Failed to parse enum flags: {0} : {1}", name, number));
		if (!StoreWhole(descriptor.number, value, number)) StoreWhole(descriptor.number, value, 0);
		return;
	}
	// A number needs no matching enumerator; it must just fit the underlying type.
	if (json.IsWhole()) {
		if (!StoreJsonWhole(descriptor.number, value, json)) Unfit(descriptor, json, path);
		return;
	}
	if (json.IsText() && ReadText(descriptor, value, json.AsText())) return;
	// The number rule decides here as well: an unknown name fails under Plain and becomes 0 under
	// the others.
	if (rules.numbers == NumberRule::Plain) Unfit(descriptor, json, path);
	StoreWhole(descriptor.number, value, 0);
}

void RecordReader::ReadFlags(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const {
	const std::string names = NamesIn(descriptor, json, path);
	std::uint64_t flags = 0;
	// Parts may be numbers or names, mixed freely, and are joined by OR: with a name A for 1,
	// "A,4" gives 5.
	for (const std::string& name : Split(names, ",")) {
		std::int64_t flag = 0;
		// A number outside the enumeration's range is accepted here and fails below.
		if (!TryParse(name, flag)) descriptor.names().Find(name, flag);
		flags |= static_cast<std::uint64_t>(flag);
	}
	if (!StoreWhole(descriptor.number, value, flags)) {
		Fail(path, Format("Failed to parse enum flags: {0} : {1}", names, flags));
	}
}

void RecordReader::ReadNameList(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const {
	// Emptied first, so a List is replaced here as well, although ReadList would append to it.
	descriptor.resize(value, 0);
	if (json.IsNull()) return;
	for (const std::string& name : Split(NamesIn(*descriptor.element, json, path), ",")) {
		std::int64_t number = 0;
		// The name is looked up before an element is added, so unknown names leave no gap in the
		// list. Repeated names are kept.
		if (descriptor.element->names().Find(name, number)) {
			StoreWhole(descriptor.element->number, AddElement(descriptor, value), number);
		}
	}
}

void RecordReader::ReadString(
	const TypeDescriptor& descriptor, std::string& value, const JsonValue& json, const JsonPath& path) const {
	// Numbers and bools become their JSON text, so 5 is read as "5". Null gives an empty string,
	// and arrays and objects fail.
	if (json.IsText())
		value = json.AsText();
	else if (json.IsNull())
		value.clear();
	else if (json.IsNumber() || json.IsBool())
		value = json.Write();
	else
		Unfit(descriptor, json, path);
}

void RecordReader::ReadCustom(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const {
	// Null is read as an empty string, which an asset address accepts and a date rejects.
	const bool isText = json.IsText() || json.IsNull();
	const std::string_view text = json.IsText() ? std::string_view(json.AsText()) : std::string_view();
	// A descriptor's readJson takes precedence and sees JSON of any kind, null included. With
	// readText alone, numbers, bools, arrays and objects are refused.
	const bool read = descriptor.readJson ? descriptor.readJson(value, json)
										  : isText && descriptor.readText && descriptor.readText(value, text);
	if (!read) Unfit(descriptor, json, path);
}

void RecordReader::ReadList(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const {
	if (rules.enums == EnumRule::StringFlagsList) return ReadNameList(descriptor, value, json, path);
	if (!json.IsArray() && !json.IsNull()) Unfit(descriptor, json, path);
	// Null empties both kinds. Otherwise a List keeps its elements and an Array starts afresh.
	if (json.IsNull() || descriptor.kind == TypeKind::Array) descriptor.resize(value, 0);
	const std::size_t present = descriptor.elements(value).count;
	// Grown once, before reading, so that elements do not move while they are filled. A List of 2
	// that receives 3 grows to 5, and the new values go to the indexes 2 to 4.
	descriptor.resize(value, present + json.size());
	for (std::size_t i = 0; i < json.size(); ++i) {
		// The path holds the index in the JSON, not in the list, because the line is looked up in
		// the source.
		Read(*descriptor.element, ElementAt(descriptor, value, present + i), json.items()[i], rules, {&path, {}, i});
	}
}

void RecordReader::ReadSet(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const {
	// Null empties the set, while an array adds to the keys already there.
	if (json.IsNull()) return descriptor.clear(value);
	if (!json.IsArray()) Unfit(descriptor, json, path);
	for (std::size_t i = 0; i < json.size(); ++i) {
		const JsonPath entry{&path, {}, i};
		if (descriptor.key->kind == TypeKind::Text) {
			std::string key;
			ReadString(*descriptor.key, key, json.items()[i], entry);
			descriptor.put(value, &key);
		} else {
			// Keys other than texts are integers or enumerations of at most 8 bytes, so this
			// variable has room for any of them. Read and put both treat its address as the real
			// key type.
			std::int64_t key = 0;
			Read(*descriptor.key, &key, json.items()[i], rules, entry);
			descriptor.put(value, &key);
		}
	}
}

// Keeps the old value from being merged with the new one; simple values are overwritten anyway.
void Empty(const TypeDescriptor& descriptor, void* value) {
	// Records that cannot be default-constructed have neither function; they keep their old state
	// and are merged after all.
	if (descriptor.resize)
		descriptor.resize(value, 0);
	else if (descriptor.clear)
		descriptor.clear(value);
}

// Merges into the map: entries that the JSON does not name stay, and null empties the map.
void RecordReader::ReadMap(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const {
	if (json.IsNull()) return descriptor.clear(value);
	if (!json.IsObject()) Unfit(descriptor, json, path);
	for (const JsonMember& member : json.members()) {
		const JsonPath entry{&path, member.name};
		std::int64_t number = 0;
		// A text key is passed to the map as it stands; other keys are parsed from the name into
		// the variable above.
		const void* key = &member.name;
		if (descriptor.key->kind != TypeKind::Text) {
			if (!ReadText(*descriptor.key, &number, member.name)) {
				Fail(entry, Format("the name must be {0}", ExpectedText(*descriptor.key)));
			}
			key = &number;
		}
		// Looked up before put, which would not tell an old value from a new one. An old list
		// [1,2] given [3] must end as [3], not [1,2,3].
		void* held = descriptor.find(value, key);
		if (held)
			Empty(*descriptor.element, held);
		else
			held = descriptor.put(value, key);
		Read(*descriptor.element, held, member.value, rules, entry);
	}
}

void RecordReader::ReadHeld(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, Rules rules, const JsonPath& path) const {
	if (json.IsNull()) return descriptor.clear(value);
	// An object that is already held is filled in place, so it keeps its class and the members
	// that the JSON leaves out. Otherwise create may choose the class from the same JSON that is
	// then read into it.
	void* held = descriptor.target(value);
	if (!held) held = descriptor.create(value, &json);
	// Happens when the class has no default constructor and no NewFromJson, or when NewFromJson
	// returns null.
	if (!held) Fail(path, "no object can be made for this");
	Read(*descriptor.element, held, json, rules, path);
}

void RecordReader::ReadRecord(
	const TypeDescriptor& descriptor, void* value, const JsonValue& json, const JsonPath& path) const {
	// Null resets a record that can be default-constructed; for others it fails below, as it is
	// not an object.
	if (json.IsNull() && descriptor.clear) return descriptor.clear(value);
	if (!json.IsObject()) Unfit(descriptor, json, path);
	const MemberTable& table = descriptor.table(value);
	const std::vector<Member>& members = table.members();
	std::size_t next = 0; // members mostly come in their declared order
	// The JSON drives the loop, so fields that it does not mention keep their values, and names
	// that match no member are ignored.
	for (const JsonMember& given : json.members()) {
		const Member* member = next < members.size() && members[next].name == given.name ? &members[next]
																						 : table.Find(given.name);
		// Find may return a member whose name is spelled differently. Such a match yields when the
		// JSON also holds the exact name, whichever of the two comes first.
		if (!member || (member->name != given.name && json.Find(member->name))) continue;
		next = static_cast<std::size_t>(member - members.data()) + 1;
		if (!member->readOnly) ReadMember(*member, member->In(value), given.value, {&path, given.name});
	}
	if (table.hasRequired()) CheckRequired(table, json, path);
}

void RecordReader::ReadMember(const Member& member, void* field, const JsonValue& json, const JsonPath& path) const {
	const Rules rules{member.numbers, member.enums};
	// A member kept as text still accepts plain JSON; the inner parsing is for strings.
	if (!member.asText || !json.IsText()) return Read(*member.descriptor, field, json, rules, path);
	const std::string& text = json.AsText();
	try {
		// A new reader with the inner text as its source and an empty path, since positions in
		// that text mean nothing in the outer one. The message alone is carried over, and Fail
		// adds the path and line of the member.
		RecordReader(text).Read(*member.descriptor, field, JsonValue::Parse(text), rules, {});
	} catch (const JsonException& error) {
		Fail(path, Format("in the JSON kept as text, {0}", error.message()));
	}
}

// Checks the JSON, not the fields, so a value that the record already had does not count, and
// neither does null. The exact name is tried first, and then any other name that the table
// resolves to the same member.
void RecordReader::CheckRequired(const MemberTable& table, const JsonValue& json, const JsonPath& path) const {
	for (const Member& member : table.members()) {
		const bool given = !member.required || !json[member.name].IsNull() ||
			std::ranges::any_of(json.members(),
				[&](const JsonMember& other) { return !other.value.IsNull() && table.Find(other.name) == &member; });
		if (!given) Fail(path, Format("{0} is missing", member.name));
	}
}

} // namespace

void ReadValue(const TypeDescriptor& descriptor, void* value, const JsonValue& json) {
	RecordReader({}).Read(descriptor, value, json, {}, {});
}

void ReadJsonText(const TypeDescriptor& descriptor, void* value, std::string_view text) {
	// The text is parsed in full before reading starts, so malformed JSON throws with the value
	// untouched.
	RecordReader(text).Read(descriptor, value, JsonValue::Parse(text), {}, {});
}

} // namespace velmora
