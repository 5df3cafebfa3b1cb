/*
 * Parses JSON text by letting the parser's events drive a JsonBuilder. Handler gathers split
 * names, strings and numbers in kept until the last part arrives, then passes on the whole and
 * empties kept. Parse feeds the entire text in one call and takes the tree only on success. On
 * failure, ThrowAt turns the offset into a line and column, with the problem that Handler recorded
 * or else the one that ProblemOf derives from the error code.
 */
#include "velmora/base/json/Json.h"
#include "velmora/base/json/JsonBuilder.h"
#include "velmora/base/text/Format.h"

#include <algorithm>
#include <boost/json/basic_parser_impl.hpp>
#include <charconv>

namespace velmora {

// The only file that uses Boost.JSON.

namespace {

namespace json = boost::json;

// Bounds the nesting, and with it the recursion when a parsed tree is copied, written or
// destroyed.
constexpr std::size_t deepest = 512;

// The SAX handler for the parser's events. Strings, names and very long numbers may arrive in several parts.
class Handler {
public:
	// The parser requires these limits of its handler. SIZE_MAX leaves the sizes unrestricted.
	static constexpr std::size_t max_object_size = SIZE_MAX;
	static constexpr std::size_t max_array_size = SIZE_MAX;
	static constexpr std::size_t max_key_size = SIZE_MAX;
	static constexpr std::size_t max_string_size = SIZE_MAX;

	JsonBuilder builder;
	std::string problem;

	// True lets the parser go on. A handler that returns false must set the error.
	bool on_document_begin(json::error_code&) { return true; }
	bool on_document_end(json::error_code&) { return true; }
	bool on_object_begin(json::error_code&) { return builder.BeginObject(), true; }
	bool on_object_end(std::size_t, json::error_code&) { return builder.EndObject(), true; }
	bool on_array_begin(json::error_code&) { return builder.BeginArray(), true; }
	bool on_array_end(std::size_t, json::error_code&) { return builder.EndArray(), true; }
	bool on_key_part(json::string_view part, std::size_t, json::error_code&) { return Keep(part); }
	bool on_key(json::string_view rest, std::size_t, json::error_code&) {
		// The view may point into kept, so the builder has to copy it before kept is cleared.
		builder.Name(Whole(rest));
		kept.clear();
		return true;
	}
	bool on_string_part(json::string_view part, std::size_t, json::error_code&) { return Keep(part); }
	bool on_string(json::string_view rest, std::size_t, json::error_code&) {
		builder.Text(Whole(rest));
		kept.clear();
		return true;
	}
	bool on_number_part(json::string_view part, json::error_code&) { return Keep(part); }
	bool on_int64(std::int64_t value, json::string_view, json::error_code&) {
		builder.Whole(value);
		// The digits are not needed, but parts left in kept would end up in front of the next name
		// or text.
		kept.clear();
		return true;
	}
	bool on_uint64(std::uint64_t value, json::string_view, json::error_code&) {
		builder.Unsigned(value);
		kept.clear();
		return true;
	}
	// The library's result can be off in the last digit, so the text is parsed again.
	bool on_double(double value, json::string_view rest, json::error_code& error) {
		const std::string_view text = Whole(rest);
		// A whole number that fits no 64-bit type arrives here as a double, such as
		// 18446744073709551616. It is rejected rather than rounded.
		if (text.find_first_of(".eE") == std::string_view::npos) {
			problem = Format("{0} is beyond 64 bits", text);
			error = json::error::not_exact;
			return false;
		}
		// When the number is out of range, from_chars leaves value as the library computed it.
		std::from_chars(text.data(), text.data() + text.size(), value);
		builder.Double(value);
		kept.clear();
		return true;
	}
	bool on_bool(bool value, json::error_code&) { return builder.Flag(value), true; }
	bool on_null(json::error_code&) { return builder.Null(), true; }
	bool on_comment_part(json::string_view, json::error_code&) { return true; }
	bool on_comment(json::string_view, json::error_code&) { return true; }

private:
	bool Keep(json::string_view part) {
		kept.append(part.data(), part.size());
		return true;
	}
	std::string_view Whole(json::string_view rest) {
		// Text that came in one piece is viewed in the source, without a copy.
		if (kept.empty()) return {rest.data(), rest.size()};
		Keep(rest);
		return kept;
	}

	std::string kept;
};

std::string ProblemOf(const json::error_code& error, std::string_view text, std::size_t offset) {
	// Checked first, because at the end of the text any error code means that something is still
	// to come.
	if (error == json::error::incomplete || offset >= text.size()) return "the text ends too early";
	if (error == json::error::too_deep) return Format("brackets are nested more than {0} deep", deepest);
	if (error == json::error::extra_data) return "the text goes on after its end";
	if (error != json::error::syntax) return "a text, escape or number is not written correctly";
	return Format("unexpected {0}", text.substr(offset, 1));
}

[[noreturn]] void ThrowAt(std::string_view text, std::size_t offset, std::string_view problem) {
	const std::string_view before = text.substr(0, offset);
	const std::size_t line = 1 + static_cast<std::size_t>(std::ranges::count(before, '\n'));
	// On the first line rfind gives npos, and npos + 1 is 0. With a line break at index 1 and
	// offset 4, the column is 4 - 2 + 1 = 3. Columns count bytes, not characters.
	const std::size_t column = offset - (before.rfind('\n') + 1) + 1;
	throw JsonException(Format("column {0}: {1}", column, problem), {}, line);
}

} // namespace

JsonValue JsonValue::Parse(std::string_view text) {
	constexpr std::string_view mark = "\xEF\xBB\xBF";
	// The parser would reject a byte order mark. Offsets, and so columns, count from behind it.
	if (text.starts_with(mark)) text.remove_prefix(mark.size());
	json::parse_options options;
	options.max_depth = deepest;
	json::basic_parser<Handler> parser(options);
	json::error_code error;
	// The false says that no more text follows, so an unfinished document is an error and not a
	// pause.
	const std::size_t end = parser.write_some(false, text.data(), text.size(), error);
	// The parser stops after one complete document: for "1 2" end is 2, and the rest has to be
	// reported here.
	if (!error && end < text.size()) error = json::error::extra_data;
	if (error) {
		const std::string& problem = parser.handler().problem;
		ThrowAt(text, end, problem.empty() ? ProblemOf(error, text, end) : problem);
	}
	// Without an error every container has been closed, so the root is the one value left in the
	// builder.
	return parser.handler().builder.Take();
}

} // namespace velmora
