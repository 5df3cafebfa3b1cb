/*
 * Converts spreadsheet cells between JSON and typed record members. Each exported descriptor
 * combines a reader and a writer, which CellDescriptor installs in a TypeDescriptor. Most readers
 * get the cell's text from TextOf, split it if the member is a list, and pass the parts to a
 * parser. Where that parser is from InvariantParse, a bad number becomes 0 with a warning and the
 * read still succeeds. A reader returns false to refuse a cell, and some have already changed the
 * member by then.
 */
#include "game/tables/SheetConverters.h"

#include "game/tables/InvariantParse.h"
#include "velmora/base/collections/Lists.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace critters {

namespace {

using ReadCell = bool (*)(void* value, const JsonValue& json);
using WriteCell = void (*)(const void* value, JsonValue& json);

// The text of a cell. Numbers are converted to text; other values have none.
std::optional<std::string> TextOf(const JsonValue& json) {
	if (json.IsText()) return json.AsText();
	// Write gives the JSON form, so the number 5 becomes "5" and a boolean becomes "true" or
	// "false". Null, arrays and objects have no text.
	return json.IsNumber() || json.IsBool() ? std::optional(json.Write()) : std::nullopt;
}

template<class T>
void WriteNumber(const void* value, JsonValue& json) {
	json = ToText(*static_cast<const T*>(value));
}

template<class T>
void WriteJoined(const void* value, JsonValue& json) {
	json = AsArrayItems(*static_cast<const Array<T>*>(value));
}

// The functions receive untyped pointers, so T must be exactly the type to which both of them
// cast; the compiler cannot check this.
template<class T>
constexpr TypeDescriptor CellDescriptor(ReadCell read, WriteCell write, const char* expected) {
	TypeDescriptor descriptor = CustomDescriptor<T>(nullptr, nullptr, expected);
	descriptor.readJson = read;
	descriptor.writeJson = write;
	return descriptor;
}

// Never refuses a cell: one without text, such as null, still overwrites the member with what
// Parse makes of the fallback.
template<class T, T (*Parse)(std::string_view)>
bool ReadNumber(void* value, const JsonValue& json) {
	const std::optional<std::string> text = TextOf(json);
	*static_cast<T*>(value) = Parse(text.value_or(""));
	return true;
}

template<class T, T (*Parse)(std::string_view)>
void ReadParts(Array<T>& items, const std::vector<std::string>& parts) {
	items.clear();
	for (const std::string& part : parts) items.push_back(Parse(part));
}

template<class T, T (*Parse)(std::string_view)>
bool ReadMulti(void* value, const JsonValue& json) {
	// A real JSON array is written back to text, so it takes the same path as a cell that contains
	// "[1,2]" as text.
	const std::optional<std::string> text = json.IsArray() ? json.Write() : TextOf(json);
	// Returns before the list is touched, so a refused cell leaves the old items in place.
	if (!text || text->empty()) return false;
	auto& items = *static_cast<Array<T>*>(value);
	// Text in brackets is read as JSON and does not pass through Parse. Other text treats line
	// breaks as commas, so 1, a line break and "2,3" give three items.
	if (text->starts_with('[') && text->ends_with(']'))
		items = FromJson<Array<T>>(*text);
	else
		ReadParts<T, Parse>(items, Split(Replace(*text, "\n", ","), ","));
	return true;
}

// The writer produces a JSON array, which ReadMulti accepts again through its bracket path.
template<class T, T (*Parse)(std::string_view)>
constexpr TypeDescriptor MultiShape() {
	return CellDescriptor<Array<T>>(
		&ReadMulti<T, Parse>,
		[](const void* value, JsonValue& json) { json = ToJsonValue(*static_cast<const Array<T>*>(value)); },
		"numbers joined by commas");
}

// Unlike InvariantParse::Int, this logs nothing when the text is not an integer.
std::int32_t WholeOrZero(std::string_view text) {
	std::int32_t number = 0;
	TryParse(text, number);
	return number;
}

// Every text other than "yes", in whatever case, means false and is accepted. A cell without text
// is refused, but the member has been set to false by then.
bool ReadEnabled(void* value, const JsonValue& json) {
	const std::optional<std::string> text = TextOf(json);
	*static_cast<bool*>(value) = text && EqualsIgnoreCase(*text, "yes");
	return text.has_value();
}

bool ReadRarities(void* value, const JsonValue& json) {
	auto& items = *static_cast<Array<std::int32_t>*>(value);
	items.clear();
	// Null means an empty list, not an error.
	if (json.IsNull()) return true;
	for (const std::string& part : Split(TextOf(json).value_or(""), "|")) {
		// The item is added first and then parsed in place. After a failure the list therefore
		// still holds the items up to the bad part: "5|x|20" stops with two.
		if (!TryParse(part, items.emplace_back())) return false;
	}
	return true;
}

// A blank cell gives an empty list without being split. Spaces after the commas do no harm,
// because InvariantParse trims each part.
bool ReadWholes(void* value, const JsonValue& json) {
	const std::string text = TextOf(json).value_or("");
	ReadParts<std::int32_t, &InvariantParse::Int>(
		*static_cast<Array<std::int32_t>*>(value), IsBlank(text) ? std::vector<std::string>() : Split(text, ","));
	return true;
}

// Also reads the text form that is written.
bool ReadFractions(void* value, const JsonValue& json) {
	const std::optional<std::string> text = TextOf(json);
	std::vector<std::string> parts = text && !text->empty() ? Split(*text, ",") : std::vector<std::string>();
	// The items of an array may be texts or numbers, since each one goes through TextOf like a
	// cell of its own.
	for (const JsonValue& item : json.items()) parts.push_back(TextOf(item).value_or(""));
	ReadParts<float, &InvariantParse::Float>(*static_cast<Array<float>*>(value), parts);
	// A cell that is neither text, number, boolean nor array is refused, but only after the list
	// has been replaced.
	return text || json.IsArray();
}

// The text is lowered before it is split, so the sheet's original case is lost and cannot be
// written back.
bool ReadTexts(void* value, const JsonValue& json) {
	const std::optional<std::string> text = TextOf(json);
	*static_cast<Array<std::string>*>(value) = Split(ToLower(text.value_or("")), ",");
	return text.has_value();
}

} // namespace

