/*
 * Stores a JSON tree as a tagged union, in which kind_ tells which member is alive. Constructors,
 * copies, moves and the destructor switch on it, so kind_ and the live member must change
 * together. The As methods check the kind and throw through ThrowKind, while const lookups fall
 * back to shared empty lists or a shared null. The mutating accessors first turn null into a
 * container, so a tree can grow from an empty value.
 */
#include "velmora/base/json/Json.h"

#include "velmora/base/json/JsonWriter.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace velmora {

namespace {

std::string Message(const std::string& problem, const std::string& path, std::size_t line) {
	std::string message = line > 0 ? "line " + std::to_string(line) + ": " : "";
	return message + (path.empty() ? "" : path + ": ") + problem;
}

[[noreturn]] void ThrowKind(std::string_view expected, const JsonValue& found) {
	throw JsonException(Format("expected {0}, found {1}", expected, found.kindText()));
}

} // namespace

// The base is initialized first, so the message is built before problem and path are moved into
// the members.
JsonException::JsonException(std::string problem, std::string path, std::size_t line)
	: Exception(Message(problem, path, line)), problem_(std::move(problem)), path_(std::move(path)), line_(line) {}

// Values up to INT64_MAX become an Integer, so 5 and 5u are stored alike. Unsigned thus means
// "above the signed range", on which AsInteger and operator== rely.
JsonValue::JsonValue(Whole whole) noexcept
	: unsigned_(whole.value), kind_(whole.value > INT64_MAX ? Kind::Unsigned : Kind::Integer) {}

JsonValue::JsonValue(std::string value) noexcept : text_(std::move(value)), kind_(Kind::Text) {}
JsonValue::JsonValue(std::string_view value) : text_(value), kind_(Kind::Text) {}
JsonValue::JsonValue(const char* value) : text_(value), kind_(Kind::Text) {}

// No text or vector is alive in the union yet, hence construct_at and not an assignment. The
// default branch carries over the bits of a scalar.
JsonValue::JsonValue(const JsonValue& other) : kind_(other.kind_) {
	switch (kind_) {
	case Kind::Text: std::construct_at(&text_, other.text_); break;
	case Kind::Array: std::construct_at(&items_, other.items_); break;
	case Kind::Object: std::construct_at(&members_, other.members_); break;
	default: unsigned_ = other.unsigned_;
	}
}

// The source keeps its kind, with a moved-from text or vector inside, so its destructor still
// finds the right member to destroy.
JsonValue::JsonValue(JsonValue&& other) noexcept : kind_(other.kind_) {
	switch (kind_) {
	case Kind::Text: std::construct_at(&text_, std::move(other.text_)); break;
	case Kind::Array: std::construct_at(&items_, std::move(other.items_)); break;
	case Kind::Object: std::construct_at(&members_, std::move(other.members_)); break;
	default: unsigned_ = other.unsigned_;
	}
}

// The copy is finished before the old content goes: if it throws, this value is unchanged.
JsonValue& JsonValue::operator=(const JsonValue& other) { return *this = JsonValue(other); }

JsonValue& JsonValue::operator=(JsonValue&& other) noexcept {
	// The source may be a child of this value.
	JsonValue taken(std::move(other));
	// Between these two steps no member is alive. The move constructor is noexcept, so the value
	// cannot be left in that state.
	std::destroy_at(this);
	return *std::construct_at(this, std::move(taken));
}

JsonValue::~JsonValue() {
	switch (kind_) {
	case Kind::Text: std::destroy_at(&text_); break;
	case Kind::Array: std::destroy_at(&items_); break;
	case Kind::Object: std::destroy_at(&members_); break;
	default: break;
	}
}

JsonValue JsonValue::Array() {
	JsonValue value;
	// Null has nothing to destroy, so the vector can be constructed over it. Once kind_ says
	// Array, the destructor takes care of it.
	std::construct_at(&value.items_);
	value.kind_ = Kind::Array;
	return value;
}

JsonValue JsonValue::Object() {
	JsonValue value;
	std::construct_at(&value.members_);
	value.kind_ = Kind::Object;
	return value;
}

std::string JsonValue::Write(JsonStyle style) const {
	JsonWriter writer(style);
	writer.Json(*this);
	return writer.Take();
}

bool JsonValue::AsBool() const {
	if (kind_ != Kind::Bool) ThrowKind("a flag", *this);
	return bool_;
}

std::int64_t JsonValue::AsInteger() const {
	// Unsigned fails too, since its values do not fit. A Double is not converted, not even 3.0.
	if (kind_ != Kind::Integer) ThrowKind("a signed whole number", *this);
	return integer_;
}

std::uint64_t JsonValue::AsUnsigned() const {
	// An Integer that is not negative has the same bits in unsigned_, so both kinds can be read
	// through that member.
	if (!IsWhole() || (kind_ == Kind::Integer && integer_ < 0)) ThrowKind("an unsigned whole number", *this);
	return unsigned_;
}

