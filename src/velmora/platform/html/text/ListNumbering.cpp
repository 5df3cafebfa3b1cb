/*
 * Turns item numbers into list markers. ListMarkerText handles bullets and decimal styles itself
 * and leaves the others to ConvertToAlphaNumber, which selects one of three schemes: numerals for
 * each decimal place, letters without a zero, or kana.
 */
#include "velmora/platform/html/text/ListNumbering.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/html/text/Scan.h"

#include <array>

namespace velmora::Html {

namespace {

// The numerals for 1 to 9 of each decimal place, starting with the units.
constexpr std::array<std::string_view, 4> Roman = {"I II III IV V VI VII VIII IX", "X XX XXX XL L LX LXX LXXX XC",
	"C CC CCC CD D DC DCC DCCC CM", "M MM MMM M(V) (V) (V)M (V)MM (V)MMM M(X)"};
constexpr std::array<std::string_view, 3> Hebrew = {"א ב ג ד ה ו ז ח ט", // units
	"י כ ל מ נ ס ע פ צ", // tens
	"ק ר ש ת תק תר תש תת תתק"};
constexpr std::array<std::string_view, 3> Georgian = {"ა ბ გ დ ე ვ ზ ჱ თ", "ი კ ლ მ ნ ჲ ო პ ჟ", "რ ს ტ ჳ ფ ქ ღ ყ შ"};
constexpr std::array<std::string_view, 3> Armenian = {"Ա Բ Գ Դ Ե Զ Է Ը Թ", "Ժ Ի Լ Խ Ծ Կ Հ Ձ Ղ", "Ճ Մ Յ Ն Շ Ո Չ Պ Ջ"};
constexpr int LargestRoman = 9999;

// Alphabets are UTF-32, so that an index selects a whole letter. The numerals above are separated
// by spaces instead, because one numeral can consist of several characters.
constexpr std::u32string_view Latin = U"abcdefghijklmnopqrstuvwxyz";
constexpr std::u32string_view Greek = U"αβγδεζηθικλμνξοπρστυφχψω";
constexpr std::u32string_view Katakana =
	U"アイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワヰヱヲン";
// Subtracting this turns a katakana letter into its hiragana counterpart, such as U+30A2 into
// U+3042.
constexpr char32_t HiraganaBelowKatakana = 0x60;

// Decimal places missing in the table are omitted.
std::string InNumerals(int number, std::span<const std::string_view> digits) {
	std::string text;
	for (const std::string_view signs : digits) {
		// Places are read from the units upwards, so each numeral goes in front. For 14 in Roman
		// numerals, "IV" comes first and "X" is put before it. A digit 0 adds nothing.
		if (number % 10 > 0) text.insert(0, Tokenize(signs)[number % 10 - 1]);
		number /= 10;
	}
	return text;
}

std::string InRoman(int number) { return number > LargestRoman ? ToText(number) : InNumerals(number, Roman); }

// Bijective base-k numeration: "z" is followed by "aa".
std::string InLetters(int number, std::u32string_view alphabet) {
	const auto base = static_cast<int>(alphabet.size());
	std::string text;
	// Subtracting 1 maps 1 to the first letter and leaves no digit for zero. With 26 letters, 28
	// gives "b", then (28 - 1) / 26 = 1 gives "a" in front: "ab".
	for (; number > 0; number = (number - 1) / base) text.insert(0, ToUtf8(alphabet[(number - 1) % base]));
	return text;
}

// The number is 64 bits wide because the corrections below can raise it beyond the range of int.
std::string InKana(std::int64_t number, char32_t belowKatakana) {
	constexpr auto letters = static_cast<std::int64_t>(Katakana.size());
	// In base 49 there is no letter for the digit 0, so numbers containing it are skipped.
	for (int round = 20; round > 0; --round) number += number > letters * round + 1;
	std::string text;
	for (; number > 0; number /= letters + 1) {
		// The digit 0 that is left at 49 is shown as the first letter, so 49 gives "アア". The
		// number 50 is raised to 51, which has the digits 1 and 2 and gives "アイ".
		const auto letter = std::max<std::int64_t>(number % (letters + 1) - 1, 0);
		text.insert(0, ToUtf8(static_cast<char32_t>(Katakana[letter] - belowKatakana)));
	}
	return text;
}

} // namespace

std::string ListMarkerText(int number, std::string_view listStyleType) {
	const std::string style = Lower(listStyleType);
	if (style == "disc") return "•";
	if (style == "circle") return "o";
	if (style == "square") return "♠";
	if (style == "decimal") return ToText(number) + ".";
	if (style == "decimal-leading-zero") return ToText(number, "00") + ".";
	return ConvertToAlphaNumber(number, style) + ".";
}

std::string ConvertToAlphaNumber(int number, std::string_view listStyleType) {
	if (number < 1) return {};
	// Callers can also come here directly, so the style is converted to lower case again.
	const std::string style = Lower(listStyleType);
	if (style == "lower-greek") return InLetters(number, Greek);
	if (style == "lower-roman") return Lower(InRoman(number));
	if (style == "upper-roman") return InRoman(number);
	if (style == "armenian") return InNumerals(number, Armenian);
	if (style == "georgian") return InNumerals(number, Georgian);
	if (style == "hebrew") return InNumerals(number, Hebrew);
	if (IsAnyOf(style, {"hiragana", "hiragana-iroha"})) return InKana(number, HiraganaBelowKatakana);
	if (IsAnyOf(style, {"katakana", "katakana-iroha"})) return InKana(number, 0);
	// Latin capitals are the fallback, so a new style needs its own branch above this line.
	const std::string letters = InLetters(number, Latin);
	return IsAnyOf(style, {"lower-alpha", "lower-latin"}) ? letters : ToUpper(letters);
}

} // namespace velmora::Html