// constinit guarantees that the descriptors are initialized at compile time, so static objects in
// other source files can use them whatever the order of initialization.
constinit const TypeDescriptor Enabled = CellDescriptor<bool>(
	&ReadEnabled, [](const void* value, JsonValue& json) { json = *static_cast<const bool*>(value) ? "yes" : "no"; },
	"yes or no");
constinit const TypeDescriptor StringToByte = CellDescriptor<std::uint8_t>(
	&ReadNumber<std::uint8_t, &InvariantParse::Byte>, &WriteNumber<std::uint8_t>, "a number");
constinit const TypeDescriptor StringToInt = CellDescriptor<std::int32_t>(
	&ReadNumber<std::int32_t, &WholeOrZero>, &WriteNumber<std::int32_t>, "a number");
constinit const TypeDescriptor StringToFloat = CellDescriptor<float>(
	&ReadNumber<float, &InvariantParse::Float>, &WriteNumber<float>, "a number");
constinit const TypeDescriptor StringToRarityInt = CellDescriptor<Array<std::int32_t>>(
	&ReadRarities,
	[](const void* value, JsonValue& json) {
		// The separator must match the one that ReadRarities splits by, or written lists could not
		// be read again.
		json = AsArrayItems(*static_cast<const Array<std::int32_t>*>(value), "|");
	},
	"whole numbers joined by |");
constinit const TypeDescriptor StringToIntArray = CellDescriptor<Array<std::int32_t>>(
	&ReadWholes, &WriteJoined<std::int32_t>, "whole numbers joined by commas");
constinit const TypeDescriptor StringToFloatArray = CellDescriptor<Array<float>>(
	&ReadFractions, &WriteJoined<float>, "a list of numbers");
constinit const TypeDescriptor StringToStringArray = CellDescriptor<Array<std::string>>(
	&ReadTexts, &WriteJoined<std::string>, "texts joined by commas");

constinit const TypeDescriptor MultiUintArray = MultiShape<std::uint32_t, &InvariantParse::UInt>();
constinit const TypeDescriptor MultiUlongArray = MultiShape<std::uint64_t, &InvariantParse::ULong>();
constinit const TypeDescriptor MultiLongArray = MultiShape<std::int64_t, &InvariantParse::Long>();
constinit const TypeDescriptor MultiUshortArray = MultiShape<std::uint16_t, &InvariantParse::UShort>();
constinit const TypeDescriptor MultiFloatArray = MultiShape<float, &InvariantParse::Float>();

} // namespace critters