// Whole numbers beyond 2^53 may be rounded by the conversion.
double JsonValue::AsNumber() const {
	switch (kind_) {
	case Kind::Integer: return static_cast<double>(integer_);
	case Kind::Unsigned: return static_cast<double>(unsigned_);
	case Kind::Float: return float_;
	case Kind::Double: return double_;
	default: ThrowKind("a number", *this);
	}
}

const std::string& JsonValue::AsText() const {
	if (kind_ != Kind::Text) ThrowKind("a text", *this);
	return text_;
}

const std::vector<JsonValue>& JsonValue::items() const {
	// Static, because a reference to it is returned for the other kinds.
	static const std::vector<JsonValue> none;
	return kind_ == Kind::Array ? items_ : none;
}

const std::vector<JsonMember>& JsonValue::members() const {
	static const std::vector<JsonMember> none;
	return kind_ == Kind::Object ? members_ : none;
}

std::size_t JsonValue::size() const { return kind_ == Kind::Array ? items_.size() : members().size(); }

std::vector<JsonValue>& JsonValue::Items() {
	if (IsNull()) *this = Array();
	if (kind_ != Kind::Array) ThrowKind("an array", *this);
	return items_;
}

// The reference points into the array, so the next Add may invalidate it.
JsonValue& JsonValue::Add(JsonValue value) { return Items().emplace_back(std::move(value)); }

std::vector<JsonMember>& JsonValue::Members() {
	if (IsNull()) *this = Object();
	if (kind_ != Kind::Object) ThrowKind("an object", *this);
	return members_;
}

const JsonValue* JsonValue::Find(std::string_view name) const {
	for (const JsonMember& member : members()) {
		if (member.name == name) return &member.value;
	}
	return nullptr;
}

JsonValue* JsonValue::Find(std::string_view name) { return const_cast<JsonValue*>(std::as_const(*this).Find(name)); }

const JsonValue* JsonValue::FindIgnoringCase(std::string_view name) const {
	if (const JsonValue* exact = Find(name)) return exact;
	for (const JsonMember& member : members()) {
		if (EqualsIgnoreCase(member.name, name)) return &member.value;
	}
	return nullptr;
}

JsonValue& JsonValue::operator[](std::string_view name) {
	// This must come before Find: it turns null into an object and throws for other kinds, for
	// which Find would just report an absent name.
	std::vector<JsonMember>& present = Members();
	if (JsonValue* value = Find(name)) return *value;
	return present.emplace_back(std::string(name), JsonValue()).value;
}

const JsonValue& JsonValue::operator[](std::string_view name) const {
	// Shared by all misses, so const lookups can be chained: json["a"]["b"] is null even when "a"
	// is absent.
	static const JsonValue null;
	const JsonValue* value = Find(name);
	return value ? *value : null;
}

// Drops every member of that name. False means that there was none, or that this is no object.
bool JsonValue::Remove(std::string_view name) {
	return kind_ == Kind::Object &&
		std::erase_if(members_, [name](const JsonMember& member) { return member.name == name; }) > 0;
}

bool JsonValue::operator==(const JsonValue& other) const {
	// The kinds must match, because -1 and UINT64_MAX have the same bits.
	if (IsWhole() && other.IsWhole()) return kind_ == other.kind_ && unsigned_ == other.unsigned_;
	// Integer 1 equals Double 1.0 here, and NaN equals nothing, itself included.
	if (IsNumber() && other.IsNumber()) return AsNumber() == other.AsNumber();
	if (kind_ != other.kind_) return false;
	switch (kind_) {
	case Kind::Bool: return bool_ == other.bool_;
	case Kind::Text: return text_ == other.text_;
	case Kind::Array: return items_ == other.items_;
	case Kind::Object:
		// With unique names, equal sizes leave no room for a member that only the other object
		// has. Each lookup is linear, so the cost grows with the square of the size.
		return members_.size() == other.members_.size() &&
			std::ranges::all_of(members_, [&other](const JsonMember& member) {
				const JsonValue* counterpart = other.Find(member.name);
				return counterpart && member.value == *counterpart;
			});
	default: return true;
	}
}

std::string_view JsonValue::kindText() const {
	switch (kind_) {
	case Kind::Null: return "null";
	// A flag shows its value, as in "expected a text, found true".
	case Kind::Bool: return bool_ ? "true" : "false";
	case Kind::Integer:
	case Kind::Unsigned: return "a whole number";
	case Kind::Float:
	case Kind::Double: return "a number with a fraction";
	case Kind::Text: return "a text";
	case Kind::Array: return "an array";
	case Kind::Object: return "an object";
	}
	return {};
}

} // namespace velmora
