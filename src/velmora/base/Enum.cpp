/*
 * Gives enumerations their names at run time by parsing the text of their declaration. The first
 * lookup runs DeclarationReader and publishes two lists, one in declared order and one sorted by
 * value; later lookups share them without a lock. Turning a value into a name searches the sorted
 * list, while reading text searches the declared one, so that aliases are found too.
 */
#include "velmora/base/Enum.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <atomic>
#include <cctype>
#include <charconv>

namespace velmora {

// The names are views into the declaration's text, which must live as long as these lists.
struct EnumInfo::Names {
	std::vector<Value> declared;
	std::vector<Value> ascending;
};

namespace {

// The apostrophe is included for digit separators, so 1'000 is read as one word.
bool IsNamePart(char character) {
	return std::isalnum(static_cast<unsigned char>(character)) || character == '_' || character == '\'';
}

// A recursive-descent parser for the arguments of ENUM. The compiler has accepted them already, so they only need
// evaluating, not validating.
class DeclarationReader {
public:
	DeclarationReader(std::string_view type, std::string_view text) : type(type), rest(text) {}

	std::vector<EnumInfo::Value> Read() {
		std::int64_t next = 0;
		while (!Trim(rest).empty()) {
			const std::string_view name = Word();
			// A name without a value follows its predecessor: "A, B = 4, C" gives 0, 4 and 5.
			const std::int64_t value = Take("=") ? Either() : next;
			values.push_back({value, name});
			next = value + 1;
			if (!Take(",") && !Trim(rest).empty()) Fail();
		}
		return std::move(values);
	}

private:
	[[noreturn]] void Fail() const {
		throw InvalidOperationException("the values of enumeration " + std::string(type) +
			" are too involved to read at '" + std::string(rest) + "'");
	}

	bool Take(std::string_view sign) {
		rest = Trim(rest);
		if (!rest.starts_with(sign)) return false;
		rest.remove_prefix(sign.size());
		return true;
	}

	std::string_view Word() {
		rest = Trim(rest);
		const auto end = std::find_if_not(rest.begin(), rest.end(), IsNamePart);
		const std::string_view word(rest.begin(), end);
		if (word.empty()) Fail();
		rest.remove_prefix(word.size());
		return word;
	}

	// Each level calls the one that binds tighter, as in C++: | is loosest, then <<, then + and -,
	// then the signs. "1 << 2 + 1 | 1" is 1 << 3, or 8, and with the last bit 9.
	std::int64_t Either() {
		std::int64_t value = Shifted();
		while (Take("|")) value |= Shifted();
		return value;
	}

	std::int64_t Shifted() {
		std::int64_t value = Sum();
		while (Take("<<")) value <<= Sum();
		return value;
	}

	std::int64_t Sum() {
		std::int64_t value = Single();
		while (true) {
			if (Take("+"))
				value += Single();
			else if (Take("-"))
				value -= Single();
			else
				return value;
		}
	}

	std::int64_t Single() {
		if (Take("-")) return -Single();
		if (Take("~")) return ~Single();
		if (Take("(")) {
			const std::int64_t value = Either();
			// Fail does not return; the 0 only gives the expression its type.
			return Take(")") ? value : (Fail(), 0);
		}
		const std::string_view word = Word();
		return std::isdigit(static_cast<unsigned char>(word[0])) ? Number(word) : Earlier(word);
	}

	std::int64_t Number(std::string_view word) const {
		std::string digits = Replace(word, "'", "");
		const bool isHexadecimal = digits.starts_with("0x") || digits.starts_with("0X");
		digits.erase(0, isHexadecimal ? 2 : 0);
		// Drops suffixes: "0x10UL" has become "10" here and is read as 16.
		digits.resize(digits.find_last_not_of("uUlL") + 1);
		std::uint64_t value = 0;
		const char* last = digits.data() + digits.size();
		const auto [end, error] = std::from_chars(digits.data(), last, value, isHexadecimal ? 16 : 10);
		// Octal is refused, because base 10 would turn 010 into 10 instead of 8.
		const bool isOctal = !isHexadecimal && digits.size() > 1 && digits[0] == '0';
		if (isOctal || error != std::errc() || end != last) Fail();
		return static_cast<std::int64_t>(value);
	}

	// Finds only enumerators already read, which is all that a declaration may refer to within
	// itself.
	std::int64_t Earlier(std::string_view name) const {
		const auto value = std::ranges::find(values, name, &EnumInfo::Value::name);
		return value != values.end() ? value->value : (Fail(), 0);
	}

	std::string_view type;
	std::string_view rest;
	std::vector<EnumInfo::Value> values;
};

} // namespace

const EnumInfo::Names& EnumInfo::names() const {
	// The acquire pairs with the release in the exchange below, so a thread that sees the pointer
	// also sees the filled lists.
	const std::atomic_ref<const Names*> shared(names_);
	if (const Names* ready = shared.load(std::memory_order_acquire)) return *ready;
	auto* read = new Names{DeclarationReader(name_, declaration).Read(), {}};
	for (const Value& each : read->declared) {
		const auto position = std::ranges::lower_bound(read->ascending, each.value, {}, &Value::value);
		// Of several names for one value, the first declared stays and becomes the one that NameOf
		// gives.
		if (position == read->ascending.end() || position->value != each.value) read->ascending.insert(position, each);
	}

	// Never freed. Another thread may have won the race to publish them.
	const Names* others = nullptr;
	// On failure the exchange puts the winner's pointer into others, and this thread's copy, which
	// nobody else has seen, can go.
	if (!shared.compare_exchange_strong(others, read, std::memory_order_acq_rel)) {
		delete read;
		return *others;
	}
	return *read;
}

const std::vector<EnumInfo::Value>& EnumInfo::values() const { return names().ascending; }

std::string_view EnumInfo::FindName(std::int64_t value) const {
	const auto found = std::ranges::lower_bound(values(), value, {}, &Value::value);
	return found != values().end() && found->value == value ? found->name : std::string_view();
}

std::string EnumInfo::NameOf(std::int64_t value) const {
	const std::string_view name = FindName(value);
	// A value without a name, such as a combination of flags, becomes its decimal number.
	return name.empty() ? std::to_string(value) : std::string(name);
}

// Combines comma-separated names and numbers with |, so "1, 2" gives 3. A number need not be
// declared, only lie between lowest and highest. On failure the caller's value is left untouched.
bool EnumInfo::Find(std::string_view text, std::int64_t& value) const {
	const std::vector<Value>& declared = names().declared;
	std::int64_t found = 0;
	for (const std::string& part : Split(text, ",")) {
		const std::string_view name = Trim(part);
		std::int64_t number = 0;
		if (TryParse(name, number)) {
			if (number < lowest || number > highest) return false;
			found |= number;
			continue;
		}
		// An exact match goes first, so that names differing only in case stay distinct.
		auto match = std::ranges::find(declared, name, &Value::name);
		if (match == declared.end()) {
			match = std::ranges::find_if(
				declared, [name](const Value& each) { return EqualsIgnoreCase(each.name, name); });
		}
		if (match == declared.end()) return false;
		found |= match->value;
	}
	value = found;
	return true;
}

} // namespace velmora
